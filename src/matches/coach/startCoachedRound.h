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

// The coach picks one of the archer's favourites, or a round type that becomes one. The round is then made.
void startCoachedRound(Scope&, const CoachedRound&);

}  // namespace matches
