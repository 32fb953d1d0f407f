/*
 * Checks how a keyword and its value share the width of a row, with and without a button, on one
 * line or wrapped, and how a column of such rows finds the one to change. The tests show a row,
 * look its texts up by what they say, and compare the edges.
 */
#include <gmock/gmock.h>

#include "XDCommon/rows/XDLayoutVerticalKVPairs.h"
#include "base/Error.h"
#include "support/OnScreen.h"

namespace {

struct KeywordValue : testing::Test, OnScreen {
    void expectBetween(const std::string& text, double left, double right) {
        // value() throws when the text is not on the screen, so a missing text fails the test
        // here.
        const ui::Rect at = find(text).value();
        EXPECT_NEAR(at.x, left, .01) << text;
        EXPECT_NEAR(at.x + at.w, right, .01) << text;
    }
    // Sixty letters are far too wide for any row below, so both texts have to give way.
    const std::string keyword = std::string(60, 'K'), value = std::string(60, 'v');
};

}  // namespace

TEST_F(KeywordValue, SharesOneLineBetweenLongTexts) {
    const auto row = show<XDKeywordValue>({.maxWidth = 280, .keywordText = keyword, .valueText = value});
    expectBetween(keyword, 0, 135);
    expectBetween(value, 137, 277);

    row->setDescription("Bow");
    // A short keyword gives its room back: the value starts 2 after it instead of at 137.
    EXPECT_NEAR(find(value)->x, find("Bow")->w + 2, .01);
}

TEST_F(KeywordValue, StaysInItsWidthBesideAButton) {
    int presses = 0;
    show<XDKeywordValue>({.maxWidth = 280,
                          .keywordText = keyword,
                          .valueText = value,
                          .buttonOptions = {{"DISTANCE", [&] { ++presses; }, {.size = 32}}}});
    // The button's 32 and a space of 4 push the keyword to 36.
    expectBetween(keyword, 36, 135);
    expectBetween(value, 135, 280);
    tap("#DISTANCE");
    EXPECT_EQ(presses, 1);
}

TEST_F(KeywordValue, WrapsUnderItsKeyword) {
    const auto row = show<XDKeywordValue>({.maxWidth = 290,
                                           .keywordText = "Face",
                                           .isMultiLine = true,
                                           .buttonOptions = {{"DISTANCE", [] {}, {.size = 40}}}});
    row->setValue(value + ' ' + value + ' ' + value);
    // Here the button is 40 wide, so the keyword starts at 40 + 4 = 44, and the value gets the
    // lines below it from 50 to the full width.
    EXPECT_EQ(find("Face")->x, 44);
    expectBetween(value, 50, 290);
    EXPECT_EQ(find(value)->y, 14);
    EXPECT_GT(row->measure().h, 50);
}

TEST_F(KeywordValue, ColumnChangesTheRowThatIsNamed) {
    const auto column =
        show<XDLayoutVerticalKVPairs>({.box = {.padLeft = 20},
                                       .maxWidth = 300,
                                       .pairsList = {{"bow", "Bow", "Recurve"}, {"ends", "Ends", 6}}});
    column->setValueKV("ends", 12);
    EXPECT_THAT(texts(), testing::UnorderedElementsAre("Bow: ", "Recurve", "Ends: ", "12"));
    column->setValueKV("bow", value);
    // The limit of 300 includes the left padding of 20. A key that no pair has is an error, not a
    // new row.
    EXPECT_LE(find(value)->x + find(value)->w, 300);
    EXPECT_THROW(column->setValueKV("quiver", 1), Error);
}
