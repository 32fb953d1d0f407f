/*
 * Makes the action that opens the invitation panel of a round's match in a pop-up. All checks
 * happen when the action is made, not when it runs.
 */
#include "rounds/cards/inviteArchers.h"

#include "app/Navigation.h"
#include "app/routes/matches.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "display/popups/XDBlockingPopup.h"
#include "model/matches/RoundMatch.h"
#include "model/matches/XLogicMatch.h"
#include "model/scoring/XLogicRound.h"

ReleaseAction inviteArchersTo(const Ptr<XLogicRound>& round, const Uuid& archer) {
    // The round is tested first, so a null round is never dereferenced and simply leads to no
    // match.
    const auto match = round && matchOf(*round) ? XLogicMatch::fetchMatchIfExists(round->matchUUID) : nullptr;
    // Ownership is decided by the current user of the database, not by the archer passed in, who
    // only becomes the user of the panel.
    if (!match || match->ownerUUID != db().currentUserUUID) return {};
    const route::XDWidgetMatchInviteArchers invites{.matchUUID = match->uuid, .currentUserUUID = archer};
    // Copies of the name and the UUIDs go along, so the match itself is not held.
    return [invites, name = match->name] {
        notices().playSound("click");
        nav().popup<XDBlockingPopup>(nav().showing(),
                                     {.padding = 8,
                                      .title = tr(keyFor("sceneMatchInviteArchers_title", "inviteArchers")),
                                      .subtitle = name,
                                      .userUUID = *invites.currentUserUUID,
                                      .contentBuilder = [invites](double width, double height) {
                                          return nav().panel(invites, {width, height});
                                      }});
    };
}
