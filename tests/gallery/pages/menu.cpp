/*
 * Registers the pages of the main menu, with and without cloud, services and sponsors, and one of
 * the quick tabs. The menu pages share showMenu, which fills the shot table and then opens the
 * menu; the cloud variants first set the device role and state and let messages arrive, then hand
 * over to it.
 */
#include "app/routes/menu.h"
#include "app/routes/rounds.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "gallery/Sheet.h"
#include "support/samples/conversation.h"
#include "support/samples/people.h"

namespace {

void showMenu(Sheet& sheet) {
    // The recursive query counts i from 1 to 4215 and uses it as the uuid. The comparison yields 1
    // or 0, so the first 312 shots are dated 4e9 and the other 3903 are dated 0: a date between
    // the two splits 312 from a total of 4215.
    db().run(R"(WITH n(i) AS (SELECT 1 UNION ALL SELECT i+1 FROM n WHERE i<4215)
                INSERT INTO shot (uuid, ownerUUID, archerUUID, endUUID, shaftUUID, shotInEnd, score, date)
                SELECT i, :me, :me, :me, :me, 1, 9, (i<=312) * 4e9 FROM n)",
             {{"me", db().currentUserUUID}});
    nav().go(route::SceneMenu{});
    sheet.nextFrame();
}
const Page menu("menu", showMenu);
const Page menuBesideACloud("menuBesideACloud", showMenu, 480, allServices);
const Page menuWithSponsors("menuWithSponsors", showMenu, 480, examples);

void showMenuInCloud(Sheet& sheet) {
    utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_Master);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    for (const people::Person& person : {people::Person{"Zoe"}, {"Kim", XEnumUserType::COACH}})
        talk::arrive({.from = people::relate(person, XEnumRelationStatus::REQUESTED)->requesterUUID});
    showMenu(sheet);
}
const Page menuInCloud("menuInCloud", showMenuInCloud, 480, allServices);
const Page menuInCloudWithSponsors("menuInCloudWithSponsors", showMenuInCloud, 480, examples);

const Page sponsors(
    "sponsors",
    [](Sheet& sheet) {
        // The Coach edition leaves this page out before the menu is opened.
        if (edition() == Edition::Coach) return sheet.leaveOut();
        nav().go(route::SceneMenu{});
        sheet.nextFrame();
        sheet.tap("#SPONSORS");
    },
    480, examples);

// An empty widget for the end set summary route that ignores both arguments, so the tab can open
// although its endSet is null.
struct Blank final : XD {
    using Route = route::XDWidgetSummaryEndSet;
    Blank(const Route&, ui::Size) {}
};

const Page tabs("quickTabs", [](Sheet& sheet) {
    nav().provide<Blank>();
    gQuickTabs().assertEndSetConfigTab({.endSet = Uuid(), .toFace = [] {}, .toCard = [] {}});
    gQuickTabs().assertEndSetSummaryTab({.endSet = nullptr, .archer = db().currentUserUUID});
    sheet.nextFrame();
    sheet.snap("column");
    sheet.tap("#ENDSETSUMMARY");
    sheet.snap("open");
});

}  // namespace
