#pragma once

#include "base/json.h"

// A boolean member of an object from outside, where it may be a boolean, or 1 or 0.
inline std::optional<bool> flagIn(const Json& object, std::string_view key) {
    if (const auto number = member<double>(object, key)) return number == 1;
    return member<bool>(object, key);
}
