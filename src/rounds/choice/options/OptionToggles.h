#pragma once

#include "XDCommon/buttons/XDToggleButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "rounds/choice/options/optionRules.h"

namespace rounds {

// A row with the toggles of those flags that are offered. Its owner stores the options.
class OptionToggles final : public XDLayoutHorizontal {
public:
    struct Options {
        std::vector<rounds::Flag> flags;
        rounds::Offer offer;
        std::function<void(rounds::Flag, bool on)> pressed;
    };
    explicit OptionToggles(const Options&);

    void show(const RoundOptions&);

private:
    std::map<rounds::Flag, Ptr<XDToggleButton>> toggles_;
};

}  // namespace rounds
