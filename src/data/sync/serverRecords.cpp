/*
 * Writes rows received from the service, one per call, and announces them. All entry points lead
 * to `take`, which has the values checked by `ServerRecord`, writes them by the table's own
 * `store` rule or by a statement built from the members, and then clears caches and raises the
 * signal. A `Refusal` ends there as a log line and false, while other errors reach the caller.
 * `insertOrUpdateRecord` chooses the action by looking whether the row exists.
 */
#include "data/sync/serverRecords.h"

#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "data/inside/Sync.h"
#include "data/migrations/schema.h"
#include "data/signals.h"
#include "data/sql/DatabaseError.h"
#include "data/sync/TableRules.h"
#include "data/sync/inside/ServerRecord.h"
#include "data/sync/inside/holders.h"
#include "data/sync/syncedTables.h"

using data::TableRules;
using data::uncacheHoldersOf;

namespace {

constexpr char picture[] = "serializedImage";  // a member of a `media` record that is no column

// Members "name" and "uuid" give the lists ",name,uuid" and ",?,?", whose leading commas are cut
// off. The lists are not empty, since an insert keeps its `uuid`.
std::string insertOf(const data::ServerRecord& record) {
    std::string names, marks;
    for (const auto& [name, value] : record.values.get_ref<const Json::object_t&>()) {
        names.append(",").append(quotedName(name));
        marks += ",?";
    }
    return "INSERT INTO " + quotedName(record.table) + " (" + names.substr(1) + ") VALUES (" +
           marks.substr(1) + ")";
}

std::string updateOf(const data::ServerRecord& record) {
    std::string changes;
    for (const auto& [name, value] : record.values.get_ref<const Json::object_t&>())
        changes.append(",").append(quotedName(name)).append("=?");
    // With no member left, "uuid=uuid" keeps the statement valid without changing a value.
    return "UPDATE " + quotedName(record.table) + " SET " +
           (changes.empty() ? "uuid=uuid" : changes.substr(1)) + " WHERE uuid=?";
}

// Uses no `Transaction`, so that a failure undoes this row alone.
void writeRow(const data::ServerRecord& record) {
    const bool isInsert = record.action == RowAction::Insert;
    Query write(isInsert ? insertOf(record) : updateOf(record), {},
                isInsert ? "Unable to execute insert ... result code: {code} Reason: {message}"
                         : "Unable to execute update ... result code: {code}");
    int position = 0;
    // The values come in the same order as the names in the statement, since both loops run over
    // the same object. `record` outlives the query, so its texts can be borrowed.
    for (const Json& value : record.values)
        write.bind(++position, SqlValue::ofMember(value), Query::Borrowed);
    // The last mark is the one in the WHERE clause.
    if (!isInsert) write.bind(++position, record.uuid, Query::Borrowed);
    try {
        write.next();
    } catch (const DatabaseError& error) {
        // A broken constraint concerns this record alone, so it becomes a refusal and the next
        // record can follow. Any other error would affect those as well.
        if (error.cause != DatabaseError::Constraint) throw;
        throw data::Refusal{error.what()};
    }
}

std::string nameOf(const data::ServerRecord& record) {
    return std::string(record.table) + ' ' + std::string(record.uuid.text());
}

using StoreRow = decltype(TableRules::store);

bool take(RowAction action, std::string_view table, Json received, const StoreRow& store = {}) {
    Json image;
    // The picture is taken out first, because `ServerRecord` drops members that are no columns. It
    // is put back for `store`; the plain path does without it. `contains` is false for JSON that
    // is no object, which is refused later.
    if (table == "media" && received.contains(picture)) {
        image = std::move(received[picture]);
        received.erase(picture);
    }
    try {
        data::ServerRecord record(action, table, std::move(received));
        if (store) {
            if (image.is_string()) record.values[picture] = std::move(image);
            // On this path `take` itself neither clears caches nor raises the signal.
            if (!store(record.values)) throw data::Refusal{"Unable to store " + nameOf(record)};
        } else {
            writeRow(record);
            if (action == RowAction::Update) db().uncache(table, record.uuid);
            // Must follow the write, since the holders are found through the stored row.
            uncacheHoldersOf(table, record.uuid);
            tellAfterCommit({action, std::string(table), record.uuid, Origin::Service});
        }
        // The row has been written all the same, with null as its server time.
        if (record.lacksServerTime) XLogicSyslog::warning("No readable updatedAt in " + nameOf(record));
        return true;
    } catch (const data::Refusal& refusal) {
        XLogicSyslog::error(refusal.text);
        return false;
    }
}

}  // namespace

bool insertRecord(std::string_view table, Json record) {
    return take(RowAction::Insert, table, std::move(record));
}

bool updateRecord(std::string_view table, Json record) {
    return take(RowAction::Update, table, std::move(record));
}

// There is one collector at a time: a second call replaces the first, and releasing either result
// stops the collecting. `touched` must outlive the result.
Hold data::noteEvents(std::set<Uuid>& touched) {
    db().sync().touchedEvents = &touched;
    return Hold(nullptr, [](void*) { db().sync().touchedEvents = nullptr; });
}

bool insertOrUpdateRecord(std::string_view table, Json record) {
    const auto uuid = uuidIn(record, "uuid");
    if (!uuid || !data::tableOfService(table))
        return insertRecord(table, std::move(record));  // which logs the reason
    // `Insert` is passed even if the row exists, because for an update `ServerRecord` would remove
    // `uuid` and `ownerUUID` and add nulls for missing columns.
    if (const StoreRow& store = tableRules(table).store)
        return take(RowAction::Insert, table, std::move(record), store);  // it needs the whole record
    return take(doesRowExist(table, *uuid) ? RowAction::Update : RowAction::Insert, table, std::move(record));
}
