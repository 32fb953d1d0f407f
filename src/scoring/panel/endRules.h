#pragma once

#include "model/scoring/XLogicSet.h"

// What the scoring panel decides from the records alone.

namespace scoring {

struct EndButtons {
    enum class Forward { None, Next, Plus, CheckMark };

    std::string counter;  // "2 of 6"
    bool canGoBack = false;
    Forward forward = Forward::None;
    bool canGoForward = true;
};
EndButtons endButtonsOf(const XLogicEnd&);

// True for no end at all, and for a locked one that was not begun.
bool isOutOfSight(const Ptr<XLogicEnd>&);

// Whether its arrows can be changed again after a tap on the check mark.
bool canBeReopened(const XLogicEnd&);

std::string whyNotOnFace(const XLogicSet&);  // names the first arrow that has no place there

std::string totalsText(const Totals&, bool showHits);  // "52/60::3X::6H"
std::string matchText(const XLogicEnd&);  // of an individual match: "Us 4 : 2 Them", and "28 : 27  Win" below

}  // namespace scoring
