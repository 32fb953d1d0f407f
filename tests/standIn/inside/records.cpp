/*
 * Keeps the records by table and uuid, and queues changes for the devices that have to hear of
 * them. store replaces the columns of a record, has its readers worked out and then tells the
 * other devices. erase keeps the record but marks it as deleted, together with everything beneath
 * it. The list of parents drives the search for a parent, the check for deleted ones and the
 * spread of a deletion.
 */
#include "standIn/inside/records.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>

namespace standIn {

namespace {

constexpr std::string_view synced[] = {
    "media",    "note",      "user",     "relation",    "userGroup",   "userGroupMap", "team",
    "teamMap",  "bow",       "quiver",   "equipConfig", "arrow",       "location",     "sighting",
    "mark",     "roundType", "roundSet", "roundEnd",    "roundArrow",  "tournament",   "match",
    "event",    "round",     "endSet",   "end",         "shot",        "shotMetric",   "message",
    "logEntry", "syslog",    "favorite", "report",      "notification"};

// A child table, its column with the parent's uuid, and the parent's table.
struct Parent {
    const char *table, *column, *parent;
};
// erase goes through this list once, so the line that reaches a table must stand before the lines
// that use it as a parent: round, endSet, end, shot. Otherwise deeper records would be missed. A
// child table may appear once only, as the searches take the first match.
constexpr Parent parents[] = {
    // parents first
    {"round", "eventUUID", "event"},
    {"endSet", "roundUUID", "round"},
    {"end", "setUUID", "endSet"},
    {"shot", "endUUID", "end"},
    {"shotMetric", "shotUUID", "shot"},
    {"mark", "sightingUUID", "sighting"},
    {"roundSet", "roundTypeUUID", "roundType"},
    {"roundEnd", "roundSetUUID", "roundSet"},
    {"roundArrow", "roundEndUUID", "roundEnd"},
    {"arrow", "quiverUUID", "quiver"},
};

}  // namespace

// A missing member, one that is not a string and a value that is not an object all give an empty
// text.
std::string textOf(const Json& object, const char* key) {
    const auto member = object.is_object() ? object.find(key) : object.end();
    return object.is_object() && member != object.end() && member->is_string() ? member->get<std::string>()
                                                                               : "";
}

// 1500 becomes 1970-01-01T00:00:01.500Z. The time must not be negative, or the remainder would be
// negative too.
std::string isoTime(std::int64_t ms) {
    const std::time_t seconds = ms / 1000;
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    char text[64];
    const std::size_t length = std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S", &parts);
    std::snprintf(text + length, sizeof text - length, ".%03dZ", int(ms % 1000));
    return text;
}

// Also takes text that begins with a number: "12" gives 12, while "NULL", which store writes for
// an emptied column, gives nothing.
std::optional<double> numberOf(const Json& object, const char* key) {
    const auto member = object.find(key);
    if (member == object.end()) return {};
    if (member->is_number()) return member->get<double>();
    const std::string text = textOf(object, key);
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    return end == text.c_str() ? std::nullopt : std::optional(number);
}

bool isSynced(const std::string& table) {
    return std::ranges::count(synced, table) > 0;
}

// Never creates a table or a row, unlike tables[table][uuid].
const Record* find(const Service& service, const std::string& table, const std::string& uuid) {
    const auto rows = service.tables.find(table);
    if (rows == service.tables.end()) return nullptr;
    const auto row = rows->second.find(uuid);
    return row == rows->second.end() ? nullptr : &row->second;
}

std::string parentOf(const std::string& table, const Json& row) {
    const auto parent = std::ranges::find(parents, table, &Parent::table);
    return parent == std::end(parents) ? "" : textOf(row, parent->column);
}

// Takes the child's table but the parent's uuid: for "shot" it looks the uuid up in "end".
const Record* findParent(const Service& service, const std::string& table, const std::string& uuid) {
    const auto parent = std::ranges::find(parents, table, &Parent::table);
    return parent == std::end(parents) ? nullptr : find(service, parent->parent, uuid);
}

// One level is enough, because erase marks everything beneath a record, and isGone marks a row
// that arrives later.
bool isBeneathDeleted(const Service& service, const std::string& table, const std::string& uuid) {
    const Record* const above = findParent(service, table, uuid);
    return above && above->isDeleted;
}

bool isGone(Call& call, const std::string& table, const Json& row) {
    const std::string uuid = textOf(row, "uuid");
    const Record* const record = find(call.service, table, uuid);
    if (!(record && record->isDeleted) && !isBeneathDeleted(call.service, table, parentOf(table, row)))
        return false;
    // Creates the record if it was never stored, so that rows beneath it find a deleted parent in
    // their turn.
    call.service.tables[table][uuid].isDeleted = true;
    call.device->changes.add({++call.service.lastNumber, table, uuid});
    return true;
}

namespace {

// Needs the readers to be complete. The device that made the call is left out, as it has the
// change already.
void tell(Call& call, const std::string& table, const std::string& uuid) {
    const Record& record = call.service.tables[table][uuid];
    // Equal times mean that the event has been stored only once. If its seconds() is even as well,
    // its change carries a later time instead of 0.
    const bool isLate = table == "event" && record.createdAt == record.updatedAt && record.seconds() % 2 == 0;
    for (auto& [id, device] : call.service.devices)
        if (device.role == "MASTER" && id != call.deviceId && record.readers.contains(device.user))
            device.changes.add({++call.service.lastNumber, table, uuid,
                                isLate ? call.now + call.service.eventsAreLateByMs : 0});
}

}  // namespace

Record& store(Call& call, const std::string& table, Json row) {
    const std::string uuid = textOf(row, "uuid");
    Record& record = call.service.tables[table][uuid];
    // The picture is kept apart from the columns. A row without this member leaves the earlier
    // picture in place, and one that is not a string clears it.
    if (const auto picture = row.find("serializedImage"); picture != row.end()) {
        record.picture = picture->is_string() ? picture->get<std::string>() : "";
        row.erase(picture);
    }
    // If the stored columns have a "note" and the new row has none, the row gets "note" as "NULL".
    // A draft's missing columns simply vanish.
    for (const auto& [column, value] : record.columns.items())  // an upload leaves out what is empty
        if (!record.isDraft && !row.contains(column)) row[column] = "NULL";
    record.columns = std::move(row);
    record.isDraft = false;
    record.device = call.deviceId;
    // Moves on by at least one whole second, even for two changes within the same one: with
    // seconds() at 5 and now at 5200, the result is 6000.
    record.updatedAt = std::max(call.now, (record.seconds() + 1) * 1000);
    if (record.createdAt == 0) record.createdAt = record.updatedAt;
    // Readers first, since tell picks the devices by them.
    addReaders(call, table, record);
    tell(call, table, uuid);
    return record;
}

// First collects the uuids of all records beneath this one, then marks them. A uuid that was never
// stored gets a record that is marked as deleted.
void erase(Call& call, const std::string& table, const std::string& uuid) {
    std::map<std::string, std::set<std::string>> gone{{table, {uuid}}};
    for (const Parent& parent : parents) {
        // The reference stays valid while other sets are added, because a std::map does not move
        // its elements.
        const auto& above = gone[parent.parent];
        if (above.empty()) continue;
        for (const auto& [child, record] : call.service.tables[parent.table])
            if (above.contains(textOf(record.columns, parent.column))) gone[parent.table].insert(child);
    }
    for (const auto& [from, uuids] : gone)
        for (const std::string& each : uuids) {
            Record& record = call.service.tables[from][each];
            // Keeps the time of an earlier deletion and tells nobody twice.
            if (record.isDeleted) continue;
            record.isDeleted = true;
            record.picture.clear();
            record.updatedAt = std::max(call.now, (record.seconds() + 1) * 1000);
            if (record.createdAt == 0) record.createdAt = record.updatedAt;
            // Only the named record is announced. For the parts, drop is called on the changes of
            // every device, including the caller's.
            if (each == uuid) {
                tell(call, from, each);
                continue;
            }
            for (auto& [id, device] : call.service.devices) device.changes.drop(from, each);
        }
}

Json serverRecord(const Record& record) {
    Json sent = record.columns;
    // The service's own times and device replace columns of the same name that a device has sent.
    sent["updatedAt"] = isoTime(record.updatedAt);
    sent["createdAt"] = isoTime(record.createdAt);
    sent["updateDeviceUUID"] = record.device;
    if (!record.picture.empty()) sent["serializedImage"] = record.picture;
    return sent;
}

// Returns the pair, so that the caller has the uuid as well. Of two pictures with the same
// createdAt, the one found first stays.
const std::pair<const std::string, Record>* pictureOf(Call& call, const std::string& owner) {
    const std::pair<const std::string, Record>* newest = nullptr;
    for (const auto& each : call.service.tables["media"])
        if (!each.second.isDeleted && textOf(each.second.columns, "owningRecordUUID") == owner &&
            (!newest || newest->second.createdAt < each.second.createdAt))
            newest = &each;
    return newest;
}

}  // namespace standIn
