/*
 * Plays through the choice of a round, from the first dialog to the options handed to the caller.
 * RoundChoice opens the dialog, or a single page of it, and collects each answer as a round type
 * with its options. Several tests build a real round from such an answer to see that the options
 * take effect. What was confirmed is stored in the settings and comes back at the next open, so
 * the order of opening, confirming and leaving matters in most tests. OwnRoundType adds a list
 * with a round type that the archer may rename or delete.
 */
#include "rounds/choice/chooseRound.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"

#include <gmock/gmock.h>

#include "base/storage/Store.h"
#include "base/tr.h"
#include "data/constants/roundConstants.h"
#include "data/settings/keys.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "rounds/choice/options/OverlayRoundTypeOptions.h"
#include "rounds/choice/options/XDConfigPracticeRound.h"
#include "rounds/choice/options/XDisplayRoundTypeOptions.h"
#include "rounds/choice/types/RoundList.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

using rounds::RoundList;
using namespace databaseConstants;
using enum XEnumCategoryType;
using testing::Contains;
using testing::IsEmpty;

namespace {

constexpr rounds::Offer everything{true, true, true, true};
// The text under which the list shows roundTypeFitaIndoor18m40cm. The two name different sizes, so
// go by the id when looking for the type.
constexpr char indoor[] = "FITA 18 Meter, 60 cm Face";

class RoundChoice : public testing::Test, public OnScreen {
protected:
    // With allowsAll false, the dialog offers neither practice nor the list of recent rounds.
    void open(XEnumCategoryType category = TARGET, bool allowsAll = true) {
        const auto chosen = [this](const Uuid& type, const RoundOptions& options) {
            answers.push_back({type, options});
        };
        chooseRound(nav().showing(), category, {db().currentUserUUID, chosen, allowsAll, allowsAll});
        advance(500);
    }
    // Taps a quarter of the width from the right edge to go up, or from the left edge to go down.
    // A stepper that is not on the screen makes value() throw, which fails the test.
    void step(const std::string& stepper, int direction) {
        const ui::Rect at = find(stepper).value();
        tapAt({at.x + at.w * (direction > 0 ? .75 : .25), at.y + at.h / 2});
        advance(600);
    }

    // Builds a round in a new event from the given options. Tests use it to check what an answer
    // leads to, and also to fill the list of recent rounds.
    static Ptr<XLogicRound> shoot(const Uuid& type, const RoundOptions& options = {},
                                  XEnumCategoryType category = TARGET) {
        const auto event = XLogicEvent::createEvent({category, db().currentUserUUID});
        return utilsEvent::buildNewRound(*event, XLogicRoundType::fetchRoundType(type), options);
    }
    // Shows the options page alone, without the dialogs before it, starting from what
    // roundOptionsFor makes of the type and the earlier options.
    Ptr<XDisplayRoundTypeOptions> showPage(const Uuid& typeUUID, const RoundOptions& earlier = {}) {
        const auto type = XLogicRoundType::fetchRoundType(typeUUID);
        return show<XDisplayRoundTypeOptions>({300, type, roundOptionsFor(*type, earlier), true, everything});
    }
    static std::string nameOf(const Uuid& type) {
        return XLogicRoundType::fetchRoundType(type)->getDisplayString();
    }

