#pragma once

#include "base/json.h"

// A member of an object from outside, which may say true and false, or 1 and 0.
inline std::optional<bool> flagIn(const Json& object, std::string_view key) {
    if (const auto number = member<double>(object, key)) return number == 1;
    return member<bool>(object, key);
}
