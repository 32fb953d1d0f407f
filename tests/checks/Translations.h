#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

// The tables of texts, and all that names their keys.
struct Translations {
    std::map<std::string, std::string> tables{};   // "TranslationEn_1000" and its content
    std::map<std::string, std::string> sources{};  // a path and its C++
    std::vector<std::string> computed{};           // keys that the code puts together
    std::set<std::string> waiting{};               // keys that nothing uses
    std::map<std::string, int> lists{};            // keys of lists, and their length; 0: any

    std::vector<std::string> faults() const;
};
