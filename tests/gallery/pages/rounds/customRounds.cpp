/*
 * Follows a custom target round from the first step of the wizard to its deletion. The first half
 * finishes a round under its default name, and the second opens the chooser again to find, rename
 * and delete it.
 */
#include "data/XLogicDatabase.h"
#include "gallery/Sheet.h"
#include "rounds/choice/chooseRound.h"

namespace {

const Page wizard("customTargetRound", [](Sheet& sheet) {
    const auto open = [&] {
        chooseRound(nav().showing(), XEnumCategoryType::TARGET,
                    {db().currentUserUUID, [](const Uuid&, const RoundOptions&) {}});
        sheet.settle();
    };
    const auto snapAfter = [&](std::initializer_list<std::string> controls, const std::string& step) {
        sheet.press(controls);
        sheet.snap(step);
    };
    const std::string cancel = tr("cancel");
    open();
    snapAfter({"#CUSTOM"}, "start");
    snapAfter({"#TARGETSIZE"}, "faceGroups");
    // Cancel closes the face groups first, since the arrow belongs to the wizard beneath them.
    snapAfter({cancel, "#ARROW_RIGHT"}, "distance");
    snapAfter({"#ARROW_RIGHT"}, "review");
    snapAfter({"#NAME"}, "name");
    snapAfter({cancel, tr("finish")}, "finish");
    if (edition() == Edition::Archer) sheet.press(tr("ok"));  // a coach is not asked how to shoot

    open();
    // The name is rebuilt from the same texts with number 1, so it matches only if this is the
    // first custom round.
    const std::string name = tr("numberedName", tr("sceneCreateCustomRoundDefaultName"), 1);
    snapAfter({"#SELECT_ROUND", tr("sceneRoundsTargetDispatchMyCustom"), name, "#TRAY"}, "own");
    snapAfter({"#EDIT"}, "rename");
    snapAfter({cancel, "#TRAY", "#DELETE"}, "deleted");
});

}  // namespace
