/*
 * Tests how entries of the change log reach the service and what a reply does to them.
 * pushNextRowToCloud takes one pending entry, marks it as SENT and hands the record to the
 * ServerLink. The reply then removes the entry, returns it to PENDING or is ignored. Service notes
 * the requests and keeps the reply handlers, so a test decides when and how to answer. The fixture
 * Pushing connects it to a seeded database and counts the calls of done, which ask for the next
 * push, while run.advance lets the time for retries pass.
 */
#include <sqlite3.h>

#include "SeededDatabase.h"
#include "base/tr.h"
#include "data/inside/OpenFile.h"
#include "data/sql/Transaction.h"
#include "data/sync/ServerLink.h"
#include "data/sync/TableRules.h"
#include "data/sync/syncedTables.h"
#include "data/sync/uploadRow.h"

using namespace data;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;
using testing::ThrowsMessage;

namespace {

// The time is 100.5 seconds after the start of 1970. The tests expect 100 in serverUpdateSeconds,
// so the fraction is dropped.
const Json isStored = {{"status", "ok"}, {"obj", {{"updatedAt", "1970-01-01T00:01:40.500Z"}}}};
const Json outOfSync = {{"status", "error"}, {"reason", "OUT_OF_SYNC"}};

// Accepts pushes and deletions without answering them, and refuses the other requests.
struct Service final : ServerLink {
    bool isAvailable() const override { return true; }
    bool masterPushRowToServer(std::string_view table, const Uuid& uuid, const Json& sent,
                               Replies to) override {
        row = sent;
        return take("push " + std::string(table), uuid, to);
    }
    bool masterDeleteRowFromServer(std::string_view table, const Uuid& uuid, Replies to) override {
        return take("delete " + std::string(table), uuid, to);
    }
    bool withdrawFromTournament(const Uuid&, Replies) override { return false; }
    bool withdrawFromMatch(const Uuid&, Replies) override { return false; }
    bool fetchImage(const Uuid&, Replies) override { return false; }

    // Keeps only the handlers of the latest request. A test that wants to answer an earlier one
    // has to copy them first.
    bool take(const std::string& request, const Uuid& uuid, const Replies& to) {
        requests.push_back(request);
        records.emplace_back(uuid.text());
        replies = to;
        return true;
    }
    std::vector<std::string> requests, records;
    Json row;               // of the last request
    ReplyHandlers replies;  // the same
};

// Another program that is writing to the file.
struct Writer : OpenFile {
    // Holds the write lock from its construction until it is destroyed, which closes the
    // connection and rolls back.
    explicit Writer(const File& file) : OpenFile(utilsFile::path(file), false) {
        EXPECT_EQ(sqlite3_exec(handle(), "BEGIN IMMEDIATE", nullptr, nullptr, nullptr), SQLITE_OK);
    }
};

struct Pushing : SeededDatabase {
    Pushing() {
        server(&service);
        changeLog().enableStoreToLog();
    }
    // Adds a row and logs it as new, so that its entry reads as an insert. add alone leaves the
    // log to the test.
    std::string changed(std::string_view table, Json values = Json::object()) {
        const auto uuid = add(table, std::move(values));
        changeLog().saveTableRecord(table, id(uuid), true);
        return uuid;
    }
    PushResult push() {
        return changeLog().pushNextRowToCloud({.done = [this] { ++done; }});
    }

