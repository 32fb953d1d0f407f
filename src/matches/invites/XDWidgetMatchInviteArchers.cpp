/*
 * Asks the cloud service for a match and lists the archers whom its owner can invite or has
 * invited already. The constructor shows a spinner and sends the request; the reply removes the
 * spinner and goes to showArchers(), which builds one card for each archer. From then on each card
 * keeps its own status, so the list is not fetched again after an invitation.
 */
#include "matches/invites/XDWidgetMatchInviteArchers.h"

#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "cloud/operations.h"
#include "events/friends/participants.h"
#include "matches/invites/XDPickerItemUserInvite.h"
#include "model/people/XLogicUser.h"
#include "platform/widgets.h"

namespace {

bool isIn(XEnumArcherMatchStatus status) {
    return status == XEnumArcherMatchStatus::JOINED || status == XEnumArcherMatchStatus::INVITED;
}

}  // namespace

XDWidgetMatchInviteArchers::XDWidgetMatchInviteArchers(const Route& route, ui::Size room)
    : route_(route), room_(room) {
    spinner_ = add(ui::spinner({room.w / 2, room.h / 3}));
    // This leaves spinner_ empty, so it may run only once: on the reply, on the failure or if
    // nothing was sent.
    const auto stop = [this] { std::exchange(spinner_, nullptr)->remove(); };
    const auto show = [=, this](const Json& reply) {
        stop();
        showArchers(events::participantsIn(reply));
    };
    const auto fail = [=](const Json*) {
        stop();
        return false;
    };
    // Without a request no handler will come to remove the spinner.
    if (!utilsCloud::fetchMatchAsOwner(route.matchUUID, {scope_, {.ok = show, .failed = fail}})) stop();
}

void XDWidgetMatchInviteArchers::showArchers(const std::map<Uuid, XEnumArcherMatchStatus>& statuses) {
    constexpr double top = 10;
    std::vector<Uuid> archers;
    // Friends come first, then participants who are not among them. With friends A and B, and a
    // reply in which B has joined, C is invited and D is unjoined, the list is A, B, C. The owner
    // is left out, as is a participant whose user record is not found.
    for (const auto& archer : XLogicUser::fetchUser(route_.currentUserUUID)->fetchRelatedArchers())
        archers.push_back(archer->uuid);
    // Participants stay in the list even if the friendship ends.
    for (const auto& [archer, status] : statuses)
        if (isIn(status) && archer != route_.currentUserUUID && std::ranges::count(archers, archer) == 0 &&
            XLogicUser::fetchIfExists(archer))
            archers.push_back(archer);

    // The statuses are copied into the function, because the picker keeps it while the parameter
    // is only a reference. A friend whom the reply does not mention counts as unjoined.
    const auto makeRow = [this, statuses](const Uuid& archer, const XDPickerItem::Options& card) {
        const auto known = statuses.find(archer);
        return std::make_shared<XDPickerItemUserInvite>(
            XDPickerItemUserInvite::Invitation{
                archer, route_.matchUUID,
                known == statuses.end() ? XEnumArcherMatchStatus::UNJOINED : known->second},
            card);
    };
    const auto click = [](XDPickerItem&) { notices().playSound("click"); };
    appendItem<XDPickerVerticalCardsSimple<Uuid>>(
        {.maxWidth = room_.w,
         .maxHeight = room_.h - top,
         .dataObjects = archers,
         .pickerItemConstructor = makeRow,
         .pickerItemOptions = {.maxWidth = room_.w - 12, .style = styles::grayCardNonHighlighting},
         .onItemSelect = click,
         .onItemReselect = click,
         .noPickerItemsMessage = tr(keyFor("matchInvite_noFriends", "matchInvite_noArchers"))},
        {.y = top});
}
