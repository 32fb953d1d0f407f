#pragma once

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>

using Json = nlohmann::json;

// A member of an object; none if it is absent, null or of another type. `T` is `bool`, `int`, `std::int64_t`,
// `double`, `std::string` or `Json`; a whole number can also be read as a `double`.
template <class T>
std::optional<T> member(const Json& object, std::string_view key);

// On one line. Broken UTF-8 is replaced and throws nothing: older versions cut texts inside a character.
std::string jsonText(const Json&);
