#pragma once

#include <concepts>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/text/numbers.h"

// What replaces a marker in a text: a text, a number or nothing.
struct TextArgument {
    TextArgument(std::nullopt_t) {}
    TextArgument(std::integral auto number) : text(std::to_string(number)) {}
    TextArgument(double number) : text(textOf(number)) {}
    TextArgument(const std::convertible_to<std::string_view> auto& words) : text(words) {}
    template <class T>
    TextArgument(const std::optional<T>& value) : text(value ? TextArgument(*value).text : "") {}

    std::string text;
};
std::string fillMarkers(std::string_view text, std::initializer_list<TextArgument>);  // markers: "%1" to "%9"

// The text of a key in the archer's language: `tr("shootOff_themScore", 7)`. For an unknown key it warns the
// archer and returns "String Not Found".
std::string tr(std::string_view key);
template <class... Arguments>
std::string tr(std::string_view key, const Arguments&... arguments) {
    return fillMarkers(tr(key), {arguments...});
}

// For a key that is composed from data. For an unknown one it warns and returns "KeyString was nil".
std::string trComputed(std::string_view key);

const std::vector<std::string>& trList(std::string_view key);
bool hasText(std::string_view key);  // in English, which has all keys

const std::string& language();  // "en", "es", "fr"
// The file of a picture that has words in it: "shoot_es.png".
std::string gtlate(std::string_view path, std::string_view extension);
