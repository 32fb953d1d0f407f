/*
 * Draws one archer's standing as a card in a list and offers actions once the card is selected.
 * The card's height is worked out from the standing before anything is drawn, and `render` fills
 * it with the details. Selecting it adds a tray whose buttons either hand the card to the owner's
 * summary callback or open a message thread with the archer.
 */
#include "matches/standings/XDPickerItemMatchStandings.h"

#include <nlohmann/json.hpp>

#include "app/Navigation.h"
#include "app/routes/social.h"
#include "base/Notices.h"
#include "display/cards/XDisplayActionTray.h"
#include "display/popups/XDBlockingPopup.h"
#include "matches/standings/StandingDetails.h"
#include "model/people/XLogicRelation.h"

XDPickerItemMatchStandings::XDPickerItemMatchStandings(const Options& options)
    : XDPickerItem({.maxWidth = options.maxWidth,
                    .maxHeight = matches::StandingDetails::heightFor(*options.standing),
                    .style = styles::grayCard}),
      options_(options) {}

void XDPickerItemMatchStandings::render() {
    renderGroup().appendItem<matches::StandingDetails>({.standing = standing(), .maxWidth = maxWidth()});
}

void XDPickerItemMatchStandings::_assertionsForSelected() {
    // The viewer's own card gets an empty action for CHAT, so nobody is offered a thread with
    // themselves.
    const bool isOther = standing().archer != *options_.currentArcherUUID;
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = "cardEvent",
         .rowWidth = maxWidth(),
         .actions = {{"SUMMARY", [this] { (*options_.onSummaryCallback)(*this); }},
                     {"CHAT", isOther ? ReleaseAction([this] { handleMessages(); }) : ReleaseAction()}}});
}

void XDPickerItemMatchStandings::handleMessages() {
    const Uuid& archer = standing().archer;
    if (!XLogicRelation::areConnected(options_.currentArcherUUID, archer)) {
        notices().playSound("badMove");
        return warningAlert(tr("noDirectMessageNotFriendsYet"));
    }
    // Copies the archer's id, so that the builder does not depend on a reference into this card.
    const auto thread = [archer](double width, double height) {
        return nav().panel(route::XDWidgetMessages{.toUUID = archer}, {width, height});
    };
    nav().popup<XDBlockingPopup>(scope_, {.padding = 8,
                                          .title = tr("messages"),
                                          .subtitle = tr("messagesTo", standing().name),
                                          .contentBuilder = thread});
}
