#pragma once

#include "base/basics.h"
#include "model/scoring/roundOptionsFor.h"

class XLogicRoundType;

namespace rounds {

// Which controls a page of options shows. It always has one for inside-out scoring.
struct Offer {
    bool operator==(const Offer&) const = default;

    bool numbered = false, metrics = false, timer = false, arrowsPerEnd = false;
};
Offer offerFor(const XLogicRoundType&, const RoundOptionLimits&, bool metricsAllowed);
// Asks the app whether metrics are allowed.
Offer offerOnScreen(const XLogicRoundType&, const RoundOptionLimits&);

// Shot metrics need numbered arrows, and cannot be combined with the timer.
enum class Flag { InsideOut, Numbered, Metrics, Timer };
bool isOffered(const Offer&, Flag);
bool isOn(const RoundOptions&, Flag);                      // for at least one set
void setFlag(RoundOptions&, const Offer&, Flag, bool on);  // and those that depend on it

// The next value up (+1) or down (-1). Empty: there is none.
std::optional<int> nextSplit(int total, int now, int direction);  // arrows per end that divide the total
std::optional<int> nextSeconds(int now, int direction);

}  // namespace rounds
