/*
 * Feeds records and deletions, as the service would send them, into the local database and checks
 * rows, signals, change log and system log. sent() builds a complete record,
 * insertOrUpdateRecord() and its relatives store it, and the fixture collects in heard the signals
 * whose origin is the service. A bad record is refused with false and a line in the log, while a
 * failure of the database itself throws. Deletions take along what lies beneath or is attached,
 * and table rules can take over the storing and erasing of media.
 */
#include "data/sync/serverRecords.h"

#include "SeededDatabase.h"
#include "data/Record.h"
#include "data/signals.h"
#include "data/sync/TableRules.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/syncedTables.h"
#include "data/sync/uploadRow.h"
#include "data/sync/utilsCloudState.h"

using data::SyncedTable;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;
using testing::UnorderedElementsAre;

namespace {

// A bow reduced to its name, which serves to see whether fetch() still hands out a shared object
// after the row was changed or deleted.
class SharedBow final : public Record {
public:
    const char* table() const override { return "bow"; }
    std::string name;

protected:
    void columns(Columns& column) override { column("name", name); }
};

struct ServerRecords : SeededDatabase {
    ServerRecords() {
        recordChanged.connect(scope, [this](const RecordChange& change) {
            // The action is used as an index, so the verbs must stand in the order of its values.
            constexpr const char* verbs[] = {"insert ", "update ", "delete "};
            if (change.origin == Origin::Service) heard.push_back(verbs[int(change.action)] + change.table);
        });
    }
    Json sent(std::string_view table, Json values = Json::object()) const {
        // emplace() leaves a key that is already there alone, so a test can pass its own
        // updatedAt. This one is 100.5 seconds after the epoch and is stored as
        // serverUpdateSeconds 100.
        values.emplace("updatedAt", "1970-01-01T00:01:40.500Z");
        values.emplace("createdAt", "1970-01-01T00:00:01.000Z");
        values.emplace("updateDeviceUUID", "tablet-QEL");
        return filled(table, std::move(values));
    }

