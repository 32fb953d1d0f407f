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

// Which slots the tray of an end has, and which shot sits in which. Slots count from 1.

struct TraySlot {
    ui::Point at, numberAt;
    std::optional<int> groupNumber{};  // at an animal: three slots share this shot of the end
    int arrowOfGroup = 1;              // at an animal: the first, second or third try
};

// Measured from its top edge; across, only the distances count, since it is centred.
struct Tray {
    std::vector<TraySlot> slots{};
    std::vector<ui::Point> groups{};  // the middle of each three at an animal
    double height = 0, backgroundAlpha = 1;
    double roomBeforeSlots = 0;  // at their left, for pictures
    std::string instruction{}, help{};
};
Tray trayOf(const XLogicEnd&);

// Every scored shot has one. Where its own is not known or is taken, it gets the first that is free.
std::map<int, Ptr<XLogicShot>> seatShots(const XLogicEnd&);

// Those that are timed and rated but not placed yet.
std::map<int, Ptr<XLogicShot>> seatMeasuredShots(const XLogicEnd&);
bool measuresShots(const XLogicEnd&);  // each one, before its arrow can be placed

int arrowsToChooseFrom(const XLogicEnd&);  // as many as an end has; the quiver's if numbered or open-ended

}  // namespace scoring
