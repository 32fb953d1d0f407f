/*
 * Deletes and resets whole groups of rows with plain SQL: for sample data, for wiping the device,
 * and for joining or leaving an account. Both ways to join go through `prepareFirstSync`, which
 * removes orphans, calls the part for that kind of account and then completes the shots, all in
 * one transaction. Many conditions ask whether another row still exists, so the order of the
 * statements decides what goes. The larger purges drop the cached records after the commit, since
 * those may still hold old values.
 */
#include "data/purges.h"

#include <algorithm>

#include "base/edition.h"
#include "base/log.h"
#include "base/storage/files.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/enums.h"
#include "data/inside/switches.h"
#include "data/sql/Transaction.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/inside/holders.h"
#include "data/sync/serverTime.h"
#include "data/sync/syncedTables.h"
#include "data/sync/utilsCloudState.h"

using data::CloudFitness;
using data::KeepingDates;
using data::lacks;
using data::olderThanAnyVersion;
using data::Parent;
using data::SyncedTable;

namespace {

using databaseConstants::systemOwnerUUID;
using Tables = std::initializer_list<std::string_view>;

// `purgeSampleData` finds these journal entries by identifier, while it finds events and analyses
// by their column `isSample`.
constexpr Uuid sampleLogEntries[] = {"542D3D15-6D16-CDB4-AD75-C27E0426A551",
                                     "542D3D15-E38D-4104-2119-DA5A6315F554"};

// Runs one statement for each table in the order given, and opens no transaction, so callers that
// empty several tables bring their own. Names are quoted because "end" is a keyword of SQL.
void deleteAll(Tables tables, std::string_view error) {
    for (const auto table : tables) db().run("DELETE FROM " + quotedName(table), {}, error);
}

// An empty table name means that there is no such relation. Orphans also stay where the relation
// has another rule than `Deleted`.
void purgeOrphans(const SyncedTable& of, const Parent& parent, std::string_view error) {
    if (parent.table.empty() || parent.orphans != Parent::Deleted) return;
    db().run("DELETE FROM " + quotedName(of.tableName) + " WHERE " +
                 lacks(of.tableName, parent.column, parent.table),
             {}, error);
}

// Removes the folder with its contents and creates it anew. A failed removal is only logged, and
// the folder is still created, because the rows are gone by then.
void emptyFolder(const File& folder) {
    if (utilsFile::folderExists(folder) && !utilsFile::deleteVolume(folder))
        logAlways("Unable to remove the folder " + folder.path);
    utilsFile::createFolder(folder);
}

std::string unableToClear(const SyncedTable& synced) {
    return "Unable to clear server State: " + std::string(synced.tableName) + "  Reason: {message}";
}

// Shared by the check before the first synchronisation and the step that fills in setups, so that
// both mean the same shots. It is joined with AND only, so callers can add conditions without
// brackets.
constexpr std::string_view lackSetup = "score IS NOT NULL AND equipConfigUUID IS NULL";  // of shots

// Rows that must stay as long as another row refers to them, or they to it, although neither is part of the
// other.
struct Tie {
    // A row of `table` is held while its `column` equals `holdersColumn` in some row of `holder`.
    // So a location stays as long as an event names it in `locationUUID`.
    std::string_view table, column, holder, holdersColumn;
};
constexpr Tie ties[] = {
    {"location", "uuid", "event", "locationUUID"},     {"roundType", "uuid", "round", "roundTypeUUID"},
    {"logEntry", "recordUUID", "event", "uuid"},       {"media", "owningRecordUUID", "end", "uuid"},
    {"media", "owningRecordUUID", "logEntry", "uuid"},
};

// Finds the rows of others, except what they have scored for the archer.
std::string areOfOthers(const SyncedTable& rows) {
    // For a row without an owner, NOT IN yields NULL, so it is kept.
    std::string condition = " WHERE ownerUUID NOT IN (:user, :system)";
    // IS NOT treats NULL as a value: an event of another owner goes even if it has no archer,
    // where <> would keep it.
    if (rows.tableName == "event") condition += " AND archerUUID IS NOT :user";
    // A part goes only if its parent is gone, so parents must be deleted first. An end that a
    // coach owns stays with the archer's event.
    if (const Parent& parent = rows.partOf; !parent.table.empty())
        condition += " AND " + lacks(rows.tableName, parent.column, parent.table);
    // Conditions add up: media are deleted only if neither an end nor a journal entry holds them.
    for (const Tie& tie : ties)
        if (tie.table == rows.tableName)
            condition += " AND " + lacks(tie.table, tie.column, tie.holder, tie.holdersColumn);
    return condition;
}

constexpr std::string_view unableToPrepare = "Could not Purge orphaned data from the Local DB: {code}";

void prepareFirstSync(void (*prepareAccount)()) {
    // The updates below are housekeeping and no edits by the archer, so the rows keep their dates.
    const KeepingDates keepingDates;
    Transaction transaction;
    for (const SyncedTable& table : data::tablesOfService())  // parents first, so that one pass finds all
        for (const Parent& parent : {table.uses, table.partOf}) purgeOrphans(table, parent, unableToPrepare);
    deleteAll({"notification"}, unableToPrepare);
    purgeUnshotPracticeShots();
    // Must come before the update of the setups, which looks for shots without
    // `serverUpdateSeconds`. For a new account `forgetAccount` has cleared that column everywhere,
    // so old shots are completed too; on a return only those not yet stored are.
    prepareAccount();
    // New shots without a setup get the current one, with which the reports have counted them.
    db().run(
        "UPDATE shot SET equipConfigUUID=(SELECT currentEquipConfigUUID FROM user "
        "WHERE uuid=shot.archerUUID) WHERE serverUpdateSeconds IS NULL AND " +
            std::string(lackSetup),
        {}, unableToPrepare);
    data::mayHoldOrphans.set(true);  // nothing notes orphans during a first synchronisation
    transaction.commit();
    db().uncacheAll();
}

// For trials in debug runs: the coach begins without archers.
void clearCoachedArchers(std::string_view error) {
    // Rows that belong to others are listed before them, from shots up to events. Of the users,
    // those who are their own owner remain.
    deleteAll({"eventClusterEnabled", "roundClusterEnabled", "setClusterEnabled", "userGroupMap", "favorite",
               "report", "teamMap", "analysis", "shotMetric", "shot", "end", "endSet", "round", "event"},
              error);
    db().run(R"(DELETE FROM media WHERE archerUUID IS NOT NULL OR mediaSubjectType=:message;
                DELETE FROM user WHERE ownerUUID<>uuid)",
             {{"message", XEnumMediaSubjectType::MESSAGE}}, error);
}

}  // namespace

