#pragma once

#include <string>
#include <string_view>

// The form of a text to sort by, without accents and capitals: "Arc à" gives "arc a".
std::string alphabetical(std::string_view text);
