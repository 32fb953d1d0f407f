#pragma once

#include "rounds/cards/XDPickerItemRound.h"

// A round of several end-sets. It opens into them, and scoring starts there.
class XDPickerItemRoundMultiple final : public XDPickerItemRound {
public:
    XDPickerItemRoundMultiple(const XLogicRound& round, double width, RoundCardHost host)
        : XDPickerItemRound(round, {width, 64}, std::move(host)) {}

private:
    CardContent content() override;
    List childCards() const override;
};
