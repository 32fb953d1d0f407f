/*
 * Loads the translation tables from the resources and finds texts by key. English is read once, at
 * construction; `speak` fills a second table, which stays empty while the language is English.
 * `find` asks the second table first and falls back to English.
 */
#include "base/text/UtilsTranslation.h"

#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/json.h"
#include "base/log.h"
#include "base/storage/files.h"
#include "base/text/letters.h"

namespace {

using Texts = TextMap<UtilsTranslation::Text>;

constexpr const char* versions[] = {"1000", "1500", "1600", "1700", "1800", "1900"};  // a later one wins

void readTable(const std::string& name, Texts& texts) {
    const auto content = utilsFile::readFile({"Translations/" + name + ".json"});
    // A missing file is parsed as empty text, which throws. So do a table that is not an object
    // and a value that is neither a text nor a list of texts; the handler turns them into an
    // `Error`.
    try {
        Json table = Json::parse(content.value_or(""));
        for (auto& [key, value] : table.get_ref<Json::object_t&>()) {
            if (value.is_array())
                texts[key] = value.get<std::vector<std::string>>();
            else
                texts[key] = std::move(value.get_ref<std::string&>());
        }
    } catch (const Json::exception& fault) {
        throw Error("Unable to load the translation table " + name + ": " + fault.what());
    }
}

Texts readTables(std::string tag) {
    // "en" becomes "En", so the first table is "TranslationEn_1000". The tag must not be empty.
    tag[0] = letters::upper(tag[0]);
    Texts texts;
    texts.reserve(3000);
    for (const char* version : versions) readTable("Translation" + tag + '_' + version, texts);
    return texts;
}

// In debug runs, marks each text that is missing in the language and is shown in English.
void markUntranslated(const Texts& english, Texts& translated) {
    for (const auto& [key, text] : english) {
        const auto* words = std::get_if<std::string>(&text);
        // `emplace` adds nothing if the key is there, so existing translations stay. Lists are not
        // marked.
        if (words && translated.emplace(key, "??" + *words).second) logit("Missing translation: " + key);
    }
}

}  // namespace

UtilsTranslation::UtilsTranslation(std::string language) : english_(readTables("en")) {
    speak(std::move(language));
}

void UtilsTranslation::speak(std::string language) {
    language_ = std::move(language);
    translated_.clear();
    if (language_ == "en") return;
    translated_ = readTables(language_);
    if (debugEnabled()) markUntranslated(english_, translated_);
}

// The pointer may lead into `translated_`, so it must not be kept across a call of `speak`.
const UtilsTranslation::Text* UtilsTranslation::find(std::string_view key) const {
    for (const Texts* texts : {&translated_, &english_})
        if (const auto known = texts->find(key); known != texts->end()) return &known->second;
    return nullptr;
}
