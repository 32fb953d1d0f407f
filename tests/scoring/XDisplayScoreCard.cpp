/*
 * Checks the score card, on which each arrow has a row of values to tap, drag over or type. In the
 * ScoreCard fixture open starts an end and shows a card for it, at and lit translate between
 * values and screen points, and stored reads what reached the database. Tests that alter shots
 * past the card call updateActiveEnd to make it show them. The ScoreCardRows tests use the entire
 * scoring screen, with the end set switched to CARD before it opens.
 */
#include "scoring/card/XDisplayScoreCard.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"

#include <gmock/gmock.h>

#include "base/tr.h"
#include "model/equipment/XLogicArrow.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicScoringStyle.h"
#include "support/Scoring.h"
#include "support/samples/gear.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The order is that of the columns on the card; at and lit turn an index here into a position and
// back.
const std::vector<std::string> columns{"-", "M", "1", "2", "3", "4", "5", "6", "7", "8", "9", "10", "X"};

struct ScoreCard : testing::Test, OnScreen {
    void open(const Ptr<XLogicRound>& round, int rows = 3, bool canDoubleTap = true) {
        end = shooting::openEnd(*round);
        end->beginScoring();
        card = show<XDisplayScoreCard>({.possibleStates = values,
                                        .slotsToBuild = rows,
                                        .updateCallback = [this] { ++updates; },
                                        .startScoringCallback = [this] { ++starts; },
                                        .canDoubleTap = canDoubleTap},
                                       {.x = 15, .y = 100});
        card->updateActiveEnd(*end);
        advance(600);
    }
    // Holds for the full 13 columns, 20 points wide, and rows 30 apart: 2 has index 3, so in row 1
    // it lies at x = 39 + 60 = 99 and y = 100.
    static ui::Point at(int row, const std::string& value) {
        return {39. + 20 * double(std::ranges::find(columns, value) - columns.begin()), 70. + 30 * row};
    }
    // Reads each value from where the marker's middle lies, after waiting for it to arrive. The
    // first column begins at 29, so a middle at 99 gives 70 / 20 = 3.5, cut to index 3, which is
    // the 2.
    std::string lit(int rows = 3) {
        advance(600);
        std::string all;
        for (int row = 1; row <= rows; ++row) {
            const ui::Rect segment = find("#LIT" + std::to_string(row)).value();
            all += columns.at(int((segment.x + segment.w / 2 - 29) / 20)) + " ";
        }
        return all;
    }
    std::vector<std::string> stored() const {
        return db().all<std::string>(
            "SELECT scoreString FROM shot WHERE score IS NOT NULL ORDER BY shotInEnd");
    }

    std::vector<std::string> values = columns;
    Ptr<XLogicEnd> end;
    Ptr<XDisplayScoreCard> card;
    int updates = 0, starts = 0;
};

TEST_F(ScoreCard, StoresCorrectsAndClearsValues) {
    open(shooting::newRound("Vegas 300"));
    tapAt(at(1, "X"));
    tapAt(at(2, "M"));
    drag(at(3, "2"), at(2, "9"));  // it keeps to the row where it began
    EXPECT_THAT(stored(), ElementsAre("X", "0", "9"));
    EXPECT_EQ(lit(), "X M 9 ");
    EXPECT_EQ(end->set()->fetchScore().score, 19);

    tapAt(at(1, "8"));
    tapAt(at(2, "-"));
    tapAt(at(3, "9"));
    EXPECT_THAT(stored(), ElementsAre("8", "9"));
    // Six inputs but five updates: the last 9 meets a row that already holds 9.
    EXPECT_EQ(updates, 5);
    EXPECT_EQ(starts, 1);

    card->updateActiveEnd(*end->set()->nextEnd(*end));
    EXPECT_EQ(lit(), "- - - ");
    card->updateActiveEnd(*end);
    EXPECT_EQ(lit(), "8 - 9 ");
}

TEST_F(ScoreCard, AFingerThatTremblesAsItLiftsStoresWhatItHasShown) {
    open(shooting::newRound("Vegas 300"));
    // A column reaches 10 points to each side of its middle. The press is .2 inside the column of
    // the 2 and the lift .5 inside that of the 3, yet the 2 that was shown is stored.
    const ui::Point two = at(1, "2"), onTheLine{two.x + 9.8, two.y};
    down(onTheLine);
    advance(100);
    move({onTheLine.x + .7, onTheLine.y});
    up();
    EXPECT_THAT(stored(), ElementsAre("2"));
}

