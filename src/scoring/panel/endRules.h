#pragma once

#include "model/scoring/XLogicSet.h"

// What the scoring panel decides from the records alone.

namespace scoring {

// nullptr: the archer begins at the first, or chooses a station.
Ptr<XLogicEnd> endToOpen(XLogicSet&, const Ptr<XLogicEnd>& wanted);

struct EndButtons {
    enum class Forward { None, Next, Plus, CheckMark };

    std::string counter;  // "2 of 6"
    bool canGoBack = false;
    Forward forward = Forward::None;
    bool canGoForward = true;
};
EndButtons endButtonsOf(const XLogicEnd&);

bool isMatchOverAt(const XLogicEnd&);                  // this end or an earlier one has decided it
Ptr<XLogicEnd> endPassedOverBefore(const XLogicEnd&);  // in a match: the first that does not count yet
bool hasStations(const XLogicSet&);                    // a field or 3D course, which is shot in any order
bool picksRoundEnds(const XLogicSet&);     // on an unmarked course the archer says which target each end is
bool isOutOfSight(const Ptr<XLogicEnd>&);  // there is none, or it is someone else's and not begun

std::string totalsText(const Totals&, bool showHits);  // "52/60::3X::6H"
std::string matchText(const XLogicEnd&);               // of an individual match: "4 : 2 :: 28 : 27  Win"

}  // namespace scoring
