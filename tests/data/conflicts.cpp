/*
 * Checks how winnerOf decides between a row on this device and the version that the service sends.
 * The answer depends on the change log, on which device the event is locked to, on the times of
 * both versions and, for arrows and ends, on whether they are shot or complete. The call can also
 * write to the change log, by queueing a row to be sent again or dropping a deletion. That is why
 * the tests purge the log between cases: an entry left over from one would alter the next.
 */
#include "data/sync/conflicts.h"

#include "SeededDatabase.h"
#include "data/sync/utilsCloudState.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Conflicts : SeededDatabase {
    Conflicts() { changeLog().enableStoreToLog(); }

    static bool isOurs(const char* table, const Uuid& uuid, const Json& version) {
        return data::winnerOf(table, uuid, version) == data::Winner::Ours;
    }

    // An event with a round, end set, end and shot, locked to this device until a test changes the
    // lock.
    const Tree tree = addTree({{"lockedToDeviceUUID", utilsCloudState::getCloudDeviceUUID()}});
};

TEST_F(Conflicts, AWaitingChangeWinsInAnEventThatIsLockedToThisDevice) {
    const std::pair<const char*, std::string> rows[] = {{"event", tree.event},
                                                        {"round", tree.round},
                                                        {"endSet", tree.endSet},
                                                        {"end", tree.end},
                                                        {"shot", tree.shot}};
    // The default version is scored and complete, so the rule that favours a shot arrow over an
    // empty one cannot decide here.
    const auto stays = [&](const char* table, const std::string& uuid,
                           const Json& version = {{"score", 3}, {"isComplete", true}}) {
        return isOurs(table, id(uuid), version);
    };
    for (const auto& [table, uuid] : rows) {
        EXPECT_FALSE(stays(table, uuid)) << table << ": the service knows it";
        changeLog().saveTableRecord(table, id(uuid), false);
        EXPECT_TRUE(stays(table, uuid)) << table;
    }
    // The change still waits, but a version that is locked to another device wins; one with no
    // lock does not.
    EXPECT_FALSE(stays("event", tree.event, {{"lockedToDeviceUUID", "tablet-QEL"}})) << "it is taken over";
    EXPECT_TRUE(stays("event", tree.event, {{"lockedToDeviceUUID", "NULL"}}));

    changeLog().purgeChangeLog();
    changeLog().saveTableRecord("event", id(tree.event), true);
    // Both sides now claim the lock, and the arrows shot here decide: with 0 the other device gets
    // the event, with 3 this one keeps it.
    for (const int shots : {0, 3}) {
        db().run("UPDATE event SET shotsTaken=:shots", {{"shots", shots}});
        EXPECT_EQ(stays("event", tree.event, {{"lockedToDeviceUUID", "tablet-QEL"}}), shots > 0)
            << "both have joined the same match";
    }

    // The event's change is still waiting and its shots are still 3, yet it loses once the stored
    // lock names another device.
    db().run("UPDATE event SET lockedToDeviceUUID='tablet-QEL'");
    for (const auto& [table, uuid] : rows) EXPECT_FALSE(stays(table, uuid)) << table;
}

// The service may send again what it got from here before the change that waits now.
TEST_F(Conflicts, AWaitingChangeWinsUnlessTheServiceHasALaterOne) {
    const Uuid bow = db().first<Uuid>("SELECT uuid FROM bow").value();
    // The column holds whole seconds while the service sends fractions. 00:01:40.500 is 100.5
    // seconds and counts as the same as 100; 00:01:41 is 101 and so later.
    db().run("UPDATE bow SET serverUpdateSeconds=100 WHERE uuid=:bow", {{"bow", bow}});
    const auto winner = [&](const char* time) { return data::winnerOf("bow", bow, {{"updatedAt", time}}); };
    const char *same = "1970-01-01T00:01:40.500Z", *later = "1970-01-01T00:01:41.000Z";
    EXPECT_EQ(winner(same), data::Winner::Theirs);
    changeLog().saveTableRecord("bow", bow, false);
    EXPECT_EQ(winner(same), data::Winner::Ours);
    EXPECT_EQ(winner(later), data::Winner::TheirsReplacingOurs);
}

