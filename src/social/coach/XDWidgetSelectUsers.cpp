/*
 * Lists people as cards that can be marked and keeps the set of chosen ids in step with the marks.
 * Each card takes its first mark from selected_, and each tap flips the card and then adds or
 * removes its id.
 */
#include "social/coach/XDWidgetSelectUsers.h"

#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "social/coach/XDPickerItemUserSelectable.h"

XDWidgetSelectUsers::XDWidgetSelectUsers(const Options& options) : selected_(options.selected) {
    const auto makeCard = [this](const Uuid& user, const XDPickerItem::Options& card) {
        return std::make_shared<XDPickerItemUserSelectable>(user, selected_.contains(user), card);
    };
    // It serves both select and reselect, so a second tap on the same card undoes the first.
    const auto toggle = [this](XDPickerItem& item) {
        auto& card = dynamic_cast<XDPickerItemUserSelectable&>(item);
        card.setMarked(!card.isMarked());
        card.isMarked() ? void(selected_.insert(card.user)) : void(selected_.erase(card.user));
    };
    appendItem<XDPickerVerticalCardsSimple<Uuid>>(
        {.maxWidth = options.maxWidth - 4,
         .maxHeight = options.maxHeight,
         .dataObjects = options.users,
         .pickerItemConstructor = makeCard,
         .pickerItemOptions = {.maxWidth = options.maxWidth - 12, .style = styles::grayCardNonHighlighting},
         .includeLine = false,
         .onItemSelect = toggle,
         .onItemReselect = toggle,
         .noPickerItemsMessage = options.noUsers});
}
