// What is stored in English, or built from numbers, as a Spanish or French archer reads it.

#include <gmock/gmock.h>

#include "base/Notices.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"
#include "display/sliders/XDisplaySlider.h"
#include "model/builtInName.h"
#include "model/grids/utilsScoreCard.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/scoreLine.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

namespace {

std::string wordsOf(const Grid::Row& row) {
    std::string words;
    for (const Grid::Cell& cell : row.cells)
        if (!cell.text.empty()) words += (words.empty() ? "" : " | ") + cell.text;
    return words;
}

TEST(Languages, EachStationOfTheCatalogueIsTranslatedWithItsNumbersAndStaysInEnglish) {
    for (const std::string language : {"en", "es", "fr"}) {
        const OnScreen device({.language = language});
        const auto stations = load<XLogicRoundEnd>("name IS NOT NULL GROUP BY name", {});
        ASSERT_FALSE(stations.empty());
        for (const auto& station : stations) {
            const std::string stored = *station->name, shown = translatedName(stored);
            EXPECT_EQ(shown == stored, language == "en") << stored;
            EXPECT_EQ(std::ranges::count_if(shown, isdigit), std::ranges::count_if(stored, isdigit)) << shown;
        }
    }
}

TEST(Languages, StoredNamesAreTranslatedWhereTheyAreShown) {
    const OnScreen device({.language = "fr"});
    const auto round = shooting::newRound("Vegas 300");
    const auto set = round->endSets().front();
    const Grid sets = utilsScoreCard::roundToSetTable(*round, 300);
    EXPECT_EQ(wordsOf(sets.rows[0]), "Série | Score | Total");
    EXPECT_EQ(sets.rows[1].cells[0].text, "20 yards, volées de 3, Vegas 40 cm trispot");
    EXPECT_EQ(db().first<std::string>("SELECT name FROM endSet"), "End-Set #1");

    const auto end = set->endNumbered(2);
    EXPECT_EQ(end->getDisplayString(), "Volée 2");
    end->roundEnd = firstOf(load<XLogicRoundEnd>("name='4 Shots @ 35cm from 15 Yards'", {}));
    EXPECT_EQ(end->getDisplayString(), "4 flèches à 15 yards, 35 cm");
    EXPECT_THAT(end->roundEnd->getDescription(), testing::StartsWith(end->getDisplayString()));

    EXPECT_EQ(XLogicLocation::fetchAllLocationRows().front()->getDisplayString(), "Terrain de tir");
    EXPECT_EQ(translatedName("Lane 12, 100% shade"), "Lane 12, 100% shade");
}

TEST(Languages, ANameThatTheAppGaveIsToldFromTheArchersOwn) {
    for (const std::string language : {"en", "es", "fr"}) {
        const OnScreen device({.language = language});
        const std::string event = shooting::newRound("Vegas 300")->event()->name;
        for (const std::string& given :
             {event, XLogicTournament::nextName(""), translatedName("New Location")})
            EXPECT_TRUE(isProposedName(given)) << given;
        for (const std::string& own :
             {event + " at home", std::string("Lane 12"), std::string("12"), std::string()})
            EXPECT_FALSE(isProposedName(own)) << own;
    }
}

TEST(Languages, ScoresHaveTheirHeadingsAndDecimals) {
    OnScreen device({.language = "es"});
    const auto round = shooting::newRound("Vegas 300");
    shooting::shoot(*round, "X 9 7");
    const Grid table = utilsScoreCard::setToPerformanceTable(*round->endSets().front(), 320);
    EXPECT_EQ(wordsOf(table.rows[0]), "Tanda | 9 | 10 | X | Flechas | Media");
    EXPECT_EQ(table.rows.back().cells.back().text, "8,66");
    EXPECT_EQ(scoreLine(round->totals, true), "Puntos: 26 / 300 :: 1X :: 3A");

    const auto match = shooting::newRound("WA Recurve Elimination @70M");
    const Grid card = utilsScoreCard::setToScoreCard(*match->endSets().front(), {}, 320);
    EXPECT_EQ(wordsOf(card.rows[0]), "Tus puntos | Rival");

    device.show<XDisplaySlider>({.title = "Zoom", .initialValue = 1.5, .minValue = 1, .maxValue = 2});
    EXPECT_TRUE(device.shows("Zoom: 1,5"));
}

TEST(Languages, TheWheelOfDaysComesFirstWhereTheDayIsWrittenFirst) {
    for (const auto& [language, month] : {std::pair("en", "April"), {"es", "abril"}, {"fr", "avril"}}) {
        OnScreen device({.language = language});
        const auto dialog = nav().popup<XDisplayBlockingDialogDate>(
            nav().showing(), {.dateValue = utilsDate::LocalTime{2009, 3, 27}});
        device.settle();
        EXPECT_EQ(device.find("28").value().x < device.find(month).value().x, language != std::string("en"));
        device.press({month, "28"});
        EXPECT_EQ(dialog->getDate().month, 4);
        EXPECT_EQ(dialog->getDate().day, 28);
    }
}

TEST(Languages, AlertsOfTheSystemAskInTheLanguage) {
    OnScreen device({.language = "fr"});
    notices().warningMessage("odd");
    EXPECT_THAT(device.alert().value().buttons, testing::ElementsAre("Oui", "Non"));
    device.answer("Non");
    notices().infoMessage("Bien");
    EXPECT_EQ(device.alert().value().title, "Information");
}

}  // namespace