TEST_F(ScoreCard, WhatIsTypedGoesIntoTheMarkedRows) {
    open(shooting::newRound("Vegas 300"));
    // A typed value goes into the first empty row, so the 9 takes row 1 and the 10 row 3, behind
    // the tapped 8. With all rows full the 7 is refused.
    type("9");
    tapAt(at(2, "8"));
    advance(1000);
    type("10");
    EXPECT_EQ(lit(), "9 8 10 ") << "two digits are one value";
    type("7");
    EXPECT_EQ(lit(), "9 8 10 ");
    EXPECT_EQ(sounds().back(), "badMove");
    tapAt(at(1, "-"));
    type("y2xq");
    EXPECT_EQ(lit(), "2 8 10 ") << "no value is called Y or Q, and there is no row for the X";
    EXPECT_THAT(stored(), ElementsAre("2", "8", "10"));
}

TEST_F(ScoreCard, WhatIsTypedIsReadAsItIsWritten) {
    struct Case {
        Uuid style;
        std::string typed;  // "~" is a pause of a second, and "_" a longer one
        std::vector<std::string> stored;
    };
    using namespace databaseConstants;
    const Uuid &ten = scoreStyleZeroToTenXUUID, &eleven = scoreStyleZeroToElevenUUID,
               &animal = scoringStyleNFAS_UUID;
    // A digit waits for a second one that would complete a value. Thus 1~0 is 10, while after the
    // longer pause the 1 stands and the 0 is an arrow of its own; for the animal style 2_0 still
    // becomes 20. Backspace takes back a waiting digit, as in 162\b0, or else the entire last
    // value, as in 10\b0. After 19\b the 1 is open again, so a 0 soon after makes it 10.
    for (const Case& c : {Case{ten, "0m9", {"0", "0", "9"}},
                          {ten, "1~099", {"10", "9", "9"}},
                          {ten, "1_09", {"1", "0", "9"}},
                          {eleven, "11101111", {"11", "10", "11", "11"}},
                          {animal, "2_016", {"20", "16"}},
                          {animal, "24_20", {"24", "20"}},
                          {ten, "98\b7", {"9", "7"}},
                          {ten, "98\b\b", {}},
                          {ten, "10\b0", {"0"}},
                          {animal, "162\b0", {"16", "0"}},
                          {ten, "19~\b~0", {"10"}},
                          {ten, "1_9\b0", {"1", "0"}},
                          {ten, "19\b\b0", {"0"}},
                          {ten, "9-8", {"9", "8"}}}) {
        const Uuid& face = c.style == animal ? face3DNFAS_LARGE_UUID : faceFita40_UUID;
        const auto round = shooting::newPractice({.scoringStyleUUID = c.style, .faceUUID = face});
        values = round->scoringStyle->possibleValuesArray(*round->roundType,
                                                          *shooting::openEnd(*round)->getFace());
        open(round, 6);
        for (const char sign : c.typed)
            sign == '~' ? advance(1000) : sign == '_' ? advance(5000) : typeByHand({sign});
        std::vector<std::string> labels;
        for (const auto& shot : end->shots())
            if (shot->score) labels.push_back(*shot->scoreString);
        EXPECT_EQ(labels, c.stored) << c.typed;
        card->remove();
    }
}

TEST_F(ScoreCard, BackspaceClearsWhatWasEnteredLast) {
    open(shooting::newRound("Vegas 300"));
    // Entered past the card, this 5 is no part of what backspace undoes. The 9 goes first and then
    // the 8, in order of entry and not of rows; the third backspace finds nothing left.
    end->shots()[2]->enter("5");
    card->updateActiveEnd(*end);
    tapAt(at(2, "8"));
    typeByHand("9");
    EXPECT_EQ(lit(), "9 8 5 ");
    typeByHand("\b");
    EXPECT_EQ(lit(), "- 8 5 ");
    typeByHand("\b\b");
    EXPECT_EQ(lit(), "- - 5 ") << "the last arrow was there before";
}

