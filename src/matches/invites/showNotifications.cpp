/*
 * Opens a pop-up with a card for each invitation of the current user and keeps it up to date while
 * it is open. showNotifications() hands invitations() to the pop-up as the builder of its content.
 * The list forces a pull from the cloud, and a RecordWatcher calls renew() when notifications or
 * matches change. A card that leads to shooting calls back into this code, which closes the pop-up
 * and then opens the archer's round.
 */
#include "matches/invites/showNotifications.h"

#include <algorithm>

#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "app/Navigation.h"
#include "app/goForward.h"
#include "app/routes/events.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "data/RecordWatcher.h"
#include "data/XLogicDatabase.h"
#include "display/popups/XDBlockingPopup.h"
#include "matches/invites/XDPickerItemNotification.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicNotification.h"
#include "model/matches/utilsMatch.h"
#include "model/scoring/XLogicRound.h"

namespace {

// Does nothing if the user has no round in the match.
void gotoRoundOf(const Uuid& match) {
    if (const auto round = utilsMatch::ownRoundOf(match))
        goForward(route::SceneBrowserEvent{
            .archer = db().currentUserUUID,
            .once = {.event = round->eventUUID, .round = round->uuid, .refresh = true}});
}

void click(XDPickerItem& card) {
    notices().playSound("click");
    card.myPicker()->scrollToItemIfNotVisible(card);
}

class InvitationList final : public XDPickerVerticalCardsSimple<Uuid> {
public:
    explicit InvitationList(Options options)
        : XDPickerVerticalCardsSimple(std::move(options)),
          news_({.concerns =
                     [](const RecordChange& change) {
                         return change.is<XLogicNotification>() || change.is<XLogicMatch>();
                     },
                 .changed = [this](bool) { renew(); }}) {
        // The watcher is a member and therefore exists before the pull starts, so it can see what
        // the pull brings.
        cloudClient().forceCloudPull();
    }

private:
    void renew() {
        // The loop runs over a copy, because deleteItem() changes the picker's own list. The cast
        // holds because invitations() gives this list no other type of card. A card that is being
        // answered stays, as its handlers still need it.
        for (const auto& card : XDPickerItem::List(pickerList()))  // friends can withdraw theirs
            if (!fetch<XLogicNotification>(*dataItem(*card)) &&
                !static_cast<const XDPickerItemNotification&>(*card).isAnswering())
                deleteItem(*card);
        // Places count from 1 in the order of the fetched notifications. If A and C are shown and
        // B now comes between them, A is 1, B is inserted at 2 and C is passed over as present.
        int place = 1;
        for (const auto& notification : XLogicNotification::fetchNotifications(db().currentUserUUID)) {
            const auto isIts = [&](const auto& card) { return *dataItem(*card) == notification->uuid; };
            if (std::ranges::none_of(pickerList(), isIts))
                insertItem(createPickerItem(notification->uuid), place);
            ++place;
        }
    }

    RecordWatcher news_;
};

Ptr<Component> invitations(double width, double height) {
    const auto list = std::make_shared<XD>();
    // The cards inside the list hold this callback, so a strong pointer to the list would keep it
    // alive through its own content. If the pop-up is gone already, the round is opened all the
    // same.
    const auto shoot = [content = std::weak_ptr<XD>(list)](const Uuid& match) {
        if (const auto shown = content.lock()) closePopup(*shown);
        gotoRoundOf(match);
    };
    const auto makeCard = [shoot](const Uuid& notification, const XDPickerItem::Options& card) {
        return std::make_shared<XDPickerItemNotification>(
            XDPickerItemNotification::Invitation{notification, db().currentUserUUID, shoot}, card);
    };
    std::vector<Uuid> uuids;
    for (const auto& notification : XLogicNotification::fetchNotifications(db().currentUserUUID))
        uuids.push_back(notification->uuid);
    list->appendItem<InvitationList>(
        {.maxWidth = width,
         .maxHeight = height,
         .dataObjects = uuids,
         .pickerItemConstructor = makeCard,
         .pickerItemOptions = {.maxHeight = 50, .style = styles::grayCardNonHighlighting},
         .includeScrollBar = false,
         .onItemSelect = click,
         .onItemReselect = click,
         .noPickerItemsMessage = tr(keyFor("noNotifications", "noNotificationsCoach"))});
    return list;
}

}  // namespace

void showNotifications(Scope& owner) {
    // Until all changes have arrived, the match of a new invitation may be missing.
    if (cloudClient().isInStep()) XLogicNotification::deleteStale(db().currentUserUUID);
    nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                         .title = tr("notifications"),
                                         .userUUID = db().currentUserUUID,
                                         .contentBuilder = invitations,
                                         .contentWidthAdjustment = -2});
}
