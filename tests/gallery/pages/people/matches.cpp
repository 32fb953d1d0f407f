/*
 * Registers the pages around matches: invitations in the notification list, making a match, the
 * states of invited archers, and the search for a match. Invitations are rows written by SQL, each
 * with its own match and tournament, owned by the person who invites. The page for a new match
 * begins by pressing buttons as a user would, then adds two matches through the model to the
 * tournament that came of it.
 */
#include "app/routes/matches.h"
#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "app/routes/events.h"
#include "app/routes/menu.h"
#include "data/sync/utilsCloudState.h"
#include "gallery/Sheet.h"
#include "matches/invites/XDPickerItemUserInvite.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "support/samples/people.h"

namespace {

Ptr<XLogicMatch> matchOf(const Uuid& owner, const std::string& name) {
    // Each call makes and publishes a tournament of its own, so no two matches share one.
    const auto tournament = XLogicTournament::createTournament({});
    tournament->publish();
    const auto match = XLogicMatch::createMatch(
        *tournament, *XLogicRoundType::findRoundTypeGivenName("Vegas 300"), {}, XEnumCategoryType::TARGET);
    match->name = name;
    match->save();
    db().run(R"(UPDATE "match" SET ownerUUID=:owner WHERE uuid=:uuid)",
             {{"owner", owner}, {"uuid", match->uuid}});
    // Needed because the UPDATE above bypasses the model: without it the cache could go on giving
    // out the match with its former owner.
    db().uncache("match", match->uuid);
    return match;
}

// Stores an unread invitation to the current user. That user is both owner and receiver of the
// row; who sent it is known only through the owner of the match it points at.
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
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    nav().go(route::SceneMenu{});
    sheet.settle();
    sheet.press("#NOTIFICATIONS");
    sheet.snap("none");
    sheet.back();
    arrive("Zoe", "Match #12", 9);
    arrive("Abe Longbottom-Featherstonehaugh", "The Sunday match between the two ranges of our village", 8);
    // Kim's twelve matches are dated 0 to 11, so they mix with Zoe's at 9 and Abe's at 8 instead
    // of following them.
    for (int i = 0; i < 12; ++i) arrive("Kim", "Vegas " + std::to_string(i), i);
    nav().go(route::SceneMenu{});
    sheet.settle();
    sheet.snap("badge");
    sheet.press("#NOTIFICATIONS");
    sheet.snap("many");
});

const Page newMatch("newMatch", [](Sheet& sheet) {
    utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_Master);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    // The friends must exist before the match is made, since Zoe is picked by name at the end.
    for (const char* name : {"Zoe", "Kim", "Abe Longbottom-Featherstonehaugh of the Outdoor Archers"})
        people::relate({name}, XEnumRelationStatus::ESTABLISHED);
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    sheet.settle();
    sheet.press("#NEW_EVENT");
    sheet.press("#NEW_MATCH");
    sheet.snap("category");
    sheet.press("#NEW_FIELD");
    sheet.snap("name");
    sheet.press(tr("ok"));
    sheet.snap("event");
    // The tournament came from the presses above, so its uuid has to be read from the table. The
    // query names no order and takes the first row, which fits as long as there is just one.
    const auto tournament =
        XLogicTournament::fetchTournamentIfExists(db().first<Uuid>("SELECT uuid FROM tournament"));
    // One ordinary name and one of 64 wide letters, to show both in the list.
    for (const std::string& name : {std::string("Match #1"), std::string(64, 'W')}) {
        const auto match = XLogicMatch::createMatch(
            *tournament, *XLogicRoundType::findRoundTypeGivenName("Vegas 300"), {}, XEnumCategoryType::FIELD);
        match->name = name;
        match->save();
    }
    sheet.settle();
    sheet.snap("left");
    sheet.press("#ADD_MATCH");
    sheet.press("Zoe");
    sheet.snap("friends");
});

const Page invitedArchers("invitedArchers", [](Sheet& sheet) {
    using Status = XEnumArcherMatchStatus;
    // Sorted by uuid, so the cards do not appear in the order of the names below, and that order
    // can differ whenever the uuids do.
    std::map<Uuid, Status> archers;
    for (const auto& [name, status] :
         {std::pair{"Zoe", Status::JOINED},
          {"Kim", Status::INVITED},
          {"Max", Status::DECLINED},
          {"Lea", Status::UNJOINED},
          {"Abe Longbottom-Featherstonehaugh of the Outdoor Archers", Status::UNINVITED}})
        archers[people::relate({name}, XEnumRelationStatus::ESTABLISHED)->requesterUUID] = status;
    std::vector<Uuid> uuids;
    for (const auto& [archer, status] : archers) uuids.push_back(archer);
    // Holds its own copy of the map, as the picker may call it later. at() would throw for an
    // unknown archer, but the uuids given to the picker are taken from this map.
    const auto makeRow = [archers](const Uuid& archer, const XDPickerItem::Options& card) {
        return std::make_shared<XDPickerItemUserInvite>(
            XDPickerItemUserInvite::Invitation{archer, utilsUUID::getUUID(), archers.at(archer)}, card);
    };
    sheet.show<XDPickerVerticalCardsSimple<Uuid>>(
        {.maxWidth = 300,
         .maxHeight = 400,
         .dataObjects = uuids,
         .pickerItemConstructor = makeRow,
         .pickerItemOptions = {.maxWidth = 288, .style = styles::grayCardNonHighlighting}});
});

const Page findMatch("findMatch", [](Sheet& sheet) {
    nav().go(route::SceneFindMatch{.archerUUID = db().currentUserUUID});
    sheet.settle();
    sheet.advance(4000);  // until the toast is gone
});

}  // namespace
