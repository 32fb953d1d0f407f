/*
 * Divides the shots of an end among the members of a team and finds the quiver each slot shoots
 * from. Without a team round, a team or at least two known members, the `TeamEnd` is empty and the
 * end's own quiver is used.
 */
#include "model/scoring/TeamEnd.h"

#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/matches/XLogicTeam.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"

TeamEnd TeamEnd::of(const XLogicEnd& end) {
    const auto round = end.set()->round();
    const auto event = round->event();
    if (!event || !event->teamUUID || !round->roundType->isTeamRound()) return {};
    const auto team = XLogicTeam::fetchTeam(event->teamUUID);
    auto members = team ? team->memberUUIDs() : std::vector<Uuid>();
    if (members.size() < 2) return {};  // the other members have not come from the service yet
    const int count = int(members.size()), shots = std::max(1, end.getShotsPerEnd());
    // Rounded up: 4 shots for 3 members give (4 + 2) / 3 = 2 slots each. An end without a fixed
    // number counts as 1 shot.
    return {std::move(members), (shots + count - 1) / count};
}

const Uuid& TeamEnd::archerAt(int slot) const {
    // Needs a team that is not empty. With 2 slots each, slot 3 gives (3 - 1) / 2 = 1, the second
    // archer; slots past the end go to the last one.
    return archers.at(std::min(archers.size() - 1, std::size_t(slot - 1) / slotsEach));
}

Ptr<XLogicQuiver> quiverAt(const XLogicEnd& end, int slot) {
    const TeamEnd team = TeamEnd::of(end);
    if (!team) return end.quiver();
    const auto archer = XLogicUser::fetchIfExists(team.archerAt(slot));
    const auto setup = archer ? archer->fetchCurrentEquipConfig() : nullptr;
    return setup ? setup->quiver() : nullptr;
}

Ptr<XLogicQuiver> quiverFor(const XLogicShot& shot, int slot) {
    return shot.equipConfigUUID ? shot.quiver() : quiverAt(*shot.setEnd(), slot);
}
