#include "data/sync/serverRecords.h"

#include "data/XLogicSyslog.h"
#include "data/migrations/schema.h"
#include "data/signals.h"
#include "data/sql/DatabaseError.h"
#include "data/sync/TableRules.h"
#include "data/sync/inside/ServerRecord.h"
#include "data/sync/syncedTables.h"

namespace {

constexpr char picture[] = "serializedImage";  // a member of a `media` record that is no column

std::string insertOf(const ServerRecord& record) {
    std::string names, marks;
    for (const auto& [name, value] : record.values.get_ref<const Json::object_t&>()) {
        names.append(",").append(quotedName(name));
        marks += ",?";
    }
    return "INSERT INTO " + quotedName(record.table) + " (" + names.substr(1) + ") VALUES (" +
           marks.substr(1) + ")";
}

std::string updateOf(const ServerRecord& record) {
    std::string changes;
    for (const auto& [name, value] : record.values.get_ref<const Json::object_t&>())
        changes.append(",").append(quotedName(name)).append("=?");
    return "UPDATE " + quotedName(record.table) + " SET " +
           (changes.empty() ? "uuid=uuid" : changes.substr(1)) + " WHERE uuid=?";
}

// One statement and no transaction of its own: a failure undoes this row alone.
void writeRow(const ServerRecord& record) {
    const bool isInsert = record.action == Action::Insert;
    Query write(isInsert ? insertOf(record) : updateOf(record), {},
                isInsert ? "Unable to execute insert ... result code: {code} Reason: {message}"
                         : "Unable to execute update ... result code: {code}");
    int position = 0;
    for (const Json& value : record.values) write.bind(++position, Value::ofMember(value), Query::Lasts);
    if (!isInsert) write.bind(++position, record.uuid, Query::Lasts);
    try {
        write.next();
    } catch (const DatabaseError& error) {
        if (error.cause != DatabaseError::Constraint) throw;
        throw Refusal{error.what()};
    }
}

std::string nameOf(const ServerRecord& record) {
    return std::string(record.table) + ' ' + std::string(record.uuid.text());
}

using StoreRow = decltype(TableRules::store);

bool take(Action action, std::string_view table, Json received, const StoreRow& store = {}) {
    Json image;
    if (table == "media" && received.contains(picture)) {
        image = std::move(received[picture]);
        received.erase(picture);
    }
    try {
        ServerRecord record(action, table, std::move(received));
        if (store) {
            if (image.is_string()) record.values[picture] = std::move(image);
            if (!store(record.values)) throw Refusal{"Unable to store " + nameOf(record)};
        } else {
            writeRow(record);
            if (action == Action::Update) db().uncache(table, record.uuid);
            uncacheHoldersOf(table);
            recordChanged({action, std::string(table), record.uuid, &record.values});
        }
        if (record.lacksServerTime) XLogicSyslog::warning("No readable updatedAt in " + nameOf(record));
        return true;
    } catch (const Refusal& refusal) {
        XLogicSyslog::error(refusal.text);
        return false;
    }
}

}  // namespace

bool insertRecord(std::string_view table, Json record) {
    return take(Action::Insert, table, std::move(record));
}

bool updateRecord(std::string_view table, Json record) {
    return take(Action::Update, table, std::move(record));
}

bool insertOrUpdateRecord(std::string_view table, Json record) {
    const auto uuid = Uuid::parse(member<std::string>(record, "uuid").value_or(""));
    if (!uuid || !isWrittenByService(table))
        return insertRecord(table, std::move(record));  // which says why not
    if (const StoreRow& store = tableRules(table).store)
        return take(Action::Insert, table, std::move(record), store);  // it gets the whole record
    return take(doesRowExist(table, *uuid) ? Action::Update : Action::Insert, table, std::move(record));
}
