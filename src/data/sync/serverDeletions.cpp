/*
 * Deletes rows together with what depends on them. A deletion by the service runs in one
 * transaction: attached media and log entries first, then the parts from the lowest level up, then
 * the record, whose own entries in the change log are forgotten. Attached rows take another path,
 * which enters the archer's own in the change log as deletions. The search for orphans passes each
 * one it finds to the same `deleteRecord`.
 */
#include "data/sync/serverDeletions.h"

#include <string>

#include "data/XLogicSyslog.h"
#include "data/signals.h"
#include "data/sync/TableRules.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/inside/holders.h"
#include "data/sync/syncedTables.h"

using data::Parent;
using data::SyncedTable;
using data::uncacheHoldersOf;

namespace {

// `parents` is SQL for their identifiers. The lowest rows go first, since they are found through their
// parents.
void deleteBeneath(std::string_view table, const std::string& parents, Params params,
                   std::string_view error) {
    // Each level nests the SQL of the one above. Beneath an event, rounds are found by "eventUUID
    // IN (:uuid)" and their end sets by "roundUUID IN (SELECT uuid FROM round WHERE eventUUID IN
    // (:uuid))", so the same `params` serve all levels.
    for (const SyncedTable& part : data::tablesOfService()) {
        if (part.partOf.table != table || part.partOf.orphans == Parent::Kept) continue;
        const std::string children = " FROM " + quotedName(part.tableName) + " WHERE " +
                                     quotedName(part.partOf.column) + " IN (" + parents + ")";
        deleteBeneath(part.tableName, "SELECT uuid" + children, params, error);
        const std::string unsent = "SELECT recordUUID FROM changeLog WHERE tablename='" +
                                   std::string(part.tableName) + "' AND recordUUID IN (SELECT uuid" +
                                   children + ')';
        // Must happen before the rows are deleted, since the entries are found through them.
        for (const Uuid& uuid : db().all<Uuid>(unsent, params))
            changeLog().forgetRecord(part.tableName, uuid);
        db().run("DELETE" + children, params, error);
    }
}

void erasePlainRow(std::string_view table, const Uuid& uuid) {
    const std::string row = " FROM " + quotedName(table) + " WHERE uuid=:uuid";
    // The owner has to be read while the row exists. A row that is already gone counts as not own.
    const bool isOwn =
        db().first<std::string>("SELECT ownerUUID" + row, {{"uuid", uuid}}) == db().currentUserUUID.text();
    // A log entry can have media of its own. The recursion ends there, as media rows are not
    // searched for further attachments.
    if (table == "logEntry") deleteAssociatedMediaFiles(uuid);
    db().run("DELETE" + row, {{"uuid", uuid}});
    db().uncache(table, uuid);
    if (const auto& removeFiles = tableRules(table).removeFiles) removeFiles(uuid);
    // Only the archer's own rows are entered, as deletions that the service has yet to learn of.
    if (isOwn) changeLog().deleteTableRecord(table, uuid);
    tellAfterCommit({RowAction::Delete, std::string(table), uuid, Origin::Ours});
}

void eraseAttached(std::string_view table, std::string_view column, const Uuid& record) {
    const std::string find =
        "SELECT uuid FROM " + quotedName(table) + " WHERE " + quotedName(column) + "=:record";
    const auto& erase = tableRules(table).erase;
    Transaction transaction;
    // A table's own `erase` rule goes first; if there is none, or it returns false, the row is
    // deleted in the plain way.
    for (const Uuid& uuid : db().all<Uuid>(find, {{"record", record}}))
        if (!erase || !erase(uuid)) erasePlainRow(table, uuid);
    transaction.commit();
}

}  // namespace

void deleteAssociatedMediaFiles(const Uuid& record) {
    eraseAttached("media", "owningRecordUUID", record);
}

void deleteAssociatedLogEntries(const Uuid& record) {
    eraseAttached("logEntry", "recordUUID", record);
}

bool deleteRecord(std::string_view table, std::string_view identifier) {
    const auto uuid = Uuid::parse(identifier);
    // A text that is no identifier is logged as "?" and not repeated.
    const std::string failure = "unable to delete record tableName: " + std::string(table) +
                                " uuid: " + std::string(uuid ? identifier : "?");
    // The order counts: `*uuid` may be read only once the first test has ruled out a missing
    // identifier.
    const char* const objection = !uuid                           ? "no identifier"
                                  : !data::tableOfService(table)  ? "no such table"
                                  : *uuid == db().currentUserUUID ? "this is the archer of this device"
                                                                  : nullptr;
    if (objection) {
        XLogicSyslog::error(failure + "  reason: " + objection);
        return false;
    }

    Transaction transaction;
    deleteAssociatedMediaFiles(*uuid);
    deleteAssociatedLogEntries(*uuid);
    // Needs the row and its parents, so it must come before the deletions.
    uncacheHoldersOf(table, *uuid);
    const std::string error = failure + "  result: {code}  reason: {message}";
    deleteBeneath(table, ":uuid", {{"uuid", *uuid}}, error);
    db().run("DELETE FROM " + quotedName(table) + " WHERE uuid=:uuid", {{"uuid", *uuid}}, error);
    changeLog().forgetRecord(table, *uuid);
    transaction.commit();

    // Files cannot be rolled back, so they are removed after the commit: if a statement above
    // throws, they stay with their rows.
    if (const auto& removeFiles = tableRules(table).removeFiles) removeFiles(*uuid);
    db().uncache(table, *uuid);
    tellAfterCommit({RowAction::Delete, std::string(table), *uuid, Origin::Service});
    return true;
}

void deleteOrphans() {
    if (!data::mayHoldOrphans.get()) return;
    Transaction transaction;
    for (const SyncedTable& part : data::tablesOfService()) {  // from the top
        if (data::topOf(part.tableName) != "event" || part.tableName == "event") continue;
        // Both conditions are needed: the parent's deletion is still in the change log, and the
        // parent is not here. A part whose parent has merely not arrived has no such entry and
        // stays.
        const std::string orphans =
            "SELECT uuid FROM " + quotedName(part.tableName) + " WHERE " + quotedName(part.partOf.column) +
            " IN (SELECT recordUUID FROM changeLog WHERE action='delete' AND tablename=:whole) AND " +
            data::lacks(part.tableName, part.partOf.column, part.partOf.table);
        for (const Uuid& uuid : db().all<Uuid>(orphans, {{"whole", part.partOf.table}}))
            deleteRecord(part.tableName, uuid.text());
    }
    // Reached only if nothing above has thrown; otherwise the next call searches again.
    data::mayHoldOrphans.set(false);
    transaction.commit();
}
