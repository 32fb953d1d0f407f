/*
 * Registers the pages for friends, for coaches and their archers, for archer groups and for
 * finding a user. The relation pages first show the screen with nobody in it, then store
 * relations, messages and groups, and open the screen again to select people by a part of their
 * name. The edition decides who stands on the other side and whether groups are shown.
 */
#include "app/routes/social.h"
#include "base/edition.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicUserGroup.h"
#include "support/samples/conversation.h"
#include "support/samples/journalEntries.h"
#include "support/samples/people.h"

namespace {

using Status = XEnumRelationStatus;
using people::relate;

void openRelations(Sheet& sheet, XEnumUserType others) {
    nav().go(route::SceneManageRelationships{.userUUID = db().currentUserUUID, .userType = others});
    sheet.settle();
}

void write(const Uuid& from, int messages) {
    for (int i = 0; i < messages; ++i) talk::arrive({.from = from});
}

// Stores a group whose icon and colour both follow look. The remainder keeps the number within 0
// to 7, so look 13 gives 5 for both, and looks eight apart come out alike.
Ptr<XLogicUserGroup> group(const std::string& name, int look) {
    const auto group = create<XLogicUserGroup>();
    group->name = name;
    group->iconTypeEnum = XEnumGroupIconType(look % 8);
    group->iconColorEnum = XEnumGroupIconColor(look % 8);
    group->save();
    return group;
}

const Page friends("friends", [](Sheet& sheet) {
    openRelations(sheet, XEnumUserType::ARCHER);
    sheet.snap("none");
    // One friend with 1234 messages, a count of four digits. The relations after it cover the
    // other states, the last with a name of 300 letters without a space.
    write(relate({"Zoe"}, Status::ESTABLISHED)->requesterUUID, 1234);
    relate({"Abe Longbottom-Featherstonehaugh of the Outdoor Archers"}, Status::REQUESTED);
    relate({"Maximilian"}, Status::REQUESTED, true);
    relate({std::string(300, 'W')}, Status::RECEIVER_DECLINED);
    openRelations(sheet, XEnumUserType::ARCHER);
    sheet.press("Abe");
    sheet.snap("asked");
    sheet.press("Zoe");
    sheet.press("#TRAY");
    sheet.snap("tray");
    sheet.press("WWW");
    sheet.snap("declined");
});

const Page archers("coachedArchers", [](Sheet& sheet) {
    // A coach looks at archers, everybody else at coaches; the relations below are made with that
    // same type.
    const bool isCoach = edition() == Edition::Coach;
    openRelations(sheet, isCoach ? XEnumUserType::ARCHER : XEnumUserType::COACH);
    sheet.snap("none");
    const auto other = isCoach ? XEnumUserType::ARCHER : XEnumUserType::COACH;
    const auto kim = relate({"Kim Park", other}, Status::ESTABLISHED);
    relate({"Robin", other}, Status::REQUESTED);
    relate({"Maximiliana von Hohenstein-Falkenberg", other}, Status::REQUESTED, true);
    write(kim->requesterUUID, 12);
    // Fourteen groups for one archer, more than there are looks: the groups from 8 on repeat those
    // from 0.
    if (isCoach)
        for (int i = 0; i < 14; ++i) kim->assertUserGroup(*group("Group " + std::to_string(i), i));
    entries::write({XEnumLogEntryType::ARCHER, "Elbow", 0, kim->requesterUUID});
    openRelations(sheet, other);
    sheet.press("Kim");
    sheet.snap("selected");
    sheet.press("#TRAY");
    sheet.snap("tray");
    sheet.press("#TRAY");
    sheet.press("Robin");
    sheet.snap("asked");
});

const Page groups("archerGroups", [](Sheet& sheet) {
    if (edition() != Edition::Coach) return;  // only a coach has groups
    const route::XDWidgetManageArcherGroups panel{.coachUUID = db().currentUserUUID};
    const auto openPanel = [&] {
        gQuickTabs().assertManageArcherGroupsTab(panel);
        gQuickTabs().activateTab(QuickTab::MANAGEARCHERGROUPS);
        sheet.settle();
    };
    openPanel();
    sheet.snap("none");
    sheet.back();
    // The long name comes first and thirteen short ones follow, so the panel has fourteen groups
    // to list.
    group("The juniors who shoot outdoors on Wednesdays and some Saturdays", 0);
    for (int i = 1; i < 14; ++i) group("Group " + std::to_string(i), i);
    openPanel();
    sheet.snap("many");
    sheet.back();
    // The relation is a uuid made up here and the callback does nothing, as the page only shows
    // the overlay and never confirms it.
    nav().overlay(nav().showing(), route::OverlayEditGroup{.userRelation = utilsUUID::getUUID(),
                                                           .userGroup = group("Indoor", 5)->uuid,
                                                           .yesCallback = [](const Uuid&) {}});
    sheet.settle();
    sheet.snap("edit");
});

const Page findUser("findUser", [](Sheet& sheet) {
    openRelations(sheet, XEnumUserType::COACH);
    sheet.press("#FIND_USER");
});

}  // namespace
