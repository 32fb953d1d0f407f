#pragma once

#include <string>
#include <string_view>

void logit(std::string_view);  // in debug runs only
void logAlways(std::string_view);
void logOnce(const std::string&);  // the first time in a run: for what may come with every frame
bool debugEnabled();
