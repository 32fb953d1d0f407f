#pragma once

#include <algorithm>
#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string_view>

// The one type for identifiers of records; an absent one is an empty `std::optional`.
class Uuid {
public:
    consteval Uuid(const char (&literal)[37]) { std::copy_n(literal, 36, text_.begin()); }
    constexpr Uuid() = default;  // empty: for a record that has yet to be loaded

    // Accepts only five groups of 8, 4, 4, 4 and 12 hexadecimal digits. Use it for all text from outside.
    static std::optional<Uuid> parse(std::string_view);

    std::string_view text() const { return {text_.data(), 36}; }
    constexpr bool isEmpty() const { return text_[0] == 0; }
    auto operator<=>(const Uuid&) const = default;

private:
    std::array<char, 36> text_{};
};

namespace utilsUUID {
Uuid getUUID();  // a new one: the time in seconds, then random bits

// The same with a given time and source of random numbers; `draw` includes both ends.
Uuid getUUID(std::int64_t seconds, int (*draw)(int low, int high));

std::int64_t timeOf(const Uuid&);  // when `getUUID` made it
}  // namespace utilsUUID
