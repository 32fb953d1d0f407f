#include "data/sync/conflicts.h"

#include <nlohmann/json.hpp>

#include "base/uuidIn.h"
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
    return utilsCloudState::isThisDevice(holdingDevice);
}

// Two devices that join a match create the same event. It stays with the one that shoots.
bool isShotHereFirst(const Uuid& event) {
    return changeLog().waitingAction("event", event) == "insert" &&
           db().first<int>("SELECT shotsTaken FROM event WHERE uuid=:event", {{"event", event}}) > 0;
}

// Whether this device holds the event, and no other has taken it over.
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

// Each version of an arrow has a later date than the one that it replaces, also if it takes the shot back.
bool isOlder(const Json& version, const Json& own) {
    const auto changed = member<std::int64_t>(version, "date"), shot = member<std::int64_t>(own, "date");
    return changed && shot && *changed < *shot;
}

bool isOursBetter(std::string_view table, const Uuid& uuid, const Json& version, bool isWaiting) {
    if (topOf(table) != "event") return false;
    // Others may have gone on with the events of a device that returns to its account.
    const bool isReturning = isWaiting && utilsCloudState::isReturningToAccount();
    if (isWaiting && !isReturning && isHeld(table, uuid, version)) return true;

    if (table != "shot" && table != "end") return false;
    const Json own = db().row(table, uuid);
    if (own.is_null() || !isShot(table, own)) return false;
    const bool areBothShot = isShot(table, version);
    if (isWaiting && !(isReturning && areBothShot)) return !areBothShot;
    const bool isHeard = own.contains("serverUpdateSeconds");  // not if the answer to its upload was lost
    const bool isLater = isOlder(version, own) || (!areBothShot && !isHeard);
    if (!isLater || own["ownerUUID"] != db().currentUserUUID.text()) return false;
    changeLog().saveTableRecord(table, uuid, false);
    return true;
}

// A finished end gives up the places in which this device knew of no arrow.
bool isShotSinceItsPlaceWasErased(std::string_view table, const Json& version) {
    const auto end = table == "shot" && isShot(table, version) ? uuidIn(version, "endUUID") : std::nullopt;
    return end && !db().row("end", *end).is_null();
}

}  // namespace

Winner winnerOf(std::string_view table, const Uuid& uuid, const Json& version) {
    const std::string waiting = changeLog().waitingAction(table, uuid);
    if (waiting == "delete") {
        if (!isShotSinceItsPlaceWasErased(table, version)) return Winner::Ours;
        changeLog().forgetRecord(table, uuid);
        return Winner::Theirs;
    }
    if (isOursBetter(table, uuid, version, !waiting.empty())) return Winner::Ours;
    if (waiting.empty()) return Winner::Theirs;
    const auto known = member<std::int64_t>(db().row(table, uuid), "serverUpdateSeconds");
    const auto time = serverTimeOf(version);
    return known && time && *time <= *known ? Winner::Ours : Winner::TheirsReplacingOurs;
}

}  // namespace data
