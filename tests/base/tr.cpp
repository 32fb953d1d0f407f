/*
 * Checks the translation tables and the functions that read them. Tables writes JSON files into a
 * temporary folder, which its PlainRun uses as resources. A UtilsTranslation then loads a
 * language, and tr, trList and the number functions use it without being handed it. So the order
 * is tables first, then UtilsTranslation, then the calls.
 */
#include "base/tr.h"

#include <gmock/gmock.h>

#include <fstream>

#include "base/text/UtilsTranslation.h"
#include "base/text/shownNumber.h"
#include "support/PlainRun.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

// A run with tables of its own.
struct Tables {
    explicit Tables(bool debug = false) : run({.resources = folder.path, .debug = debug}) {
        std::filesystem::create_directory(folder.path / "Translations");
        for (const std::string tag : {"En", "Es"})
            for (int version : {1000, 1500, 1600, 1700, 1800, 1900})
                write(tag + '_' + std::to_string(version), "{}");
        write("En_1000", R"({"bow": "Bow", "end": "End %1", "cheers": ["Well shot!", "Gold!"]})");
        write("Es_1000", R"({"end": "Serie %1", "diana": "Diana"})");
        write("Es_1800", R"({"end": "Tanda %1"})");
    }
    void write(const std::string& table, const std::string& content) {
        std::ofstream(folder.path / "Translations" / ("Translation" + table + ".json")) << content;
    }

    // Stands before run, whose construction needs its path, and is therefore also destroyed after
    // it.
    TemporaryFolder folder;
    PlainRun run;
};

TEST(Translator, FillsEachMarkerOnce) {
    struct Case {
        std::string filled, expected;
    };
    const std::optional<int> none, seven = 7;
    // An argument without a marker is ignored, a marker without an argument stays, and an empty
    // optional becomes empty text. Only one digit counts, so %12 is marker 1 followed by a 2.
    // Inserted text is not searched again: the %2 that comes in through %1 stays.
    for (const Case& c : {
             Case{fillMarkers("%2 of %1, %1", {"six", 2.5}), "2.5 of six, six"},
             Case{fillMarkers("%1 and %2", {seven}), "7 and %2"},
             Case{fillMarkers("%1", {"a", "b"}), "a"},
             Case{fillMarkers("%1 %2", {"%2 100%", "x"}), "%2 100% x"},
             Case{fillMarkers("[%1] %2", {none, "x"}), "[] x"},
             Case{fillMarkers("%12 %0 %x 5%", {"a"}), "a2 %0 %x 5%"},
             Case{fillMarkers("%1 %2 %3", {.1 + .2, 1e-5, -0.}), "0.3 1e-05 -0"},
         })
        EXPECT_EQ(c.filled, c.expected);
}

TEST(Translator, TakesTheLatestVersionAndEnglishForWhatIsMissing) {
    for (const bool debug : {false, true}) {
        const Tables tables(debug);
        const UtilsTranslation texts("es");
        // Version 1800 replaces the Serie of 1000, and the empty 1900 takes nothing away.
        EXPECT_EQ(tr("end", 3), "Tanda 3");
        EXPECT_EQ(tr("bow"), debug ? "??Bow" : "Bow");
        EXPECT_EQ(tr("diana"), "Diana");
        // Only the Spanish table has diana, which is enough for tr but not for hasText.
        EXPECT_FALSE(hasText("diana"));
        EXPECT_THAT(trList("cheers"), ElementsAre("Well shot!", "Gold!"));
        EXPECT_EQ(gtlate("buttonOverlays/shoot", "png"), "buttonOverlays/shoot_es.png");
    }
}

TEST(Numbers, AreShownWithTheMarksOfTheLanguageAndStoredWithAPoint) {
    const PlainRun run;
    for (const auto& [language, text] :
         {std::pair("en", "-1234.5 12,000"), {"es", "-1234,5 12\u00a0000"}, {"fr", "-1234,5 12\u00a0000"}}) {
        const UtilsTranslation texts(language);
        EXPECT_EQ(shownNumber(-1234.5) + ' ' + shownCount(12'000), text);
        EXPECT_EQ(textOf(8.5), "8.5");
    }
}

TEST(Translator, WarnsOfAnUnknownKeyAndGoesOn) {
    const Tables tables;
    const UtilsTranslation texts("en");
    EXPECT_EQ(tr("diana"), "String Not Found");
    EXPECT_EQ(trComputed("diana"), "KeyString was nil");
    EXPECT_THAT(tables.run.notices.said,
                ElementsAre(HasSubstr("keystring: diana in the language: en"), HasSubstr("key missing")));
    EXPECT_THROW(tr("cheers"), Error);
    EXPECT_THROW(trList("bow"), Error);
}

TEST(Translator, NamesTheTableThatItCannotLoad) {
    Tables tables;
    // No JSON at all, JSON that is not an object, and an entry that is neither text nor list.
    for (const std::string content : {"", "[]", R"({"bow": 1})"}) {
        tables.write("Es_1600", content);
        EXPECT_THAT([] { UtilsTranslation("es"); }, ThrowsMessage<Error>(HasSubstr("TranslationEs_1600")));
    }
}

}  // namespace
