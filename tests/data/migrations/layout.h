#pragma once

#include <string>
#include <vector>

// What the open database lacks of `layout.txt`, and what it has beyond it. Row counts are those of a seed.
enum class RowCounts { Ignored, Compared };
std::vector<std::string> differencesFromLayout(RowCounts);
