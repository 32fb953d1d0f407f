#pragma once

#include <string>

// Makes a text fit for a place with the height of one line: line breaks become blanks. Marks that turn the
// direction of writing are left out, or somebody's name could turn the words after it.
std::string oneLine(std::string text);
