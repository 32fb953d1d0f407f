/*
 * Puts three panels of the scoring screen on a simulated display, works them by taps and keys, and
 * checks what is then visible. The options panel opens as a popup whose callbacks append to a
 * shared list, so the list's order and length show which choice was reported and how often. The
 * switch panel sits on a page and changes the entry type of an end set through its callbacks. Time
 * has to be advanced between an action and the check of anything that is animated or delayed.
 */
#include <gmock/gmock.h>

#include "app/routes/scoring.h"
#include "base/tr.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "scoring/XDisplayEndDescription.h"
#include "scoring/XDisplayEndOfEndSetOptions.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

TEST(EndDescription, ATapHidesItAndReachesNothingBeneath) {
    OnScreen app;
    const auto description = app.show<XDisplayEndDescription>({}, {.x = 160, .y = 240});
    description->setDescription("Four arrows\nat 30 m");
    description->showDescription();
    app.nextFrame();
    app.tapAt({160, 240});
    EXPECT_FALSE(app.find("Four arrows"));
    EXPECT_EQ(app.gotThrough, 0);
}

struct EndOfEndSetOptions : testing::Test, OnScreen {
    void open(const Ptr<XLogicRound>& round) {
        nav().popup<XDisplayEndOfEndSetOptions>(
            nav().showing(), {.pixelDiameter = 290,
                              .endSet = round->endSets()[0],
                              .onNextEndSet = [this] { chosen.push_back("next"); },
                              .onSummary = [this] { chosen.push_back("summary"); },
                              .onReturnToRoundList = [this] { chosen.push_back("return"); }});
        advance(600);
    }
    // Filled by the callbacks and not cleared by a new popup, so expectations within one test add
    // up.
    std::vector<std::string> chosen;
};

TEST_F(EndOfEndSetOptions, OffersTheNextEndSetOnlyWhereThereIsOneAndTakesOneChoice) {
    open(shooting::newRound("Vegas 300"));
    EXPECT_FALSE(find("#ARROW_RIGHT"));
    tap("#BACK");
    // A tap is not reported at once. The back key that follows, while the panel is closing, must
    // not add a second entry to the one "return".
    EXPECT_THAT(chosen, IsEmpty());
    key("back");
    advance(500);
    EXPECT_THAT(chosen, ElementsAre("return"));
    EXPECT_FALSE(nav().isPopupOpen());

    open(shooting::newRound("Imperial: York"));
    // Two taps on the button must give one "next"; the "return" before it comes from the first
    // popup.
    tap(tr("sceneEditEndMoveToNextEndSet"), 2);
    advance(500);
    EXPECT_THAT(chosen, ElementsAre("return", "next"));
}

TEST_F(EndOfEndSetOptions, TellsTheScoreOfARoundAfterItsLastEndSet) {
    const auto round = shooting::newRound("Imperial: York");
    // 9 + 9 + 7 = 25, the total expected below after the last end set.
    shooting::shoot(*round, "9 9 7");
    const auto sets = round->sortSets(SortOrder::Increasing);
    for (const auto& set : sets) {
        const auto options =
            nav().popup<XDisplayEndOfEndSetOptions>(nav().showing(), {.pixelDiameter = 290, .endSet = set});
        advance(600);
        EXPECT_EQ(find("Score: 25 / 1296").has_value(), set == sets.back());
        EXPECT_THAT(flaws(), IsEmpty());
        // Taken away so that the next pass finds the texts of its own popup and not of this one.
        options->remove();
    }
}

TEST_F(EndOfEndSetOptions, IsTurnedAwayByCancelBackdropAndBackKey) {
    const auto round = shooting::newRound("Vegas 300");
    for (const auto& turnAway : std::vector<std::function<void()>>{[this] { tap(tr("cancel")); },
                                                                   [this] {
                                                                       // A point near the corner of the screen, beside the
                                                                       // panel.
                                                                       tapAt({5, 5});
                                                                   },
                                                                   [this] { key("back"); }}) {
        open(round);
        turnAway();
        advance(500);
        EXPECT_FALSE(nav().isPopupOpen());
    }
    EXPECT_THAT(chosen, IsEmpty());
}

TEST_F(EndOfEndSetOptions, AnnouncesOnlyADecidedMatch) {
    // Three nines make 27, which beats 20 and loses to 30. Two points an end give 4 : 0 after the
    // second, still open, and 6 : 0 after the third, so the title appears there.
    for (const auto& [opponent, title] : {std::pair(20, "shootOff_youWin"), {30, "shootOff_youLose"}}) {
        const auto match = shooting::newRound("WA Recurve Elimination @70M");
        for (int end = 1; end <= 3; ++end) {
            shooting::shootMatchEnd(*match, "9 9 9", {opponent});
            open(match);
            EXPECT_EQ(find(tr(title)).has_value(), end == 3);
            EXPECT_EQ(find("Score: ").has_value(), end == 3);
            key("back");
            advance(500);
        }
    }
}

TEST(EndSetConfig, OffersTheOtherWayOfScoringOnceTheScreenHasSwitched) {
    OnScreen app;
    const auto set = shooting::newRound("Vegas 300")->endSets()[0];
    app.page->appendItem(
        nav().panel(route::XDWidgetEndSetConfig{.endSet = set->uuid,
                                                .toFace = [] {},  // refuses
                                                .toCard = [&] { set->entryTypeEnum = XEnumEntryType::CARD; }},
                    {304, 400}));
    app.nextFrame();
    EXPECT_FALSE(app.find("#SWITCH_SCORECARD_TO_TARGET"));
    // The first tap changes to the card. The second is refused by toFace, so the panel must go on
    // offering the way to the target, as it did after the first.
    for (const char* button : {"#SWITCH_TARGET_TO_SCORECARD", "#SWITCH_SCORECARD_TO_TARGET"}) {
        app.tap(button);
        app.advance(600);
        EXPECT_FALSE(app.find("#SWITCH_TARGET_TO_SCORECARD"));
        EXPECT_TRUE(app.find(tr("xdEndSetSliderPanel_switchToTarget")));
    }
}

TEST(EndSetConfig, ADoubleTapDoesNotSwitchThereAndBack) {
    OnScreen app;
    const auto set = shooting::newRound("Vegas 300")->endSets()[0];
    app.page->appendItem(nav().panel(
        route::XDWidgetEndSetConfig{.endSet = set->uuid,
                                    .toFace = [&] { set->entryTypeEnum = XEnumEntryType::TARGET; },
                                    .toCard = [&] { set->entryTypeEnum = XEnumEntryType::CARD; }},
        {304, 400}));
    app.nextFrame();
    // Once switched, the panel offers the opposite button, and a second tap reaching it would set
    // the type back to TARGET.
    app.tap("#SWITCH_TARGET_TO_SCORECARD", 2);
    app.advance(600);
    EXPECT_EQ(set->entryTypeEnum, XEnumEntryType::CARD);
    app.tap("#SWITCH_SCORECARD_TO_TARGET");
    // Checked without advancing: the callback runs with the tap itself, though the panel's look
    // follows later.
    EXPECT_EQ(set->entryTypeEnum, XEnumEntryType::TARGET);
}

}  // namespace
