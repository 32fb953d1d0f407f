#pragma once

#include <vector>

#include "base/Uuid.h"
#include "base/basics.h"

class XLogicEnd;
class XLogicQuiver;

// An end that a team shoots: its slots go to the members in turn, to each as many.
struct TeamEnd {
    static TeamEnd of(const XLogicEnd&);

    explicit operator bool() const { return !archers.empty(); }
    int slots() const { return int(archers.size()) * slotsEach; }  // perhaps more than the end has shots
    const Uuid& archerAt(int slot) const;                          // from 1

    std::vector<Uuid> archers{};  // as they joined the team; empty: one archer shoots alone
    int slotsEach = 0;
};

// Of the current setup of the archer who shoots from that slot; or nullptr.
Ptr<XLogicQuiver> quiverAt(const XLogicEnd&, int slot);
