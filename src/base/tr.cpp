/*
 * Finds texts by key and fills their numbered markers. In `tr`, a missing key gives a placeholder
 * and a warning so that the app goes on, while a key of the wrong kind, a list where one text is
 * wanted or the reverse, throws.
 */
#include "base/tr.h"

#include "base/Error.h"
#include "base/Notices.h"
#include "base/log.h"
#include "base/text/UtilsTranslation.h"

std::string fillMarkers(std::string_view text, std::initializer_list<TextArgument> arguments) {
    std::string filled;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // A last '%', "%0" or a marker without an argument stays in the text. Only one digit
        // counts: "%12" with the single argument "x" becomes "x2".
        const int marker = text[i] == '%' && i + 1 < text.size() ? text[i + 1] - '0' : 0;
        if (marker < 1 || marker > 9 || marker > std::ssize(arguments)) {
            filled += text[i];
            continue;
        }
        // The argument is appended unread, so a "%1" inside it is not replaced.
        filled += arguments.begin()[marker - 1].text;
        ++i;
    }
    return filled;
}

std::string tr(std::string_view key) {
    const auto* text = UtilsTranslation::get().find(key);
    if (!text) {
        notices().warningMessage("Could not find a translation for the keystring: " + std::string(key) +
                                 " in the language: " + language() + " nor the English version.");
        return "String Not Found";
    }
    if (const auto* words = std::get_if<std::string>(text)) return *words;
    throw Error("tr: " + std::string(key) + " is a list of texts");
}

std::string trComputed(std::string_view key) {
    if (hasText(key)) return tr(key);
    logit("No text for the computed key " + std::string(key));
    notices().warningMessage("Translation Lookup key missing for 'nil'");
    if (debugEnabled()) throw Error("Translation Lookup key missing: nil in the language: " + language());
    return "KeyString was nil";
}

const std::vector<std::string>& trList(std::string_view key) {
    // `get_if` also gives null for a null pointer, so an unknown key throws as well.
    if (const auto* list = std::get_if<std::vector<std::string>>(UtilsTranslation::get().find(key)))
        return *list;
    throw Error("trList: " + std::string(key) + " is no list of texts");
}

bool hasText(std::string_view key) {
    return UtilsTranslation::get().isEnglishKey(key);
}

const std::string& language() {
    return UtilsTranslation::get().language();
}

std::string gtlate(std::string_view path, std::string_view extension) {
    return std::string(path) + '_' + language() + '.' + std::string(extension);
}
