#pragma once

#include "app/routes/scoring.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

class XLogicSet;

// What a thumb does on the scoring screen.
namespace thumb {

inline constexpr double ring = 14.5;  // units, on a full face of ten

ui::Point middleOf(const test::Device&, const std::string& what);
ui::Point centreOfFace(const test::Device&);

Ptr<XLogicSet> openScoring(test::Device&, const Ptr<XLogicRound>&, int set = 0);

// Leaves the finger down, with the arrow of that slot so far from the centre of the face.
void carry(test::Device&, int slot, ui::Point offCentre);
void place(test::Device&, int slot, ui::Point offCentre);

}  // namespace thumb
