#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/tr.h"

// What a record stores as one of a few words is an `enum class` with one row of data:
//
//     enum class XEnumEventType { PRACTICE, COMPETITION };
//     constexpr auto enumData(XEnumEventType) {
//         return EnumData{"XEnumEventType", "db_enumEventType_", "PRACTICE", "COMPETITION"};
//     }
template <std::size_t count>
struct EnumData {
    constexpr EnumData(std::string_view name, std::string_view keyPrefix, auto... values)
        : name(name), keyPrefix(keyPrefix), values{values...} {}

    std::string_view name, keyPrefix;
    std::array<std::string_view, count> values;  // as stored, in the order of the `enum class`
};
template <class... Values>
EnumData(std::string_view, std::string_view, Values...) -> EnumData<sizeof...(Values)>;

template <class E>
concept Enumeration = std::is_enum_v<E> && requires(E value) {
    enumData(value);
};

template <Enumeration E>
inline constexpr auto enumDataOf = enumData(E{});

template <Enumeration E>
constexpr std::string_view stored(E value) {
    return enumDataOf<E>.values[std::size_t(value)];
}

template <Enumeration E>
constexpr std::optional<E> findEnum(std::string_view word) {
    const auto& values = enumDataOf<E>.values;
    const auto known = std::ranges::find(values, word);
    return known == values.end() ? std::nullopt : std::optional(E(known - values.begin()));
}

[[noreturn]] void refuseEnum(std::string_view name, std::string_view word);

template <Enumeration E>
E fetchEnum(std::string_view word) {  // throws for a word that is none of its values
    if (const auto value = findEnum<E>(word)) return *value;
    refuseEnum(enumDataOf<E>.name, word);
}
