#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/basics.h"
#include "platform/geometry.h"

class XLogicEnd;
class XLogicShot;

namespace scoring {

// Which slots the tray of an end has, and which shot is in which. Slots count from 1.

struct TraySlot {
    ui::Point at, numberAt;
    std::optional<int> groupNumber{};  // at an animal: three slots share this shot of the end
    int arrowOfGroup = 1;              // at an animal: the first, second or third try
};

// Heights count from its top edge. Across, only distances matter, since the slots are centred.
struct Tray {
    std::vector<TraySlot> slots{};
    std::vector<ui::Point> groups{};  // the middle of each group of three slots at an animal
    double height = 0, backgroundAlpha = 1;
    double roomBeforeSlots = 0;  // at the left of the slots, for pictures
    std::string instruction{}, help{};
};
Tray trayOf(const XLogicEnd&);

// All scored shots, by slot. If its own slot is unknown or taken, a shot gets the first free one.
std::map<int, Ptr<XLogicShot>> shotsBySlot(const XLogicEnd&);

int rowOnCard(const XLogicShot& scored);  // of the score card

// The shots that are timed and rated but not placed yet, by slot.
std::map<int, Ptr<XLogicShot>> measuredShotsBySlot(const XLogicEnd&);
bool measuresShots(const XLogicEnd&);  // each shot is timed and rated before its arrow can be placed

// The shots per end; if numbered or unlimited, all arrows of the quiver.
int arrowsToChooseFrom(const XLogicEnd&);

}  // namespace scoring
