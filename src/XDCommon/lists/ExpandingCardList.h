#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"

// A card list in which a selected card clicks, slides into view and expands, while the one before it folds
// up. A second tap opens or closes a card that can have children, and is reported for any other.
class ExpandingCardList : public XDPickerVerticalCards {
public:
    explicit ExpandingCardList(Options, bool includeLine = true);

    void deleteItem(XDPickerItem&) override;

private:
    static Options withOwnCallbacks(ExpandingCardList*, Options);
    void itemSelected(XDPickerItem&, const Callback& report);
    void itemReselected(XDPickerItem&, const Callback& report);

    Ptr<XDPickerItem> expandedItem_;  // of the top level
};
