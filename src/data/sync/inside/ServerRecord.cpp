/*
 * Turns the JSON of one received row into values that can be bound to a statement, or throws a
 * `Refusal`. Table, shape and identifier are checked first, then members without a column are
 * dropped, the rest is converted, and the server's time and the columns with rules of their own
 * are set last. The column names of a table are read from the database once and then remembered
 * with the open file.
 */
#include "data/sync/inside/ServerRecord.h"

#include <algorithm>

#include "base/uuidIn.h"
#include "data/XLogicDatabase.h"
#include "data/inside/OpenFile.h"
#include "data/sync/serverTime.h"
#include "data/sync/syncedTables.h"

namespace data {

namespace {

// Texts that an archer types, and that are never empty.
constexpr std::string_view names[] = {"name", "content", "message"};

bool isAmong(const auto& names, std::string_view name) {
    return std::ranges::find(names, name) != std::end(names);
}

// Whether the column must hold a `Uuid`. Those of devices are of another form, and two old ones hold
// "deprecated".
bool namesARecord(std::string_view column) {
    // The first letter is left out so that both `deviceUUID` and `lockedToDeviceUUID` match.
    return column.ends_with("UUID") && !column.ends_with("eviceUUID") && column != "noteUUID" &&
           column != "noteTypeUUID";
}

// Without `rowid`, which differs from device to device.
const std::vector<std::string>& columnsOf(std::string_view table) {
    auto& known = db().file().remembered.columnsForService;
    if (const auto columns = known.find(table); columns != known.end()) return columns->second;
    auto names = db().all<std::string>("SELECT name FROM pragma_table_info(:table) WHERE name<>'rowid'",
                                       {{"table", table}});
    return known.emplace(table, std::move(names)).first->second;
}

// Reads only `table` and `action`, because the constructor calls it before the identifier and the
// values are settled.
[[noreturn]] void refuse(const ServerRecord& record, const std::string& reason) {
    const std::string table(record.table);
    throw Refusal{record.action == RowAction::Insert
                      ? "Unable to prepare statement for table '" + table + "': " + reason
                      : "Unable to prepare statement: " + table + ": " + reason};
}

void makeStorable(const ServerRecord& record, const std::string& column, Json& value) {
    if (value.is_structured()) {
        const std::string which = ": " + column + " / " + value.type_name();
        throw Refusal{"Unknown type of key value" + (record.action == RowAction::Insert ? which : "")};
    }
    // SQLite has no boolean type: true is stored as 1, false as 0.
    if (value.is_boolean()) value = int(value.get<bool>());
    const std::string_view text = SqlValue::ofMember(value).text;
    // Comes before the identifier check, so that "NULL" in a column such as `eventUUID` empties it
    // instead of refusing the whole record.
    if (isCleared(column, text))
        value = nullptr;
    else if (namesARecord(column) && !Uuid::parse(text))
        refuse(record, column + " is no identifier");
}

// A newer service may send more than this version has columns for.
void dropWhatIsNotStored(Json& values, RowAction action, const std::vector<std::string>& columns) {
    // A null member is treated like a missing one: an update then keeps the old value, unless
    // `doSpecialHandling` empties the column.
    for (auto value = values.begin(); value != values.end();)
        value = value->is_null() || !isAmong(columns, value.key()) ? values.erase(value) : std::next(value);
    if (action == RowAction::Update)
        for (const char* name : {"uuid", "ownerUUID"}) values.erase(name);
}

void doSpecialHandling(ServerRecord& record, const SyncedTable& table) {
    const bool isInsert = record.action == RowAction::Insert;
    for (const auto& [name, rule] : table.columns) {
        if (isInsert && rule == SpecialColumn::Unread) record.values[name] = "deprecated";
        // `emplace` keeps a value that was received: a `shot` update with a score of 9 writes 9,
        // one without a score writes null. The assignment for `Answer` below overwrites in both
        // cases.
        if (!isInsert && rule == SpecialColumn::Cleared) record.values.emplace(name, nullptr);
        if (!isInsert && rule == SpecialColumn::Answer) record.values[name] = nullptr;
    }
}

}  // namespace

bool isCleared(std::string_view column, std::string_view text) {
    return text == "NULL" && !isAmong(names, column);
}

// `table` is kept as a view, so the caller's text must outlive the record.
ServerRecord::ServerRecord(RowAction action, std::string_view table, Json received)
    : action(action), table(table), values(std::move(received)) {
    const SyncedTable* const known = tableOfService(table);
    if (!known) refuse(*this, "no such table");
    if (!values.is_object()) refuse(*this, "no record");
    const auto id = uuidIn(values, "uuid");
    if (!id) refuse(*this, "uuid is no identifier");
    uuid = *id;

    // Must be read before the drop, which removes `updatedAt` unless the table has a column of
    // that name.
    const auto serverTime = serverTimeOf(values);
    const auto& columns = columnsOf(table);
    dropWhatIsNotStored(values, action, columns);
    for (auto& [name, value] : values.get_ref<Json::object_t&>()) makeStorable(*this, name, value);
    if (isAmong(columns, "serverUpdateSeconds")) {
        values["serverUpdateSeconds"] = serverTime ? Json(*serverTime) : Json();
        lacksServerTime = !serverTime;
    }
    // Comes after the drop, which would erase the nulls that are added here.
    doSpecialHandling(*this, *known);
}

}  // namespace data
