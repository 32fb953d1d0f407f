#pragma once

#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "model/sights/XLogicSighting.h"

// The sight marks of one setup: a card for each distance, and a button that adds one.
class XDWidgetSighting final : public XD {
public:
    struct Options {
        Required<Uuid> archerUUID, equipConfig;
        Required<double> maxWidth, maxHeight;
    };
    explicit XDWidgetSighting(const Options&);

private:
    using Picker = XDPickerVerticalCardsSimple<Ptr<XLogicSighting>>;

    void selectNewDistance();
    void addNewDistance(const Ptr<XLogicDistance>&);

    Uuid archerUUID_, equipConfig_;
    Ptr<Picker> picker_;
};