TEST_F(ScoreCard, TheKeyboardsFrameIsForOneValue) {
    open(shooting::newRound("Vegas 300"));
    // Tab frames row 1, and a value typed there uses the frame up, so the second 9 goes to the
    // next empty row.
    key("tab");
    type("99");
    EXPECT_EQ(lit(), "9 9 - ") << "and that is no double tap";
    key("down");
    type("10");
    EXPECT_EQ(lit(), "10 9 - ") << "the frame came back to where it was";
    // The first arrow only brings the frame back to row 1, and the second moves it to row 2, where
    // the m lands; the x then goes to the empty row 3.
    for (const char* arrow : {"down", "down", "left", "right", "right"}) key(arrow);
    EXPECT_EQ(lit(), "10 9 - ") << "no arrow key changes a value";
    type("mx");
    EXPECT_EQ(lit(), "10 M X ");
    type("7");
    EXPECT_EQ(lit(), "10 M X ");
    EXPECT_EQ(sounds().back(), "badMove");
    key("delete");
    EXPECT_EQ(lit(), "10 M - ") << "no row is framed, and the X came last";
    type("x");
    key("up");
    key("delete");
    EXPECT_EQ(lit(), "10 - X ");
    type("8");
    EXPECT_EQ(lit(), "10 8 X ");
    key("up");
    type("-");
    EXPECT_EQ(lit(), "10 - X ");
}

TEST_F(ScoreCard, MarksTheNextEmptyRow) {
    const auto marked = [this] {
        std::string rows;
        for (const char* row : {"1", "2", "3"})
            if (find(std::string("#NEXT") + row)) rows += row;
        return rows;
    };
    open(shooting::newRound("Vegas 300"));
    EXPECT_EQ(marked(), "1");
    // The mark follows the first empty row, wherever the last value went: filling 2 and then 1
    // leads to 3, and clearing 2 leads back to 2.
    tapAt(at(2, "9"));
    tapAt(at(1, "9"));
    EXPECT_EQ(marked(), "3");
    tapAt(at(3, "M"));
    EXPECT_EQ(marked(), "");
    tapAt(at(2, "-"));
    EXPECT_EQ(marked(), "2");
    end->setIsComplete(true);
    card->updateActiveEnd(*end);
    EXPECT_EQ(marked(), "") << "there is nothing to fill in";
}

TEST(ScoreCardRows, GrowWithTheScreenAndTakeWhatIsMeantForThem) {
    struct Case {
        double height;
        const char* round;  // with three arrows an end, or six
        double pitch;
    };
    // Six rows of 35.8 points each on a height of 480 grow to 44 on 700. An empty name stands for
    // a practice round.
    for (const Case& c :
         {Case{480, "Vegas 300", 44}, {480, "FITA 720", 35.8}, {700, "FITA 720", 44}, {700, "", 36.25}}) {
        SCOPED_TRACE(testing::Message() << c.round << " on " << c.height);
        OnScreen app({.window = ui::Size{320, c.height}});
        const auto round = *c.round ? shooting::newRound(c.round) : shooting::newPractice();
        round->endSets()[0]->entryTypeEnum = XEnumEntryType::CARD;
        thumb::openScoring(app, round);
        const ui::Rect first = app.find("#ROW1").value(), second = app.find("#ROW2").value();
        EXPECT_NEAR(second.y - first.y, c.pitch, .1);
        // The tap falls into the lower right corner of row 2, 3 points above its edge, and still
        // has to give the X to the second arrow.
        app.tapAt({second.x + second.w - 5, second.y + second.h - 3});
        EXPECT_EQ(db().first<int>("SELECT shotInEnd FROM shot WHERE scoreString='X'"), 2);
    }
}

TEST(ScoreCardRows, TakeWhatIsTypedAsSoonAsTheScreenOpensAndScrollToTheNext) {
    OnScreen app;
    const auto round = shooting::newPractice();
    round->endSets()[0]->entryTypeEnum = XEnumEntryType::CARD;
    thumb::openScoring(app, round);
    // No tap comes before the typing. The twelve digits are twelve values, and the twelfth row
    // must have scrolled up to end within the 480 points of the window.
    app.type("987698769876");
    app.settle();
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM shot WHERE score IS NOT NULL"), 12);
    const ui::Rect last = app.find("#ROW12").value();
    EXPECT_LE(last.y + last.h, 480);

    app.press("#ENDSETCONFIG");
    app.type("1");
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM shot WHERE score=1"), 0);
}

TEST(ScoreCardRows, ATypedTenStaysOneWhereTheScreenIsDrawnAnewBetweenItsDigits) {
    OnScreen app;
    const auto round = shooting::newRound("Vegas 300");
    round->endSets()[0]->entryTypeEnum = XEnumEntryType::CARD;
    thumb::openScoring(app, round);
    app.typeByHand("9");
    // The cache is emptied between the values so that the screen is drawn anew while the 10 is
    // typed. The two backspaces later show that the memory of what was entered outlasts this too.
    db().uncacheAll();
    app.typeByHand("10");
    const auto stored = [] {
        return db().all<std::string>(
            "SELECT scoreString FROM shot WHERE score IS NOT NULL ORDER BY shotInEnd");
    };
    EXPECT_THAT(stored(), ElementsAre("9", "10"));
    app.typeByHand("\b\b");
    EXPECT_THAT(stored(), IsEmpty());
}