    Service service;
    int done = 0;
};

TEST_F(Pushing, ParentsGoFirstThenDeletionsWithChildrenFirst) {
    // The deletions are logged first and in no useful order, yet they have to come last, with shot
    // before end before location.
    for (auto table : {"end", "location", "shot"}) changeLog().deleteTableRecord(table, utilsUUID::getUUID());
    const auto late = changed("shot"), first = changed("shot"), second = changed("shot");
    // This shot was logged first. Its later time puts it behind the other two, so within a table
    // the time decides.
    db().run("UPDATE changeLog SET time_of=time_of+1 WHERE recordUUID=:late", {{"late", late}});
    const auto event = changed("event");

    while (push() == PushResult::UnderWay) service.replies.ok(Json(isStored));
    EXPECT_THAT(service.requests, ElementsAre("push event", "push shot", "push shot", "push shot",
                                              "delete shot", "delete end", "delete location"));
    // The deletions used uuids that were not kept, so only the records of the four pushes are
    // compared.
    service.records.resize(4);
    EXPECT_THAT(service.records, ElementsAre(event, first, second, late));
    // One call for each of the four pushes and three deletions.
    EXPECT_EQ(done, 7);
    EXPECT_EQ(changeLog().getPendingRecordCount(), 0);
    EXPECT_EQ(row("event", event)["serverUpdateSeconds"], 100);
}

TEST_F(Pushing, TheUploadRowLacksNullsAndWhatIsLocal) {
    const auto range = changed("location", {{"name", "Range"}, {"isOutdoor", 1}, {"serverUpdateSeconds", 5}});
    push();
    // isOutdoor and serverUpdateSeconds have values and are still left out, as they are of no use
    // to the service.
    EXPECT_EQ(service.row, Json({{"uuid", range}, {"ownerUUID", me}, {"name", "Range"}}));
    EXPECT_FALSE(uploadRow("event", id(add("event")), WithFiles::Always).contains("rowid"));
}

TEST_F(Pushing, ManyUploadRowsAreTheSameAsEachAlone) {
    tableRules("media").addFiles = [](Json& row) { row["serializedImage"] = "AAAA"; };
    for (const SyncedTable& synced : tablesToSync()) {
        const std::string table(synced.tableName);
        // No row has this uuid. It shows that uploadRows takes the uuids it has found out of the
        // set and leaves the others.
        const Uuid missing = utilsUUID::getUUID();
        std::set<Uuid> uuids{missing};
        std::map<Uuid, Json> each, together;
        // An empty text, characters that JSON has to escape, characters of several bytes, and a
        // text that breaks off within a character.
        for (const char* text : {"", "a \"b\" \\ \n", "\xF0\x9F\x8F\xB9 \xC3\xA9", "half \xC3"}) {
            const Uuid uuid = id(add(table));
            // Puts the text into each TEXT column except the uuids, which have to stay valid to
            // find the row and its relations.
            for (const auto& column : db().all<std::string>(
                     "SELECT name FROM pragma_table_info(:table) WHERE type='TEXT' AND name NOT LIKE '%UUID' "
                     "AND name<>'uuid'",
                     {{"table", table}}))
                db().run(
                    "UPDATE " + quotedName(table) + " SET " + quotedName(column) + "=:text WHERE uuid=:uuid",
                    {{"text", text}, {"uuid", uuid}});
            uuids.insert(uuid);
            const Json row = uploadRow(table, uuid, WithFiles::Always);
            // Goes through text and back, because the broken character may change when it is
            // written and the rows below have been through text too.
            each[uuid] = Json::parse(jsonText(row));
        }
        // uploadRows gives the objects without brackets around them.
        const Json rows = Json::parse('[' + uploadRows(table, uuids) + ']');
        for (const Json& row : rows) together[id(row["uuid"])] = row;
        EXPECT_EQ(together, each) << table;
        EXPECT_THAT(uuids, ElementsAre(missing)) << table;
    }
}

TEST_F(Pushing, APictureTravelsUntilTheServiceHasIt) {
    tableRules("media").addFiles = [](Json& row) { row["serializedImage"] = "AAAA"; };
    const Uuid picture = id(changed("media"));
    push();
    EXPECT_TRUE(service.row.contains("serializedImage"));
    // From this reply on the service has the picture, so a later push of the same record leaves it
    // out. WithFiles::Always adds it all the same.
    service.replies.ok(Json(isStored));

    changeLog().saveTableRecord("media", picture, false);
    push();
    EXPECT_FALSE(service.row.contains("serializedImage"));
    EXPECT_TRUE(uploadRow("media", picture, WithFiles::Always).contains("serializedImage"));
}

TEST_F(Pushing, AnInvitationLeavesTheDevice) {
    const auto invitation = changed("matchToArcherMap");
    push();
    service.replies.ok(Json(isStored));
    EXPECT_FALSE(has("matchToArcherMap", invitation));
}

TEST_F(Pushing, AChangeWhileItsRecordIsBeingSentIsSentAfterwards) {
    const Uuid shot = id(changed("shot"));
    push();
    // The first entry is already SENT, so this change needs an entry of its own. The reply may
    // remove only the sent one, or the change would be lost.
    changeLog().saveTableRecord("shot", shot, false);
    service.replies.ok(Json(isStored));
    EXPECT_THAT(entries(), ElementsAre("update shot PENDING"));
}

TEST_F(Pushing, AFailedPushWaitsAndStopsTheLoop) {
    // The reason is a number where a text is expected. Such a refusal must be handled like any
    // other failure.
    const Json refusal = {{"status", "error"}, {"reason", 7}};
    const std::function<void()> failures[] = {
        [&] { EXPECT_FALSE(service.replies.failed(nullptr)); },
        [&] { EXPECT_FALSE(service.replies.failed(&refusal)); },
        [&] { service.replies.unauthorized(); },
    };
    for (const auto& fail : failures) {
        changeLog().purgeChangeLog();
        changed("shot");
        ASSERT_EQ(push(), PushResult::UnderWay);
        // The only entry is on its way, so a second push finds nothing and does not send it twice.
        EXPECT_EQ(push(), PushResult::NothingPending);
        fail();
        EXPECT_THAT(entries(), ElementsAre("insert shot PENDING"));
    }

    // Replies that report success but contain no usable time: empty, with a number in place of the
    // object, and with a text that is no date. The entry must wait, since the time to store is
    // unknown.
    for (const Json& reply : {Json(), Json{{"obj", 1}}, Json{{"obj", {{"updatedAt", "today"}}}}}) {
        changeLog().purgeChangeLog();
        const auto shot = changed("shot");
        push();
        service.replies.ok(Json(reply));
        EXPECT_EQ(entries().front(), "insert shot PENDING");
        EXPECT_THAT(systemLog().back(), HasSubstr(shot));
    }
    // Gives a delayed call of done time to appear. It must not, or a push that keeps failing would
    // repeat without end.
    run.advance(10'000);
    EXPECT_EQ(done, 0);
}

TEST_F(Pushing, AnEntryThatFailsTwiceIsPutOffWithItsParts) {
    const Json tooLarge{{"status", "error"}, {"reason", "TOO_LARGE"}};
    const Tree refused = addTree(), other = addTree();
    for (const Tree& tree : {refused, other}) {
        changeLog().saveTableRecord("event", id(tree.event), true);
        changeLog().saveTableRecord("round", id(tree.round), true);
        changeLog().saveTableRecord("endSet", id(tree.endSet), true);
    }
    const auto pushAll = [&] {
        service.records.clear();
        while (push() == PushResult::UnderWay) {
            if (service.records.back() == refused.event)
                service.replies.failed(&tooLarge);
            else
                service.replies.ok(Json(isStored));
        }
        return service.records;
    };
    // The refused event is tried twice and then put off. Its round and set are skipped, because
    // the service lacks the event they belong to, and the other tree goes through.
    EXPECT_THAT(pushAll(), ElementsAre(refused.event, refused.event, other.event, other.round, other.endSet));
    run.advance(1000);
    // Three stored records make three calls. The fourth comes with the second failure, while the
    // first failure makes none.
    EXPECT_EQ(done, 4) << "the next one goes when an entry has stepped aside";

    // With a new version the event is tried again.
    changeLog().saveTableRecord("event", id(refused.event), false);
    // One more failure is enough this time to put it off again, and the same holds after
    // retryFailed.
    EXPECT_THAT(pushAll(), ElementsAre(refused.event));
    changeLog().retryFailed();
    EXPECT_THAT(pushAll(), ElementsAre(refused.event));

    // The service has an older version of it.
    db().run("UPDATE event SET serverUpdateSeconds=5");
    // The round and the set no longer have to wait, as the service knows their event. The event
    // itself stays put off.
    EXPECT_THAT(pushAll(), ElementsAre(refused.round, refused.endSet));
    EXPECT_THAT(entries(), ElementsAre("update event PENDING"));
}

TEST_F(Pushing, OutOfSyncDropsAChangeButNoDeletion) {
    changed("shot");
    changeLog().deleteTableRecord("end", utilsUUID::getUUID());
    push();
    // The change is dropped and the handler gives true. For the deletion it gives false and the
    // entry waits, so done is called once.
    EXPECT_TRUE(service.replies.failed(&outOfSync));
    push();
    EXPECT_FALSE(service.replies.failed(&outOfSync));
    EXPECT_THAT(entries(), ElementsAre("delete end PENDING"));
    EXPECT_THAT(run.notices.said, ElementsAre("toast: " + tr("xlChangeLog_outOfSyncWarning")));
    EXPECT_EQ(done, 1);
}

TEST_F(Pushing, AFailedDeletionDoesNotOvertakeTheRecordMadeAgain) {
    const auto setup = newId();
    changeLog().deleteTableRecord("equipConfig", id(setup));
    push();
    // The record is made again while its deletion is on the way. If the failed deletion went back
    // to PENDING, it would later remove the new record, so its entry is dropped.
    changed("equipConfig", {{"uuid", setup}});
    service.replies.failed(nullptr);
    EXPECT_THAT(entries(), ElementsAre("insert equipConfig PENDING"));
    EXPECT_EQ(changeLog().getPendingRecordCount(), 1);
}

TEST_F(Pushing, TheEntryOfAMissingRowIsDropped) {
    const auto shot = newId();
    changeLog().saveTableRecord("shot", id(shot), false);
    // There is no row to send, yet the push counts as under way: done follows by itself, without a
    // request.
    EXPECT_EQ(push(), PushResult::UnderWay);
    // Runs what is due at once, without letting time pass.
    run.advance(0);
    EXPECT_EQ(done, 1);
    EXPECT_THAT(service.requests, IsEmpty());
    EXPECT_THAT(entries(), ElementsAre("insert syslog PENDING"));
    EXPECT_EQ(changeLog().countUnsentChanges(), 0) << "the archer loses nothing without that line";
    EXPECT_THAT(systemLog(), ElementsAre(HasSubstr("deleted on another device. uuid: " + shot)));
    EXPECT_THAT(run.notices.said, ElementsAre(HasSubstr(shot)));
}

TEST_F(Pushing, WithoutAServiceTheEntryWaitsForARestart) {
    server(nullptr);
    changed("shot");
    EXPECT_EQ(push(), PushResult::NotSent);
    // The entry is marked before the service is asked, so it stays SENT and no push takes it again
    // until restartCommunications puts it back.
    EXPECT_THAT(entries(), ElementsAre("insert shot SENT"));
    changeLog().restartCommunications();
    EXPECT_THAT(entries(), ElementsAre("insert shot PENDING"));
}

TEST_F(Pushing, AReplyFromBeforeARestartDeletesNoEntry) {
    const Uuid shot = id(changed("shot"));
    push();
    // The next push replaces the handlers in service, so those of the first are kept here.
    const ReplyHandlers late = service.replies;
    changeLog().restartCommunications();
    changeLog().saveTableRecord("shot", shot, false);
    push();
    // This reply belongs to the push before the restart. If it removed the current entry, the
    // change made since would never be sent.
    late.ok(Json(isStored));
    service.replies.failed(nullptr);
    EXPECT_THAT(entries(), ElementsAre("update shot PENDING"));
}

TEST_F(Pushing, AReplyIsIgnoredWhenAnotherDatabaseIsOpen) {
    changed("shot");
    push();
    db().close();
    service.replies.failed(nullptr);
    // Opening the same file again counts as another database. The reply is ignored and the entry
    // stays as it was when the file was closed.
    db().open(file, {});
    service.replies.ok(Json(isStored));
    EXPECT_THAT(entries(), ElementsAre("insert shot SENT"));
    EXPECT_EQ(done, 0);
}

TEST_F(Pushing, AReplyDoesNotDeleteAnotherEntryWithTheSameRowid) {
    {
        // Rolling back removes the entry after it was sent, and the next entry gets its rowid. So
        // the reply has to recognise its entry by more than the rowid.
        Transaction abandoned;
        changed("shot");
        push();
    }
    changed("end");
    service.replies.ok(Json(isStored));
    EXPECT_THAT(entries(), ElementsAre("insert end PENDING"));
    EXPECT_EQ(changeLog().getPendingRecordCount(), 1);
}

TEST_F(Pushing, ABusyFileIsTriedAgain) {
    const auto shot = changed("shot");
    std::optional<Writer> writer(file);
    // The entry cannot be marked while the file is locked, so nothing is sent. done comes later
    // and gives the loop another try.
    EXPECT_EQ(push(), PushResult::UnderWay);
    run.advance(1000);
    EXPECT_EQ(done, 1);
    EXPECT_THAT(service.requests, IsEmpty());

    writer.reset();
    push();
    writer.emplace(file);
    service.replies.failed(nullptr);
    // The lock is released after 799 ms, and a try that is due by 800 ms returns the entry to
    // PENDING.
    run.advance(799);
    writer.reset();
    run.advance(1);
    EXPECT_THAT(entries(), ElementsAre("insert shot PENDING"));

    push();
    writer.emplace(file);
    service.replies.ok(Json(isStored));
    // The reply was a success, so recording it is tried again even after 20 seconds of waiting.
    // Giving up would leave an entry for a record the service already has.
    run.advance(20'000);
    writer.reset();
    run.advance(1000);
    EXPECT_THAT(entries(), IsEmpty());
    EXPECT_EQ(row("shot", shot)["serverUpdateSeconds"], 100);
    // One call came from the push that could not start and one from the stored record. The failed
    // push between them made none.
    EXPECT_EQ(done, 2);
    EXPECT_THAT(run.errors, IsEmpty());
}

TEST_F(Pushing, TheFifthFailureToGoBackToPendingIsAnError) {
    changed("shot");
    push();
    refuse("UPDATE ON changeLog");
    service.replies.failed(nullptr);
    // Long enough for all the tries, of which only the last is reported, once to the archer and
    // once in the system log.
    run.advance(10'000);
    const std::string text = "Unable to reset changeLog entry to state pending: 19 reason: no";
    EXPECT_THAT(run.errors, ElementsAre(text));
    EXPECT_THAT(systemLog(), ElementsAre("ERROR " + text));
}

TEST_F(Pushing, WhatTheServiceHasStoredIsNotSentAgainAfterALocalFailure) {
    changed("shot");
    push();
    // Storing the time from the service in the shot now fails. The error reaches whoever delivers
    // the reply, but the entry has to go all the same, or the record would be sent again.
    refuse("UPDATE ON shot");
    EXPECT_THAT([&] { service.replies.ok(Json(isStored)); },
                ThrowsMessage<Error>(StartsWith("unable to update table record: shot")));
    EXPECT_THAT(entries(), IsEmpty());
}

}  // namespace
