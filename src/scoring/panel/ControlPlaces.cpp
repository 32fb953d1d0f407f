/*
 * Computes two layouts for the controls of the scoring panel. The factories fix the distances from
 * the edges, and scoresRoom and buttons turn these into a width and rectangles once the panel's
 * width is known.
 */
#include "scoring/panel/ControlPlaces.h"

#include "data/sync/utilsCloudState.h"

namespace scoring {

namespace {

constexpr double buttonSize = 35, margin = 2;

}  // namespace

ControlPlaces ControlPlaces::besideHeader(bool hasName) {
    // The cloud's badge lies over the corner of every screen, if there is a service.
    const bool hasBadge = utilsCloudState::hasService();
    // With a badge the counter's middle is 44 + 4 + 29 = 77 from the right edge, without one 4 +
    // 44 = 48.
    const double badge = hasBadge ? 44 : 0, counter = hasBadge ? 58 : 88;
    constexpr double gap = 7;
    return {.counterFromRight = badge + 2 * margin + counter / 2,
            .counterRoom = counter,
            .checkMarkFromRight = badge + 2 * margin + counter + gap + checkMarkSide / 2,
            .scoresFromLeft = 75,
            .buttonsTop = 50,
            .animal = {45, 50},
            .faceTop = hasName ? 66. : 60,
            .faceRoomTop = hasName ? 38. : 20,
            .cardTop = 135};
}

ControlPlaces ControlPlaces::inOwnRow() {
    constexpr double checkMark = 75, counter = 52, gap = 4;
    return {.counterFromRight = checkMark + checkMarkSide / 2 + gap + counter / 2,
            .counterRoom = counter,
            .checkMarkFromRight = checkMark,
            .scoresFromLeft = buttonSize + margin + gap,
            .buttonsTop = margin,
            .animal = {margin, buttonSize + 2 * margin},
            .faceTop = 42,
            .faceRoomTop = 35,
            .cardTop = 85};
}

double ControlPlaces::scoresRoom(double width) const {
    // Beside the header the check mark reaches farther left, in the own row the counter does: 121
    // + 26 = 147 against 75 + 16 = 91.
    const double counterLeft = counterFromRight + counterRoom / 2,
                 checkMarkLeft = checkMarkFromRight + checkMarkSide / 2;
    return width - std::max(counterLeft, checkMarkLeft) - scoresFromLeft;
}

std::vector<ui::Rect> ControlPlaces::buttons(double width, bool isMatch) const {
    const double right = width - buttonSize - margin;
    // EndControls picks these by index, so their order must stay.
    std::vector<ui::Rect> places{{margin, buttonsTop, buttonSize, buttonSize},
                                 {right, buttonsTop, buttonSize, buttonSize}};
    if (isMatch)  // just clear of the face
        places.push_back({right, buttonsTop + 41, buttonSize, buttonSize});
    return places;
}

}  // namespace scoring