TEST_F(ScoreCard, FewValuesTakeTheWidthThatIsThere) {
    for (const std::vector<std::string>& values :
         {columns, {"-", "M", "3", "4", "5", "X"}, {"-", "M", "1"}}) {
        const auto few = show<XDisplayScoreCard>(
            {.possibleStates = values, .slotsToBuild = 1, .updateCallback = [] {}}, {.x = 15, .y = 100});
        advance(100);
        EXPECT_NEAR(find("#ROW1").value().w, 260, 6) << values.size();
        few->remove();
    }
}

TEST_F(ScoreCard, ForgivesAFingerThatStraysALittle) {
    struct Case {
        ui::Point release;
        std::string taken;
    };
    open(shooting::newRound("Vegas 300"));
    // The columns reach from 29 to 289, so releases at 21 and 297, 8 points outside, still count,
    // while 17 and 301, 12 outside, leave the 5. Vertically 35 points from the row's middle at 100
    // count and 40 do not.
    for (const auto& [release, taken] :
         {Case{{21, 100}, "-"}, Case{{297, 100}, "X"}, Case{{17, 100}, "5"}, Case{{301, 100}, "5"},
          Case{{99, 135}, "2"}, Case{{99, 140}, "5"}, Case{{99, 65}, "2"}, Case{{99, 60}, "5"}}) {
        end->shots()[0]->enter("5");
        card->updateActiveEnd(*end);
        drag(at(1, "7"), release);
        EXPECT_EQ(lit(1), taken + " ") << release.x << ", " << release.y;
        EXPECT_EQ(stored().empty() ? "-" : stored()[0], taken);
    }
}

TEST_F(ScoreCard, TwoQuickTapsOnOneValueOfTheFirstRowFillTheEmptyRows) {
    struct Case {
        int row;
        std::string second;
        double pause;
        std::string outcome, lastRow = "-";
    };
    open(shooting::newRound("Vegas 300"));
    // A second tap after 200 on the same value fills the empty rows; after 600, on another value
    // or in row 2 it is an ordinary entry. In the last case the 7 is already there and stays, so
    // row 2 alone is filled.
    for (const Case& c :
         {Case{1, "9", 200, "9 9 9 "}, Case{1, "9", 600, "9 - - "}, Case{1, "8", 200, "8 - - "},
          Case{2, "9", 200, "- 9 - "}, Case{1, "9", 200, "9 9 7 ", "7"}}) {
        for (const auto& shot : end->shots()) shot->enter("-");
        end->shots().back()->enter(c.lastRow);
        card->updateActiveEnd(*end);
        tapAt(at(c.row, "9"));
        advance(c.pause);
        tapAt(at(c.row, c.second));
        EXPECT_EQ(lit(), c.outcome);
        card->updateActiveEnd(*end);
        EXPECT_EQ(lit(), c.outcome) << "as stored";
    }
}

TEST_F(ScoreCard, ACorrectedArrowStaysOnItsSpotUntilItIsCleared) {
    open(shooting::newRound("Vegas 300"));
    const auto shots = end->shots();
    // All three start at distance 1.4, angle 40 and spot 2. Correcting to 8 moves the first out to
    // 10.51 - 8 = 2.51 on the same angle; the second gets the value it has and stays; the third
    // loses its place when cleared, and the new 9 does not bring it back.
    for (const auto& shot : shots) shot->place({9, "9", 1.4, 40, 2});
    card->updateActiveEnd(*end);
    tapAt(at(1, "8"));
    tapAt(at(2, "9"));
    tapAt(at(3, "-"));
    tapAt(at(3, "9"));
    EXPECT_EQ(std::tuple(shots[0]->distance, shots[0]->angle, shots[0]->scoringSpot),
              std::tuple(10.51 - 8, 40, 2));
    EXPECT_EQ(shots[1]->distance, 1.4) << "as it was shot";
    EXPECT_FALSE(shots[2]->angle || shots[2]->scoringSpot);
}

TEST_F(ScoreCard, ACompletePracticeEndRefusesAlsoWhereItHasNoShot) {
    const auto round = shooting::newPractice();
    open(round, 12, false);
    tapAt(at(1, "9"), 2);
    end->setIsComplete(true);
    // Row 5 has no shot yet, so the refusal can't depend on finding one.
    drag(at(5, "7"), {160, 400});
    tapAt(at(1, "7"));
    EXPECT_THAT(texts(), Contains(tr("xdScoreCard_EndComplete")));
    EXPECT_EQ(sounds().back(), "badMove");
    EXPECT_THAT(stored(), ElementsAre("9"));
    EXPECT_EQ(lit(5), "9 - - - - ");
}