void purgeSampleData() {
    // Each query contains the one before it, from the sample events down to their ends.
    const std::string events = "SELECT uuid FROM event WHERE isSample=1",
                      rounds = "SELECT uuid FROM round WHERE eventUUID IN (" + events + ")",
                      endSets = "SELECT uuid FROM endSet WHERE roundUUID IN (" + rounds + ")",
                      ends = "SELECT uuid FROM \"end\" WHERE setUUID IN (" + endSets + ")";
    const auto run = [](const std::string& sql, Params params = {}) {
        db().run(sql, params, "Unable to purge sample Data from DB: {code}   errorMsg: {message}");
    };
    Transaction transaction;
    // Goes from the shots up to the events, because each condition reads the tables above. If the
    // events went first, the query for rounds would find nothing, and all their parts would
    // remain.
    run("DELETE FROM shot WHERE endUUID IN (" + ends + ")");
    run("DELETE FROM \"end\" WHERE setUUID IN (" + endSets + ")");
    run("DELETE FROM endSet WHERE roundUUID IN (" + rounds + ")");
    run("DELETE FROM round WHERE eventUUID IN (" + events + ")");
    run("DELETE FROM event WHERE isSample=1");
    run("DELETE FROM analysis WHERE isSample=1");
    for (const Uuid& entry : sampleLogEntries)
        run("DELETE FROM logEntry WHERE uuid=:uuid", {{"uuid", entry}});
    transaction.commit();
    db().uncacheAll();
}

// Ends that are not complete keep their unscored shots, as these may still be shot. If a complete
// end has six shots and four scores, the other two rows go.
void purgeUnshotPracticeShots() {
    db().run(R"(DELETE FROM shot WHERE score IS NULL AND endUUID IN (
                    SELECT "end".uuid FROM "end"
                    JOIN endSet ON endSet.uuid="end".setUUID
                    JOIN round ON round.uuid=endSet.roundUUID
                    WHERE "end".isComplete=1 AND round.roundTypeUUID=:practice))",
             {{"practice", databaseConstants::genericRoundTypeUUID}},
             "Could not purgeUnshotShots from the Local DB: {code}");
    db().uncacheAll();
}

