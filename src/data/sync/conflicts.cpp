#include "data/sync/conflicts.h"

#include <nlohmann/json.hpp>

#include "data/XLogicDatabase.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/inside/ServerRecord.h"
#include "data/sync/inside/holders.h"
#include "data/sync/serverTime.h"
#include "data/sync/syncedTables.h"
#include "data/sync/utilsCloudState.h"

namespace data {

namespace {

bool isHere(const std::optional<std::string>& holdingDevice) {
    return holdingDevice == utilsCloudState::getCloudDeviceUUID();
}

// Two devices that join a match make the same event: it belongs to the one that shoots.
bool isShotHereFirst(const Uuid& event) {
    return changeLog().waitingAction("event", event) == "insert" &&
           db().first<int>("SELECT shotsTaken FROM event WHERE uuid=:event", {{"event", event}}) > 0;
}

// Another device that has taken the event over holds it from then on.
bool isHeld(std::string_view table, const Uuid& uuid, const Json& version) {
    const auto event = eventAbove(table, uuid);
    const auto holder = member<std::string>(version, "lockedToDeviceUUID");
    const bool isTakenOver = table == "event" && holder && !isCleared("lockedToDeviceUUID", *holder) &&
                             !isHere(holder) && !isShotHereFirst(uuid);
    return event && !isTakenOver &&
           isHere(db().first<std::string>("SELECT lockedToDeviceUUID FROM event WHERE uuid=:event",
                                          {{"event", event}}));
}

bool isShot(std::string_view table, const Json& row) {
    if (table == "end") return member<bool>(row, "isComplete") == true || member<int>(row, "isComplete") == 1;
    const auto score = member<Json>(row, "score");
    return table == "shot" && score && !isCleared("score", SqlValue::ofMember(*score).text);
}

// What the archer takes back has been changed later than it was shot.
bool isOlder(const Json& version, const Json& own) {
    const auto changed = member<std::int64_t>(version, "date"), shot = member<std::int64_t>(own, "date");
    return changed && shot && *changed < *shot;
}

bool outweighs(std::string_view table, const Uuid& uuid, const Json& version, bool isWaiting) {
    if (topOf(table) != "event") return false;
    if (isWaiting && isHeld(table, uuid, version)) return true;

    if ((table != "shot" && table != "end") || isShot(table, version)) return false;
    const Json own = db().row(table, uuid);
    if (own.is_null() || !isShot(table, own)) return false;
    if (isWaiting) return true;
    const bool isHeard = own.contains("serverUpdateSeconds");  // while it is away, a device notes no changes
    if ((isHeard && !isOlder(version, own)) || own["ownerUUID"] != db().currentUserUUID.text()) return false;
    changeLog().saveTableRecord(table, uuid, false);
    return true;
}

}  // namespace

Weighed weigh(std::string_view table, const Uuid& uuid, const Json& version) {
    const std::string waiting = changeLog().waitingAction(table, uuid);
    if (waiting == "delete" || outweighs(table, uuid, version, !waiting.empty())) return Weighed::Ours;
    if (waiting.empty()) return Weighed::Theirs;
    const auto known = member<std::int64_t>(db().row(table, uuid), "serverUpdateSeconds");
    const auto time = serverTimeOf(version);
    return known && time && *time <= *known ? Weighed::Ours : Weighed::TheirsForOurs;
}

}  // namespace data
