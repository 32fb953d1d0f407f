#pragma once

#include <vector>

#include "platform/geometry.h"

namespace scoring {

// Where the controls of the scoring panel stand, and how much room they leave for the face and the score
// card.
struct ControlPlaces {
    // Between the buttons of a scene's header. `hasName`: the archer's name stands at `nameY`, above the
    // face.
    static ControlPlaces besideHeader(bool hasName = false);
    static ControlPlaces inOwnRow();  // along the top edge of the panel

    // `lineY`: the middle of the counter and the check mark.
    static constexpr double lineY = 18, checkMarkSide = 32, nameY = 55;
    double counterFromRight, counterRoom;  // from the right edge to the counter's middle
    double checkMarkFromRight;             // from the right edge to its middle
    double scoresFromLeft, buttonsTop;
    ui::Point animal;
    double faceTop, faceRoomTop;  // the top of the largest face, and of the room in which any face is centred
    double cardTop;

    double scoresRoom(double width) const;
    // Left, right, and in a match one below the right.
    std::vector<ui::Rect> buttons(double width, bool isMatch) const;
};

}  // namespace scoring
