#pragma once

#include <string_view>

void logit(std::string_view);  // in debug runs only
void logAlways(std::string_view);
bool debugEnabled();
