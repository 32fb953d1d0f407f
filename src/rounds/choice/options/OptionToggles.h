#pragma once

#include "XDCommon/buttons/XDToggleButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "rounds/choice/options/optionRules.h"

// A row with the toggles of those flags that are offered. Its owner keeps the options.
class OptionToggles final : public XDLayoutHorizontal {
public:
    struct Options {
        std::vector<Flag> flags;
        Offer offer;
        std::function<void(Flag, bool on)> pressed;
    };
    explicit OptionToggles(const Options&);

    void show(const RoundOptions&);

private:
    std::map<Flag, Ptr<XDToggleButton>> toggles_;
};
