#pragma once

#include "model/scoring/XLogicEnd.h"

// What the archer may enter as the result of an end that is shot against an opponent.

namespace scoring {

struct DuelEnd {
    int own, maximum;  // points
    bool isShootOff = false, isAllShot = true;

    // The shoot-off is tied, so the arrow closer to the centre wins.
    bool isForCloser(int opponent) const { return isShootOff && isAllShot && opponent == own; }
};
DuelEnd duelEndOf(const XLogicEnd&);

// What is to be stored. Empty while nobody has said whose arrow is closer.
std::optional<MatchMetrics> resultOf(const DuelEnd&, int opponent, std::optional<bool> isCloser);

// Between points and the position on a slider from 0 to 100.
int pointsAt(double position, int maximum);
double positionOf(int points, int maximum);

}  // namespace scoring
