/*
 * Puts rows into a database first and then compares what the lookups of the data layer find there:
 * counts, sample flags and identifiers. add() inserts a row with the given columns and gives back
 * its uuid, by which later rows refer to it. Where several rows or none fit a name or a distance,
 * the expected result is the row added first or an error with its full text.
 */
#include "data/queries.h"

#include "SeededDatabase.h"
#include "base/time/Clock.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/referenceRows.h"
#include "data/sql/Transaction.h"
#include "support/pagesRead.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::ThrowsMessage;

namespace {

using Queries = SeededDatabase;

TEST_F(Queries, ShotsAreCountedWithThoseOfTheJournal) {
    EXPECT_THAT(getShotCounts(), FieldsAre(0, 0));
    setenv("TZ", "UTC", true);
    tzset();
    const auto weekAgo = Clock::epoch() - 7 * 24 * 3600;
    // The first second of the week is outside it: weekAgo does not count, weekAgo + 1 does.
    // Altogether that makes 2 scored shots + 100 + 36 = 138, and within the week 1 + 36 = 37. A
    // score of 0 is a score, but the shot without one counts nowhere, nor does the EXERCISE entry.
    add("shot", {{"score", 0}, {"date", weekAgo}});
    add("shot", {{"score", 9}, {"date", weekAgo + 1}});
    add("shot", {{"date", weekAgo + 1}});
    add("logEntry", {{"logEntryType", "SHOTS"}, {"intValue", 100}, {"date", weekAgo}});
    add("logEntry", {{"logEntryType", "SHOTS"}, {"intValue", 36}, {"date", weekAgo + 1}});
    add("logEntry", {{"logEntryType", "EXERCISE"}, {"intValue", 1000}, {"date", weekAgo + 1}});
    EXPECT_THAT(getShotCounts(), FieldsAre(138, 37));
    EXPECT_EQ(getScoredShotCount(), 2);
}

TEST_F(Queries, ArrowsOfAnOldEndAreNotOfThisWeekWheneverTheyAreEntered) {
    const auto now = Clock::epoch(), longAgo = now - 100 * 24 * 3600;
    struct Case {
        std::optional<std::int64_t> endBegan;
        std::int64_t setDate;
        int lastSevenDays;
    };
    // The shots of earlier cases stay, so the expected numbers add up: 0, 1, 1, 2. Every shot is
    // dated now; what decides is firstPlacementTime of its end and, where that is null, the date
    // of the set.
    for (const Case& c :
         {Case{longAgo, now, 0}, Case{now, longAgo, 1}, Case{{}, longAgo, 1}, Case{{}, now, 2}}) {
        const auto end = add("end", {{"setUUID", add("endSet", {{"date", c.setDate}})},
                                     {"firstPlacementTime", c.endBegan ? Json(*c.endBegan) : Json()}});
        add("shot", {{"score", 9}, {"date", now}, {"endUUID", end}});
        EXPECT_EQ(getShotCounts().lastSevenDays, c.lastSevenDays);
    }
}

TEST_F(Queries, CountingShotsDoesNotReadThem) {
    // One transaction for all rows spares a commit per insert.
    Transaction transaction;
    for (int i = 0; i < 3000; ++i) add("shot", {{"score", 9}, {"date", i}});
    transaction.commit();
    EXPECT_LT(pagesRead(getShotCounts), 40);
    EXPECT_LT(pagesRead(getScoredShotCount), 40);
}

TEST_F(Queries, SamplesAndClustersAreLookedUpAfresh) {
    add("event");
    EXPECT_FALSE(hasSampleData());
    // The question has been answered with false just before, so a remembered answer would fail
    // here.
    add("event", {{"isSample", 1}});
    EXPECT_TRUE(hasSampleData());

    for (auto table : {"setClusterEnabled", "setClusterEnabled", "roundClusterEnabled"}) add(table);
    EXPECT_THAT((std::array{countOfSetClusters(), countOfRoundClusters(), countOfEventClusters()}),
                ElementsAre(2, 1, 0));
}

TEST_F(Queries, TheMostRecentLocationStillExists) {
    EXPECT_EQ(mostRecentLocationUUID(), databaseConstants::locationUnspecifiedUUID);
    const auto range = add("location");
    // This event wins with date 2 although two are later: the location of date 3 is marked as
    // deleted, and date 4 is given none.
    add("event", {{"date", 2}, {"locationUUID", range}});
    add("event", {{"date", 1}, {"locationUUID", add("location")}});
    add("event", {{"date", 3}, {"locationUUID", add("location", {{"isDeleted", 1}})}});
    add("event", {{"date", 4}});
    EXPECT_EQ(mostRecentLocationUUID(), id(range));
}

TEST_F(Queries, AReferenceRowIsTheOnlyOneOfItsName) {
    const auto face = add("face", {{"printname", "Bale's"}});
    EXPECT_EQ(fetchFaceUUID("Bale's"), id(face));
    add("face", {{"printname", "Bale's"}});
    EXPECT_THAT([] { fetchFaceUUID("Bale's"); },
                ThrowsMessage<Error>("Face not unique for printname = Bale's"));
    EXPECT_THAT([] { fetchFaceUUID("?"); },
                ThrowsMessage<Error>("Could not locate the face for printname = ?"));

    // Unlike a face, a shaft may share its name; the one added first is taken.
    const auto shaft = add("shaft", {{"name", "Reed"}});
    add("shaft", {{"name", "Reed"}});
    EXPECT_EQ(fetchShaftUUID("Reed"), id(shaft));
    EXPECT_THAT([] { fetchShaftUUID("?"); }, ThrowsMessage<Error>("Could not locate the shaft for name = ?"));
}

TEST_F(Queries, OfTheDistancesOfAValueAndATypeTheOldestIsFound) {
    const auto addDistance = [this](const char* type) {
        return id(add("distance", {{"unitCount", 601},
                                   {"unitCountHigh", 601},
                                   {"unitCountLow", 40},
                                   {"unitType", "Yards"},
                                   {"distanceTypeEnum", type}}));
    };
    const Uuid fixed = addDistance("FIXED"), variable = addDistance("VARIABLE");
    addDistance("FIXED");
    addDistance("VARIABLE");
    EXPECT_EQ(fetchFixedDistanceUUID(601, "Yards"), fixed);
    EXPECT_EQ(fetchVariableDistanceUUID(601, 40, "Yards"), variable);
    // The lower count takes part in the search, 40 being stored and 30 asked for, but the message
    // does not name it.
    EXPECT_THAT([] { fetchVariableDistanceUUID(601, 30, "Yards"); },
                ThrowsMessage<Error>("Could not locate the distance for unitCount = 601 / unitType = Yards"));
}

}  // namespace
