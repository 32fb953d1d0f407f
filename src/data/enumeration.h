#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/text/alphabetical.h"
#include "base/tr.h"

// A column that holds one of a few words is an `enum class` whose names are those words. The key of the text
// for a value is the prefix followed by its word:
//
//     ENUMERATION(XEnumEventType, "db_enumEventType_", PRACTICE, COMPETITION);
//
// Where a word cannot be a name, write the `enum class` and its `enumData` by hand.
#define ENUMERATION(Type, keyPrefix, ...)                                                  \
    enum class Type;                                                                       \
    constexpr auto enumData(Type) {                                                        \
        constexpr std::string_view words = #__VA_ARGS__;                                   \
        return splitEnumData<std::ranges::count(words, ',') + 1>(#Type, keyPrefix, words); \
    }                                                                                      \
    enum class Type { __VA_ARGS__ }

template <std::size_t count>
struct EnumData {
    constexpr EnumData(std::string_view name, std::string_view keyPrefix, auto... values)
        : name(name), keyPrefix(keyPrefix), values{values...} {}

    std::string_view name, keyPrefix;
    std::array<std::string_view, count> values;  // as stored, in the order of the `enum class`
};
template <class... Values>
EnumData(std::string_view, std::string_view, Values...) -> EnumData<sizeof...(Values)>;

template <std::size_t count>
constexpr EnumData<count> splitEnumData(std::string_view name, std::string_view keyPrefix,
                                        std::string_view words) {
    EnumData<count> data{name, keyPrefix};
    for (std::string_view& value : data.values) {
        words.remove_prefix(words.find_first_not_of(", "));
        value = words.substr(0, words.find(','));
        words.remove_prefix(value.size());
    }
    return data;
}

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
E fetchEnum(std::string_view word) {  // throws for an unknown word
    if (const auto value = findEnum<E>(word)) return *value;
    refuseEnum(enumDataOf<E>.name, word);
}

template <Enumeration E>
std::string displayKey(E value) {
    return std::string(enumDataOf<E>.keyPrefix).append(stored(value));
}

template <Enumeration E>
std::string getDisplayString(E value) {
    return tr(displayKey(value));
}

template <Enumeration E>
std::vector<E> sortedByText(std::vector<E> values) {
    std::ranges::sort(values, {}, [](E value) { return alphabetical(getDisplayString(value)); });
    return values;
}

template <Enumeration E>
std::vector<E> valuesInOrder() {  // as they are declared
    std::vector<E> values;
    for (std::size_t i = 0; i < enumDataOf<E>.values.size(); ++i) values.push_back(E(i));
    return values;
}

template <Enumeration E>
inline constexpr bool isOfferedByText = false;

template <Enumeration E>
std::vector<E> fetchAllEnums() {  // in the order in which a screen offers them
    return isOfferedByText<E> ? sortedByText(valuesInOrder<E>()) : valuesInOrder<E>();
}
