/*
 * Visits the experiments list and the academy scene. Entries are opened by finding their heading
 * on the sheet and tapping a little below it, so the headings here must match those on the screen.
 */
#include "app/routes/menu.h"
#include "data/XLogicDatabase.h"
#include "gallery/Sheet.h"
#include "menu/experiments/XDExWidgetRoot.h"

namespace {

const Page experiments("experiments", [](Sheet& sheet) {
    gotoExperiments(nav().showing());
    sheet.settle();
    sheet.snap("list");
    for (const char* one :
         {"Buttons For Everyone", "Modify DB In Play", "TargetFace 2.0", "Screens Without A Door"}) {
        // The heading must be on the screen for value() to succeed. A heading at (10, 100) leads
        // to a tap at (30, 140).
        const ui::Rect row = sheet.find(one).value();
        sheet.tapAt({row.x + 20, row.y + 40});
        sheet.settle();
        sheet.snap(one);
        // Returns to the list, where the next heading is looked up.
        sheet.back();
    }
});

const Page hiddenScreens(
    "hiddenScreens",
    [](Sheet& sheet) {
        gotoExperiments(nav().showing());
        const auto start = [&](const char* heading) {
            const ui::Rect row = sheet.find(heading).value();
            sheet.tapAt({row.x + 20, row.y + 35});
            sheet.advance(500);
            sheet.snap(heading);
        };
        // There is no step back between these taps, so each heading has to be reachable from the
        // screen the previous tap left.
        for (const char* one : {"Screens Without A Door", "Banner", "Full-Page Advert"}) start(one);
        sheet.tap("#CLOSE_PAGE");
        sheet.advance(500);
        start("Category Choice");
    },
    480, examples);

const Page academy("academy",
                   [](Sheet&) { nav().go(route::SceneAcademy{.archerUUID = db().currentUserUUID}); });
const Page academyWithVideos(
    "academyWithVideos", [](Sheet&) { nav().go(route::SceneAcademy{.archerUUID = db().currentUserUUID}); },
    480, examples);

}  // namespace
