#pragma once

#include "base/basics.h"
#include "model/scoring/RoundOptions.h"

class XLogicFaceGroup;
class XLogicRoundType;

// Options that are not allowed where the round is shot.
struct RoundOptionLimits {
    bool allowNumbered = true, allowMetrics = true;
};
// In a match each archer has a quiver of their own.
inline constexpr RoundOptionLimits limitsOfMatches{.allowNumbered = false, .allowMetrics = false};

// The options for a new round, from an earlier one, a favourite, a match, or the page on which it was chosen.
// Options that this round type does not allow, or that are absent, are replaced by those of the type.
RoundOptions roundOptionsFor(const XLogicRoundType&, const RoundOptions& earlier = {},
                             const RoundOptionLimits& = {});

Ptr<XLogicFaceGroup> faceGroupFor(const XLogicRoundType&, const RoundOptions&);
bool hasPracticeTarget(const RoundOptions&);  // face and distance are on this device
