#pragma once

#include "base/basics.h"
#include "model/scoring/RoundOptions.h"

class XLogicRoundType;

// What the caller rules out: a match of friends has neither.
struct RoundOptionLimits {
    bool allowNumbered = true, allowMetrics = true;
};

namespace rounds {

// Which controls a page of options shows. Inside-out scoring is always among them.
struct Offer {
    bool operator==(const Offer&) const = default;

    bool numbered = false, metrics = false, timer = false, arrowsPerEnd = false;
};
Offer offerFor(const XLogicRoundType&, const RoundOptionLimits&, bool metricsAllowed);
Offer offerOnScreen(const XLogicRoundType&, const RoundOptionLimits&);  // in this build of the app

// Shot metrics need numbered arrows, and do not go with the timer.
enum class Flag { InsideOut, Numbered, Metrics, Timer };
bool isOffered(const Offer&, Flag);
bool isOn(const RoundOptions&, Flag);
void press(RoundOptions&, const Offer&, Flag, bool on);

// One step up (+1) or down (-1); none: there is no further one.
std::optional<int> nextSplit(int total, int now, int direction);  // arrows per end that divide the total
std::optional<int> nextSeconds(int now, int direction);

// What a page opens with: the round type's own values, and over them those of an earlier time that still fit.
RoundOptions startingOptions(const XLogicRoundType&, const RoundOptions& earlier, const RoundOptionLimits&);
RoundOptions startingPracticeOptions(RoundOptions earlier);

}  // namespace rounds
