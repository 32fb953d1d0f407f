// What is stored in English, or built from numbers, as a Spanish or French archer reads it.

#include <gmock/gmock.h>

#include "base/Notices.h"
#include "data/constants/databaseConstants.h"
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
#include "reports/graphs/digestOf.h"
#include "reports/graphs/shownLabel.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

namespace {

// Joins a row's cells with bars and leaves out the empty ones, so a row can be compared with one
// string.
std::string wordsOf(const Grid::Row& row) {
    std::string words;
    for (const Grid::Cell& cell : row.cells)
        if (!cell.text.empty()) words += (words.empty() ? "" : " | ") + cell.text;
    return words;
}

TEST(Languages, EachStationOfTheCatalogueIsTranslatedWithItsNumbersAndStaysInEnglish) {
    for (const std::string language : {"en", "es", "fr"}) {
        const OnScreen device({.language = language});
        // Grouping by name gives one station for each distinct name, however many rounds use it.
        const auto stations = load<XLogicRoundEnd>("name IS NOT NULL GROUP BY name", {});
        ASSERT_FALSE(stations.empty());
        for (const auto& station : stations) {
            const std::string stored = *station->name, shown = translatedName(stored);
            // Must hold both ways: English leaves the name as stored, and each other language must
            // change it, so a station without a translation fails here.
            EXPECT_EQ(shown == stored, language == "en") << stored;
            // Compares how many digits there are, not their order, since a translation may put the
            // distance before the size of the target.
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
    // Translation happens on the way to the screen. The row itself keeps its English name.
    EXPECT_EQ(db().first<std::string>("SELECT name FROM endSet"), "End-Set #1");

    const auto end = set->endNumbered(2);
    EXPECT_EQ(end->getDisplayString(), "Volée 2");
    // An end goes by its number until it has a station with a name. From then on it shows that
    // name, translated, with 15 yards now ahead of 35 cm.
    end->roundEnd = firstOf(load<XLogicRoundEnd>("name='4 Shots @ 35cm from 15 Yards'", {}));
    EXPECT_EQ(end->getDisplayString(), "4 flèches à 15 yards, 35 cm");
    EXPECT_THAT(end->roundEnd->getDescription(), testing::StartsWith(end->getDisplayString()));

    EXPECT_EQ(XLogicLocation::fetchAllLocationRows().front()->getDisplayString(), "Terrain de tir");
    // A name that is not the app's own comes back unchanged, even with numbers and a percent sign
    // in it.
    EXPECT_EQ(translatedName("Lane 12, 100% shade"), "Lane 12, 100% shade");
}

// The bars of two shots in all analyses of this device.
std::vector<std::string> barsIn(const std::string& language) {
    using namespace reports;
    const OnScreen device({.language = language});
    std::vector<std::string> labels;
    // Runs the analyses once with all shots on one day and once with three days between them, as
    // labels may depend on the span of the dates.
    for (const int days : {0, 3}) {
        ReportShots shots;
        // Takes one fixed distance for each unit of length, so that labels in every unit come up.
        for (const Uuid& distance :
             db().all<Uuid>("SELECT uuid FROM distance WHERE distanceTypeEnum='FIXED' GROUP BY unitType")) {
            ReportShot shot;
            shot.distanceUUID = distance;
            shot.scoringStyleUUID = databaseConstants::scoreStyleZeroToTenXUUID;
            // The size is read before the shot is added, so the first shot falls on March 1, 2024,
            // at 10:00 UTC, and with three days between them the second falls on March 4.
            shot.date = 1709287200 + std::int64_t(shots.series1.size()) * days * 86400;
            shot.score = shot.endOfSet = 2;
            shot.arrowNumber = shot.scoringSpot = 2;
            shot.metric = 2;
            shots.series1.push_back(shot);
        }
        for (const AnalysisType& type : analysisTypes()) {
            // Analyses that only the service makes are left out, except those of the whole shot's
            // duration.
            const bool isOfShotTime = type.needs.metricTypeRequired == XEnumMetricType::DURATION_WHOLE_SHOT;
            if (type.graph != AnalysisType::Graph::Bars || (type.needs.isCloudOnly && !isOfShotTime))
                continue;
            const ReportDigest digest = digestOf(type, shots);
            for (const auto& bar : digest.histoData1.value()) labels.push_back(bar.label);
        }
    }
    return labels;
}

// Pairs labels by their position, which works because barsIn goes through the same shots and
// analyses in the same order for each language. An English label must come out as the device would
// write it, and a label already in the device's language must stay as it is.
TEST(Languages, BarsOfTheServiceReadLikeThoseOfTheDevice) {
    const auto english = barsIn("en");
    EXPECT_THAT(english, testing::IsSupersetOf({"End #2 (3)", "2 Seconds (3)", "Mar 01, 2024"}));
    for (const std::string language : {"en", "es", "fr"}) {
        const auto own = barsIn(language);
        // Started only after barsIn has returned and its own device has ended.
        const OnScreen device({.language = language});
        for (std::size_t bar = 0; bar < own.size(); ++bar) {
            EXPECT_EQ(reports::shownLabel(english[bar]), own[bar]);
            EXPECT_EQ(reports::shownLabel(own[bar]), own[bar]);
        }
    }
}

// Tells names the app proposed from names typed by the archer, in the language of the device.
TEST(Languages, ANameThatTheAppGaveIsToldFromTheArchersOwn) {
    for (const std::string language : {"en", "es", "fr"}) {
        const OnScreen device({.language = language});
        const std::string event = shooting::newRound("Vegas 300")->event()->name;
        for (const std::string& given :
             {event, XLogicTournament::nextName(""), translatedName("New Location")})
            EXPECT_TRUE(isProposedName(given)) << given;
        // The whole name has to match: a proposed name with words added counts as the archer's
        // own, and so do a bare number and an empty name.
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
    // 26 points over three arrows are 8.666..., cut to two places and not rounded, with the
    // decimal comma of Spanish.
    EXPECT_EQ(table.rows.back().cells.back().text, "8,66");
    EXPECT_EQ(scoreLine(round->totals, true), "Puntos: 26 / 300 :: 1X :: 3A");

    const auto match = shooting::newRound("WA Recurve Elimination @70M");
    const Grid card = utilsScoreCard::setToScoreCard(*match->endSets().front(), {}, 320);
    // Cells without text are skipped by wordsOf, so only the two headings of a match remain.
    EXPECT_EQ(wordsOf(card.rows[0]), "Tus puntos | Rival");

    device.show<XDisplaySlider>({.title = "Zoom", .initialValue = 1.5, .minValue = 1, .maxValue = 2});
    EXPECT_TRUE(device.shows("Zoom: 1,5"));
}

// Starts at March 27, 2009, so that April and the 28 are the neighbours of the chosen values and
// can be pressed. The places of the two wheels are compared by their x.
TEST(Languages, TheWheelOfDaysComesFirstWhereTheDayIsWrittenFirst) {
    for (const auto& [language, month] : {std::pair("en", "April"), {"es", "abril"}, {"fr", "avril"}}) {
        OnScreen device({.language = language});
        const auto dialog = nav().popup<XDisplayBlockingDialogDate>(
            nav().showing(), {.dateValue = utilsDate::LocalTime{2009, 3, 27}});
        device.settle();
        // The language is a plain char pointer here. Wrapping "en" in a string compares the
        // letters and not the addresses.
        EXPECT_EQ(device.find("28").value().x < device.find(month).value().x, language != std::string("en"));
        device.press({month, "28"});
        // Months count from 1, so April is 4.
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