    Lines heard;
};

TEST_F(ServerRecords, EverySyncedTableTakesThemAndFindsTheUsersRows) {
    // The log has to be on, or its emptiness at the end would prove nothing: what came from the
    // service must not be noted as a change to send back.
    changeLog().enableStoreToLog();
    utilsCloudState::setReturningToAccount(true);
    for (const SyncedTable& table : tablesToSync()) {
        SCOPED_TRACE(table.tableName);
        // A table without ownerUUID gets the user as receiver, so that the table's own where
        // clause finds the row.
        const Json record =
            sent(table.tableName, table.hasOwnerUUID ? Json::object() : Json{{"receiverUUID", me}});
        EXPECT_TRUE(insertOrUpdateRecord(table.tableName, record));
        // The same record again is an update and must not add a second row.
        EXPECT_TRUE(insertOrUpdateRecord(table.tableName, record));
        EXPECT_THAT(
            db().all<std::string>("SELECT uuid FROM " + quotedName(table.tableName) +
                                      " WHERE serverUpdateSeconds=100 AND " + std::string(table.where),
                                  {{"user", me}}),
            ElementsAre(record["uuid"].get<std::string>()));
        EXPECT_EQ(table.forcePull, table.tableName == "user");
    }
    EXPECT_TRUE(insertOrUpdateRecord("matchToArcherMap", sent("matchToArcherMap")));
    EXPECT_TRUE(insertOrUpdateRecord("analysis", sent("analysis")));
    EXPECT_THAT(entries(), IsEmpty());
}

TEST(SyncedTables, KeepThePlacesThatChangeLogsHold) {
    // The numbers are written out on purpose: a table put in between others would shift those
    // after it and fail here. A table without a place has no number, not 0.
    EXPECT_EQ(tablenameToPrecidence("media"), 1);
    EXPECT_EQ(tablenameToPrecidence("shot"), 26);
    EXPECT_EQ(tablenameToPrecidence("notification"), 33);
    EXPECT_EQ(tablenameToPrecidence("matchToArcherMap"), 34);
    EXPECT_EQ(tablenameToPrecidence("analysis"), std::nullopt);
}

TEST_F(ServerRecords, AnUpdateKeepsOwnerAndUnnamedColumnsAndDropsTheSharedRecord) {
    const auto bow = newId();
    insertOrUpdateRecord("bow", sent("bow", {{"uuid", bow}, {"name", "Old"}, {"isSample", true}}));
    // The text shows that true was stored as the integer 1, not as a boolean or as 1.0.
    EXPECT_EQ(row("bow", bow)["isSample"].dump(), "1");
    const auto before = fetch<SharedBow>(id(bow));

    // Another owner and a null name are both passed over, while false is a value and is stored as
    // 0.
    insertOrUpdateRecord(
        "bow", sent("bow", {{"uuid", bow}, {"ownerUUID", newId()}, {"name", nullptr}, {"isSample", false}}));
    EXPECT_THAT(heard, ElementsAre("insert bow", "update bow"));
    EXPECT_EQ(row("bow", bow)["ownerUUID"], me);
    EXPECT_EQ(row("bow", bow)["name"], "Old");
    EXPECT_EQ(row("bow", bow)["isSample"], 0);
    // The shared object must be dropped although its one column, the name, has stayed the same.
    EXPECT_NE(fetch<SharedBow>(id(bow)), before);
}

TEST_F(ServerRecords, AnUpdateClearsWhatTheServiceHasCleared) {
    struct Case {
        const char *table, *column;
        Json value;  // in the update
        Json stored;
    };
    // Null clears a column like scoreString but leaves one that is NOT NULL as it was. In some
    // columns the text "NULL" or "{}" clears too; in the name of a bow it is ordinary text and
    // stays.
    for (const Case& c :
         {Case{"shot", "scoreString", nullptr, nullptr}, Case{"shot", "scoreString", "X", "X"},
          Case{"shot", "shaftUUID", nullptr, "old"},  // NOT NULL
          Case{"event", "lockedToDeviceUUID", nullptr, nullptr},
          Case{"event", "lockedToDeviceUUID", "tablet-QEL", "tablet-QEL"},
          Case{"report", "serverCounts", "{}", nullptr}, Case{"event", "teamUUID", "NULL", nullptr},
          Case{"user", "phone", "NULL", nullptr}, Case{"logEntry", "comment", "NULL", nullptr},
          Case{"bow", "name", "NULL", "NULL"}}) {
        const auto uuid = add(c.table, {{c.column, "old"}});
        EXPECT_TRUE(updateRecord(c.table, sent(c.table, {{"uuid", uuid}, {c.column, c.value}})));
        EXPECT_EQ(row(c.table, uuid)[c.column], c.stored) << c.table << '.' << c.column;
    }
}

// The service and the archer's other devices rely on both lists.
TEST_F(ServerRecords, WhichColumnsStayHereAndWhichAnUpdateClears) {
    // kept gathers the columns missing from an upload, cleared those that are empty after an
    // update that does not mention them.
    Lines kept, cleared;
    for (const SyncedTable& table : data::tablesOfService()) {
        const std::string name(table.tableName), uuid = add(name);
        const Lines columns = db().all<std::string>(
            "SELECT name FROM pragma_table_info(:table) WHERE name NOT IN ('uuid', 'rowid')",
            {{"table", name}});
        std::string filling;
        // Empty columns are filled with 7 first. Otherwise a column could be missing from the
        // upload, or from the row after the update, just because it was empty from the start.
        for (const auto& column : columns)
            filling += ',' + quotedName(column) + "=ifnull(" + quotedName(column) + ", 7)";
        // Each part begins with a comma, so the first character is cut off.
        db().run("UPDATE " + quotedName(name) + " SET " + filling.substr(1));

        // The upload must be built before the update, which empties some of the columns.
        const Json upload = data::uploadRow(name, id(uuid), data::WithFiles::FirstTime);
        EXPECT_TRUE(updateRecord(name, sent(name, {{"uuid", uuid}})));
        for (const auto& column : columns) {
            if (!upload.contains(column)) kept.push_back(name + '.' + column);
            if (!row(name, uuid).contains(column)) cleared.push_back(name + '.' + column);
        }
    }
    // The time stamps ending in ed_at, syncState and serverUpdateSeconds stay here in every table
    // and would only swell the list.
    std::erase_if(kept, [](const std::string& column) {  // in all tables
        return column.ends_with("ed_at") || column.ends_with(".syncState") ||
               column.ends_with(".serverUpdateSeconds");
    });
    EXPECT_THAT(kept, ElementsAre("note.noteTypeUUID", "location.isOutdoor", "roundType.useCount",
                                  "shot.arrowNumber", "message.isRead", "report.serverCounts",
                                  "report.serverConstraintSpace", "report.serverGraphData"));
    EXPECT_THAT(cleared,
                UnorderedElementsAre("event.lockedToDeviceUUID", "end.matchMetrics", "end.roundEndUUID",
                                     "end.firstPlacementTime", "shot.angle", "shot.distance", "shot.score",
                                     "shot.scoreString", "shot.scoringSpot", "shot.date", "shot.arrowUUID",
                                     "shot.equipConfigUUID", "shot.clusterShotNumber", "report.serverCounts",
                                     "report.serverConstraintSpace", "report.serverGraphData",
                                     "analysis.angle", "analysis.distance", "analysis.arrowNumber"));
}

TEST_F(ServerRecords, ColumnsThatTheServiceDoesNotKnowAreFilled) {
    Json note = sent("note");
    // sent() fills this column in, so it has to be taken out to look like a record from the
    // service.
    note.erase("noteTypeUUID");
    EXPECT_TRUE(insertRecord("note", note));
    EXPECT_EQ(row("note", note["uuid"])["noteTypeUUID"], "deprecated");
}

TEST_F(ServerRecords, WhatIsNoColumnIsLeftOutAndTheRestIsTaken) {
    const auto known = add("bow", {{"name", "Old"}});
    // An object would be refused as the value of a known column, but under an unknown name it must
    // not matter. SQLite itself understands rowid, so no error would stop that one.
    const Json more{{"colour of the future", {{"r", 1}}}, {"name=1 --", "secret"}, {"rowid", INT64_MAX}};
    // The known uuid goes through the update, the new one through the insert.
    for (const std::string& uuid : {known, newId()}) {
        Json bow = sent("bow", {{"uuid", uuid}, {"name", "New"}});
        bow.update(more);
        EXPECT_TRUE(insertOrUpdateRecord("bow", bow));
        EXPECT_EQ(row("bow", uuid)["name"], "New");
    }
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM bow WHERE rowid=:rowid", {{"rowid", INT64_MAX}}), 0);
}

TEST_F(ServerRecords, WithoutAReadableTimeOneIsStoredWithAWarning) {
    const auto bow = add("bow", {{"serverUpdateSeconds", 5}});
    EXPECT_TRUE(updateRecord("bow", sent("bow", {{"uuid", bow}, {"name", "New"}, {"updatedAt", "today"}})));
    EXPECT_EQ(row("bow", bow)["name"], "New");
    // row() leaves out columns that are NULL: the earlier 5 must not stay as if it were the time
    // of the new content.
    EXPECT_FALSE(row("bow", bow).contains("serverUpdateSeconds"));
    EXPECT_THAT(systemLog(), ElementsAre("WARN No readable updatedAt in bow " + bow));
}

TEST_F(ServerRecords, WhatIsNoRecordIsRefusedAndTheBatchGoesOn) {
    const auto known = add("event", {{"name", "Kept"}});
    // Without its location the event breaks a NOT NULL constraint, which shows only when the
    // statement runs.
    Json homeless = sent("event", {{"name", "secret"}});
    homeless.erase("locationUUID");
    struct Case {
        std::string table;
        Json record;
        std::string line;
    };
    // Wherever a record carries a bad or unwanted value, the word secret is in it, so that the
    // last check can tell whether any content got into the log. The last case is an update that
    // fails as a whole: the event keeps its name.
    const Case cases[] = {
        {"event", "secret", "Unable to prepare statement for table 'event': no record"},
        {"event", Json::array({"secret"}), "no record"},
        {"keyvalue", sent("keyvalue"), "no such table"},
        {"event\"; DROP TABLE shot; --", sent("event"), "no such table"},
        {"event", sent("event", {{"uuid", "../secret"}}), "uuid is no identifier"},
        {"event", sent("event", {{"uuid", 7}}), "uuid is no identifier"},
        {"event", sent("event", {{"locationUUID", "secret"}}), "locationUUID is no identifier"},
        {"event", sent("event", {{"name", {"secret"}}}), "Unknown type of key value: name / array"},
        {"event", homeless, "Unable to execute insert ... result code: 19 Reason: NOT NULL"},
        {"event", sent("event", {{"uuid", known}, {"name", "secret"}, {"eventType", "NULL"}}),
         "Unable to execute update ... result code: 19"},
    };
    // Refused records must not undo the batch around them, so a good one goes before and another
    // after.
    Transaction batch;
    EXPECT_TRUE(insertOrUpdateRecord("event", sent("event")));
    for (const Case& c : cases) {
        EXPECT_FALSE(insertOrUpdateRecord(c.table, c.record)) << c.line;
        EXPECT_THAT(systemLog().back(), HasSubstr(c.line));
    }
    EXPECT_FALSE(deleteRecord("event", "../secret"));
    // The uuid exists, but as an event. Nothing may be deleted under the wrong table.
    EXPECT_FALSE(deleteRecord("face", known));
    EXPECT_TRUE(insertOrUpdateRecord("event", sent("event")));
    batch.commit();

    EXPECT_EQ(count("event"), 3);
    EXPECT_EQ(row("event", known)["name"], "Kept");
    EXPECT_THAT(heard, ElementsAre("insert event", "insert event"));
    // One line for each case and one for each of the two refused deletions.
    EXPECT_EQ(systemLog().size(), std::size(cases) + 2);
    EXPECT_THAT(systemLog(), Each(Not(HasSubstr("secret"))));
}

TEST_F(ServerRecords, AFullDiskIsNoFaultOfTheRecord) {
    const Json bow = sent("bow", {{"name", std::string(100'000, 'a')}});
    // SQLite does not go below the present size, so this stops the file from growing. The long
    // name needs new pages, and the insert fails for lack of room.
    db().run("PRAGMA max_page_count=1");
    // An exception and not false, since false would say that the record is bad.
    EXPECT_THROW(insertOrUpdateRecord("bow", bow), Mishap);
}

TEST_F(ServerRecords, MediaAreCheckedAndThenStoredByTheirTableRule) {
    const Json picture = sent("media", {{"serializedImage", "AAAA"}});
    std::vector<Json> stored;
    // This rule takes the place of the usual insert and accepts a width of 0 alone.
    tableRules("media").store = [&](const Json& record) {
        stored.push_back(record);
        return record["width"] == 0;
    };
    EXPECT_TRUE(insertOrUpdateRecord("media", picture));
    // The uuid is checked before the rule is asked, so this record never reaches it; the next one
    // does and is turned down there. That makes two stored calls out of three.
    EXPECT_FALSE(insertOrUpdateRecord("media", sent("media", {{"uuid", "../../archery"}})));
    EXPECT_FALSE(insertOrUpdateRecord("media", sent("media", {{"width", -1}})));
    ASSERT_EQ(stored.size(), 2);
    EXPECT_EQ(stored[0]["uuid"], picture["uuid"]);
    EXPECT_EQ(stored[0]["serializedImage"], "AAAA");
    EXPECT_EQ(stored[0]["serverUpdateSeconds"], 100);
    // With a rule in charge, neither a row nor a signal comes from the general code.
    EXPECT_EQ(count("media"), 0);
    EXPECT_THAT(heard, IsEmpty());

    tableRules("media") = {};
    EXPECT_TRUE(insertOrUpdateRecord("media", picture));
    EXPECT_EQ(count("media"), 1);
}

TEST_F(ServerRecords, ADeletionDeletesEverythingBeneathAndNothingElse) {
    const Tree kept = addTree();
    const std::pair<const char*, std::string Tree::*> levels[] = {{"event", &Tree::event},
                                                                  {"round", &Tree::round},
                                                                  {"endSet", &Tree::endSet},
                                                                  {"end", &Tree::end},
                                                                  {"shot", &Tree::shot}};
    // Every round adds a whole tree and deletes it from one level down, so the rows above that
    // level remain. For endSet, level 2, there is one more event and one more round, and the other
    // counts are as before.
    for (int level = 0; const auto& [table, uuid] : levels) {
        auto expected = countsOfTrees();
        for (int above = 0; above < level; ++above) ++expected[above];
        EXPECT_TRUE(deleteRecord(table, addTree().*uuid));
        EXPECT_EQ(countsOfTrees(), expected) << table;
        ++level;
    }
    EXPECT_TRUE(has("analysis", kept.shot));
    // One signal for each deletion, naming the record asked for and not those beneath it.
    EXPECT_THAT(heard,
                ElementsAre("delete event", "delete round", "delete endSet", "delete end", "delete shot"));

    const auto type = add("roundType"), set = add("roundSet", {{"roundTypeUUID", type}});
    const auto end = add("roundEnd", {{"roundSetUUID", set}}),
               arrow = add("roundArrow", {{"roundEndUUID", end}});
    deleteRecord("roundType", type);
    EXPECT_FALSE(has("roundType", type) || has("roundSet", set) || has("roundEnd", end) ||
                 has("roundArrow", arrow));

    // The mark belongs to a sighting that is not there; deleting the sighting must remove it all
    // the same.
    const auto sighting = newId(), mark = add("mark", {{"sightingUUID", sighting}});
    EXPECT_TRUE(deleteRecord("sighting", sighting));
    EXPECT_FALSE(has("mark", mark));
}

// Without the archer's row, the next start would take the database for damaged.
TEST_F(ServerRecords, TheArcherOfThisDeviceStays) {
    // The portrait shows that the refusal comes before anything attached is deleted.
    const auto other = add("user"), portrait = add("media", {{"owningRecordUUID", me}});
    EXPECT_TRUE(deleteRecord("user", other));
    EXPECT_FALSE(deleteRecord("user", me));
    EXPECT_THAT(db().all<std::string>("SELECT uuid FROM user"), ElementsAre(me));
    EXPECT_TRUE(has("media", portrait));
    EXPECT_THAT(systemLog(), ElementsAre(HasSubstr("this is the archer of this device")));
}

TEST_F(ServerRecords, ADeletionDeletesWhatIsAttachedAndItsEntries) {
    // The attachments reach over two steps: one picture hangs on the entry, which in turn hangs on
    // the bow. The other hangs on the bow itself and belongs to another owner.
    const auto bow = add("bow"), entry = add("logEntry", {{"recordUUID", bow}});
    add("media", {{"owningRecordUUID", entry}});
    add("media", {{"owningRecordUUID", bow}, {"ownerUUID", newId()}});
    const auto unrelated = add("media", {{"owningRecordUUID", newId()}});
    changeLog().enableStoreToLog();
    changeLog().saveTableRecord("bow", id(bow), true);
    // Fetching the bow makes it a shared record, so that the same call after the deletion means
    // something.
    ASSERT_TRUE(fetch<SharedBow>(id(bow)));

    deleteRecord("bow", bow);
    EXPECT_FALSE(fetch<SharedBow>(id(bow)));
    EXPECT_FALSE(has("logEntry", entry));
    EXPECT_THAT(db().all<std::string>("SELECT uuid FROM media"), ElementsAre(unrelated));
    // The pending entry of the bow is gone and its deletion is not noted, as the service asked for
    // it. The user's attached records are noted as deleted, but two pictures give just one line:
    // another owner's is left out.
    EXPECT_THAT(entries(), ElementsAre("delete media PENDING", "delete logEntry PENDING"));
    EXPECT_EQ(changeLog().getPendingRecordCount(), 2);
}

TEST_F(ServerRecords, ADeletionLeavesFilesToTheRules) {
    Lines calls;
    // An attached picture is handed over to erase, row and all. For a picture deleted by its own
    // uuid the general code deletes the row and calls removeFiles for the rest.
    tableRules("media") = {
        .erase =
            [&](const Uuid& uuid) {
                calls.push_back("erase " + std::string(uuid.text()));
                return true;
            },
        .removeFiles = [&](const Uuid& uuid) { calls.push_back("files " + std::string(uuid.text())); }};
    const auto bow = add("bow"), attached = add("media", {{"owningRecordUUID", bow}}), alone = add("media");
    deleteRecord("bow", bow);
    deleteRecord("media", alone);
    EXPECT_THAT(calls, ElementsAre("erase " + attached, "files " + alone));
}

TEST_F(ServerRecords, ADeletionThatFailsDeletesNothing) {
    const Tree tree = addTree();
    // The refusal hits the event alone, yet nothing beneath it may be lost either: the deletion is
    // undone as a whole, and no signal is sent for it.
    refuse("DELETE ON event");
    EXPECT_THAT([&] { deleteRecord("event", tree.event); },
                testing::ThrowsMessage<Error>(StartsWith("unable to delete record tableName: event uuid: ")));
    EXPECT_THAT(countsOfTrees(), Each(1));
    EXPECT_THAT(heard, IsEmpty());
}

}  // namespace