void purgeAnalysisData() {
    deleteAll({"analysis"}, "Could not Purge analysis data from the Local DB: {code}");
}

void purgeSysLog() {
    deleteAll({"syslog"}, "Could not Purge syslog: {code}  Reason: {message}");
}

void purgeLocalData() {
    constexpr std::string_view error = "Could not Purge the Data from the Local DB UUID: {code}";
    Transaction transaction;
    // The user table is left to the statement below, which spares the current user. Tables with
    // built-in rows keep those of the system owner.
    for (const SyncedTable& table : data::tablesOfService())
        if (table.tableName != "user" && table.tableName != "notification")
            db().run("DELETE FROM " + quotedName(table.tableName) +
                         (table.hasBuiltInRows ? " WHERE ownerUUID<>:system" : ""),
                     {{"system", systemOwnerUUID}}, error);
    deleteAll({"changeLog"}, error);
    // The remaining user counts as new to the service. The keys listed describe what stays, such
    // as the account and the device; all others go.
    db().run(R"(DELETE FROM user WHERE uuid<>:user;
                UPDATE user SET serverUpdateSeconds=NULL;
                DELETE FROM keyvalue WHERE "key" NOT IN ('dbVersion', 'isUserUniquified', 'cloudDeviceUUID',
                    'cloudDeviceState', 'cloudDeviceRole', 'cloudState', 'cloudUsername'))",
             {{"user", db().currentUserUUID}}, error);
    // Deleted files cannot be rolled back, so the folders are emptied only when the rows are
    // certainly gone.
    transaction.afterCommit([] {
        for (const char* folder : {gMediaDirectoryPictures, gMediaDirectoryVideos})
            emptyFolder({folder, Folder::Documents});
    });
    transaction.commit();
    db().clearCaches();
}

bool holdsWork() {
    constexpr std::string_view ofTheApp[] = {"user", "syslog", "notification"},
                               beganWithRows[] = {"bow", "quiver", "equipConfig", "location"},
                               oneOfFirstPages[] = {"bow", "quiver", "equipConfig"};
    // Stops at the first table with more rows than a new archer would have. Tables that are part
    // of another are passed over, since their rows come with a parent that is counted.
    return std::ranges::any_of(data::tablesOfService(), [&](const SyncedTable& table) {
        if (!table.partOf.table.empty() || std::ranges::count(ofTheApp, table.tableName)) return false;
        std::string rows = "SELECT count(*) FROM " + quotedName(table.tableName) + " WHERE true";
        if (std::ranges::count(beganWithRows, table.tableName))  // unchanged ones are as old as the archer's
            rows += " AND updated_at IS NOT (SELECT created_at FROM user WHERE uuid=:user)";
        if (table.hasBuiltInRows) rows += " AND ownerUUID<>:system";
        if (table.tableName == "logEntry")
            rows += " AND logEntryType<>:change";  // of the setup, which the app writes
        // The right side is 1 for the tables of the first pages and 0 for the others. One changed
        // bow gives 1 > 1, which is no work yet; two bows give 2 > 1, and a single event gives 1 >
        // 0.
        return *db().first<int>(rows, {{"user", db().currentUserUUID},
                                       {"system", systemOwnerUUID},
                                       {"change", XEnumLogEntryType::CHANGE}}) >
               std::ranges::count(oneOfFirstPages, table.tableName);
    });
}

// Shots without a setup can only be sent if their archer is known here, whose current setup they then get.
// The check is skipped for a device that has belonged to an account: it may hold arrows of people it no
// longer knows.
CloudFitness isDatabaseOkToMigrateToCloud() {
    if (utilsCloudState::hasBelongedToAccount()) return {};
    // For an archer who is not in the user table, the update in `prepareFirstSync` would find no
    // current setup, and the shot would stay without one.
    const int count = *db().first<int>("SELECT count(*) FROM shot WHERE " + std::string(lackSetup) +
                                       " AND archerUUID NOT IN (SELECT uuid FROM user)");
    if (count == 0) return {};
    return {
        false,
        {"There are " + std::to_string(count) + " shots that do not have an equipConfigUUID field value."}};
}

