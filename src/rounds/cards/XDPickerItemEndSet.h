#pragma once

#include "rounds/cards/BrowserCard.h"
#include "rounds/cards/RoundCardHost.h"

// One of the end-sets of a round that has several. It opens into its ends.
class XDPickerItemEndSet final : public BrowserCard {
public:
    XDPickerItemEndSet(const Uuid& endSet, double width, RoundCardHost);

private:
    std::string preTitle() const override;
    CardContent content() override;
    Tray tray() override;
    List childCards() const override;

    RoundCardHost host_;
};
