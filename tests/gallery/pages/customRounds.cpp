/*
 * Walks through making a custom target round, from choosing it to finding it among the user's own,
 * with a picture at each step.
 */
#include "gallery/Sheet.h"
#include "rounds/choice/chooseRound.h"

namespace {

const Page wizard("customTargetRound", [](Sheet& sheet) {
    chooseRound(nav().showing(), XEnumCategoryType::TARGET,
                {db().currentUserUUID, [](const Uuid&, const RoundOptions&) {}});
    sheet.settle();
    const auto snapAfter = [&](std::initializer_list<std::string> controls, const std::string& step) {
        sheet.press(controls);
        sheet.snap(step);
    };
    snapAfter({"#CUSTOM"}, "start");
    snapAfter({"#TARGETSIZE"}, "faceGroups");
    // Cancel first leaves what the previous step opened; only then can the arrow move the wizard
    // on.
    snapAfter({tr("cancel"), "#ARROW_RIGHT"}, "distance");
    snapAfter({"#ARROW_RIGHT"}, "review");
    snapAfter({"#NAME"}, "name");
    snapAfter({tr("cancel"), tr("finish")}, "finish");
    snapAfter({tr("cancel"), "#SELECT_ROUND", tr("sceneRoundsTargetDispatchMyCustom")}, "own");
});

}  // namespace
