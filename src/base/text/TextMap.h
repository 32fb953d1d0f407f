#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

namespace base {

struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};

}  // namespace base

// A hash map by text that is asked with a `std::string_view`, without a copy.
template <class T>
using TextMap = std::unordered_map<std::string, T, base::TextHash, std::equal_to<>>;
