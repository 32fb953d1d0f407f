/*
 * Works out whether an event may be changed here, and puts the answer into words. `lockOfEvent`
 * tests the grounds in a fixed order and returns the first that applies, so a foreign owner
 * outweighs a departed archer, and both outweigh the device. `reasonOf` maps the result to a text,
 * or to nothing for `Open`.
 */
#include "model/scoring/events/EventLock.h"

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "model/people/XLogicRelation.h"

namespace {

bool hasLeftUs(const Uuid& archer) {
    const Uuid& us = db().currentUserUUID;
    // A relationship must be on record and no longer connected. Without a record, or while the
    // database is closed, nobody counts as having left.
    return archer != us && db().isOpen() && XLogicRelation::uuidOfRelationship(us, archer) &&
           !XLogicRelation::areConnected(us, archer);
}

}  // namespace

EventLock lockOfEvent(const Uuid& owner, const std::optional<Uuid>& archer,
                      const std::optional<std::string>& holdingDevice) {
    if (!owner.isEmpty() && owner != db().currentUserUUID) return EventLock::OtherArcher;
    if (archer && hasLeftUs(*archer)) return EventLock::ArcherHasLeft;
    // Without a connected account the device doesn't matter: an event held by another device is
    // then open here, too.
    if (utilsCloudState::isThisDevice(holdingDevice) || !utilsCloudState::fetchIsDeviceConnected())
        return EventLock::Open;
    return holdingDevice ? EventLock::OtherDevice : EventLock::NoDevice;
}

std::optional<std::string> reasonOf(EventLock lock) {
    switch (lock) {
        case EventLock::OtherArcher:
            return tr("xdCardEvent_locked");
        case EventLock::ArcherHasLeft:
            return tr("xdCardEvent_archerHasLeft");
        case EventLock::OtherDevice:
            return tr("xdCardEvent_lockedToAnotherDevice");
        case EventLock::NoDevice:
            return tr("xdCardEvent_lockedToNoDevice");
        case EventLock::Open:
            break;
    }
    return {};
}
