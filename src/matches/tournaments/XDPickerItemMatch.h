#pragma once

#include "rounds/cards/BrowserCard.h"

class XLogicMatch;

// The card of a match in a tournament, only to look at.
class XDPickerItemMatch final : public BrowserCard {
public:
    XDPickerItemMatch(Ptr<XLogicMatch>, double width);

private:
    std::string preTitle() const override;
    CardContent content() override;
    void _assertionsForSelected() override {}  // a second tap opens nothing

    const Ptr<XLogicMatch> match_;
};