TEST_F(ScoreCard, ALockedEventRefuses) {
    const auto round = shooting::newRound("Vegas 300");
    open(round);
    round->event()->ownerUUID = databaseConstants::shaftMidsizeUUID;
    tapAt(at(1, "7"));
    EXPECT_THAT(texts(), Contains(tr("xdCardEvent_locked")));
    EXPECT_THAT(stored(), IsEmpty());
    EXPECT_EQ(lit(), "- - - ");
}

TEST_F(ScoreCard, RowsOfNumberedArrowsAreTheArrowsOfTheQuiver) {
    const auto round = shooting::newRound("Vegas 300");
    round->endSets()[0]->numberedArrows = true;
    open(round, 8, false);
    // Rows are arrow numbers, while shots are filled in the order of entry: the 5 becomes shot 0,
    // and arrow 1 is a fourth that finds no shot until arrow 2 is cleared below.
    for (const int row : {5, 2, 7, 1}) tapAt(at(row, std::to_string(row)));
    EXPECT_EQ(sounds().back(), "badMove") << "an end has three arrows";
    EXPECT_EQ(end->shots()[0]->arrow()->number, 5);

    tapAt(at(2, "-"));
    tapAt(at(1, "X"));
    card->updateActiveEnd(*end);
    EXPECT_EQ(lit(8), "X - - - 5 - 7 - ");

    card->remove();
    open(round, 6, false);
    EXPECT_TRUE(find("Some arrows are not shown: the quiver now holds fewer."));
}

TEST_F(ScoreCard, ANumberedArrowThatIsEnteredAnewIsOfTheQuiverThatIsInUse) {
    const auto round = shooting::newRound("Vegas 300");
    round->endSets()[0]->numberedArrows = true;
    open(round, 8, false);
    const auto forgotten = gear::current()->quiver();
    for (const int row : {1, 2}) tapAt(at(row, "7"));
    gear::use(gear::setup("Hall"));
    // Clearing breaks the tie to the old quiver, so arrow 1 comes back from the new one; arrow 2
    // is corrected in place and keeps its own.
    tapAt(at(1, "-"));
    tapAt(at(1, "8"));
    tapAt(at(2, "8"));
    EXPECT_EQ(end->shots()[0]->arrow()->quiverUUID, gear::current()->quiverUUID);
    EXPECT_EQ(end->shots()[1]->arrow()->quiverUUID, forgotten->uuid) << "it was only corrected";
}

TEST_F(ScoreCard, NumberedArrowsWithoutASetupAreRefused) {
    const auto round = shooting::newRound("Vegas 300");
    round->endSets()[0]->numberedArrows = true;
    open(round, 8, false);
    // Without a setup there is no quiver to take arrow 5 from. A shot that already exists can
    // still be corrected, as the 8 shows.
    fetchCurrentUser()->currentEquipConfigUUID.reset();
    tapAt(at(5, "7"));
    EXPECT_THAT(texts(), Contains(tr("xdScoreCard_needsQuiver")));
    EXPECT_THAT(stored(), IsEmpty());

    end->shoot("7");  // placed on the face
    card->updateActiveEnd(*end);
    EXPECT_EQ(lit(3), "7 - - ");
    tapAt(at(1, "8"));
    EXPECT_THAT(stored(), ElementsAre("8"));
}

TEST_F(ScoreCard, TakesAValueThoughTheEventIsOutdatedUnderTheFinger) {
    open(shooting::newRound("Vegas 300"));
    down(at(1, "9"));
    // The cache goes while the finger is down, so storing must not hang on what was loaded at the
    // press.
    db().uncacheAll();
    up();
    EXPECT_FALSE(alert());
    EXPECT_THAT(stored(), ElementsAre("9"));
}

TEST_F(ScoreCard, GoesOnAfterASuspend) {
    open(shooting::newRound("Vegas 300"));
    tapAt(at(1, "9"));
    suspend();
    resume();
    advance(1000);
    tapAt(at(2, "8"));
    EXPECT_THAT(stored(), ElementsAre("9", "8"));
    // The set is looked up by uuid, past the end held since before the suspend, and has to total 9
    // + 8 = 17.
    EXPECT_EQ(XLogicSet::fetchSetIfExists(end->setUUID)->fetchScore().score, 17);
}

}  // namespace
