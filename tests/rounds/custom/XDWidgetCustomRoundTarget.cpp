/*
 * Checks custom target rounds at two levels. TargetDraftRun works on a TargetDraft alone, where
 * fillRoundSets matches the sets to endSetCount and openRoundSet starts a set from the one before.
 * CustomTargetRound presses its way through the wizard as reached from chooseRound, collects the
 * type and options handed back in answers and reads the stored round type by its uuid. The last
 * test saves a draft for each face group and shoots it.
 */
#include "rounds/custom/XDWidgetCustomRoundTarget.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/utilsEvent.h"

#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/constants/roundConstants.h"
#include "data/settings/keys.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "rounds/choice/chooseRound.h"
#include "support/DatabaseRun.h"
#include "support/OnScreen.h"
#include "support/Scoring.h"
#include "support/samples/journalEntries.h"

using entries::step;
using rounds::TargetDraft;
using namespace databaseConstants;
using testing::IsEmpty;

namespace {

class TargetDraftRun : public testing::Test, public DatabaseRun {
protected:
    TargetDraftRun() { draft.useFaceGroup(*XLogicFaceGroup::fetchFaceGroup(faceGroupFitaUUID)); }
    // Distances count from 1 here and from 0 in the draft. Opening comes before the access because
    // it is what copies the previous set's values into one not yet entered.
    TargetDraft::RoundSet& enter(int distance) {
        draft.openRoundSet(distance - 1);
        return draft.roundSets.at(distance - 1);
    }
    TargetDraft draft;
};

TEST_F(TargetDraftRun, ADistanceBeginsLikeTheOneBeforeItAndThenKeepsItsOwn) {
    draft.endSetCount = 3;
    draft.fillRoundSets();
    enter(1).shotsPerEnd = 3;
    EXPECT_EQ(enter(2).shotsPerEnd, 3);
    enter(1).shotsPerEnd = 4;
    EXPECT_EQ(enter(2).shotsPerEnd, 3);

    // Going down to one set discards the second, values and all. After growing back it holds the
    // default 6 until it is entered, when it takes the 4 from the first.
    draft.endSetCount = 1;
    draft.fillRoundSets();
    draft.endSetCount = 2;
    draft.fillRoundSets();
    EXPECT_EQ(draft.roundSets[1].shotsPerEnd, 6) << "it was dropped";
    EXPECT_EQ(enter(2).shotsPerEnd, 4);
}

TEST_F(TargetDraftRun, AnotherKindOfFaceKeepsOnlyTheNumbers) {
    draft.fillRoundSets();
    // A set that was entered survives another fill. Changing the face group then replaces its face
    // and distance with ones of the new group, while the 7 ends stay.
    enter(1) = {
        .faceUUID = faceFita40_UUID, .distanceUUID = distance18M_UUID, .shotsPerEnd = 5, .endsInSet = 7};
    draft.fillRoundSets();
    EXPECT_EQ(draft.roundSets[0].faceUUID, faceFita40_UUID);

    const auto field = XLogicFaceGroup::fetchFaceGroup(faceGroupFitaFieldUUID);
    draft.useFaceGroup(*field);
    draft.fillRoundSets();
    EXPECT_EQ(XLogicFace::fetchFace(draft.roundSets[0].faceUUID)->faceGroup, field);
    EXPECT_EQ(draft.roundSets[0].distanceUUID, field->getDefaultDistance()->uuid);
    EXPECT_EQ(draft.roundSets[0].endsInSet, 7);
}

class CustomTargetRound : public testing::Test, public OnScreen {
protected:
    using OnScreen::OnScreen;
    // Goes the way of an archer, through the round chooser, and leaves the test on the wizard's
    // first page. The callback fills answers when the wizard finishes.
    void open() {
        const auto chosen = [this](const Uuid& type, const RoundOptions& options) {
            answers.push_back({type, options});
        };
        chooseRound(nav().showing(), XEnumCategoryType::TARGET, {db().currentUserUUID, chosen});
        settle();
        press("#CUSTOM");
    }

