/*
 * Fills a picker with one card per record and reports the uuid of the selected card. Both public
 * fillers go through show, which builds a new picker each time, so one of them must run before
 * chooseSelected, which reads cards_.
 */
#include "rounds/choice/types/RoundList.h"

#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "rounds/choice/types/XDPickerItemRoundClone.h"
#include "rounds/choice/types/XDPickerItemRoundType.h"

namespace rounds {

template <class Card, class Shown>
void RoundList::show(const std::vector<Ptr<Shown>>& records, const std::string& whenEmpty) {
    purgeContainedItems();
    cards_ = appendItem(std::make_shared<ExpandingCardList>(
        XDPicker::Options{.box = {.neverAnimate = true},
                          .maxWidth = options_.size.w,
                          .maxHeight = options_.size.h,
                          .onItemReselectCallback = [this](XDPickerItem&) { chooseSelected(); },
                          .noPickerItemsMessage = whenEmpty},
        false));
    const PickerItemOptions look{.maxHeight = 25};
    // Taking the value out means it serves the first fill alone; a later fill, as after a change
    // of category, starts with nothing selected.
    const auto selected = std::exchange(options_.selected, std::nullopt);
    Ptr<Card> chosen;
    for (const auto& record : records) {
        const auto card = std::make_shared<Card>(*record, look.within(options_.size.w - 10));
        cards_->insertItem(card);
        if (card->uuid == selected) chosen = card;
    }
    // Selected once all cards are in the list; without a match nothing is selected.
    if (chosen) cards_->selectItem(*chosen);
}

void RoundList::showRoundTypes(const std::vector<Ptr<XLogicRoundType>>& types) {
    show<XDPickerItemRoundType>(types, tr("overlaySelectRoundType_noOwnRounds"));
}

void RoundList::showRounds(const std::vector<Ptr<XLogicRound>>& rounds) {
    show<XDPickerItemRoundClone>(rounds, tr("overlaySelectRoundType_noRecentRounds"));
}

void RoundList::chooseSelected() {
    // With nothing selected the cast gives null, and the user is asked to make a choice.
    const auto card = std::dynamic_pointer_cast<DescribedCard>(cards_->selectedItem());
    if (!card) return refuse(tr("pleaseMakeAChoice"));
    // The callback and the uuid are copied, so the call does not depend on the card or the list.
    scope_.afterOpen(0, [chosen = options_.chosen, uuid = card->uuid] { chosen(uuid); });
}

}  // namespace rounds
