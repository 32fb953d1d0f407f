#include "XDCommon/lists/ExpandingCardList.h"

#include "base/Notices.h"

void ExpandingCardList::deleteItem(XDPickerItem& card) {
    if (expandedItem_.get() == &card) expandedItem_ = nullptr;
    XDPickerVerticalCards::deleteItem(card);
}

// The list scrolls last, because only then is it known where the card will stand.
void ExpandingCardList::itemSelected(XDPickerItem& card) {
    notices().playSound("click");
    if (!card.parentPicker()) {
        const Ptr<XDPickerItem> before = std::exchange(expandedItem_, itemAt(card.pickerIndex()));
        if (before && before.get() != &card) before->unexpand();
    }
    if (!card.isOpen()) card.expand();
    scrollToItemIfNotVisible(card);
    XDPickerVerticalCards::itemSelected(card);
}

void ExpandingCardList::itemReselected(XDPickerItem& card) {
    notices().playSound("click");
    if (!card.canHaveChildren) {
        XDPickerVerticalCards::itemReselected(card);
    } else if (card.isOpen()) {
        card.unexpand();
    } else {
        card.expand();
    }
}
