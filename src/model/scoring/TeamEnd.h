#pragma once

#include <vector>

#include "base/Uuid.h"
#include "base/basics.h"

class XLogicEnd;
class XLogicQuiver;
class XLogicShot;

// An end that a team shoots. Each member gets the same number of slots: the first ones, the next ones and so
// on.
struct TeamEnd {
    static TeamEnd of(const XLogicEnd&);

    explicit operator bool() const { return !archers.empty(); }
    int slots() const { return int(archers.size()) * slotsEach; }  // may be more than the end has shots
    const Uuid& archerAt(int slot) const;                          // from 1

    std::vector<Uuid> archers{};  // in the order of joining the team; empty: no team shoots
    int slotsEach = 0;
};

// The quiver of the archer who shoots from that slot; nullptr: none.
Ptr<XLogicQuiver> quiverAt(const XLogicEnd&, int slot);
// The quiver that an arrow entered there is of: a shot that was entered before may still have its setup.
Ptr<XLogicQuiver> quiverFor(const XLogicShot&, int slot);
