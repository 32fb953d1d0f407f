#pragma once

#include <deque>

#include "rounds/custom/RoundDraft.h"

namespace rounds {

// A target round that is still being made: ends of so many arrows at each distance. Places count from 0.
struct TargetDraft : RoundDraft {
    static constexpr int mostDistances = 20, mostArrowsPerEnd = 12;
    struct RoundSet {
        Uuid faceUUID, distanceUUID;
        int shotsPerEnd = 6, endsInSet = 10, secondsPerEnd = 240;
        bool operator==(const RoundSet&) const = default;
    };

    void fillRoundSets();        // one for each distance, on faces of the chosen kind
    void enterRoundSet(int at);  // one that was never entered begins like the one before it

    bool differsFrom(const TargetDraft& start) const;  // by what the archer has chosen

    Ptr<XLogicRoundType> save() const;  // in one transaction

    int endSetCount = 1;
    std::deque<RoundSet> roundSets;  // a page edits its set in place: no set may move

private:
    std::optional<Uuid> filledFor_;  // the face group that faces and distances were chosen for
    int entered_ = 0;                // how many distances, from the first on, have had their page open
};

}  // namespace rounds
