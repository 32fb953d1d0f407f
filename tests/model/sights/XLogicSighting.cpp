/*
 * Checks how typed scale numbers are read and how sight marks are kept for a user, a setup and a
 * distance. The storage tests write through findOrCreate and recordMark, then change rows behind
 * the model with SQL or the sync functions, and compare what the sighting objects report
 * afterwards. Marks are ranked by stored time, so several tests shift the clock or the stored
 * times before they ask for the most recent mark.
 */
#include "model/sights/XLogicSighting.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "base/text/numbers.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/serverRecords.h"
#include "data/sync/uploadRow.h"
#include "support/DatabaseRun.h"

using data::uploadRow;
using data::WithFiles;

namespace {

using testing::ElementsAre;

TEST(ScaleReading, IsAPlainDecimalNumberCutDownToHundredths) {
    const std::pair<std::string, std::string> cases[] = {{"8.2", "8.2"},
                                                         {"8,2", "8.2"},
                                                         {"1.239", "1.23"},
                                                         {"-1.234", "-1.24"},
                                                         {"0.999", "0.99"},
                                                         {"+5", "5"},
                                                         {",5", "0.5"},
                                                         {"5.", "5"},
                                                         {"-0", "0"},
                                                         {"-0.001", "-0.01"},
                                                         {"", "none"},
                                                         {"-", "none"},
                                                         {".", "none"},
                                                         {"--1", "none"},
                                                         {"nan", "none"},
                                                         {"inf", "none"},
                                                         {"1e99", "none"},
                                                         {"1e2", "none"},
                                                         {"0x10", "none"},
                                                         {"1,2.3", "none"},
                                                         {"1 2", "none"},
                                                         {"999999999999.999", "999999999999.99"},
                                                         {std::string(99, '9'), "none"}};
    for (const auto& [typed, expected] : cases) {
        const auto reading = scaleReadingIn(typed);
        EXPECT_EQ(reading ? textOf(*reading) : "none", expected) << typed;
    }
}

// Most hundredths have no exact binary form, so a bare floor of the value times 100 can lose one:
// 0.29 * 100 is 28.999999999999996 and would become 0.28.
TEST(ScaleReading, KeepsEveryValueOfTwoDecimals) {
    for (int hundredths = -9999; hundredths <= 9999; ++hundredths)
        ASSERT_EQ(scaleReadingIn(textOf(hundredths / 100.)), hundredths / 100.);
}

// DatabaseRun is a base and not a member, so the database is open before me is read from it.
struct Sightings : testing::Test, DatabaseRun {
    Ptr<XLogicSighting> at(int count, std::string_view unit = "Meters") const {
        return XLogicSighting::findOrCreate(me, setup, XLogicDistance::fetchFixedDistance(count, unit));
    }
    // The text is pasted in after FROM, so it may bring its own WHERE clause.
    static int count(const std::string& rows) { return *db().first<int>("SELECT count(*) FROM " + rows); }

