/*
 * Sets up the pop-up for target rounds, with a catalogue, a single list, practice, recent rounds
 * and a wizard for a new round. The question decides which of these are present, and the base
 * class builds each layer when it first shows.
 */
#include "rounds/choice/types/XDBlockingSelectRoundTypeTarget.h"

#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "rounds/custom/XDWidgetCustomRoundTarget.h"

using rounds::RoundQuestion;
using namespace databaseConstants;

namespace {

// Uses the width of the room and leaves its height aside. The wizard calls handOver with the
// finished type and options, which closes the pop-up without the options overlay.
Ptr<XD> makeWizard(ui::Size room, std::function<void(const Uuid&, const RoundOptions&)> handOver) {
    return std::make_shared<XDWidgetCustomRoundTarget>(
        XDWidgetCustomRoundTarget::Options{.maxWidth = room.w, .callback = std::move(handOver)});
}

}  // namespace

// Elimination and custom rounds drop out of the catalogue if the question forbids them, and later
// categories then move up one position.
XDBlockingSelectRoundTypeTarget::XDBlockingSelectRoundTypeTarget(const RoundQuestion& question, ui::Size room)
    : XDBlockingSelectRoundType(question, room) {
    // clang-format off
    const std::vector<CategoryChoice> categories = {
        {tr("sceneRoundsTargetDispatchIndoor"),      {roundCategoryIndoor}},
        {tr("overlaySelectRoundType_waElimination"), {roundCategoryWAElimination}, question.allowElimination},
        {tr("sceneRoundsTargetDispatchFita"),        {roundCategoryFita}},
        {tr("sceneRoundsTargetDispatchImperial"),    {roundCategoryImperial}},
        {tr("sceneRoundsTargetDispatchMetric"),      {roundCategoryMetric}},
        {tr("sceneRoundsTargetDispatchAussie"),      {roundCategoryAussie}},
        {tr("sceneRoundsTargetDispatchNfaa"),        {roundCategoryNfaaTarget}},
        {tr("sceneRoundsTargetDispatchOther"),       {roundCategoryOtherTarget}},
        {tr("sceneRoundsTargetDispatchMyCustom"),    {roundCategoryCustomTarget},  question.allowCustom},
    };
    const auto practice  = [this] { return buildPracticeLayer(); };
    const auto catalogue = [this, categories] { return buildRoundLayer(categories, "targetRoundsIndex"); };
    // One category needs no column, so its rounds fill the whole width.
    const auto training  = [this] { return buildSingleList({roundCategoryPracticeMetricUUID}); };
    const auto recent    = [this] { return buildCloneLayer(XEnumCategoryType::TARGET); };
    const auto wizard    = [this] { return buildCustomLayer(&makeWizard); };
    // allowCustom governs both this wizard and the custom category above. Without it at most four
    // buttons remain, so a remembered 5 falls back to the first.
    addChoices("XDBlockingSelectRoundTypeTarget", {
        {"PRACTICE",     tr("practice"),    practice, question.allowPractice},
        {"SELECT_ROUND", tr("roundTypes"),  catalogue},
        {"QEL36",        tr("qel36"),       training},
        {"CLONE",        tr("cloneRecent"), recent,   question.allowCloning},
        {"CUSTOM",       tr("newCustom"),   wizard,   question.allowCustom},
    });
    // clang-format on
}