    struct Answer {
        Uuid type;
        RoundOptions options;
    };
    std::vector<Answer> answers;
};

TEST_F(CustomTargetRound, HandsOverWhatWasChosen) {
    open();
    press("#TARGETSIZE");
    // The entry may lie below the visible part of the list, hence up to nine swipes. The comma
    // keeps settle inside the loop, so that each find sees a list at rest.
    for (int swipes = 0; swipes < 9 && !find("WA Field"); ++swipes) drag({160, 300}, {160, 150}), settle();
    press({"WA Field", "OK", "#ARROW_RIGHT"});
    // From 6 arrows two steps down leave 4, and 100 steps up in ends stop at 80. The time takes 23
    // steps down to its lowest, 10 seconds, without a complaint; the 24th has to sound badMove.
    step(*this, -2, "#ARROWS");
    step(*this, 100, "#ENDS");
    step(*this, -23, "#SECONDS");
    EXPECT_THAT(sounds(), testing::Not(testing::Contains("badMove")));
    step(*this, -1, "#SECONDS");
    EXPECT_EQ(sounds().back(), "badMove");
    press({"#ARROW_RIGHT", "Finish", "#numbered", "#timer", "OK"});

    const auto& [uuid, options] = answers.at(0);
    const auto type = XLogicRoundType::fetchRoundType(uuid);
    EXPECT_EQ(type->faceGroupUUID, faceGroupFitaFieldUUID);
    EXPECT_EQ(keys::lastFaceGroupUUID.get(), faceGroupFitaFieldUUID);
    const auto& set = *type->roundSets.at(0);
    EXPECT_EQ(set.shotsPerEnd, 4);
    EXPECT_EQ(set.endsInSet, 80);
    EXPECT_EQ(set.secondsPerEnd, 10);
    EXPECT_EQ(set.setInRound, 1);
    EXPECT_TRUE(options.numberedArrows && options.useTimer && !options.useInsideOut &&
                !options.useShotMetrics);
    EXPECT_EQ(options.scoringStyleUUID, type->faceGroup()->getDefaultScoringStyle()->uuid);
}

TEST_F(CustomTargetRound, EachDistanceHasItsFaceAndItsLength) {
    open();
    step(*this, 1, "#DISTANCES");
    press({"#SCORINGSTYLE", "5 to 1 with X", "OK", "#ARROW_RIGHT"});
    press({"#TARGETSIZE", "WA 60 cm", "OK", "#DISTANCE", "20", "OK", "#ARROW_RIGHT"});
    EXPECT_TRUE(shows("WA 60 cm") && shows("20 Meters")) << "the second begins like the first";
    // Choosing Yards changes the unit alone: the second distance goes from 20 Meters to 20 Yards.
    press({"#DISTANCE", "Yards", "OK", "#ARROW_RIGHT", "Finish", "OK"});

    const auto& [uuid, options] = answers.at(0);
    EXPECT_EQ(XLogicScoringStyle::fetchScoringStyle(*options.scoringStyleUUID)->getDisplayString(),
              "5 to 1 with X");
    std::vector<std::string> distances;
    for (const auto& set : XLogicRoundType::fetchRoundType(uuid)->roundSets) {
        EXPECT_EQ(XLogicFace::fetchFace(*set->faceUUID)->getDisplayString(), "WA 60 cm");
        distances.push_back(XLogicDistance::fetchDistance(*set->distanceUUID)->getDisplayString());
    }
    EXPECT_THAT(distances, testing::ElementsAre("20 Meters", "20 Yards"));
}

TEST_F(CustomTargetRound, IsLostOnlyWhenTheArcherAgrees) {
    open();
    press({"#ARROW_RIGHT", "#ARROW_RIGHT", "#ARROW_LEFT"});
    back();
    EXPECT_TRUE(where().popups.empty()) << "whoever only looks at its pages enters nothing";

    open();
    press("#ARROW_RIGHT");
    step(*this, -1, "#ARROWS");
    back();
    ASSERT_TRUE(alert());
    EXPECT_THAT(alert()->text, testing::HasSubstr("My round #"));
    answer("Yes");
    settle();
    EXPECT_TRUE(where().popups.empty());
}

TEST_F(CustomTargetRound, ANameThatTheAppProposesGivesWayToTyping) {
    open();
    press({"#ARROW_RIGHT", "#ARROW_RIGHT", "#NAME"});
    // The first typing replaces the proposed name, so Club stands alone; the second is appended to
    // it, which gives Club round.
    type("Club");
    press({"OK", "#NAME"});
    type(" round");
    press("OK");
    EXPECT_TRUE(shows("Club round")) << "her own is corrected";
}

TEST_F(CustomTargetRound, HasOneToTwentyDistances) {
    open();
    // One distance plus 25 would be 26, and 20 less 25 would be negative; the range holds at both
    // ends.
    step(*this, 25, "#DISTANCES");
    EXPECT_TRUE(shows("20 distances"));
    step(*this, -25, "#DISTANCES");
    EXPECT_TRUE(shows("1 distance"));
}

class CustomTargetRoundOfACoach : public CustomTargetRound {
protected:
    CustomTargetRoundOfACoach() : CustomTargetRound({.edition = "coach"}) {}
};

TEST_F(CustomTargetRoundOfACoach, IsFinishedWithoutAQuestion) {
    open();
    press({"#ARROW_RIGHT", "#ARROW_RIGHT"});
    // One answer has to come straight from Finish, with no OK, and its options have to equal the
    // defaults but for the scoring style.
    press("Finish", 2);
    ASSERT_EQ(answers.size(), 1);
    EXPECT_EQ(answers[0].options, RoundOptions{.scoringStyleUUID = scoreStyleZeroToTenXUUID});
}

// What the wizard lets an archer make can also be shot.
TEST_F(CustomTargetRound, CanBeShotOnEveryKindOfFace) {
    for (const auto& group : XLogicFaceGroup::fetchFaceGroups()) {
        const std::string name = group->name;
        TargetDraft draft;
        draft.name.name = name + " round";
        draft.useFaceGroup(*group);
        draft.fillRoundSets();
        const auto event = XLogicEvent::createEvent({XEnumCategoryType::TARGET, db().currentUserUUID});
        // draft.save() stores the type that the round is built on, and the draft's scoring style
        // goes along in the options.
        const auto round =
            utilsEvent::buildNewRound(*event, draft.save(), {.scoringStyleUUID = draft.scoringStyleUUID});
        const auto set = thumb::openScoring(*this, round);
        settle();
        // The centre has to score on each group's face; the name in the messages tells which group
        // failed.
        thumb::place(*this, 1, {0, 0});
        EXPECT_GT(set->fetchScore().score, 0) << name;
        EXPECT_THAT(flaws(), IsEmpty()) << name;
        EXPECT_THAT(takeErrors(), IsEmpty()) << name;
    }
}

}  // namespace
