#pragma once

#include <array>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/Present.h"
#include "base/text/TextMap.h"

// The texts behind `tr`: the tables of the archer's language, and the English ones for what is missing there.
class UtilsTranslation : public Present<UtilsTranslation> {
public:
    static constexpr std::array<std::string_view, 3> languages{"en", "es", "fr"};

    explicit UtilsTranslation(std::string language);  // throws when a table cannot be loaded
    void speak(std::string language);                 // changes the language, but not what is on the screen

    using Text = std::variant<std::string, std::vector<std::string>>;
    const Text* find(std::string_view key) const;  // nullptr: not in English either
    bool isEnglishKey(std::string_view key) const { return english_.contains(key); }
    const std::string& language() const { return language_; }

private:
    std::string language_;
    const TextMap<Text> english_;
    TextMap<Text> translated_;
};
