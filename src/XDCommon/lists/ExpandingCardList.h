#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"

// A card list in which a selected card clicks, slides into view and expands, while the one before it folds
// up. A second tap opens or closes a card that can have children, and is reported for any other.
class ExpandingCardList : public XDPickerVerticalCards {
public:
    using XDPickerVerticalCards::XDPickerVerticalCards;

    void deleteItem(XDPickerItem&) override;

protected:
    void itemSelected(XDPickerItem&) override;
    void itemReselected(XDPickerItem&) override;

private:
    Ptr<XDPickerItem> expandedItem_;  // of the top level
};
