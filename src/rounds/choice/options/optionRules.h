#pragma once

#include "base/basics.h"
#include "model/scoring/roundOptionsFor.h"

class XLogicRoundType;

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
bool isOn(const RoundOptions&, Flag);  // for one set at least
void press(RoundOptions&, const Offer&, Flag, bool on);

// One step up (+1) or down (-1); none: there is no further one.
std::optional<int> nextSplit(int total, int now, int direction);  // arrows per end that divide the total
std::optional<int> nextSeconds(int now, int direction);

}  // namespace rounds
