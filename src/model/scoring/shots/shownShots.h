#pragma once

#include <string>

// "1 shot", "12,000 shots"
std::string shownShots(int count);

// "(12 shots, 1 numbered shot)"
std::string shownShots(int count, int numbered);
