#pragma once

#include "model/scoring/XLogicEnd.h"

namespace model {

// The arrows of an end-set in columns, with sums, for the screen and for exports.
struct ScoreSheet {
    struct Line {
        Ptr<XLogicEnd> end;
        // One for each column; nullptr: not shot. Empty if the end does not count.
        std::vector<Ptr<XLogicShot>> arrows{};
        int sum = 0;           // of the arrows in the columns
        int runningTotal = 0;  // without the shoot-off of an individual match
    };

    // `quiverMax`: the number of arrows in the archer's quiver, which is that of the columns if arrows are
    // numbered.
    ScoreSheet(XLogicSet&, std::optional<int> quiverMax, ShotOrder);

    int columns;
    std::vector<Line> lines;  // ends in increasing order
};

}  // namespace model
