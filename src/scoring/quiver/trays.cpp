/*
 * Lays out the tray for an end and decides which slot each shot belongs to. shotsBySlot gives
 * every scored shot a slot, and trayOf makes the tray large enough for the highest of them, so
 * that a scored shot is never without a place. Ends at animals have three slots for each shot; at
 * others a slot stands for an arrow's number or for the shot's place in the end.
 */
#include "scoring/quiver/trays.h"

#include "base/appConstants.h"
#include "base/log.h"
#include "base/tr.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"

namespace scoring {

namespace {

constexpr int triesAtAnimal = 3;

bool isAtAnimal(const XLogicEnd& end) {
    return end.set()->round()->roundType->usesAnimalQuiver();
}

// Rows of six, every other one shifted into the gaps of the one above.
Tray targetTray(int count, bool isNumbered) {
    constexpr int perRow = 6;
    constexpr double pixelsBetweenSlots = 24, rowPitch = 25, roomBelow = 30;
    const double firstRow = isNumbered ? 40 : 30;  // the numbers stand above their slots
    Tray tray{.height = 96, .help = tr("sceneEditEndDragArrow")};
    for (int i = 0; i < count; ++i) {
        const int row = i / perRow;
        // The ninth arrow, i = 8, is in row 1 at x = (2 * 2 + 1) * 24 = 120, between the third and
        // fourth slots above it.
        const ui::Point at{(2 * (i % perRow) + row % 2) * pixelsBetweenSlots, firstRow + rowPitch * row};
        tray.slots.push_back({.at = at, .numberAt = {at.x, at.y - 21}});
        // Two rows fit into the height of 96; a third one with numbers needs 40 + 50 + 30 = 120.
        tray.height = std::max(tray.height, at.y + roomBelow);
    }
    return tray;
}

// A zigzag with three slots for each shot.
Tray animalTray(int groups) {
    constexpr double pixelsBetweenSlots = 26, high = 33, low = 58;
    Tray tray{.height = 82, .backgroundAlpha = .7, .instruction = tr("xdQuiverAnimal_DragOne")};
    for (int i = 0; i < triesAtAnimal * groups; ++i) {
        const double x = i * pixelsBetweenSlots;
        const bool isHigh = i % 2 == 0;
        // The number goes to the free side of the zigzag, below a high slot and above a low one.
        // For i = 4 the slot is high and holds the second try of group 2.
        tray.slots.push_back({.at = {x, isHigh ? high : low},
                              .numberAt = {x, isHigh ? high + 25 : low - 25},
                              .groupNumber = i / triesAtAnimal + 1,
                              .arrowOfGroup = i % triesAtAnimal + 1});
        // The middle slot of three marks the centre of its group's band.
        if (i % triesAtAnimal == 1) tray.groups.push_back({x - 1, (high + low) / 2 + 1});
    }
    return tray;
}

std::string instructionOf(const XLogicEnd& end) {
    const bool isNumbered = end.set()->numberedArrows;
    if (end.getShotsPerEnd() == 0)
        return isNumbered ? tr("xdQuiver_MatchPhysical") : tr("xdQuiver_DragAsMany");
    // Unnumbered arrows fill exactly the slots there are, while a numbered tray can offer more
    // arrows than are shot, so its text names the count.
    if (!isNumbered) return tr("xdQuiver_DragAll");
    return end.getShotsPerEnd() == 1 ? tr("xdQuiver_DragOneArrow")
                                     : tr("xdQuiver_DragNArrows", end.getShotsPerEnd());
}

std::optional<int> ownSlot(const XLogicShot& shot, int placeInEnd) {
    const auto end = shot.setEnd();
    // Third try at place 2: 3 * 1 + 3 = slot 6. A missing try number counts as 1, and one above 3
    // as 3.
    if (isAtAnimal(*end))
        return triesAtAnimal * (placeInEnd - 1) +
               std::clamp(shot.clusterShotNumber.value_or(1), 1, triesAtAnimal);
    const auto arrow = shot.arrow();
    // A numbered shot without an arrow gets 0, which the range check below turns into no slot.
    const int slot = !end->set()->numberedArrows ? shot.shotInEnd : arrow ? arrow->number : 0;
    return slot >= 1 && slot <= appConstants::maxArrowsPerQuiver ? std::optional(slot) : std::nullopt;
}

}  // namespace

Tray trayOf(const XLogicEnd& end) {
    const auto shots = shotsBySlot(end);
    const int highestSlot = shots.empty() ? 0 : shots.rbegin()->first;
    // Rounding up keeps a group whole: a highest slot of 7 needs (7 + 2) / 3 = 3 groups.
    if (isAtAnimal(end))
        return animalTray(std::max(end.getShotsPerEnd(), (highestSlot + triesAtAnimal - 1) / triesAtAnimal));
    Tray tray = targetTray(std::max(arrowsToChooseFrom(end), highestSlot), end.set()->numberedArrows);
    tray.instruction = instructionOf(end);
    if (measuresShots(end)) tray.help = tr("xdQuiver_tapBeforeShot");
    return tray;
}

std::map<int, Ptr<XLogicShot>> shotsBySlot(const XLogicEnd& end) {
    std::map<int, Ptr<XLogicShot>> shots;
    std::vector<Ptr<XLogicShot>> withoutSlot;
    for (int place = 0; const auto& shot : end.shots()) {
        // Shots without a score count too, so that a shot's slot does not depend on which others
        // are scored.
        ++place;
        if (!shot->score) continue;
        const auto slot = ownSlot(*shot, place);
        // The first shot keeps a slot that two of them claim.
        if (!slot || !shots.emplace(*slot, shot).second) withoutSlot.push_back(shot);
    }
    // These wait until all own slots are taken, then fill the lowest gaps: with 1 and 3 in use,
    // they get 2 and 4.
    for (int slot = 1; const auto& shot : withoutSlot) {
        logOnce("No slot of its own for the scored shot " + std::string(shot->uuid.text()));
        while (!shots.emplace(slot, shot).second) ++slot;
    }
    return shots;
}

int rowOnCard(const XLogicShot& scored) {
    const auto end = scored.setEnd();
    if (end->set()->numberedArrows)
        for (const auto& [slot, shot] : shotsBySlot(*end))
            if (shot->uuid == scored.uuid) return slot;
    return scored.shotInEnd;
}

std::map<int, Ptr<XLogicShot>> measuredShotsBySlot(const XLogicEnd& end) {
    std::map<int, Ptr<XLogicShot>> shots;
    for (int place = 0; const auto& shot : end.shots()) {
        ++place;
        if (shot->score || !shot->hasMetrics()) continue;
        // Unlike a scored shot, one without a slot of its own is left out here.
        if (const auto slot = ownSlot(*shot, place)) shots.emplace(*slot, shot);
    }
    return shots;
}

bool measuresShots(const XLogicEnd& end) {
    return end.set()->shotMetrics && !isAtAnimal(end);
}

int arrowsToChooseFrom(const XLogicEnd& end) {
    const int perEnd = end.getShotsPerEnd();
    // With 3 shots per end and 12 arrows in the quiver, unnumbered arrows give 3 and numbered ones
    // 12. Without a fixed number of shots, the quiver decides.
    return perEnd > 0 && !end.set()->numberedArrows ? perEnd : std::max(perEnd, end.arrowsInQuiver());
}

}  // namespace scoring
