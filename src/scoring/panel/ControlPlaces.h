#pragma once

#include <vector>

#include "platform/geometry.h"

namespace scoring {

// Where the controls of the scoring panel stand, and what they leave to the face and the score card.
struct ControlPlaces {
    static ControlPlaces besideHeader();  // under a scene's header, whose buttons they stand between
    static ControlPlaces inOwnRow();      // along the top edge of the panel

    static constexpr double lineY = 18, checkMarkSide = 32;  // the middle of the counter and the check mark
    double counterFromRight, counterRoom;                    // from the right edge to its middle
    double checkMarkFromRight;                               // likewise to its middle
    double scoresFromLeft, buttonsTop;
    ui::Point animal;
    double faceTop, faceRoomTop;  // of the largest face, and of the room in the middle of which any stands
    double cardTop;

    double scoresRoom(double width) const;
    std::vector<ui::Rect> buttons(double width, bool isMatch) const;  // left, right, and below that
};

}  // namespace scoring
