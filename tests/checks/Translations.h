#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

// The tables of texts, and the uses of their keys.
struct Translations {
    std::map<std::string, std::string> tables{};   // the content, by a name such as "TranslationEn_1000"
    std::map<std::string, std::string> sources{};  // C++, by path
    std::vector<std::string> computed{};           // keys that the code composes
    std::set<std::string> waiting{};               // keys that nothing uses yet
    std::map<std::string, int> lists{};            // length of lists, by key; 0: any

    std::vector<std::string> faults() const;
};
