#include "base/text/UtilsTranslation.h"

#include <cctype>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/json.h"
#include "base/log.h"
#include "base/storage/files.h"

namespace {

using Texts = TextMap<UtilsTranslation::Text>;

constexpr const char* versions[] = {"1000", "1500", "1600", "1700", "1800", "1900"};  // a later one wins

// A table is one object of texts and of lists of them. There are thousands, and the app starts with reading
// them, so this does without the steps that the JSON library takes for each letter.
class TextTable {
public:
    explicit TextTable(std::string_view content) : rest_(content) {}

    void addTo(Texts& texts) {
        take('{');
        while (next() != '}') {
            std::string key = text();
            take(':');
            if (next() == '[')
                texts.insert_or_assign(std::move(key), list());
            else
                texts.insert_or_assign(std::move(key), text());
            if (next() != '}') take(',');
        }
        take('}');
        if (next()) throw Error("something follows its end");
    }

private:
    char next() {  // 0 at the end
        while (!rest_.empty() && std::isspace(static_cast<unsigned char>(rest_.front())))
            rest_.remove_prefix(1);
        return rest_.empty() ? '\0' : rest_.front();
    }
    void take(char mark) {
        if (next() != mark)
            throw Error(std::string("no ") + mark + " at: " + std::string(rest_.substr(0, 40)));
        rest_.remove_prefix(1);
    }
    std::vector<std::string> list() {
        std::vector<std::string> texts;
        for (take('['); next() != ']';) {
            texts.push_back(text());
            if (next() != ']') take(',');
        }
        take(']');
        return texts;
    }
    std::string text() {
        take('"');
        std::size_t length = 0;
        bool hasEscape = false;
        for (; length < rest_.size() && rest_[length] != '"'; ++length)
            if (rest_[length] == '\\') hasEscape = true, ++length;
        const std::string_view letters = rest_.substr(0, length);
        rest_.remove_prefix(letters.size());
        take('"');
        return hasEscape ? Json::parse('"' + std::string(letters) + '"').get<std::string>()
                         : std::string(letters);
    }

    std::string_view rest_;
};

void readTable(const std::string& name, Texts& texts) {
    const auto content = utilsFile::readFile({"Translations/" + name + ".json"});
    try {
        TextTable(content.value_or("")).addTo(texts);
    } catch (const std::exception& fault) {
        throw Error("Unable to load the translation table " + name + ": " + fault.what());
    }
}

Texts readTables(std::string tag) {
    tag[0] = char(std::toupper(tag[0]));
    Texts texts;
    texts.reserve(3000);
    for (const char* version : versions) readTable("Translation" + tag + '_' + version, texts);
    return texts;
}

// Marks each text that is still the English one, so that it catches the eye in a debug run.
void markUntranslated(const Texts& english, Texts& translated) {
    for (const auto& [key, text] : english) {
        const auto* words = std::get_if<std::string>(&text);
        if (words && translated.emplace(key, "??" + *words).second) logit("Missing translation: " + key);
    }
}

}  // namespace

UtilsTranslation::UtilsTranslation(std::string language)
    : language_(std::move(language)), english_(readTables("en")) {
    if (language_ == "en") return;
    translated_ = readTables(language_);
    if (debugEnabled()) markUntranslated(english_, translated_);
}

const UtilsTranslation::Text* UtilsTranslation::find(std::string_view key) const {
    for (const Texts* texts : {&translated_, &english_})
        if (const auto known = texts->find(key); known != texts->end()) return &known->second;
    return nullptr;
}
