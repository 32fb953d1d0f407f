/*
 * Decides whether a set or a single end can be scored now, then opens the scoring screen or shows
 * a refusal. Both entry points stop silently if the record is gone, and ask whyNotScored before
 * anything about locks, so a match that is not open for shooting gives that reason first. A set
 * may lead through the list of its ends and a single end through the station editor; both detours
 * come back through jumpTo.
 */
#include "events/dispatch.h"

#include "app/Navigation.h"
#include "app/goForward.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "base/Notices.h"
#include "model/matches/RoundMatch.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/EventLock.h"
#include "model/scoring/events/XLogicEvent.h"
#include "scoring/stations/editStation.h"

namespace {

constexpr int notYetMs = 2000, toBeReadMs = 4000;

std::optional<std::string> whyNotScored(const XLogicRound& round) {
    if (const auto match = matchOf(round); match && !match->isShootingEnabled)
        return tr("sceneListRounds_shootingNotEnabled");
    return {};
}

// Another of the archer's devices may hold what they want to go on with here.
void refuseToShow(const XLogicEvent& event) {
    // The two answers about the lock ask the archer to act, so they stay for 4000 ms instead of
    // 2000.
    switch (lockOfEvent(event.ownerUUID, event.archerUUID, event.lockedToDeviceUUID)) {
        case EventLock::OtherDevice:
            return refuse(tr("event_takeItOver"), toBeReadMs);
        case EventLock::NoDevice:
            return refuse(tr("event_takeIt"), toBeReadMs);
        default:
            refuse(tr("scenePickerEvent_cannotViewEnd"), notYetMs);
    }
}

// Fetches the end again, because it may have been deleted while the list or the station editor was
// open.
void jumpTo(const Uuid& uuid) {
    const auto end = XLogicEnd::fetchEndIfExists(uuid);
    if (!end) return;
    goForward(route::SceneEditEnd{.endSet = end->setUUID, .once = {.end = uuid}});
}

}  // namespace

// With a current end, the list opens only if that end has a roundEnd and the round is no target
// round. Without one, it opens as soon as the set has ends: 24 ends and none current gives the
// list, no ends at all gives the scoring screen.
void dispatchToEndSet(const Uuid& endSet, const Uuid& archer) {
    const auto set = XLogicSet::fetchSetIfExists(endSet);
    if (!set) return;
    if (const auto reason = whyNotScored(*set->round())) return refuse(*reason, notYetMs);
    const auto end = set->currentEnd();
    if (!end && set->isLocked()) return refuseToShow(*set->round()->event());

    // Without any end it is a practice session, to which the scoring screen adds the first.
    const bool picksStation =
        end ? end->roundEnd && !set->round()->roundType->isTargetRound() : !set->ends().empty();
    notices().playSound("forwardButton");
    if (!picksStation) return nav().go(route::SceneEditEnd{.endSet = endSet});
    // There may be no coming end; the list then opens without a proposal.
    const auto coming = set->comingEnd();
    nav().overlay(nav().showing(),
                  route::OverlayEndList{.archer = archer,
                                        .endSet = endSet,
                                        .proposed = coming ? std::optional(coming->uuid) : std::nullopt,
                                        .chosen = jumpTo});
}

void dispatchToEnd(const Uuid& uuid, const Uuid& archer) {
    const auto end = XLogicEnd::fetchEndIfExists(uuid);
    if (!end) return;
    if (const auto reason = whyNotScored(*end->set()->round())) return refuse(*reason, notYetMs);
    if (!end->isVisible()) return refuseToShow(*end->set()->round()->event());
    if (end->lacksAnimal()) return editStation(nav().showing(), archer, uuid, [uuid] { jumpTo(uuid); });
    jumpTo(uuid);
}
