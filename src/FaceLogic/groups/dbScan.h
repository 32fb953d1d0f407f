#pragma once

#include <span>
#include <vector>

#include "platform/geometry.h"

// Shots that lie close together. Lengths are in rings.
struct ShotGroup {
    ui::Point center;
    double spread = 0;       // root mean square of the distances from the centre, cut to two decimals
    std::vector<int> shots;  // their places among the points searched
};

// A point with at least `minNeighbours` within `reach`, itself included, gathers them unless it has been
// gathered itself; what overlaps is then joined, in one pass. So the order of the points counts, and two
// groups may share a shot.
std::vector<ShotGroup> dbScan(std::span<const ui::Point>, double reach, double minNeighbours);
