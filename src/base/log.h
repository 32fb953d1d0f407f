#pragma once

#include <string>
#include <string_view>

void logit(std::string_view);  // in debug runs only
void logAlways(std::string_view);
void logOnce(const std::string&);  // once a run, for what could repeat with every frame
bool debugEnabled();
