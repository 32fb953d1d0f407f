/*
 * Builds a panel from its route: a header, an optional row for a new favourite, and the list of
 * cards below. The picker holds the selection, which submit() reads when the header's button or a
 * second tap on the card asks for it. Both create() and submit() copy what they need, hide the
 * overlay and only then call back, so the callback can open something else and nothing is read
 * from the overlay after it was told to close.
 */
#include "events/favourites/OverlayFavoriteSelect.h"

#include "XDCommon/lists/ExpandingCardList.h"
#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "base/tr.h"
#include "display/rows/AddRow.h"
#include "model/scoring/events/XLogicFavorite.h"

void OverlayFavoriteSelect::open(const Route& route) {
    // Has to come first, as addHead() and addList() read the route. The head comes before the
    // list, which switches the header's submit button.
    route_ = route;
    addList(addHead());
}

double OverlayFavoriteSelect::addHead() {
    header_ = panel->appendItem<XDSceneHeader>({.maxWidth = width,
                                                .title = tr("sceneFavoritesTitle"),
                                                .backCallback = [this] { goBack(); },
                                                .submitCallback = [this] { submit(); },
                                                .profileCallback = XDProfileButton::DEFAULT});
    header_->setArcherUUID(*route_->archerUUID);
    // Without this callback there is no row, newFavorite_ stays null and the list moves up into
    // its place.
    if (!route_->newFavoriteCallback) return contentTop;

    newFavorite_ = panel->appendItem<AddRow>({.maxWidth = width - 10,
                                              .buttonName = "NEW_FAVORITE",
                                              .caption = tr("xdArcherRoundSlidePanel_createNewRound"),
                                              .add = [this] { create(); }},
                                             {.x = 5, .y = contentTop});
    return contentTop + 36;
}

void OverlayFavoriteSelect::addList(double top) {
    XDPickerItem::List cards;
    for (const auto& favorite : XLogicFavorite::fetchArchersFavorites(*route_->archerUUID))
        cards.push_back(std::make_shared<XDPickerItemFavorite>(XDPickerItemFavorite::Options{
            .favorite = favorite,
            .showEventData = route_->showEventData,
            .deleteCallback = [this](XDPickerItemFavorite& card) { erase(card); },
            .maxWidth = width - 10}));
    header_->showSubmitButton(!cards.empty());
    // The list gets the height that the head leaves, so with the row for a new favourite it is 36
    // lower.
    picker_ =
        panel->appendItem<ExpandingCardList>({.maxWidth = width,
                                              .maxHeight = height - top,
                                              .pickerList = std::move(cards),
                                              .justify = XDPicker::Justify::Right,
                                              .onItemReselectCallback = [this](XDPickerItem&) { submit(); },
                                              .noPickerItemsMessage = route_->noItemsText},
                                             {.y = top});
}

void OverlayFavoriteSelect::create() {
    if (!hasEntered()) return;
    const auto callback = route_->newFavoriteCallback;
    // Measured while the overlay is still shown, since the button belongs to its panel.
    const ui::Point place = topCentreOf(*newFavorite_->button);
    nav().hideOverlay();
    callback(place);
}

void OverlayFavoriteSelect::submit() {
    if (!hasEntered()) return;
    // Without a selection the cast gives null too, so this one check covers both.
    const auto card = std::dynamic_pointer_cast<XDPickerItemFavorite>(picker_->selectedItem());
    if (!card) return refuse(tr("pleaseSelectRow"));
    const auto callback = *route_->callback;
    const Uuid favorite = card->uuid;
    nav().hideOverlay();
    callback(favorite);
}

void OverlayFavoriteSelect::erase(XDPickerItemFavorite& card) {
    // The card must live until its button has finished this call.
    const Ptr<XDPickerItem> alive = picker_->itemAt(card.pickerIndex());
    // The favourite may be gone already; the card is removed in either case.
    if (const auto favorite = fetch<XLogicFavorite>(card.uuid)) favorite->erase();
    card.remove();
    // Counted after the removal, to keep the rule of addList(): no cards, no submit button.
    if (picker_->pickerList().empty()) header_->unshowSubmitButton();
}
