/*
 * Checks that saving and erasing synced records keeps the change log in step, and that the log
 * wakes the upload. A save or erase writes the row together with an entry of action, table and
 * state, which entries reads back as text. Logging is switched on for each test, and the clock is
 * moved by hand where times or delays count.
 */
#include "data/XLogicSyncable.h"

#include "SeededDatabase.h"
#include "data/XLogicSyslog.h"
#include "data/constants/databaseConstants.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;

namespace {

class Location final : public XLogicSyncable {
public:
    const char* table() const override { return "location"; }
    std::string name = "Range";

protected:
    void columns(Columns& column) override { column("name", name); }
};

struct SyncedRecords : SeededDatabase {
    SyncedRecords() { changeLog().enableStoreToLog(); }
    static Ptr<Location> saved(Uuid owner = {}) {
        auto location = create<Location>();
        // Without an owner given, the save fills in the current user.
        location->ownerUUID = owner;
        location->save();
        return location;
    }
};

TEST_F(SyncedRecords, KeepOnePendingEntryWithItsFirstTime) {
    const auto range = saved();
    EXPECT_EQ(range->ownerUUID, db().currentUserUUID);
    EXPECT_FALSE(range->isLocked());
    EXPECT_THAT(entries(), ElementsAre("insert location PENDING"));

    run.advance(60'000);
    range->save();
    // The update takes the place of the insert but keeps its time, although a minute has passed.
    EXPECT_THAT(entries(), ElementsAre("update location PENDING"));
    EXPECT_EQ(db().first<int>("SELECT time_of FROM changeLog"), 1'700'000'000);

    range->erase();
    // Erasing twice leaves a single entry.
    range->erase();
    EXPECT_THAT(entries(), ElementsAre("delete location PENDING"));
    // Unlike the update, the deletion carries its own time, 60 seconds after the first.
    EXPECT_EQ(db().first<int>("SELECT time_of FROM changeLog"), 1'700'000'060);
}

TEST_F(SyncedRecords, OfOthersAreLockedAndNotLogged) {
    for (const Uuid& owner : {utilsUUID::getUUID(), databaseConstants::systemOwnerUUID}) {
        const auto range = saved(owner);
        EXPECT_TRUE(range->isLocked());
        range->erase();
    }
    EXPECT_THAT(entries(), IsEmpty());
}

TEST_F(SyncedRecords, AreNotSavedWithoutTheirEntry) {
    // The seeded database may have locations already, so the count is compared and not taken as
    // zero.
    const int before = count("location");
    refuse("INSERT ON changeLog");
    EXPECT_THAT([] { saved(); }, ThrowsMessage<Error>("unable to assert changeLog entry into the DB: no"));
    // Row and entry stand or fall together: the refused entry undoes the record's insert.
    EXPECT_EQ(count("location"), before);
}

TEST_F(SyncedRecords, NeverWriteAnOldServerTimeBack) {
    const auto range = saved();
    const std::string uuid(range->uuid.text());
    range->setServerUpdateSeconds(100);
    EXPECT_EQ(row("location", uuid)["serverUpdateSeconds"], 100);

    // Changes the row behind the object, which still holds 100. A save that wrote that back would
    // turn the 200 into an older time.
    db().run("UPDATE location SET serverUpdateSeconds=200");
    range->save();
    EXPECT_EQ(row("location", uuid)["serverUpdateSeconds"], 200);
}

TEST_F(SyncedRecords, LoggingStaysOnOverARestart) {
    // Opens the file again without calling enableStoreToLog, so the switch has to come from what
    // was stored.
    db().open(file, {});
    saved();
    EXPECT_EQ(changeLog().getPendingRecordCount(), 1);
}

// Nobody who tidies up a device that has left its account may empty the account.
TEST_F(SyncedRecords, ADeviceThatHasLeftItsAccountLogsChangesButNoDeletions) {
    using namespace utilsCloudState;
    for (const char* state : {cloudDeviceState_Disconnecting, cloudDeviceState_Disconnected}) {
        changeLog().purgeChangeLog();
        setCloudDeviceState(cloudDeviceState_Authoring);
        saved()->erase();
        setCloudDeviceState(state);
        saved()->erase();
        // The first record was erased while authoring and logs its deletion. The second was erased
        // after leaving, so its insert entry stays.
        EXPECT_THAT(entries(), ElementsAre("delete location PENDING", "insert location PENDING")) << state;
    }
}

TEST_F(SyncedRecords, AreCountedRightAfterARollback) {
    std::vector<int> told;
    uploadsWaiting.connect(scope, [&](int count) { told.push_back(count); });
    saved();
    {
        Transaction abandoned;
        saved();
    }
    saved()->save();
    // The entry rolled back must not be counted: the next record makes 2, where a running total
    // would say 3.
    EXPECT_THAT(told, ElementsAre(1, 2, 2));
}

TEST_F(SyncedRecords, TheFirstEntryStartsThePush) {
    int wakeUps = 0;
    changeLog().registerNewEntryCallback([&] { ++wakeUps; });
    // Erasing replaces the insert entry with a deletion, so the log is briefly empty and then gets
    // a first entry again.
    saved()->erase();  // the log is empty twice
    run.advance(3000);
    saved();
    // The wait runs from the first entry and is not extended by the later one: 3000 + 1999 ms is
    // just short of 5000, and one more wakes it.
    run.advance(1999);
    EXPECT_EQ(wakeUps, 0);
    run.advance(1);
    EXPECT_EQ(wakeUps, 1);
    saved();
    // The log was not empty when this record came, so no further wake-up is due.
    run.advance(10'000);
    EXPECT_EQ(wakeUps, 1);

    changeLog().purgeChangeLog();
    saved();
    // The entry after the purge is a first one and would wake the push. Stopping cancels that, and
    // registering a callback again does not bring it back.
    changeLog().stopSynchronization();
    changeLog().registerNewEntryCallback([&] { ++wakeUps; });
    run.advance(10'000);
    EXPECT_EQ(wakeUps, 1);
}

TEST_F(SyncedRecords, ATableThatIsNotSyncedHasNoEntries) {
    EXPECT_THAT([] { changeLog().saveTableRecord("analysis", utilsUUID::getUUID(), true); },
                ThrowsMessage<Error>("precidence is nil for table: analysis"));
}

TEST_F(SyncedRecords, ALineOfTheSystemLogIsCutUploadedAndNeverChanged) {
    XLogicSyslog::warning("  " + std::string(2000, 'a'));
    const auto line = load<XLogicSyslog>("ownerUUID=:me", {{"me", me}}).at(0);
    // The leading blanks are removed before the cut, so 1024 letters remain.
    EXPECT_EQ(line->message, std::string(1024, 'a'));
    EXPECT_EQ(line->logLevel, XEnumLogLevel::WARN);
    EXPECT_EQ(line->date, 1'700'000'000);
    EXPECT_THAT(line->deviceUUID, HasSubstr("device"));
    // A line that is stored can't be saved again, which is why its only entry is the insert.
    EXPECT_THAT([&] { line->save(); }, ThrowsMessage<Error>("Cannot update a sysLog entry"));
    EXPECT_THAT(entries(), ElementsAre("insert syslog PENDING"));
}

}  // namespace
