#pragma once

#include <random>

#include "FaceLogic/rules/FaceGeometry.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicFace.h"
#include "support/shooting.h"

// Ends shot on their face by a good archer: the same in every run.
namespace shooting {

struct Hand {
    double scatter = 1;  // how much wider the shots scatter than those of a good archer
    int stray = 0;       // the arrow that always flies apart
    unsigned seed = 0;
};

// `arrows`: at most, since a practice end has room for a whole quiver.
inline void place(XLogicEnd& end, int arrows = 6, const Hand& hand = {}) {
    end.beginScoring();
    std::mt19937 dice(hand.seed + end.set()->setInRound * 100 + end.endOfSet);
    const auto error = [&] {
        return hand.scatter * (double(dice() % 100) + double(dice() % 100) - 99) / 300;
    };
    const auto face = faces::FaceGeometry::of({end.getFace()->type, end.getFace()->cmDiameter});
    const double radius = face->faceScaleFactor() * face->pixelDiameter() / 2;
    for (int number = 1; number <= arrows; ++number) {
        const auto shot = nock(end, number);
        if (!shot) break;
        const ui::Point aim = face->spotCentre(1 + (number - 1) % face->clusterGroups());
        const double apart = number == hand.stray ? -.3 : 0;
        const ui::Point at{aim.x + radius * (error() + apart), aim.y + radius * (error() + apart)};
        shot->place(face->score(at, {.style = end.set()->round()->scoringStyle}).hit());
    }
    end.setIsComplete(true);
}

inline void placeEnds(const XLogicRound& round, int ends) {  // the next ones
    for (; ends > 0; --ends) place(*openEnd(round));
}

inline Ptr<XLogicRound> placedPractice(int ends, int arrows, const RoundOptions& options = {}) {
    const auto practice = newPractice(options);
    const auto set = practice->endSets().front();
    place(*set->ends().front(), arrows);
    while (--ends > 0) place(*set->addEnd(), arrows);
    return practice;
}

}  // namespace shooting