    struct Answer {
        Uuid type;
        RoundOptions options;
    };
    std::vector<Answer> answers;
};

TEST_F(RoundChoice, OkStartsOnePracticeSessionHoweverOftenItIsTapped) {
    open();
    tap("OK", 2);
    advance(500);
    ASSERT_EQ(answers.size(), 1);
    EXPECT_FALSE(nav().isPopupOpen());
    const auto set = shoot(answers[0].type, answers[0].options)->endSets().at(0);
    EXPECT_EQ(set->faceUUID, faceFita40_UUID);
    EXPECT_EQ(set->distanceUUID, distance18M_UUID);
}

TEST_F(RoundChoice, PracticeRemembersOnlyWhatWasConfirmed) {
    open();
    // Leaving with back must drop both the toggle and the advanced mode, so the next open does not
    // show #numbered.
    press({"#Advanced", "#numbered"});
    back();
    open();
    EXPECT_FALSE(find("#numbered"));
    // The OK at the end closes the dialog of styles. The session itself is confirmed after the
    // pause.
    press({"#Advanced", "#insideOut", "#SCORINGSTYLE", "Imperial", "OK"});
    pause();
    press({"OK"});
    open();
    press({"OK"});
    ASSERT_EQ(answers.size(), 2);
    EXPECT_EQ(answers[1].options, answers[0].options);
    EXPECT_TRUE(answers[1].options.useInsideOut && !answers[1].options.numberedArrows);
    EXPECT_NE(answers[1].options.scoringStyleUUID, scoreStyleZeroToTenXUUID);

    open();
    // Two presses return to the same mode, but inside out is lost on the way.
    press({"#Advanced", "#Advanced", "OK"});
    EXPECT_FALSE(answers.at(2).options.useInsideOut);
}

TEST_F(RoundChoice, PracticeTakesTheStyleOfAnotherKindOfFace) {
    // This face has a single scoring style, so the button for styles answers with a message and
    // opens no choice.
    settings().set("xdConfigPracticeRound_options", RoundOptions{.faceUUID = faceWorcester16_UUID}.toJson());
    open();
    press({"#SCORINGSTYLE"});
    EXPECT_TRUE(find(tr("globalOnlyOneScoringStyle")));
    advance(5000);
    press({"#DISTANCE"});
    back();
    press({"#TARGETSIZE"});
    // The list opens at the stored face. Dragging downwards brings back its earlier rows until the
    // wanted heading is in view, with 20 swipes as the limit so that a missing heading cannot hang
    // the test.
    for (int swipes = 0; swipes < 20 && !find("WA Full Face"); ++swipes)
        drag({160, 80}, {160, 350}), advance(2000);
    press({"WA 40 cm", "OK", "OK"});
    ASSERT_EQ(answers.size(), 1);
    EXPECT_EQ(answers[0].options.faceUUID, faceFita40_UUID);
    // The stored face had another style, so the new face must bring its own along.
    EXPECT_EQ(answers[0].options.scoringStyleUUID, scoreStyleZeroToTenXUUID);
}

TEST_F(RoundChoice, PracticeAsksAlsoByTheWordsOfARowAndOpensOnItsFace) {
    // The last face in the order lies far from the first rows. If the list opens at it, the
    // heading WA Full Face is out of view.
    const auto last = XLogicFace::fetchAllFacesSorted().back();
    settings().set("xdConfigPracticeRound_options", RoundOptions{.faceUUID = last->uuid}.toJson());
    open();
    // A double tap must open one dialog and not two: a single back closes it below.
    tap(last->getDisplayString(), 2);
    advance(600);
    EXPECT_TRUE(find("Choose a face") && find(last->fetchFaceTypeNameString()));
    EXPECT_FALSE(find("WA Full Face"));
    back();
    EXPECT_FALSE(find("Choose a face"));
}

TEST_F(RoundChoice, PracticeShowsItsSecondsWhileTheTimerIsOn) {
    settings().set("xdConfigPracticeRound_options",
                   RoundOptions{.useTimer = true, .secondsPerEnd = 3590, .isAdvanced = true}.toJson());
    const auto panel = show<XDConfigPracticeRound>({268, everything});
    // The first step goes from 3590 to 3600, which is the limit, so the second changes nothing.
    step("#SECONDS", +1);
    step("#SECONDS", +1);
    EXPECT_TRUE(find("3600 seconds per end"));
    // Metrics switch the timer off, which takes the seconds away, and switch the numbers on.
    press({"#metrics"});
    EXPECT_FALSE(find("#SECONDS"));
    EXPECT_TRUE(find("Numbered") && panel->getOptions().useShotMetrics);
}

TEST_F(RoundChoice, ARoundOfTheCatalogueIsBuiltAsItWasAdjusted) {
    open();
    press({"#SELECT_ROUND", indoor});
    EXPECT_TRUE(find(XLogicRoundType::fetchRoundType(roundTypeFitaIndoor18m40cm)->getDescriptionString()));
    pause();
    // The row is already selected, so pressing it again opens its options.
    press({indoor, "#numbered"});
    EXPECT_FALSE(nav().isPopupOpen());
    pause();
    // The set has 60 arrows in ends of 3. One step up makes ends of 4, so 15 ends are expected
    // below.
    step("#ARROWS", +1);
    tap("#SUBMIT", 2);
    advance(500);

    ASSERT_EQ(answers.size(), 1);
    const auto set = shoot(answers[0].type, answers[0].options)->endSets().at(0);
    EXPECT_EQ(set->shotsPerEnd, 4);
    EXPECT_EQ(set->endsInSet, 15);
    EXPECT_TRUE(set->numberedArrows);
}

TEST_F(RoundChoice, BackFromTheOptionsLeadsToTheListAndStoresNothing) {
    // Without a round shot before, the list behind #CLONE would be empty.
    shoot(roundTypeFitaIndoor18m40cm);
    pause();
    for (const char* list : {"#SELECT_ROUND", "#CLONE"}) {
        open();
        press({list, indoor, "OK", "#numbered"});
        back();
        EXPECT_TRUE(nav().isPopupOpen()) << list;
        EXPECT_THAT(answers, IsEmpty());
        // The toggle was pressed but not submitted, so nothing may be remembered for this type.
        EXPECT_EQ(rememberedOptions(roundTypeFitaIndoor18m40cm), std::nullopt);
        press("OK");  // the same round is still selected
        EXPECT_TRUE(find("#SUBMIT")) << list;
        // One back leaves the options and the next leaves the list, which closes the dialog.
        back();
        back();
        EXPECT_FALSE(nav().isPopupOpen());
    }
}

TEST_F(RoundChoice, ALongNameOfARoundCanBeRead) {
    const auto type = shooting::saveCourse(1);
    // 64 wide letters without a space give the text no place to break.
    type->name = std::string(64, 'W');
    type->save();
    showPage(type->uuid);
    EXPECT_THAT(flaws(), IsEmpty());
}

TEST_F(RoundChoice, AnotherCategoryForgetsTheSelectionAndIsRemembered) {
    open();
    // Changing the category clears the selected row, so OK has nothing to confirm and is refused.
    press({"#SELECT_ROUND", indoor, "Metric", "OK"});
    EXPECT_TRUE(shows("Please make a selection."));
    EXPECT_EQ(sounds().back(), "badMove");
    back();
    open();
    EXPECT_TRUE(find("Half Metric I"));
    back();

    // The stored indexes disagree, and 99 is far out of range. The dialog must still open on a
    // list with rounds in it.
    settings().set("fieldRoundsIndex", 99);
    settings().set("XDBlockingSelectRoundTypeField_currentState", {{"currentChoiceIndex", 3}});
    open(FIELD, false);
    EXPECT_TRUE(find("NFAS Big Game 36"));
    EXPECT_FALSE(find("#PRACTICE") || find("#CLONE"));
}

TEST_F(RoundChoice, TheSingleListStartsFromTheLastOptionsWhichOutlastTheModeSwitch) {
    const std::string name = nameOf(roundTypeUUID_practice36At18M);
    const std::string mode = '#' + tr("sceneOverlaySelectSimpleRound_summaryAdvancedMode");
    open();
    // The first press on the name selects the row and the second opens its options. Submitting
    // stores them for this round type.
    press({"#QEL36", name, name, "#numbered", "#SUBMIT"});
    open();
    // #QEL36 is not pressed this time, because the dialog opens on the list used last. The simple
    // mode hides the toggles and must keep what they were set to.
    press({name, "OK", "#insideOut", mode});
    EXPECT_FALSE(find("#numbered") || find("#ARROWS"));
    press({"#SUBMIT"});
    ASSERT_EQ(answers.size(), 2);
    EXPECT_TRUE(answers[1].options.numberedArrows && answers[1].options.useInsideOut);
    EXPECT_EQ(settings().get("useAdvancedModeForRoundConfig"), false);
}

TEST_F(RoundChoice, AMatchGoesWithoutNumbersAndLeavesThemToTheNextRound) {
    const std::string name = nameOf(roundTypeUUID_practice36At18M);
    open();
    press({"#QEL36", name, name, "#numbered", "#SUBMIT"});
    chooseRoundOfMatch(nav().showing(), TARGET, db().currentUserUUID,
                       [this](const Uuid& type, const RoundOptions& options) {
                           answers.push_back({type, options});
                       });
    settle();
    press({"#QEL36", name, name});
    EXPECT_FALSE(find("#numbered"));
    press("#SUBMIT");
    EXPECT_FALSE(answers.at(1).options.numberedArrows);
    // The match was submitted without numbers, yet the stored options must keep them for the next
    // ordinary round.
    EXPECT_TRUE(rememberedOptions(roundTypeUUID_practice36At18M)->numberedArrows);
}

TEST_F(RoundChoice, ShowingLessLosesNothingThatWasChosen) {
    const std::string mode = '#' + tr("sceneOverlaySelectSimpleRound_summaryAdvancedMode");
    open();
    press({"#SELECT_ROUND", indoor, "OK", "#SCORINGSTYLE", "Inner 10 Only", "OK", "#TARGETFACE",
           "Vegas 60 cm 3-Spot", "OK"});
    step("#ARROWS", +1);
    // Into the simple mode and back again: style, face and arrows must come through both switches.
    press({mode, mode, "#SUBMIT"});
    const RoundOptions& options = answers.at(0).options;
    const SetOptions& set = options.endSetOptions.at(roundSetFitaIndoor18m40cm);
    EXPECT_EQ(options.scoringStyleUUID, scoreStyleZeroToInner10UUID);
    EXPECT_EQ(XLogicFace::fetchFace(*set.faceUUID)->getDisplayString(), "Vegas 60 cm 3-Spot");
    EXPECT_EQ(set.shotsPerEnd, 4);
}

TEST_F(RoundChoice, RecentRoundsAreOfferedAgainAsTheyWereShot) {
    // Four rounds are shot with different options, so that each row of the recent list can be told
    // apart by what it brings back.
    const Uuid custom =
        XLogicRoundType::fetchRoundTypesGivenCategories({roundCategoryCustomTarget}).front()->uuid;
    shoot(genericRoundTypeUUID,
          {.numberedArrows = true, .faceUUID = faceWorcester16_UUID, .distanceUUID = distance18M_UUID});
    shoot(roundTypeFitaIndoor18m40cm,
          {.scoringStyleUUID = scoreStyleZeroToInner10UUID,
           .endSetOptions = {{roundSetFitaIndoor18m40cm, {.shotsPerEnd = 6, .endsInSet = 10}}}});
    shoot(roundTypeUUID_WA70EliminationRound, {.matchOpponentType = XEnumMatchOpponentType::ELITE});
    shoot(custom);
    pause();

    open();
    press({"#CLONE"});
    EXPECT_TRUE(find(nameOf(custom)));
    EXPECT_TRUE(find("Elimination"));
    press({"Practice Session", "OK"});
    ASSERT_EQ(answers.size(), 1);
    const auto set = shoot(answers[0].type, answers[0].options)->endSets().at(0);
    EXPECT_EQ(set->faceUUID, faceWorcester16_UUID);
    EXPECT_TRUE(set->numberedArrows);

    open();
    // The ends of 6 are those of the round that was shot. The round type itself has ends of 3.
    press({indoor, "OK", "#SUBMIT"});
    EXPECT_EQ(answers.at(1).options.endSetOptions.at(roundSetFitaIndoor18m40cm).shotsPerEnd, 6);
    EXPECT_EQ(answers.at(1).options.scoringStyleUUID, scoreStyleZeroToInner10UUID);

    open();
    press({"Elimination", "OK", "#SUBMIT"});
    EXPECT_EQ(answers.at(2).options.matchOpponentType, XEnumMatchOpponentType::ELITE);

    // The four rounds were shot as target rounds, so the field list is empty and its OK is
    // refused.
    open(FIELD);
    press({"#CLONE", "OK"});
    EXPECT_TRUE(find(tr("overlaySelectRoundType_noRecentRounds")));
    EXPECT_EQ(sounds().back(), "badMove");
}

TEST_F(RoundChoice, EveryRoundTypeOpensItsOptionsAndKeepsItsArrows) {
    for (const Uuid& uuid : db().all<Uuid>("SELECT uuid FROM roundType")) {
        const auto type = XLogicRoundType::fetchRoundType(uuid);
        if (type->isPracticeSession()) continue;
        // Taken as a copy, since the page is purged on the next line, before the next type shows
        // its own.
        const RoundOptions options = showPage(uuid)->roundOptions();
        page->purgeContainedItems();
        for (const auto& set : type->roundSets) {
            const SetOptions& chosen = options.endSetOptions.at(set->uuid);
            EXPECT_TRUE(chosen.shotsPerEnd == set->shotsPerEnd && chosen.endsInSet == set->endsInSet)
                << type->name;
        }
    }
}

TEST_F(RoundChoice, AStyleWithoutInsideOutRefusesIt) {
    const auto& styles = XLogicFaceGroup::fetchFaceGroup(faceGroupNfaaIndoorUUID)->scoringStyles;
    // Looks up one style that allows inside out and one that does not, instead of relying on their
    // order in the group.
    const auto plain = std::ranges::find(styles, false, &XLogicScoringStyle::canInsideOut),
               able = std::ranges::find(styles, true, &XLogicScoringStyle::canInsideOut);
    ASSERT_TRUE(plain != styles.end() && able != styles.end());
    const auto options = showPage(roundTypeUUID_nfaaIndoor420Round);
    press({"#SCORINGSTYLE", (*able)->getDisplayString(), "OK", "#insideOut"});
    EXPECT_TRUE(options->roundOptions().useInsideOut);
    advance(5000);
    press({"#SCORINGSTYLE", (*plain)->getDisplayString()});
    back();  // leaves the dialog open
    press({"OK"});
    // Taking a style without inside out must switch the option off by itself. Pressing the toggle
    // afterwards gives a message and changes nothing.
    EXPECT_FALSE(options->roundOptions().useInsideOut);
    press({"#insideOut"});
    EXPECT_TRUE(find(tr("insideOutNotAllowed")) && find("Outside in"));
    EXPECT_FALSE(options->roundOptions().useInsideOut);
}

TEST_F(RoundChoice, ASetTakesAnEquivalentFaceAndItsOwnTime) {
    const auto options = showPage(roundTypeFitaIndoor18m40cm);
    // A reference into the options of the page, so the checks below see each change without
    // fetching it again.
    const SetOptions& set = options->roundOptions().endSetOptions.at(roundSetFitaIndoor18m40cm);
    const auto other =
        XLogicFace::fetchFacesInEquivalencyGroup(XLogicFace::fetchFace(*set.faceUUID)->equivalencyGroup)
            .back();
    const int seconds = set.secondsPerEnd.value();
    EXPECT_FALSE(find("#SECONDS"));
    press({"#TARGETFACE", other->getDisplayString(), "OK", "#timer"});
    advance(5000);
    step("#SECONDS", -1);
    EXPECT_EQ(set.faceUUID, other->uuid);
    EXPECT_EQ(set.secondsPerEnd, seconds - 10);

    // From 3 arrows the steps lead to 2 and then to 1, with 60 ends. The third step finds nothing
    // lower and is refused.
    for (int i = 0; i < 3; ++i) step("#ARROWS", -1);
    EXPECT_EQ(sounds().back(), "badMove");
    EXPECT_EQ(set.endsInSet, 60);
}

TEST_F(RoundChoice, ASetIsCalledAfterWhatWasChosenForIt) {
    const auto options = showPage(roundTypeFitaIndoor18m40cm);
    press({"#TARGETFACE", "Vegas 60 cm 3-Spot", "OK"});
    step("#ARROWS", +1);
    // The heading follows the chosen arrows and no longer names the old face. The round built
    // below gives the same words and adds the new face.
    EXPECT_THAT(texts(), Contains("Ends of 4 at 18 Meters"));
    EXPECT_FALSE(find("Meters, WA 60 cm"));
    EXPECT_EQ(shoot(roundTypeFitaIndoor18m40cm, options->roundOptions())->endSets().at(0)->getDisplayString(),
              "Ends of 4 at 18 Meters, Vegas 60 cm 3-Spot");
}

TEST_F(RoundChoice, TheOpponentIsRemembered) {
    const auto options = showPage(roundTypeUUID_WA70EliminationRound);
    press({"#VERSUS", getDisplayString(XEnumMatchOpponentType::ELITE), "OK"});
    EXPECT_EQ(options->roundOptions().matchOpponentType, XEnumMatchOpponentType::ELITE);
    // The choice goes into the settings at once, without the page being submitted.
    EXPECT_EQ(keys::lastMatchOpponentStyle.get(), XEnumMatchOpponentType::ELITE);
}

TEST_F(RoundChoice, ADialogGoesWithItsPage) {
    showPage(roundTypeFitaIndoor18m40cm);
    press({"#SCORINGSTYLE"});
    EXPECT_TRUE(nav().isPopupOpen());
    // The dialog lies above the page, so it has to be closed explicitly when the page goes.
    page->purgeContainedItems();
    EXPECT_FALSE(nav().isPopupOpen());
}

// Starts with a list of two round types: Garden, which belongs to the archer, and one from the
// catalogue that cannot be deleted. Choosing from this list gives an answer with empty options.
class OwnRoundType : public RoundChoice {
protected:
    OwnRoundType() {
        const auto type = create<XLogicRoundType>();
        type->name = "Garden";
        type->roundCategoryUUID = roundCategoryCustomTarget;
        type->faceGroupUUID = faceGroupFitaUUID;
        type->saveAsNewRoundType();
        own = type->uuid;
        settings().set("XDPickerItemRoundType", "open");  // its tray
        list = show<RoundList>({{300, 300}, [this](const Uuid& uuid) { answers.push_back({uuid, {}}); }});
        list->showRoundTypes({type, XLogicRoundType::fetchRoundType(roundTypeFitaIndoor18m40cm)});
        advance(500);
    }
    void rename(const std::string& name) {
        const ui::Rect label = find(tr("name")).value();
        tapAt({270, label.y + label.h + 15});
        // The names typed here have at most 9 characters, so 20 deletions leave the field empty.
        for (int i = 0; i < 20; ++i) key("delete");
        type(name);
        press({"OK"});
    }

