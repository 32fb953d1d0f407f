/*
 * Shows an archer's related archers in a popup and passes on those marked. The marks start from a
 * stored list, cut down to the archers offered now, and a valid choice replaces that list for the
 * next time.
 */
#include "events/friends/chooseFriends.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "display/popups/XDBlockingPopup.h"
#include "model/people/XLogicUser.h"
#include "social/coach/XDWidgetSelectUsers.h"

namespace {

// The key names no archer, so the stored list may contain people whom the current archer cannot
// invite. They are filtered out before the popup opens.
const Setting<std::vector<Uuid>> lastArchers{"matchCreation_lastArcherUUIDs"};

}  // namespace

void events::chooseFriends(Scope& owner, const Uuid& archer,
                           std::function<void(const std::vector<Uuid>&)> chosen) {
    std::vector<Uuid> friends;
    for (const auto& each : XLogicUser::fetchUser(archer)->fetchRelatedArchers())
        friends.push_back(each->uuid);
    std::set<Uuid> marked;
    for (const Uuid& each : lastArchers.get())
        if (std::ranges::count(friends, each) > 0) marked.insert(each);

    const auto list = [=](double width, double height) {
        return std::make_shared<XDWidgetSelectUsers>(XDWidgetSelectUsers::Options{
            .maxWidth = width,
            .maxHeight = height,
            .users = friends,
            .selected = marked,
            .noUsers = tr(keyFor("matchInvite_noFriends", "matchInvite_noArchers"))});
    };
    const auto submit = [=, chosen = owner.guard(std::move(chosen))](XDBlockingPopup& popup) {
        const auto& selected = popup.content<XDWidgetSelectUsers>().selected();
        std::vector<Uuid> invited;
        // Going through `friends` keeps their order: with A, B, C offered and C and A marked, the
        // result is A, C.
        for (const Uuid& each : friends)
            if (selected.contains(each)) invited.push_back(each);
        // Returns before exit(), so the popup stays open and the stored list is unchanged.
        if (invited.empty()) return refuse(tr(keyFor("noFriendsSelected", "noArchersSelected")), 2000);
        lastArchers.set(invited);
        // `selected` refers to the popup's content and must not be used from here on; `invited` is
        // a copy.
        popup.exit();
        chosen(invited);
    };
    nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                         .title = tr(keyFor("highlightFriends", "inviteArchers")),
                                         .contentBuilder = list,
                                         .submitCallback = submit});
}
