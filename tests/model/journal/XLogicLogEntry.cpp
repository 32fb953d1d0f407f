/*
 * Checks which journal entries each lookup finds and in what order, and how an entry gets its
 * title. The fixture empties the table, and write stores an entry under a date of the test's
 * choosing, so small numbers decide what is newest. Only the test of the local day uses dates near
 * the clock's.
 */
#include "model/journal/XLogicLogEntry.h"

#include "base/time/Clock.h"
#include "model/ModelTest.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/shooting.h"

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

using Type = XEnumLogEntryType;

struct Journal : ModelTest {
    // The lists and counts below are compared exactly, so an entry already there would break them.
    Journal() { db().run("DELETE FROM logEntry"); }

    Ptr<XLogicLogEntry> write(Type type, std::int64_t date, std::optional<Uuid> about = {},
                              std::optional<std::string> subType = {}) const {
        const auto entry = XLogicLogEntry::newFor(archer, type, about);
        entry->date = date;
        entry->subType = std::move(subType);
        entry->save();
        return entry;
    }

    // No record stands behind these two ids, which lets a test ask for the title of a missing bow.
    const Uuid setup = utilsUUID::getUUID(), bow = utilsUUID::getUUID();
};

TEST_F(Journal, AnOwnersEntriesComeNewestFirst) {
    const auto note = write(Type::TEXT, 2), change = write(Type::CHANGE, 1),
               remark = write(Type::BOW_COMMENT, 3, bow);
    XLogicLogEntry::newFor(id(newId()), Type::CHANGE)->save();

    EXPECT_THAT(XLogicLogEntry::fetchForOwner(archer), ElementsAre(remark, note, change));
    EXPECT_THAT(XLogicLogEntry::fetchForOwner(archer, std::vector{Type::CHANGE}), ElementsAre(change));
    // Without a second argument every type is listed; an empty list of types finds nothing.
    EXPECT_THAT(XLogicLogEntry::fetchForOwner(archer, std::vector<Type>()), IsEmpty());
    // Leaves out the bow comment, which the count below still includes.
    EXPECT_THAT(XLogicLogEntry::fetchLogEntriesForOwner(archer), ElementsAre(note, change));
    EXPECT_EQ(XLogicLogEntry::countLogEntriesForOwner(archer), 3);
    EXPECT_EQ(XLogicLogEntry::fetchChangeForOwner(change->uuid, archer), change);
    EXPECT_EQ(XLogicLogEntry::fetchChangeForOwner(note->uuid, archer), nullptr);
    EXPECT_THAT(entries(), SizeIs(3)) << "the other owner's is not ours to upload";
}

TEST_F(Journal, OnlyTheNewestHundredChangesAreListed) {
    Transaction transaction;
    for (int date = 1; date <= 101; ++date) write(Type::CHANGE, date);
    const auto changes = XLogicLogEntry::fetchChangeListForOwner(archer);
    ASSERT_EQ(changes.size(), 100u);
    // Of the dates 1 to 101 the oldest falls out, so the last one listed is 2.
    EXPECT_EQ(changes.back()->date, 2);
}

TEST_F(Journal, TheEntriesAboutSeveralRecordsAreOneList) {
    const auto early = write(Type::BOW_COMMENT, 1, bow), late = write(Type::BOW_COMMENT, 3, bow),
               tiller = write(Type::EQUIP_CONFIG_METRIC, 2, setup, "RECURVE_TILLER");
    // These three are newer than the entries wanted, so one that slipped through would stand
    // first: another measurement of the setup, another type, and another bow.
    write(Type::EQUIP_CONFIG_METRIC, 4, setup, "DRAWWEIGHT");
    write(Type::SHOTS, 5, setup);
    write(Type::BOW_COMMENT, 6, utilsUUID::getUUID());

    const RecordTypeToUUIDMap records{
        {Type::BOW_COMMENT, {bow}},
        {Type::EQUIP_CONFIG_METRIC, {setup, {findMeasurement("RECURVE_TILLER")}}}};
    EXPECT_THAT(XLogicLogEntry::fetchForObjects(records), ElementsAre(late, tiller, early));
    EXPECT_THAT(XLogicLogEntry::fetchForObjects(records, std::vector{Type::BOW_COMMENT}),
                ElementsAre(late, early));
    EXPECT_EQ(XLogicLogEntry::countEntriesForObject(setup), 3);
}

