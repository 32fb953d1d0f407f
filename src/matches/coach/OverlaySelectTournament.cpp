/*
 * Lists the coach's events and returns the id of the chosen one through the route's callback.
 * `open` builds the panel, and the cards call back for deletion. Creating and deleting change the
 * database first and the list afterwards, and keep the submit button in step with whether there is
 * anything to choose. Pressing submit and choosing the selected card again both end in `submit`.
 */
#include "matches/coach/OverlaySelectTournament.h"

#include "XDCommon/lists/ExpandingCardList.h"
#include "base/tr.h"
#include "data/signals.h"
#include "display/dialogs/text/utilsEdit.h"
#include "display/rows/AddRow.h"
#include "matches/coach/CoachEventCard.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/events/XLogicEvent.h"

using matches::CoachEventCard;

void OverlaySelectTournament::open(const Route& route) {
    // Kept for later, as `submit` and the deletion take their callbacks from it.
    route_ = route;
    // The 36 above the list hold the row that adds an event.
    constexpr double listTop = contentTop + 36;
    header_ = panel->appendItem<XDSceneHeader>({.maxWidth = width,
                                                .title = tr("overlaySelectTournament_title"),
                                                .backCallback = [this] { goBack(); },
                                                .submitCallback = [this] { submit(); }});
    panel->appendItem<AddRow>({.maxWidth = width - 10,
                               .buttonName = "NEW_EVENT",
                               .caption = tr("newEvent"),
                               .add = [this] { create(); }},
                              {.x = 5, .y = contentTop});
    XDPickerItem::List cards;
    for (const auto& tournament : XLogicTournament::fetchCoachEvents()) cards.push_back(cardOf(*tournament));
    header_->showSubmitButton(!cards.empty());
    picker_ =
        panel->appendItem<ExpandingCardList>({.maxWidth = width,
                                              .maxHeight = height - listTop,
                                              .pickerList = std::move(cards),
                                              .justify = XDPicker::Justify::Right,
                                              .onItemReselectCallback = [this](XDPickerItem&) { submit(); },
                                              .noPickerItemsMessage = tr("overlaySelectTournament_none")},
                                             {.y = listTop});
}

Ptr<XDPickerItem> OverlaySelectTournament::cardOf(const XLogicTournament& tournament) {
    return std::make_shared<CoachEventCard>(tournament.uuid, width - 10,
                                            [this](CoachEventCard& card) { askToDelete(card, card.uuid); });
}

void OverlaySelectTournament::create() {
    const auto store = [this](const std::string& name) {
        // Creating and naming form one transaction, committed before the card is made, so the list
        // gets only an event that is stored under its name.
        Transaction transaction;
        const auto made = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
        made->setName(name);
        transaction.commit();
        const auto card = cardOf(*made);
        picker_->insertItem(card, 1);
        // Selects the new event, so that submitting at once returns it. The button is shown again
        // because the list may have been empty.
        picker_->selectItem(*card);
        header_->showSubmitButton();
    };
    if (hasEntered())
        utilsEdit::editField(scope_, {.value = XLogicTournament::nextName(tr("event")),
                                      .title = tr("newEvent"),
                                      .isProposal = true,
                                      .callback = store});
}

void OverlaySelectTournament::submit() {
    if (!hasEntered()) return;
    // With nothing selected the cast gives nullptr, and the user is asked to choose a row.
    const auto card = std::dynamic_pointer_cast<CoachEventCard>(picker_->selectedItem());
    if (!card) return refuse(tr("pleaseSelectRow"));
    // Callback and id are copied before the overlay is hidden, so that the call below needs
    // neither `route_` nor the card. The callback runs last and can open something else without
    // this overlay in front.
    const auto callback = *route_->callback;
    const Uuid tournament = card->uuid;
    nav().hideOverlay();
    callback(tournament);
}

void OverlaySelectTournament::askToDelete(XDPickerItem& card, const Uuid& uuid) {
    const auto tournament = XLogicTournament::fetchTournamentIfExists(uuid);
    if (!tournament) return;
    // The list entry is looked up now and kept for the answer, while the event is fetched again
    // then, since it may have gone in the meantime. In that case the card still leaves the list
    // and the route is still told.
    const auto erase = [this, uuid, listed = picker_->itemAt(card.pickerIndex())] {
        if (const auto unwanted = XLogicTournament::fetchTournamentIfExists(uuid))
            unwanted->deleteCascadeAll();
        listed->remove();
        // Without events there is nothing to submit, as in `open`.
        if (picker_->pickerList().empty()) header_->unshowSubmitButton();
        if (route_->onDeleteCallback) route_->onDeleteCallback(uuid);
    };
    confirm(scope_, tr("overlaySelectTournament_delete", tournament->name), erase);
}
