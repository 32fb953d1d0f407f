#pragma once

#include <string>

// For a place that has the height of one line: line breaks become blanks. Marks that turn the direction of
// writing are left out, or a name from outside could turn what stands after it.
std::string oneLine(std::string text);
