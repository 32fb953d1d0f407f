#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"

// A list in which the selected card expands and the one before it folds up. A second tap opens or closes a
// card that can have children, and is reported for any other.
class ExpandingCardList : public XDPickerVerticalCards {
public:
    using XDPickerVerticalCards::XDPickerVerticalCards;

    void deleteItem(XDPickerItem&) override;

protected:
    void itemSelected(XDPickerItem&) override;
    void itemReselected(XDPickerItem&) override;

private:
    Ptr<XDPickerItem> expandedItem_;  // never a child card
};
