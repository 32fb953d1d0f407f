// Records that cannot be read are left out, which must never happen to those of old versions.

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "data/sync/serverRecords.h"
#include "data/sync/syncedTables.h"
#include "data/sync/uploadRow.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/installModel.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicLocation.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/OldArcher.h"
#include "support/shooting.h"

using data::SyncedTable;
using data::uploadRow;
using data::WithFiles;
using testing::Contains, testing::Each, testing::IsEmpty, testing::Not, testing::SizeIs, testing::StartsWith;

namespace {

// Each test runs once for every old version, on the data of an archer who used that version. The
// checks before and after the test body are part of every test: the start must succeed and nothing
// may have been complained about.
struct Upgraded : testing::TestWithParam<const char*> {
    void SetUp() override {
        // The model goes in before the archer starts. As the assertion below is fatal, a failed
        // start skips the test body.
        installModel();
        ASSERT_EQ(archer.start(), "open");
    }
    void TearDown() override {
        // Advancing by 0 lets waiting work run first, so that what it reports is seen by the two
        // checks. A record left out on reading would otherwise go unnoticed by a test that does
        // not count it.
        archer.advance(0);
        EXPECT_THAT(db().all<std::string>("SELECT message FROM syslog"), IsEmpty());
        EXPECT_THAT(archer.notices.said, Each(Not(StartsWith("warning"))));
    }

    OldArcher archer{GetParam()};
};

// Compares the plain number of rows with the number of objects that load makes from them. The
// condition TRUE selects every row, so one that cannot be read makes the second number smaller.
template <class T>
void expectEveryRowIsRead() {
    // An empty object is made just to ask for the name of its table.
    const std::string table = T().table();
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM " + quotedName(table)), std::ssize(load<T>("TRUE")))
        << table;
}

std::vector<std::string> namesOf(const auto& records) {
    std::vector<std::string> names;
    for (const auto& record : records) names.push_back(record->getDisplayString());
    return names;
}

}  // namespace

// Takes the rows as they would be uploaded, removes the database, starts again and puts the rows
// in one by one, as a second device would on its first sync.
TEST_P(Upgraded, ASecondDeviceTakesAllThatThisOneUploads) {
    // Adds records written by the present code, so the upload has new rows besides the old ones.
    shooting::shoot(*shooting::newRound("Vegas 300"), "X 9 M 8");
    std::vector<std::pair<std::string_view, Json>> uploads;
    // Tables with an owner give only the rows of the current user, the others give all. The rows
    // are put in later in this same order of tables.
    for (const SyncedTable& synced : tablesToSync())
        for (const Uuid& uuid : db().all<Uuid>("SELECT uuid FROM " + quotedName(synced.tableName) +
                                                   (synced.hasOwnerUUID ? " WHERE ownerUUID=:user" : ""),
                                               {{"user", db().currentUserUUID}}))
            uploads.emplace_back(synced.tableName, uploadRow(synced.tableName, uuid, WithFiles::Always));

    // The file may go only once the database has let go of it.
    db().close();
    utilsFile::fileRemove(db().dbFile);
    ASSERT_EQ(archer.start(), "open");
    for (auto& [table, row] : uploads) {
        row["updatedAt"] = "2020-01-01T00:00:00.000Z";
        EXPECT_TRUE(insertOrUpdateRecord(table, row)) << table << ' ' << row;
    }
}

// Without this the TEST_P bodies would never run. It applies to the whole suite, including the
// tests that are defined further down.
INSTANTIATE_TEST_SUITE_P(From, Upgraded, testing::ValuesIn(OldArcher::versions));

TEST_P(Upgraded, EquipmentJournalAndPicturesAreThere) {
    expectEveryRowIsRead<XLogicBow>();
    expectEveryRowIsRead<XLogicQuiver>();
    expectEveryRowIsRead<XLogicArrow>();
    expectEveryRowIsRead<XLogicEquipConfig>();
    expectEveryRowIsRead<XLogicLocation>();
    expectEveryRowIsRead<XLogicLogEntry>();
    EXPECT_THAT(XLogicMedia::fetchAllMedia(), SizeIs(3));

    const auto user = fetchCurrentUser();
    const auto setup = user->fetchCurrentEquipConfig();
    ASSERT_TRUE(setup);
    // A name with an apostrophe, double quotes and accents shows whether the text came through
    // reading and upgrading unharmed.
    EXPECT_EQ(setup->bow()->name, "L'arc \"d'été\"");
    EXPECT_THAT(setup->quiver()->arrows, SizeIs(24));
    EXPECT_THAT(XLogicBow::fetchActiveBowsOwnedBy(user->uuid), Contains(setup->bow()));
    EXPECT_THAT(XLogicQuiver::fetchActiveQuiversOwnedBy(user->uuid), Contains(setup->quiver()));
    // The order of the entries is left open, since only their presence matters here.
    EXPECT_THAT(namesOf(XLogicLogEntry::fetchLogEntriesForOwner(user->uuid)),
                testing::UnorderedElementsAre("Blank bale", "Higher anchor"));
}

// The round is made inside the event that came from the same favourite. It must have ends to
// shoot, and the event must take over the location.
TEST_P(Upgraded, TheFavouriteCanBeShotAgain) {
    const Uuid user = db().currentUserUUID;
    const auto favorites = XLogicFavorite::fetchArchersFavorites(user);
    ASSERT_THAT(favorites, SizeIs(1));
    const auto event = favorites[0]->createEvent(user);
    EXPECT_GT(favorites[0]->createRound(*event)->fetchEndCount(), 0);
    EXPECT_EQ(event->locationUUID, favorites[0]->locationUUID);
}

// Walks down from event to round, set, end and shot, and compares the totals on the way. A link
// broken by the upgrade would lose everything below it, which the counts at the end would show.
TEST_P(Upgraded, EveryShotIsReachedAndTheStoredTotalsAgree) {
    int rounds = 0, shots = 0;
    // Compares the totals kept in the record with the result of fetchScore. Events, rounds and
    // sets all pass through here.
    const auto expectTotals = [](const TotalledRecord& record) {
        EXPECT_EQ(record.totals, record.fetchScore()) << record.table() << ' ' << record.uuid.text();
    };
    for (const char* name : {"cup", "nameless", "garage"}) {
        const auto event = XLogicEvent::fetchEventIfExists(Uuid::parse(OldArcher::idOf(name)));
        ASSERT_TRUE(event) << name;
        EXPECT_FALSE(event->isLocked());
        EXPECT_TRUE(event->location());
        expectTotals(*event);
        for (const auto& round : event->rounds()) {
            ++rounds;
            expectTotals(*round);
            for (const auto& set : round->endSets()) {
                EXPECT_FALSE(set->isLocked());
                EXPECT_EQ(set->secondsPerEndDisplayString(), "Untimed");
                EXPECT_FALSE(set->timerEnabled) << "a clock would cover each end";
                expectTotals(*set);
                for (const auto& end : set->ends())
                    for (const auto& shot : end->shots()) {
                        ++shots;
                        EXPECT_TRUE(shot->getDistance());
                        // A shot without a score needs no place on the face, but one with a score
                        // must have it.
                        EXPECT_TRUE(!shot->score || shot->plotted());
                    }
            }
        }
    }
    EXPECT_EQ(rounds, 5);
    // The archer knows how many shots were told, so a shot dropped on the way makes the numbers
    // differ.
    EXPECT_EQ(shots, std::ssize(archer.shotsTold));
}
