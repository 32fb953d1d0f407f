/*
 * Shows option toggles and writes each press straight into the caller's RoundOptions, using the
 * shared rules for flags that depend on one another.
 */
#include "rounds/choice/options/XDWidgetImmediateRoundOptions.h"

#include "rounds/choice/options/OptionToggles.h"

using rounds::Flag;

XDWidgetImmediateRoundOptions::XDWidgetImmediateRoundOptions(const Options& options)
    : roundOptions_(options.roundOptions),
      offer_{.numbered = options.allowNumberedArrows,
             .metrics = options.allowShotMetrics,
             .timer = options.allowTimer} {
    std::vector<Flag> flags{Flag::Numbered, Flag::Metrics, Flag::Timer};
    // Offer has no field for inside-out, which counts as offered everywhere, so leaving the flag
    // out of the list is how it is withheld.
    if (options.allowInsideOut) flags.push_back(Flag::InsideOut);
    toggles_ = appendItem<rounds::OptionToggles>(
        {.flags = flags, .offer = offer_, .pressed = [this](Flag flag, bool on) { pressed(flag, on); }},
        {.x = 10});
    toggles_->show(roundOptions_);
}

void XDWidgetImmediateRoundOptions::pressed(Flag flag, bool on) {
    rounds::setFlag(roundOptions_, offer_, flag, on);
    toggles_->show(roundOptions_);
}
