#pragma once

#include "base/basics.h"
#include "model/scoring/RoundOptions.h"

class XLogicFaceGroup;
class XLogicRoundType;

// What cannot be had where the round is shot.
struct RoundOptionLimits {
    bool allowNumbered = true, allowMetrics = true;
};
// Each archer has a quiver of their own.
inline constexpr RoundOptionLimits limitsOfMatches{.allowNumbered = false, .allowMetrics = false};

// What a new round takes over: from an earlier one, a favourite or a match, or from the page on which it was
// chosen. That is all of it, except where this type of round does not allow it; there, and where nothing was
// chosen, the type's own values stand.
RoundOptions roundOptionsFor(const XLogicRoundType&, const RoundOptions& earlier = {},
                             const RoundOptionLimits& = {});

Ptr<XLogicFaceGroup> faceGroupFor(const XLogicRoundType&, const RoundOptions&);
bool hasPracticeTarget(const RoundOptions&);  // a face and a distance that this device knows
