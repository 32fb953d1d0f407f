#include "XDCommon/lists/ExpandingCardList.h"

#include "base/Notices.h"

ExpandingCardList::ExpandingCardList(Options options, bool includeLine)
    : XDPickerVerticalCards(withOwnCallbacks(this, std::move(options)), includeLine) {}

XDPicker::Options ExpandingCardList::withOwnCallbacks(ExpandingCardList* list, Options options) {
    options.hasSecondTap = bool(options.onItemReselectCallback);
    options.onItemSelectCallback = [list, report = options.onItemSelectCallback](XDPickerItem& card) {
        list->itemSelected(card, report);
    };
    options.onItemReselectCallback = [list, report = options.onItemReselectCallback](XDPickerItem& card) {
        list->itemReselected(card, report);
    };
    return options;
}

void ExpandingCardList::deleteItem(XDPickerItem& card) {
    if (expandedItem_.get() == &card) expandedItem_ = nullptr;
    XDPickerVerticalCards::deleteItem(card);
}

// Into view last: only then is it known where the card will stand.
void ExpandingCardList::itemSelected(XDPickerItem& card, const Callback& report) {
    notices().playSound("click");
    if (!card.parentPicker()) {
        const Ptr<XDPickerItem> before = std::exchange(expandedItem_, itemAt(card.pickerIndex()));
        if (before && before.get() != &card) before->unexpand();
    }
    if (!card.isOpen()) card.expand();
    scrollToItemIfNotVisible(card);
    if (report) report(card);
}

void ExpandingCardList::itemReselected(XDPickerItem& card, const Callback& report) {
    notices().playSound("click");
    if (!card.canHaveChildren) {
        if (report) report(card);
    } else if (card.isOpen()) {
        card.unexpand();
    } else {
        card.expand();
    }
}