// Others may have gone on with what this device held when it left its account.
TEST_F(Conflicts, ADeviceThatReturnsHoldsNoEventAndOfTwoShotArrowsTheLaterCounts) {
    utilsCloudState::setReturningToAccount(true);  // by the log-in
    db().run("UPDATE event SET serverUpdateSeconds=5; UPDATE shot SET serverUpdateSeconds=5, date=100");
    // Gives the row a waiting change and the service a time of 100.5 seconds against the stored 5,
    // so by the times alone the service would win each case. What differs from that comes from the
    // rules for arrows.
    const auto winner = [&](const char* table, const std::string& uuid, Json version) {
        changeLog().saveTableRecord(table, id(uuid), false);
        version["updatedAt"] = "1970-01-01T00:01:40.500Z";
        return data::winnerOf(table, id(uuid), version);
    };
    using enum data::Winner;
    EXPECT_EQ(winner("event", tree.event, {{"name", "New"}}), TheirsReplacingOurs);
    EXPECT_EQ(winner("shot", tree.shot, {{"score", 7}, {"date", 99}}), Ours);
    EXPECT_EQ(winner("shot", tree.shot, {{"score", 7}, {"date", 101}}), TheirsReplacingOurs);
    // With a change waiting, a version without a score loses even though its date is later. Once
    // the log is purged, the same version is accepted.
    EXPECT_EQ(winner("shot", tree.shot, {{"score", "NULL"}, {"date", 101}}), Ours) << "corrected here";
    changeLog().purgeChangeLog();
    EXPECT_FALSE(isOurs("shot", id(tree.shot), {{"score", "NULL"}, {"date", 101}})) << "taken back there";
}

// The answer to the first upload of these rows was lost, so they have no time of the service.
TEST_F(Conflicts, AShotArrowWinsOverOneThatIsNotShotOrIsOlder) {
    // With the lock elsewhere, a waiting change no longer wins, so what follows depends on the
    // content of the rows.
    db().run("UPDATE event SET lockedToDeviceUUID='tablet-QEL'");
    const Json unshot{{"score", "NULL"}}, open{{"isComplete", false}};
    EXPECT_TRUE(isOurs("shot", id(tree.shot), unshot));
    EXPECT_TRUE(isOurs("shot", id(tree.shot), Json::object()));
    EXPECT_TRUE(isOurs("end", id(tree.end), open));
    // Keeping our row also queues it for sending, and two calls for the same shot leave one entry.
    EXPECT_THAT(entries(), ElementsAre("update shot PENDING", "update end PENDING"));
    EXPECT_FALSE(isOurs("shot", id(tree.shot), {{"score", 0}})) << "a miss";
    EXPECT_FALSE(isOurs("end", id(tree.end), {{"isComplete", 1}}));
    // There is no such shot here, so there is nothing to keep.
    EXPECT_FALSE(isOurs("shot", id(newId()), unshot));

    changeLog().purgeChangeLog();
    db().run("UPDATE shot SET serverUpdateSeconds=5, date=100");
    EXPECT_TRUE(isOurs("shot", id(tree.shot), {{"date", 99}}));
    changeLog().purgeChangeLog();
    EXPECT_FALSE(isOurs("shot", id(tree.shot), {{"date", 101}})) << "taken back on another device";

    // Only a strictly older date loses to ours: against the stored 100, 99 does, while 100 and 101
    // are accepted. The size is compared with a bool, so it must be 1 when our arrow is kept and 0
    // otherwise.
    for (const auto& [date, isOursLater] : {std::pair(99, true), {100, false}, {101, false}}) {
        const Json scored{{"score", 7}, {"date", date}, {"updatedAt", "1970-01-01T00:01:40.500Z"}};
        EXPECT_EQ(isOurs("shot", id(tree.shot), scored), isOursLater) << date;
        EXPECT_EQ(entries().size(), isOursLater) << "it is sent again";
        changeLog().purgeChangeLog();
        // With a waiting entry even the version of date 99 is accepted, the reverse of the result
        // just above.
        changeLog().saveTableRecord("shot", id(tree.shot), false);
        EXPECT_FALSE(isOurs("shot", id(tree.shot), scored)) << "who holds the event has changed it";
        changeLog().purgeChangeLog();
    }

    db().run("UPDATE shot SET serverUpdateSeconds=NULL, ownerUUID=:other", {{"other", newId()}});
    EXPECT_FALSE(isOurs("shot", id(tree.shot), unshot)) << "another archer's";
    EXPECT_THAT(entries(), IsEmpty());
}

// A device that was offline has finished the end of a practice session, and so erased its empty places.
TEST_F(Conflicts, AnArrowThatWasShotInAnErasedPlaceStays) {
    const Uuid place = id(newId());
    const Json shot{{"score", 0}, {"endUUID", tree.end}}, unshot{{"endUUID", tree.end}},
        ofErasedEnd{{"score", 9}, {"endUUID", newId()}};
    // Only the deletion is logged; the place has no row in the shot table.
    changeLog().deleteTableRecord("shot", place);
    EXPECT_TRUE(isOurs("shot", place, unshot));
    // Has a score, but its end does not exist here, so the deletion stands.
    EXPECT_TRUE(isOurs("shot", place, ofErasedEnd));
    EXPECT_THAT(entries(), ElementsAre("delete shot PENDING"));
    // A score of 0 is a shot arrow too. Accepting it must also drop the waiting deletion, or that
    // would be sent later and erase the arrow.
    EXPECT_FALSE(isOurs("shot", place, shot));
    EXPECT_THAT(entries(), IsEmpty());
}

}  // namespace
