#pragma once

#include "XDCommon/XD.h"
#include "rounds/choice/options/optionRules.h"

namespace rounds {
class OptionToggles;
}

// The toggles for the options of a round that starts at once. `roundOptions` are edited in place, so they
// must outlive this widget.
class XDWidgetImmediateRoundOptions final : public XD {
public:
    struct Options {
        RoundOptions& roundOptions;
        bool allowInsideOut = false, allowNumberedArrows = false;
        bool allowShotMetrics = false, allowTimer = false;
    };
    explicit XDWidgetImmediateRoundOptions(const Options&);

private:
    void pressed(rounds::Flag, bool on);

    RoundOptions& roundOptions_;
    rounds::Offer offer_;
    Ptr<rounds::OptionToggles> toggles_;
};
