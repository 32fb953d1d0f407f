#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"

class XLogicRound;

namespace matches {

struct CoachedRound {
    Required<Uuid> archer, tournament;
    Required<std::function<void(const XLogicRound&)>> made;
};

// Lets the coach pick one of the archer's favourites, or a round type, which becomes a favourite. Then the
// round is created.
void startCoachedRound(Scope&, const CoachedRound&);

}  // namespace matches
