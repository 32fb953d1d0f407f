#pragma once

#include "rounds/cards/XDPickerItemRound.h"

class XLogicSet;

// The card of a round with one end-set. It opens into its ends, and scoring starts here.
class XDPickerItemRoundSingle final : public XDPickerItemRound {
public:
    XDPickerItemRoundSingle(const XLogicRound&, double width, RoundCardHost);

private:
    CardContent content() override;
    List childCards() const override;
    Ptr<XLogicSet> endSet() const;

    Uuid endSetUUID_;
};
