#pragma once

#include "rounds/cards/XDPickerItemRound.h"

class XLogicSet;

// A round of one end-set. Scoring starts from it, and it opens into its ends.
class XDPickerItemRoundSingle final : public XDPickerItemRound {
public:
    XDPickerItemRoundSingle(const XLogicRound&, double width, RoundCardHost);

private:
    CardContent content() override;
    List childCards() const override;
    Ptr<XLogicSet> endSet() const;

    Uuid endSetUUID_;
};
