#pragma once

#include <string>
#include <vector>

// As `layout.txt` states it.
double currentVersion();  // of the schema
int seededRows(const std::string& table);

// What the open database lacks of `layout.txt`, and what it has beyond it. Row counts are those of a seed.
enum class RowCounts { Ignored, Compared };
std::vector<std::string> differencesFromLayout(RowCounts);
