#include <algorithm>
#include <optional>

#include "standIn/inside/records.h"

// The first synchronisation: a device tells what it has, table by table, and gets what it lacks. The next
// step always follows from what the device has, so any request may be repeated or lost.
namespace standIn {

namespace {

constexpr std::size_t rowsAtOnce = 100;
// How long another device may be silent before its synchronisation is given up.
constexpr std::int64_t patienceMs = 60'000;

using Held = Device::Held;

Json startDeviceSync(Call& call) {
    // Only another device of the same user that is in the midst of synchronising blocks this one,
    // and only while it was heard from recently: 59,999 ms ago blocks, 60,000 ms ago does not. The
    // device's own id is left out, so it can start over at once.
    const bool isBusy = std::ranges::any_of(call.service.devices, [&](const auto& each) {
        const auto& [id, other] = each;
        return id != call.deviceId && other.user == call.device->user && other.role == "MASTER" &&
               other.state == "SYNCHRONIZING" && call.now - other.heardAt < patienceMs;
    });
    if (isBusy) refuse("Another device of this account is joining.", {{"isBusy", true}});
    Device& device = *call.device;
    device.role = "MASTER";
    device.state = "SYNCHRONIZING";
    device.held.clear();
    device.changes = {};
    return {{"device", {{"role", device.role}, {"state", device.state}}}};
}

std::map<std::string, Held>& heldOf(Call& call) {
    if (!isSynced(call.segment(0))) refuse("There is no such table.");
    return call.device->held[call.segment(0)];
}

// Rows are added to what earlier requests reported, and a repeated row overwrites itself. A row
// without serverUpdateSeconds gets 0, which stepFor treats as possibly changed on the device.
Json masterSyncPushTableState(Call& call) {
    auto& held = heldOf(call);
    for (const Json& row : call.body)
        held[textOf(row, "recordUUID")] = {row.value("serverUpdateSeconds", std::int64_t()),
                                           textOf(row, "parentUUID")};
    return Json::object();
}

enum class Step { Delete, Push, Pull };

// What is to be done with a record of which the device has the version `held`, or none.
std::optional<Step> stepFor(const Call& call, const std::string& table, const Record* record,
                            const Held* held) {
    // The order of these tests matters. Deletion on the server wins over everything the device
    // holds, and a record that is unknown or a draft is pushed unless its parent has been deleted.
    // Only then do the versions count: held at 50 seconds against 60 on the server gives Pull,
    // while 60 against 60 gives nothing.
    if (held) {
        const bool isKnown = record && !record->isDraft;
        if (isKnown && record->isDeleted) return Step::Delete;
        if (!isKnown) return isBeneathDeleted(call.service, table, held->parent) ? Step::Delete : Step::Push;
        // The device has left the account and come back, and may have changed the record meanwhile.
        if (held->seconds == 0) return Step::Push;
    }
    const bool isWanted = record && !record->isDeleted && record->readers.contains(call.device->user) &&
                          (!held || record->seconds() > held->seconds);
    return isWanted ? std::optional(Step::Pull) : std::nullopt;
}

std::optional<Step> stepFor(Call& call, const std::string& uuid) {
    const auto& held = heldOf(call);
    const auto known = held.find(uuid);
    return stepFor(call, call.segment(0), find(call.service, call.segment(0), uuid),
                   known == held.end() ? nullptr : &known->second);
}

std::vector<std::string> allFor(Call& call, Step step) {
    std::vector<std::string> uuids;
    for (const auto& [uuid, held] : heldOf(call))
        if (stepFor(call, uuid) == step) uuids.push_back(uuid);
    if (step != Step::Pull) return uuids;
    // Rows the device does not hold can only lead to Pull, so the other steps have returned above.
    // Skipping the held ones keeps a uuid from being listed twice.
    for (const auto& [uuid, record] : call.service.tables[call.segment(0)])
        if (!heldOf(call).contains(uuid) && stepFor(call, uuid) == step) uuids.push_back(uuid);
    return uuids;
}

Json masterSyncDifference(Call& call) {
    return {{"recordsToPull", allFor(call, Step::Pull).size()},
            {"recordsToPush", allFor(call, Step::Push).size()},
            {"recordsToDelete", allFor(call, Step::Delete).size()}};
}

// The next records of the exchange that is under way.
std::vector<std::string> next(Call& call, Step step, bool isFirst) {
    auto& todo = call.device->todo;
    if (isFirst) {
        const auto all = allFor(call, step);
        todo.assign(all.begin(), all.end());
    }
    while (!todo.empty() && stepFor(call, todo.front()) != step) todo.pop_front();
    return {todo.begin(), todo.begin() + std::ptrdiff_t(std::min(todo.size(), rowsAtOnce))};
}

Json masterSyncDeletesRequestedByServer(Call& call) {
    for (const Json& uuid : call.body) heldOf(call).erase(uuid.get<std::string>());
    Json asked = Json::array();
    for (const std::string& uuid : next(call, Step::Delete, call.body.empty()))
        asked.push_back({{"recordUUID", uuid}});
    return {{"deleteUUIDs", asked}};
}

Json masterSyncPushRecordsToServer(Call& call) {
    const Json& rows = call.body.at("arrayToSend");
    const Json& missing = call.body.at("uuidsNotFound");
    Json stored = Json::array(), asked = Json::array();
    for (const Json& row : rows) {
        if (isGone(call, call.segment(0), row)) continue;
        const Record& record = store(call, call.segment(0), row);
        // With the stored version noted here, stepFor finds nothing newer and no longer answers
        // Push, which lets next move past the row.
        heldOf(call)[textOf(row, "uuid")].seconds = record.seconds();
        stored.push_back({{"uuid", textOf(row, "uuid")},
                          {"updatedAt", isoTime(record.updatedAt)},
                          {"serverUpdateSeconds", record.seconds()}});
    }
    // A row the device cannot find is struck from `held`, or it would be asked for again and
    // again.
    for (const Json& entry : missing) heldOf(call).erase(textOf(entry, "uuid"));
    for (const std::string& uuid : next(call, Step::Push, rows.empty() && missing.empty()))
        asked.push_back({{"uuid", uuid}});
    return {{"updateValues", stored}, {"nextUUIDs", asked}};
}

Json masterSyncPullRecords(Call& call) {
    // The device reports back what it has written. Rows it leaves out keep their old version in
    // `held` and so are sent again, as are those cut off by the size limit below.
    for (const Json& written : call.body)
        heldOf(call)[textOf(written, "uuid")].seconds = written.at("serverUpdateSeconds");
    Json records = Json::array();
    std::size_t bytes = 0;
    for (const std::string& uuid : next(call, Step::Pull, call.body.empty())) {
        const Record& record = *find(call.service, call.segment(0), uuid);
        records.push_back(serverRecord(record));
        bytes += record.picture.size();
        if (bytes > mostPictureBytes) break;
    }
    return {{"objList", records}};
}

Json masterSyncComplete(Call& call) {
    call.device->state = "AUTHORING";
    call.device->held.clear();
    return {{"obj", {{"role", call.device->role}, {"state", call.device->state}}}};
}

}  // namespace

const std::vector<Route> firstSyncRoutes = {
    {"GET", "secure/startDeviceSync", startDeviceSync},
    {"POST", "secure/masterSyncPushTableState", masterSyncPushTableState},
    {"GET", "secure/masterSyncDifference", masterSyncDifference},
    {"POST", "secure/masterSyncDeletesRequestedByServer", masterSyncDeletesRequestedByServer},
    {"POST", "secure/masterSyncPushRecordsToServer", masterSyncPushRecordsToServer},
    {"POST", "secure/masterSyncPullRecords", masterSyncPullRecords},
    {"GET", "secure/masterSyncComplete", masterSyncComplete},
};

}  // namespace standIn
