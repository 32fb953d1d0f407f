#pragma once

#include <span>
#include <vector>

#include "platform/geometry.h"

// Shots that lie close together. Lengths are in rings.
struct ShotGroup {
    ui::Point center;
    double spread = 0;       // root mean square of the distances from the centre, cut to two decimals
    std::vector<int> shots;  // indexes into the points searched
};

// A point with at least `minNeighbours` points within `reach`, itself included, forms a group with them,
// unless it is in one already. Overlapping groups are then joined, in one pass. So the order of the points
// matters, and two groups may still share a shot.
std::vector<ShotGroup> dbScan(std::span<const ui::Point>, double reach, double minNeighbours);
