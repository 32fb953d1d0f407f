/*
 * Tests the real translation tables first and then the checker itself. For the tables, one test
 * hands them to Translations::faults together with the sources and the computed keys, and two
 * search the lines of single languages for unwanted words or punctuation. For the checker,
 * soundTexts supplies a tiny set of tables and sources without a fault; the tests spoil a copy of
 * it and expect a certain fault in the answer.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <sstream>

#include "Translations.h"
#include "computedKeys.h"
#include "literals.h"

namespace fs = std::filesystem;

namespace {

// Texts that nothing uses yet. Don't add to this list.
const std::set<std::string> waiting = {
    "db_enumLanguage_cz",
    "db_enumLanguage_zh",
    "shootOff_themEndScore",
};

// A file that cannot be opened gives an empty string, which for a table is then reported as no
// JSON object.
std::string contentOf(const fs::path& file) {
    std::ostringstream content;
    content << std::ifstream(file).rdbuf();
    return content.str();
}

// Runs in the project's root.
TEST(Texts, AreCompleteSortedAndInUse) {
    // A list must have exactly the length given here, while 0 leaves the length open. A new key
    // that holds a list must be added, or its value is reported as no text.
    Translations all{.computed = computedKeys(),
                     .waiting = waiting,
                     .lists = {{"date_months", 12},
                               {"date_weekdays", 7},
                               {"db_eliminationLossPhrases", 0},
                               {"db_eliminationWinPhrases", 0},
                               {"sceneOverlayEditDateFieldMonthList", 12}}};
    // The stem, without folder and extension, is the name from which faults() takes the language.
    for (const fs::path& file : fs::directory_iterator("resources/Translations"))
        all.tables[file.stem()] = contentOf(file);
    all.sources = sourcesOfTheApp();

    // Adding or removing a table means changing this number. As an expectation it doesn't end the
    // test, so the faults are still listed.
    EXPECT_EQ(all.tables.size(), 18);
    for (const std::string& fault : all.faults()) ADD_FAILURE() << fault;
}

struct Stranger {
    std::string language;  // as its tables are called
    std::regex pattern;
    // If this is empty, the message leaves out what to write in its place.
    std::string instead{};
};

// The files are searched as they stand, line by line, so a pattern sees the key and the JSON
// quotes as well as the text. A line gives at most one failure for each pattern, with the first
// match in it.
void expectNone(const std::vector<Stranger>& strangers) {
    for (const fs::path& file : fs::directory_iterator("resources/Translations")) {
        std::ifstream table(file);
        for (std::string line; std::getline(table, line);)
            for (const auto& [language, pattern, instead] : strangers)
                if (std::smatch found; file.stem().string().starts_with(language + '_') &&
                                       std::regex_search(line, found, pattern))
                    ADD_FAILURE() << file.stem() << " has “" << found.str() << "”"
                                  << (instead.empty() ? "" : " in place of “" + instead + "”") << ": "
                                  << line;
    }
}

// These words mean something else to an archer than the word in the glossary of docs/adding.md.
TEST(Texts, KeepToTheGlossary) {
    // clang-format off
    expectNone({
        {"TranslationEs", std::regex(R"([Dd]uelo)"),                      "encuentro"},
        {"TranslationEs", std::regex(R"([Pp]ráctica)"),                   "entrenamiento"},
        {"TranslationEs", std::regex(R"(\bTiras\b)"),                     "Tirar"},
        {"TranslationEs", std::regex(R"([Tt]andas de \S+ a )"),           "flechas a …, tandas de …"},
        {"TranslationFr", std::regex(R"(\b[Dd]uel)"),                     "match"},
        {"TranslationFr", std::regex(R"(\b[Tt]irs\b)"),                   "flèches"},
        {"TranslationFr", std::regex(R"(\b([Cc]e|[Uu]n|Nouveau) tir\b)"), "entraînement"},
        {"TranslationFr", std::regex(R"([Vv]olées de \S+ à )"),           "flèches à …, volées de …"},
    });
    // clang-format on
}

// In French, the blank before a colon or a question mark must not break, or the mark could begin a line.
// `tools/text` takes care of that.
TEST(Texts, ArePunctuatedAsTheirLanguageIs) {
    // In the raw JSON, a quote inside a text has a backslash before it, which tells it from the
    // quotes around the text. The colon and blank before [Ee]mail skip the key, so a key may
    // contain "email" while its text may not.
    expectNone({{"TranslationEn", std::regex(R"(\\"|'|\.\.\.|: .*[Ee]mail)")},
                {"TranslationEs", std::regex(R"(\\"|'|“|”| [:;?!]|\.\.\.)")},
                {"TranslationFr", std::regex(R"(\\"|'|“|”| [:;?!]| »|« |\.\.\.|: .*[Ee]mail)")}});
}

// Each key is accounted for in its own way: bow by a literal in some other call, end by tr, halves
// by trList, type_A as computed and later as waiting. The source also holds a quote as a character
// and a number with an apostrophe, which would upset the search for literals if they were taken
// for the start of a text. "x" and "type_" are no keys and must not be reported, since neither is
// a whole first argument.
Translations soundTexts() {
    const std::string table = R"({
"bow": "Bow",
"end": "End %1 of %2",
"halves": ["First", "Second"],
"later": "Later",
"type_A": "A"
}
)";
    return {
        .tables = {{"TranslationEn_1000", table}, {"TranslationFr_1000", table}},
        .sources = {{"a.cpp", R"(f('"', 1'000, "bow"); tr("end", "x"); trList("halves"); tr("type_" + t);)"}},
        .computed = {"type_A"},
        .waiting = {"later"},
        .lists = {{"halves", 2}}};
}

// Other faults may stand beside the expected one, since one change often causes several: calling
// bow arc in French makes one key lacking and another unknown.
void expectFault(const Translations& texts, const std::string& fault) {
    EXPECT_THAT(texts.faults(), testing::Contains(testing::HasSubstr(fault)));
}

// The tests below rely on this: a fault already present here could be mistaken for the result of
// their changes.
TEST(Translations, FindsNothingInSoundTexts) {
    EXPECT_THAT(soundTexts().faults(), testing::IsEmpty());
}

// Only the French table is spoilt, so English remains what it is compared with.
TEST(Translations, FindsEachFaultOfATable) {
    struct Case {
        std::string sound, spoilt, fault;
    };
    // clang-format off
    const Case cases[] = {
        {"\"Bow\",",    "\"Bow\"",                     "TranslationFr_1000 is no JSON object"},
        {"\"Bow\",\n",  "\"Bow\", ",                   "not one key a line"},
        {"\"First\", ", "\"First\",\n",                "not one key a line"},
        {"\"Bow\",",    "\"Bow\",\n\"bow\": \"Arc\",", "bow stands twice"},
        {"\"later\"",   "\"arrow\"",                   "arrow belongs before halves"},
        {"\"bow\"",     "\"arc\"",                     "Fr lacks bow"},
        {"\"bow\"",     "\"arc\"",                     "Fr: arc is no English key"},
        {"%2",          "%3",                          "Fr: end has other markers"},
        {"\"Bow\"",     "[\"Bow\"]",                   "Fr: bow is no text"},
        {"\"Bow\"",     "\"\"",                        "Fr: bow is no text"},
        {"\"Second\"",  "2",                           "Fr: halves is no list of texts"},
        {"[\"First\", \"Second\"]", "\"Both\"",        "Fr: halves is no list of texts"},
        {", \"Second\"", "",                           "Fr: halves must hold 2 texts"},
    };
    // clang-format on
    for (const Case& c : cases) {
        // A fresh copy for each case keeps the changes from adding up.
        Translations texts = soundTexts();
        std::string& table = texts.tables["TranslationFr_1000"];
        // Only the first occurrence is replaced. The sound part must be in the table, or replace
        // throws, as find then returns npos.
        table.replace(table.find(c.sound), c.sound.size(), c.spoilt);
        expectFault(texts, c.fault);
    }
}

// The cases also try the tokens: a comma inside a nested call, two slashes within a literal, a raw
// string that holds a quote, and keys that are named in comments only.
TEST(Translations, FindsEachFaultOfASource) {
    struct Case {
        std::string source, fault;
    };
    // clang-format off
    const Case cases[] = {
        {R"~(tr("arrow");)~",                           "a.cpp: no text for arrow"},
        {R"~(trList("arrows");)~",                      "a.cpp: no text for arrows"},
        {R"~(tr(won(a, b) ? "end" : "lost", 1);)~",     "a.cpp: no text for lost"},
        {R"~(f("\"//", R"x(")x"); tr(  "arrow");)~",    "a.cpp: no text for arrow"},
        {R"~(tr("halves");)~",                          "a.cpp: halves cannot be read by tr"},
        {R"~(trList("bow");)~",                         "a.cpp: bow cannot be read by trList"},
        {R"~(f(/* "bow" */);  // tr("bow");)~",         "nothing uses bow"},
        {R"~(tr("later");)~",                           "later is in use"},
    };
    // clang-format on
    for (const Case& c : cases) {
        Translations texts = soundTexts();
        // The whole source is replaced, so keys that it no longer names are reported as unused
        // too; expectFault lets that pass.
        texts.sources["a.cpp"] = c.source;
        expectFault(texts, c.fault);
    }
}

TEST(Translations, FindsKeysWithoutATextInItsLists) {
    Translations texts = soundTexts();
    // Neither key has a text in the tables. Both faults come from the same texts, which shows that
    // the first doesn't stop the search.
    texts.computed.push_back("type_B");
    texts.waiting.insert("gone");
    expectFault(texts, "no text for the computed key type_B");
    expectFault(texts, "no text for the waiting key gone");
}

}  // namespace
