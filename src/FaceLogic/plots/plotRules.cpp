/*
 * Decides how many shots a plot draws, and where its aspect faces and slots stand.
 */
#include "FaceLogic/plots/plotRules.h"

#include <map>

namespace faces {

namespace {

constexpr std::size_t mostShots = 1000;

constexpr int slotsPerRow = 6;
constexpr double slotPitch = 24, rowPitch = 25;  // as in the quiver: rows interlock

int rowOf(int slot) {
    return (slot + slotsPerRow - 1) / slotsPerRow;
}

}  // namespace

// 2500 shots give a step of 3, which keeps every third shot of each pair of spot and slot.
// Counting up to a full step keeps the total within `mostShots`. Without shots the step is 0, but
// then the modulo is not reached.
PlottedShots thinned(const PlottedShots& shots, const std::function<int(const PlottedShot&)>& slotOf) {
    const std::size_t step = (shots.size() + mostShots - 1) / mostShots;
    std::map<std::pair<int, int>, std::size_t> seen;
    PlottedShots kept;
    for (const PlottedShot& shot : shots)
        if (++seen[{shot.scoringSpot.value_or(0), slotOf ? slotOf(shot) : 0}] % step == 0)
            kept.push_back(shot);
    return kept;
}

// A diameter of 300 and an air of 5 put RIGHT at (80, 70) and VERTOVAL at (-80, 230).
ui::Point aspectPlace(Aspect aspect, double plotDiameter, double air) {
    using enum Aspect;
    const bool isRight = aspect == RIGHT || aspect == CIRCLE || aspect == DAIR_LOWER12;
    const bool isBelow = aspect == VERTOVAL || aspect == CIRCLE || aspect == DAIR_BOTH12;
    const double away = plotDiameter / 4 + air;
    return {isRight ? away : -away, plotDiameter / 2 + (isBelow ? away : -away)};
}

// Neighbours are two pitches apart, and even rows shift by one: at a diameter of 300, slot 1 is at
// (-132, 330) and slot 7 at (-108, 355).
ui::Point slotPlace(int number, double plotDiameter) {
    const int row = rowOf(number), column = (number - 1) % slotsPerRow;
    const int pitches = 2 * column + (row % 2 == 0 ? 1 : 0);
    return {(pitches + .5 - slotsPerRow) * slotPitch, plotDiameter + 5 + row * rowPitch};
}

double slotRowsHeight(int slots) {
    return rowOf(slots) * rowPitch;
}

}  // namespace faces
