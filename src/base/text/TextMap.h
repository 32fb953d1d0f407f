#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

namespace base {

struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};

}  // namespace base

// A hash map whose keys can be looked up by a `std::string_view` without copying it.
template <class T>
using TextMap = std::unordered_map<std::string, T, base::TextHash, std::equal_to<>>;