    const Uuid me = db().currentUserUUID, setup = utilsUUID::getUUID();
};

// Nearness goes by length and not by count: 20 yards are 18.288 metres and so fall between 18 and
// 20 metres.
TEST_F(Sightings, AreOneForASetupAndDistanceAndListedNearestFirst) {
    const auto near = at(20, "Yards");
    for (const int meters : {70, 20, 18, 20}) at(meters);
    // The same user with another setup, and then another user with the same setup, must both stay
    // out of the list.
    XLogicSighting::findOrCreate(me, utilsUUID::getUUID(), near->distance);
    XLogicSighting::findOrCreate(utilsUUID::getUUID(), setup,
                                 XLogicDistance::fetchFixedDistance(5, "Meters"));
    // The new distanceUUID names no distance, so the 90 metre sighting cannot be read and is left
    // out while the others are still listed.
    db().run("UPDATE sighting SET distanceUUID=uuid WHERE uuid=:uuid", {{"uuid", at(90)->uuid}});
    db().uncacheAll();

    std::vector<std::string> listed;
    for (const auto& sighting : XLogicSighting::fetchSightingsForEquipConfig(me, setup))
        listed.push_back(sighting->distance->getDisplayString());
    EXPECT_THAT(listed, ElementsAre("18 Meters", "20 Yards", "20 Meters", "70 Meters"));
    EXPECT_EQ(count("sighting WHERE syncState<>'deprecated'"), 0);
    EXPECT_THROW(near->save(), Error);
}

TEST_F(Sightings, TheMarkRecordedLastIsCurrentWhateverTheClockSays) {
    const auto sighting = at(18);
    EXPECT_FALSE(sighting->getMostRecentMark());
    sighting->recordMark({.vPosition = 1});
    sighting->recordMark({.vPosition = 2.5, .hPosition = " left "});
    EXPECT_EQ(sighting->getMostRecentMark()->getDisplayString(), "V: 2.5  H: left");

    // The first mark now lies an hour ahead of the clock. The mark recorded next must still become
    // current, and once that is erased the first one outranks 2.5, because stored times decide.
    // Its reversed of 2 reads as the default.
    db().run("UPDATE mark SET creationTimeStamp=creationTimeStamp+3600, reversed=2 WHERE vPosition=1");
    // In UTF-8 the é takes the 32nd and 33rd bytes, and both are dropped, so the stored text does
    // not end in half a letter.
    const auto last = sighting->recordMark({.hPosition = std::string(31, 'x') + "é", .reversed = true});
    EXPECT_EQ(sighting->getMostRecentMark()->setting,
              (SightSetting{.hPosition = std::string(31, 'x'), .reversed = true}));
    last->erase();
    EXPECT_EQ(sighting->getMostRecentMark()->setting, SightSetting{.vPosition = 1});
}

TEST_F(Sightings, ALongHistoryShowsItsNewestAndIsErasedWhole) {
    const auto sighting = at(18);
    // This mark belongs to another sighting and has to survive the erase, which is why marks and
    // sightings are both counted as 1 afterwards.
    at(30)->recordMark({});
    for (int number = 1; number <= 60; ++number) {
        sighting->recordMark({.vPosition = double(number)});
        // Two marks fall into each second, so whole seconds alone could not tell their order.
        advance(500);
    }
    // The list stops at the newest 50 of 60, so its last entry is number 60 - 50 + 1 = 11.
    const auto marks = sighting->marks();
    ASSERT_EQ(marks.size(), 50);
    EXPECT_EQ(marks.front()->setting.vPosition, 60);
    EXPECT_EQ(marks.back()->setting.vPosition, 11);

    changeLog().enableStoreToLog();
    sighting->erase();
    EXPECT_EQ(count("mark"), 1);
    EXPECT_EQ(count("sighting"), 1);
    EXPECT_EQ(count("changeLog WHERE action='delete' AND tablename='mark'"), 50);
    EXPECT_EQ(count("changeLog WHERE action='delete' AND tablename='sighting'"), 1);
}

TEST_F(Sightings, WhatTheServiceSendsCountsAtOnce) {
    const auto sighting = at(18);
    // A real upload row serves as the pattern, so the columns have the form that insertRecord
    // expects. Its own uuid makes it a second mark, and a time higher by one puts it ahead of the
    // local mark.
    Json sent = uploadRow("mark", sighting->recordMark({.vPosition = 1})->uuid, WithFiles::Always);
    sent["uuid"] = std::string(utilsUUID::getUUID().text());
    sent["vPosition"] = 7;
    sent["creationTimeStamp"] = sent["creationTimeStamp"].get<std::int64_t>() + 1;
    // A day passes before the row arrives, so a date taken from the arrival would read Nov 15.
    advance(24 * 3600 * 1000.);
    ASSERT_TRUE(insertRecord("mark", sent));
    EXPECT_EQ(sighting->getMostRecentMark()->setting.vPosition, 7);
    EXPECT_EQ(sighting->getMostRecentMark()->getDateString(), "Tue Nov 14, 2023") << "when it was recorded";

    // The held object can still be asked once its row is gone but reports no mark, and
    // findOrCreate makes a new object instead of handing out the old one.
    deleteRecord("sighting", sighting->uuid.text());
    EXPECT_FALSE(sighting->getMostRecentMark());
    EXPECT_NE(at(18), sighting);
}

}  // namespace
