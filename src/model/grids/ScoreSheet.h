#pragma once

#include "model/scoring/XLogicSet.h"

namespace model {

// Which arrow of an end-set stands in which column, and what its ends add up to: the same on the screen as in
// an export.
struct ScoreSheet {
    struct Line {
        Ptr<XLogicEnd> end;
        // One for each column; nullptr: not shot, or the end doesn't count.
        std::vector<Ptr<XLogicShot>> arrows{};
        int sum = 0;           // of the arrows in the columns
        int runningTotal = 0;  // without the shoot-off of an individual match
    };

    // `quiverMax`: the arrows in the archer's quiver, which are the columns when they are numbered.
    ScoreSheet(XLogicSet&, std::optional<int> quiverMax, ShotOrder);

    int columns;
    std::vector<Line> lines;  // in increasing order
};

}  // namespace model
