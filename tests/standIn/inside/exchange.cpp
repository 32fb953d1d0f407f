/*
 * Answers a device's requests about single records once its first synchronisation is over. Pushed
 * rows go through store and deletions through erase, while the calling device's own changes queue
 * holds what it has yet to fetch. A pull first acknowledges the ids in its body and then returns
 * the next batch, so the device keeps calling with the ids it got last.
 */
#include <algorithm>

#include "standIn/inside/records.h"

// After the first synchronisation: a change that one device pushes waits for all others that should have it.
namespace standIn {

namespace {

constexpr std::size_t changesAtOnce = 100;

[[noreturn]] void refuseAsLate() {
    refuse("Another device was first.", {{"reason", "OUT_OF_SYNC"}});
}

Json masterPushRowToServer(Call& call) {
    const std::string &table = call.segment(0), &uuid = call.segment(1);
    if (table == "matchToArcherMap") {
        takePart(call, call.body);
        return {{"obj", {{"uuid", uuid}, {"updatedAt", isoTime(call.now)}}}};
    }
    if (!isSynced(table) || textOf(call.body, "uuid") != uuid) refuse("This is no record of that table.");
    if (call.service.neverTaken.contains(uuid)) refuse("This record is too large.");
    // As long as a change to this record still waits for the device, its push is refused, because
    // the pushed row would rest on an older version.
    if (call.device->changes.has(table, uuid)) refuseAsLate();
    if (isGone(call, table, call.body)) refuseAsLate();
    const Record& record = store(call, table, call.body);
    return {{"obj", {{"uuid", uuid}, {"updatedAt", isoTime(record.updatedAt)}}}};
}

Json masterDeleteRowFromServer(Call& call) {
    if (!isSynced(call.segment(0))) refuse("There is no such table.");
    erase(call, call.segment(0), call.segment(1));
    call.device->changes.drop(call.segment(0), call.segment(1));
    return Json::object();
}

Json countRecordsToPull(Call& call) {
    return {{"recordsToSync", call.device->changes.count(call.now)}};
}

Json pullChangeRecords(Call& call) {
    call.device->changes.acknowledge(call.body.get<std::set<std::int64_t>>());
    Json changes = Json::array();
    std::size_t bytes = 0;
    for (const auto& [id, table, uuid, from] : call.device->changes.first(changesAtOnce, call.now)) {
        // The result of find is dereferenced unchecked, so a queued change must name a record that
        // is still in its table, be it only as one marked deleted.
        const Record& record = *find(call.service, table, uuid);
        if (record.isDeleted) {
            changes.push_back(
                {{"id", id}, {"action", "DELETE_FROM_DEVICE"}, {"tableName", table}, {"recordUUID", uuid}});
        } else {
            changes.push_back({{"id", id},
                               {"action", "PULL_FROM_SERVER"},
                               {"tableName", table},
                               {"obj", serverRecord(record)}});
        }
        // The size is tested after the record is added, so a single picture above the limit still
        // goes out, alone or as the last of its batch.
        bytes += record.picture.size();
        if (bytes > mostPictureBytes) break;
    }
    return {{"changeList", changes}};
}

}  // namespace

const std::vector<Route> exchangeRoutes = {
    {"POST", "secure/masterPushRowToServer", masterPushRowToServer},
    {"GET", "secure/masterDeleteRowFromServer", masterDeleteRowFromServer},
    {"GET", "secure/countRecordsToPull", countRecordsToPull},
    {"POST", "secure/pullChangeRecords", pullChangeRecords},
};

}  // namespace standIn