TEST_F(Journal, UnscoredShotsAreAddedUpByTheLocalDay) {
    // Midnight is still at offset 0, while the day after 2:00 is an hour ahead. Midnight reckoned
    // with the later offset would fall at 23:00 UTC, and the entry of 23:30 would wrongly count as
    // today's.
    setenv("TZ", "WET0WEST,J318/2,J360", true);  // summer time has begun this morning
    tzset();
    constexpr int minute = 60, day = 24 * 3600;
    const std::int64_t midnight = Clock::epoch() / day * day;
    for (const auto& [after, isToday] : {std::pair{-365 * day + 10 * minute, false},
                                         {-30 * minute, false},
                                         {10 * minute, true},
                                         {day + 10 * minute, false}}) {
        // The entries pile up: in the last round today's is still stored, and the null shows that
        // only the newest is judged.
        const auto entry = write(Type::SHOTS, midnight + after, setup, "blankBale");
        EXPECT_EQ(
            XLogicLogEntry::findCurrentUnscoredShotsLogEntryForRecordUUID(LogEntryShotType::blankBale, setup),
            isToday ? entry : nullptr)
            << after;
        EXPECT_FALSE(
            XLogicLogEntry::findCurrentUnscoredShotsLogEntryForRecordUUID(LogEntryShotType::target, setup));
    }
}

TEST_F(Journal, AnEntryIsTitledByWhatItIsAbout) {
    const Uuid wood = id(add("location", {{"name", "Wood"}}));
    EXPECT_EQ(write(Type::LOCATION, 1, wood)->getProxiedObjectTitleString(), "Wood");
    const auto round = shooting::newRound("Vegas 300");
    EXPECT_EQ(write(Type::EVENT, 1, round->eventUUID)->getProxiedObjectTitleString(), round->event()->name);
    EXPECT_EQ(write(Type::ROUND, 1, round->uuid)->getProxiedObjectTitleString(), "Vegas 300");
    EXPECT_EQ(write(Type::ROUND_TYPE, 1, round->roundTypeUUID)->getProxiedObjectTitleString(), "Vegas 300");
    // A missing object gives a placeholder text, whereas the SHOTS entry below has no title at
    // all.
    EXPECT_EQ(write(Type::BOW_COMMENT, 1, bow)->getProxiedObjectTitleString(),
              tr("xlLogEntry_missingObject"));
    EXPECT_EQ(write(Type::SHOTS, 1, setup)->getProxiedObjectTitleString(), std::nullopt);
}

TEST_F(Journal, AnotherUsersEntryIsOnlyLookedAt) {
    Json sent{{"uuid", newId()},      {"logEntryType", "TEXT"}, {"comment", "Windy"},
              {"mediaUUID", newId()}, {"mediaWidth", 4},        {"mediaHeight", 3}};
    const auto entry = XLogicLogEntry::populateFauxLogEntry(sent);
    // An entry made from JSON in this way ignores save, so looking at it leaves no row behind.
    entry->save();
    EXPECT_EQ(count("logEntry"), 0);
    EXPECT_EQ(std::tuple(entry->getDisplayString(), entry->mediaData->uuid, entry->mediaData->height),
              std::tuple("Windy", id(sent["mediaUUID"]), 3));

    // An unknown type gives null instead of a half-filled entry or an exception.
    sent["logEntryType"] = "DREAM";
    EXPECT_EQ(XLogicLogEntry::populateFauxLogEntry(sent), nullptr);
}

}  // namespace
