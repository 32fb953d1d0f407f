/*
 * Sets up the pop-up for field rounds: practice, a catalogue by category, and recent rounds to
 * repeat. The constructor only describes the buttons; the base class runs a builder when its layer
 * first shows.
 */
#include "rounds/choice/types/XDBlockingSelectRoundTypeField.h"

#include "base/tr.h"
#include "data/constants/databaseConstants.h"

using rounds::RoundQuestion;
using namespace databaseConstants;

// A category may gather several database categories, as the first three do. Their order matters
// beyond the display, because the position chosen last is stored as a number.
XDBlockingSelectRoundTypeField::XDBlockingSelectRoundTypeField(const RoundQuestion& question, ui::Size room)
    : XDBlockingSelectRoundType(question, room) {
    // clang-format off
    const std::vector<CategoryChoice> categories = {
        {tr("sceneRoundsFieldDispatchAdult"),       {roundCategoryNfaaFieldAdult, roundCategoryNfaaAnimalAdult}},
        {tr("sceneRoundsFieldDispatchYouth"),       {roundCategoryNfaaFieldYouth, roundCategoryNfaaAnimalYouth}},
        {tr("sceneRoundsFieldDispatchCub"),         {roundCategoryNfaaFieldCub,   roundCategoryNfaaAnimalCub}},
        {tr("sceneRoundsFieldDispatchIndoor"),      {roundCategoryNfaaFieldIndoor}},
        {tr("sceneRoundsFieldDispatchRedPegs"),     {roundCategoryFitaFieldRedPegs}},
        {tr("sceneRoundsFieldDispatchBluePegs"),    {roundCategoryFitaFieldBluePegs}},
        {tr("sceneRoundsFieldDispatchYellowPegs"),  {roundCategoryFitaFieldYellowPegs}},
        {tr("sceneRoundsFieldDispatch_NFASRounds"), {roundCategoryNFASField}},
    };
    const auto practice  = [this] { return buildPracticeLayer(); };
    // The categories are copied into the builder, which may run after the constructor has
    // returned.
    const auto catalogue = [this, categories] { return buildRoundLayer(categories, "fieldRoundsIndex"); };
    const auto recent    = [this] { return buildCloneLayer(XEnumCategoryType::FIELD); };
    // The catalogue is always present, so the row is never empty. Without practice it moves from
    // position 2 to 1.
    addChoices("XDBlockingSelectRoundTypeField", {
        {"PRACTICE",     tr("practice"),    practice, question.allowPractice},
        {"SELECT_ROUND", tr("roundTypes"),  catalogue},
        {"CLONE",        tr("cloneRecent"), recent,   question.allowCloning},
    });
    // clang-format on
}
