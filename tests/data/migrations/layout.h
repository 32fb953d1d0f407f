#pragma once

#include <string>
#include <vector>

// From `layout.txt`.
double currentVersion();  // of the schema
int seededRows(const std::string& table);

// What is missing in the open database, and what it has that is not in `layout.txt`, which counts the rows of
// a first database.
enum class RowCounts { Ignored, Compared };
std::vector<std::string> differencesFromLayout(RowCounts);
