/*
 * Pictures the list of experiments and four of its screens, and opens the academy with and without
 * the examples.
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
        // The label must be on the sheet: value() throws when nothing was found, which is better
        // than tapping in the wrong place.
        const ui::Rect row = sheet.find(one).value();
        sheet.tapAt({row.x + 20, row.y + 40});
        sheet.settle();
        sheet.snap(one);
        // Back to the list, where the next label is looked up.
        sheet.back();
    }
});

const Page academy("academy",
                   [](Sheet&) { nav().go(route::SceneAcademy{.archerUUID = db().currentUserUUID}); });
const Page academyWithVideos(
    "academyWithVideos", [](Sheet&) { nav().go(route::SceneAcademy{.archerUUID = db().currentUserUUID}); },
    480, examples);

}  // namespace
