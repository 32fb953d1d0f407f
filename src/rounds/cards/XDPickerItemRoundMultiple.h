#pragma once

#include "rounds/cards/XDPickerItemRound.h"

// The card of a round with several end-sets. It opens into their cards, where scoring starts.
class XDPickerItemRoundMultiple final : public XDPickerItemRound {
public:
    XDPickerItemRoundMultiple(const XLogicRound& round, double width, RoundCardHost host)
        : XDPickerItemRound(round, {width, 64}, std::move(host)) {}

private:
    CardContent content() override;
    List childCards() const override;
};