    Uuid own;
    Ptr<RoundList> list;
};

TEST_F(OwnRoundType, TakesOnlyANameThatIsFree) {
    press({"Garden", "#EDIT"});
    // A blank name is refused, and so is one that differs from an existing name in case alone.
    // GARDEN passes later, because the type's own name does not count as taken.
    for (const std::string name : {" ", "vegas 300"}) {
        rename(name);
        ASSERT_TRUE(alert()) << name;
        answer("OK");
        advance(1000);  // the dialog's button ignores a quick second tap
    }
    rename("GARDEN");
    EXPECT_EQ(nameOf(own), "GARDEN");
    EXPECT_THAT(texts(), Contains("GARDEN"));
}

TEST_F(OwnRoundType, KeepsItsWordsClearOfTheTray) {
    settings().set("XDPickerItemRoundType", "closed");
    const auto type = XLogicRoundType::fetchRoundType(own);
    type->name = "Every Tuesday evening behind the old barn";
    type->description =
        "Six ends on the small face, then six on the large one, whatever the wind and the rain are doing to "
        "us.";
    list->showRoundTypes({type});
    advance(500);
    // Selecting the row shows its description, here long enough to run into the tray if no room
    // were kept for it.
    press(type->name);
    EXPECT_TRUE(find("Six ends"));
    EXPECT_THAT(flaws(), IsEmpty());
}

TEST_F(OwnRoundType, CannotBeChosenOnceItIsDeleted) {
    press({indoor});
    EXPECT_FALSE(find("#DELETE"));
    press({"Garden", "#DELETE"});
    EXPECT_FALSE(find("Garden") || XLogicRoundType::fetchRoundTypeIfExists(own));
    // The deleted type was the selected one. The list has to drop that selection, or it would
    // answer with an id that no longer exists.
    list->chooseSelected();
    advance(100);
    EXPECT_THAT(answers, IsEmpty());
    EXPECT_EQ(sounds().back(), "badMove");
}

}  // namespace
