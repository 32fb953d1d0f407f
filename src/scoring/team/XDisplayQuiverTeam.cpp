/*
 * Lays out the tray of a team, with the members side by side and each one's slots to the right of
 * the picture. `trayOf` lists the slots member by member, and the constructor finds the place of
 * each picture back from that member's first slot. Both therefore need the same team, one that
 * `canShow` accepts.
 */
#include "scoring/team/XDisplayQuiverTeam.h"

#include "display/items/XDisplayUserProfileMedia.h"
#include "model/people/XLogicUser.h"

namespace {

constexpr double portraitSide = 50, teamTrayHeight = 75, slotSide = XDisplayShotSlot::side;
// The middle of the slot, which leaves a gap of 5 beside the picture.
constexpr double firstSlotX = portraitSide + slotSide / 2 + 5;  // from the left edge of the picture

// A single slot stands in the middle, two above one another, and three in a triangle that points right.
std::vector<ui::Point> slotsBesidePortrait(int count) {
    const double middle = 1.1 * slotSide, high = .5 * slotSide, low = 1.7 * slotSide;
    if (count == 1) return {{firstSlotX, middle}};
    if (count == 2) return {{firstSlotX, high}, {firstSlotX, low}};
    // Other counts all end here with three places, hence the limit in `canShow`. In each layout
    // the first place lies at `firstSlotX`, on which the constructor relies.
    return {{firstSlotX, high}, {firstSlotX + .9 * slotSide, middle}, {firstSlotX, low}};
}

}  // namespace

bool XDisplayQuiverTeam::canShow(const TeamEnd& team) {
    return team && team.slotsEach <= 3 && team.archers.size() <= 3;
}

scoring::Tray XDisplayQuiverTeam::trayOf(const TeamEnd& team, double width) {
    // For three members and a width of 330 this is 300 / 3 + 6 = 106.
    const double pitch = (width - 30) / double(team.archers.size()) + 6;
    scoring::Tray tray{.height = teamTrayHeight, .roomBeforeSlots = firstSlotX - slotSide / 2};
    for (int member = 0; member < std::ssize(team.archers); ++member)
        for (const ui::Point& place : slotsBesidePortrait(team.slotsEach)) {
            const ui::Point at{member * pitch + place.x, place.y};
            tray.slots.push_back({.at = at, .numberAt = {at.x + slotSide / 2 + 3, at.y}});
        }
    return tray;
}

XDisplayQuiverTeam::XDisplayQuiverTeam(const Options& options) : XDisplayQuiver(options.quiver) {
    for (int member = 0; const Uuid& uuid : options.team.archers) {
        const auto archer = XLogicUser::fetchIfExists(uuid);
        // Slots count from 1: with three slots each, the members begin at slots 1, 4 and 7.
        // Subtracting `firstSlotX` gives the left edge of the picture.
        const double x = traySlot(member++ * options.team.slotsEach + 1).at.x - firstSlotX;
        shotGroup()
            .add<XDisplayUserProfileMedia>(
                {.profileMediaUUID = archer ? archer->getProfileMediaUUID() : std::nullopt,
                 .size = portraitSide,
                 .name = archer ? archer->getDisplayString() : ""})
            ->moveTo(x, (teamTrayHeight - portraitSide) / 2);
    }
}
