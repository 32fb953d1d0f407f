/*
 * Turns whatever is wrong with the translation tables, and with the keys by which C++ sources ask
 * for texts, into a list of plain sentences. The tables are read first, into one map of texts for
 * each language. Each map is then compared with the English one and its values are checked for
 * their kind; last, the English keys are held against the literals in the sources, the computed
 * keys and the waiting list. The steps append to one shared list, so a single run can report many
 * faults.
 */
#include "Translations.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <sstream>

#include "base/json.h"
#include "literals.h"

namespace {

using Faults = std::vector<std::string>;
using Texts = std::map<std::string, Json>;

bool isText(const Json& value) {
    return value.is_string() && value != "";
}

// Line by line, since a parser would not notice a key that is there twice.
void readTable(const std::string& name, const std::string& content, Texts& texts, Faults& faults) {
    // With exceptions turned off, broken JSON comes back as a discarded value, which is no object
    // either.
    if (!Json::parse(content, nullptr, false).is_object())
        return faults.push_back(name + " is no JSON object");
    std::istringstream lines(content);
    std::string previous;
    for (std::string line; std::getline(lines, line);) {
        if (line == "{" || line == "}") continue;
        if (line.ends_with(',')) line.pop_back();
        // In "bow": "Bow" the separator is found at 4, so the value starts at 7 and the key is the
        // 3 characters from 1. Without a separator an empty string is parsed, which gives a
        // discarded value and so a fault.
        const std::size_t keyEnd = line.find("\": ");
        const Json value = Json::parse(keyEnd == line.npos ? "" : line.substr(keyEnd + 3), nullptr, false);
        if (!line.starts_with('"') || value.is_discarded()) {
            faults.push_back(name + ": not one key a line: " + line);
            continue;
        }
        const std::string key = line.substr(1, keyEnd - 1);
        // Only neighbours are compared, but a repeat farther down breaks the order and is reported
        // by that check.
        if (key == previous) faults.push_back(name + ": " + key + " stands twice");
        if (key < previous) faults.push_back(name + ": " + key + " belongs before " + previous);
        texts[key] = value;
        previous = key;
    }
}

// Dumping the value covers lists as well as single texts. Order and repetition don't matter: "End
// %1 of %2" gives the same set as "%2: %1, %2".
std::set<char> markersOf(const Json& value) {
    const std::string text = value.dump();
    std::set<char> markers;
    for (std::size_t i = 1; i < text.size(); ++i)
        if (text[i - 1] == '%' && text[i] >= '1' && text[i] <= '9') markers.insert(text[i]);
    return markers;
}

void compare(const std::string& language, const Texts& texts, const Texts& english, Faults& faults) {
    for (const auto& [key, value] : english) {
        if (!texts.contains(key))
            faults.push_back(language + " lacks " + key);
        else if (markersOf(texts.at(key)) != markersOf(value))
            faults.push_back(language + ": " + key + " has other markers than in English");
    }
    for (const auto& [key, value] : texts)
        if (!english.contains(key)) faults.push_back(language + ": " + key + " is no English key");
}

// A key outside lists needs a text that is not empty. A length of 0 allows any number of texts
// except none, since an empty list is refused before the length is looked at.
void checkKinds(const std::string& language, const Texts& texts, const std::map<std::string, int>& lists,
                Faults& faults) {
    for (const auto& [key, value] : texts) {
        const std::string where = language + ": " + key;
        const auto list = lists.find(key);
        if (list == lists.end()) {
            if (!isText(value)) faults.push_back(where + " is no text");
        } else if (!value.is_array() || value.empty() || !std::all_of(value.begin(), value.end(), isText)) {
            faults.push_back(where + " is no list of texts");
        } else if (list->second && list->second != std::ssize(value)) {
            faults.push_back(where + " must hold " + std::to_string(list->second) + " texts");
        }
    }
}

// Any literal counts as a use, since many keys reach `tr` from a table or an option.
std::set<std::string> usedKeys(const Translations& all, const Texts& english, Faults& faults) {
    std::set<std::string> used(all.computed.begin(), all.computed.end());
    for (const std::string& key : used)
        if (!english.contains(key)) faults.push_back("no text for the computed key " + key);
    for (const auto& [path, source] : all.sources)
        for (const auto& [key, call] : literalsIn(source)) {
            used.insert(key);
            // Only what these two calls get must be a key; other literals may be ordinary text.
            if (call != "tr" && call != "trList") continue;
            if (!english.contains(key))
                faults.push_back(path + ": no text for " + key);
            else if (all.lists.contains(key) != (call == "trList"))
                faults.push_back(path + ": " + key + " cannot be read by " + call);
        }
    return used;
}

void checkUse(const Translations& all, const Texts& english, Faults& faults) {
    const std::set<std::string> used = usedKeys(all, english, faults);
    for (const auto& [key, value] : english)
        if (!used.contains(key) && !all.waiting.contains(key)) faults.push_back("nothing uses " + key);
    for (const std::string& key : all.waiting) {
        if (used.contains(key)) faults.push_back(key + " is in use: take it off the waiting list");
        if (!english.contains(key)) faults.push_back("no text for the waiting key " + key);
    }
}

}  // namespace

std::vector<std::string> Translations::faults() const {
    Faults faults;
    std::map<std::string, Texts> languages;
    // The language is the two letters before the underscore: in TranslationEn_1000 that stands at
    // 13, so En is taken from 11. A name without an underscore makes substr throw.
    for (const auto& [name, content] : tables)
        readTable(name, content, languages[name.substr(name.find('_') - 2, 2)], faults);
    const Texts& english = languages["En"];
    for (const auto& [language, texts] : languages) {
        compare(language, texts, english, faults);
        checkKinds(language, texts, lists, faults);
    }
    checkUse(*this, english, faults);
    return faults;
}