void prepareReturnToAccount() {
    prepareFirstSync([] {
        // The archer gets the matches of others from the service, and sends what was made here since.
        for (const std::string table : {"match", "tournament", "matchToArcherMap"})
            db().run("DELETE FROM " + quotedName(table) + " WHERE ownerUUID<>:user",
                     {{"user", db().currentUserUUID}}, unableToPrepare);
        // Places of arrows that were not shot here.
        db().run("UPDATE shot SET serverUpdateSeconds=NULL WHERE serverUpdateSeconds=:older",
                 {{"older", olderThanAnyVersion}}, unableToPrepare);
        // Stands between the two updates of shots on purpose: here, shots marked earlier have NULL
        // again. Afterwards the unscored ones get the mark back, while one that has been scored
        // since keeps NULL and counts as new.
        changeLog().forgetNewRecords();
        db().run(
            "UPDATE shot SET serverUpdateSeconds=:older WHERE serverUpdateSeconds IS NULL AND score IS NULL",
            {{"older", olderThanAnyVersion}}, unableToPrepare);
        // The account knows who holds an event. A restored backup has locked all of them to this device.
        db().run(R"(UPDATE event SET serverUpdateSeconds=:older WHERE serverUpdateSeconds IS NOT NULL AND
                    uuid NOT IN (SELECT recordUUID FROM changeLog WHERE tablename='event'))",
                 {{"older", olderThanAnyVersion}}, unableToPrepare);
        // The rows of others were deleted above, so what is noted here for sending is the archer's
        // own.
        for (const Uuid& unsent : db().all<Uuid>("SELECT uuid FROM matchToArcherMap"))
            changeLog().saveTableRecord("matchToArcherMap", unsent, true);
    });
}

void prepareNewAccount() {
    prepareFirstSync([] {
        // It has no matches, so nothing may refer to them.
        db().run(R"(UPDATE round SET matchUUID=NULL WHERE matchUUID IS NOT NULL;
                    UPDATE event SET tournamentUUID=NULL WHERE tournamentUUID IS NOT NULL)",
                 {}, unableToPrepare);
        deleteAll({"match", "tournament", "matchToArcherMap"}, unableToPrepare);
        // Opens a transaction inside that of `prepareFirstSync`, whose `KeepingDates` also covers
        // these updates.
        forgetAccount();
        db().run("UPDATE event SET lockedToDeviceUUID=:device WHERE ownerUUID=:user",
                 {{"device", utilsCloudState::getCloudDeviceUUID()}, {"user", db().currentUserUUID}},
                 unableToPrepare);
    });
}

void forgetAccount() {
    Transaction transaction;
    // Once no row has a time of storage, all count as new, so the list of waiting changes is not
    // needed.
    changeLog().purgeChangeLog();
    for (const SyncedTable& synced : tablesToSync())
        if (synced.tableName != "message")  // the archer sees their times
            db().run("UPDATE " + quotedName(synced.tableName) +
                         " SET serverUpdateSeconds=NULL WHERE serverUpdateSeconds IS NOT NULL",
                     {}, unableToClear(synced));
    transaction.commit();
    db().uncacheAll();
}

void clearCloudStateFromDB() {
    constexpr std::string_view error = "Unable to clear relations: {message}";
    const KeepingDates keepingDates;
    Transaction transaction;
    auto tables = tablesToSync();
    // Locations, round types and media stay while a row refers to them. If they came before the
    // events, those of other archers would still be held and remain. The partition is stable
    // because `areOfOthers` also relies on parents preceding their parts.
    std::ranges::stable_partition(tables, [](const SyncedTable& synced) {  // first those that others refer to
        return data::topOf(synced.tableName) == "event" || synced.tableName == "logEntry";
    });
    // Tables without an owner column are emptied completely.
    for (const SyncedTable& synced : tables)
        db().run(
            "DELETE FROM " + quotedName(synced.tableName) + (synced.hasOwnerUUID ? areOfOthers(synced) : ""),
            {{"user", db().currentUserUUID}, {"system", systemOwnerUUID}}, unableToClear(synced));
    deleteAll({"notification", "message"}, error);
    for (const SyncedTable& synced : tablesToSync())
        for (const auto& [column, rule] : synced.columns)
            if (rule == data::SpecialColumn::Answer)
                db().run("UPDATE " + quotedName(synced.tableName) + " SET " + quotedName(column) + "=NULL",
                         {}, error);
    if (debugEnabled() && edition() == Edition::Coach) clearCoachedArchers(error);
    transaction.commit();
    db().uncacheAll();
}
