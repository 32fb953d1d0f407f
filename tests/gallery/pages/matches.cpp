/*
 * Registers a gallery page that snaps the notification list while empty, the menu once invitations
 * wait, and the filled list. The invitations are written by SQL straight into the notification
 * table, each pointing at a newly made match that belongs to somebody else. The menu is opened
 * anew after the inserts, before the badge is snapped.
 */
#include "app/routes/menu.h"
#include "data/sync/utilsCloudState.h"
#include "gallery/Sheet.h"
#include "matches/invites/showNotifications.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "support/people.h"

namespace {

Ptr<XLogicMatch> matchOf(const Uuid& owner, const std::string& name) {
    const auto tournament = XLogicTournament::createTournament({});
    tournament->publish();
    const auto match = XLogicMatch::createMatch(
        *tournament, *XLogicRoundType::findRoundTypeGivenName("Vegas 300"), {}, XEnumCategoryType::TARGET);
    match->name = name;
    match->save();
    db().run(R"(UPDATE "match" SET ownerUUID=:owner WHERE uuid=:uuid)",
             {{"owner", owner}, {"uuid", match->uuid}});
    // The UPDATE goes past the model, so the cached match is dropped; otherwise a later load could
    // still see the old owner. The returned object was saved before that change, and the caller
    // here takes only its uuid.
    db().uncache("match", match->uuid);
    return match;
}

void arrive(const std::string& from, const std::string& name, int date) {
    db().run(R"(INSERT INTO notification (uuid, ownerUUID, toUUID, recordUUID, notificationType, isRead, date)
                VALUES (:uuid, :me, :me, :match, 'MATCH_INVITE', 0, :date))",
             {{"uuid", utilsUUID::getUUID()},
              {"me", db().currentUserUUID},
              {"match", matchOf(people::meet({from})->uuid, name)->uuid},
              {"date", date}});
}

const Page notifications("notifications", [](Sheet& sheet) {
    utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_Master);
    nav().go(route::SceneMenu{});
    sheet.settle();
    sheet.press("#NOTIFICATIONS");
    sheet.snap("none");
    sheet.back();
    arrive("Zoe", "Match #12", 9);
    arrive("Abe Longbottom-Featherstonehaugh", "The Sunday match between the two ranges of our village", 8);
    // These dates run from 0 to 11, so 8 and 9 occur twice, once here and once for Abe and Zoe.
    for (int i = 0; i < 12; ++i) arrive("Kim", "Vegas " + std::to_string(i), i);
    nav().go(route::SceneMenu{});
    sheet.settle();
    sheet.snap("badge");
    sheet.press("#NOTIFICATIONS");
    sheet.snap("many");
});

}  // namespace
