#pragma once

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>

using Json = nlohmann::json;

// A member of an object. Absent, null and of another kind are all "none". For `bool`, `int`, `std::int64_t`,
// `double`, `std::string` and `Json`; a whole number also serves as a `double`.
template <class T>
std::optional<T> member(const Json& object, std::string_view key);

// On one line. A letter that an older version has cut in two does not stop the rest.
std::string jsonText(const Json&);
