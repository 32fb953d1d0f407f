#pragma once

#include <string>
#include <string_view>

// What to compare in place of a text, so that it sorts as in a dictionary: "Arc à" gives "arc a".
std::string alphabetical(std::string_view text);
