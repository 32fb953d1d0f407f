#pragma once

#include <deque>

#include "rounds/custom/RoundDraft.h"

namespace rounds {

// A custom target round in the making, with a set for each distance. Positions count from 0.
struct TargetDraft : RoundDraft {
    static constexpr int mostDistances = 20, mostArrowsPerEnd = 12;
    struct RoundSet {
        Uuid faceUUID, distanceUUID;
        int shotsPerEnd = 6, endsInSet = 10, secondsPerEnd = 240;
        bool operator==(const RoundSet&) const = default;
    };

    void fillRoundSets();       // one for each distance, on faces of the chosen kind
    void openRoundSet(int at);  // when a page opens for the first time, copies the set before it

    bool differsFrom(const TargetDraft& start) const;  // the archer has changed something

    Ptr<XLogicRoundType> save() const;  // in one transaction

    int endSetCount = 1;
    std::deque<RoundSet> roundSets;  // a deque: pages edit their sets in place, so no set may move

private:
    std::optional<Uuid> filledFor_;  // the face group that faces and distances were chosen for
    int openedCount_ = 0;            // how many distances have had their page open
};

}  // namespace rounds
