/*
 * Builds score tables from column widths and rows of cells, draws them on a simulated page and
 * measures where the texts end up. A frame has to pass after adding a grid, as positions are read
 * from what is on display. The checks cover spans, text fitting, narrowing to a given width and
 * the refusal of rows that do not fit.
 */
#include <gmock/gmock.h>

#include "base/Error.h"
#include "scoring/grids/XLogicTableLayout.h"
#include "support/OnScreen.h"

using enum CellStyle;
using XLogicTableLayout::createGrid2;

namespace {

struct Grids : testing::Test, OnScreen {
    ui::Point middleOf(const std::string& text) const {
        const ui::Rect at = find(text).value();
        return {at.x + at.w / 2, at.y + at.h / 2};
    }
};

TEST_F(Grids, CellsSpanAndSkipColumnsAndRows) {
    // "A" covers both rows, so its middle is at y 30, and the skipped cell below keeps its column
    // free. The skipped "hidden" takes up the second column, which pushes "C" into the third.
    const auto grid =
        page->add(createGrid2({{50, 60, 70},
                               {{Header, 30, {{.text = "A", .rowSpan = 2}, {"B", Row, 2}}},
                                {Row, 30, {{.skip = true}, {.text = "hidden", .skip = true}, {"C"}}}}}));
    nextFrame();
    EXPECT_THAT(grid->size(), testing::FieldsAre(180, 60));
    for (const auto& [text, x, y] : {std::tuple{"A", 31, 30}, {"B", 116, 15}, {"C", 146, 45}}) {
        EXPECT_NEAR(middleOf(text).x, x, .01) << text;
        EXPECT_NEAR(middleOf(text).y, y, .01) << text;
    }
    EXPECT_FALSE(find("hidden"));
}

TEST_F(Grids, TextsStayInsideTheirCells) {
    page->add(createGrid2({{35, 17}, {{Row, 35, {{"Heading"}, {"9.6", Summary}}}}, "A note"}));
    nextFrame();
    const ui::Rect heading = find("Heading").value(), average = find("9.6").value();
    EXPECT_NEAR(heading.x, 1, .01);
    EXPECT_NEAR(heading.w, 32, .01);
    EXPECT_LT(average.w, 17);
    EXPECT_LT(average.h, average.w);
    // The note takes 48 above the row, and half the row's height of 35 is added to that.
    EXPECT_NEAR(middleOf("9.6").y, 48 + 17.5, .01);
    EXPECT_LT(middleOf("A note").y, 48);
}

TEST_F(Grids, ATurnedAverageFitsIntoANarrowColumn) {
    page->add(createGrid2({{35, 17, 17}, {{Row, 35, {{"Avg"}, {"9.33", Average}, {"10", Average}}}}}));
    nextFrame();
    const ui::Rect average = find("9.33").value();
    // Clearly taller than wide means the text is turned, as "9.33" would not fit upright into 17.
    EXPECT_GT(average.h, 1.5 * average.w);
    EXPECT_LE(average.w, 17);
    EXPECT_NEAR(middleOf("9.33").x, 43, .01);
    EXPECT_THAT(flaws(), testing::IsEmpty());
}

TEST_F(Grids, ALongNameStaysReadable) {
    for (const std::string& name :
         {std::string("The county's open winter championship for all kinds of bow, 2026"),
          std::string(64, 'W')}) {
        const auto grid = page->add(createGrid2({{120, 60}, {{Row, 25, {{name, FirstColumn}, {"300"}}}}}));
        nextFrame();
        EXPECT_THAT(flaws(), testing::IsEmpty());
        grid->remove();
    }
}

TEST_F(Grids, ColumnsGiveWhatTheyCanSpare) {
    const Grid wide{{35, 100}, {{Header, 30, {{"Somme"}, {"1"}}}}};
    // The columns need 135, so an offer of 200 changes nothing, while 60 below forces them to
    // shrink.
    EXPECT_EQ(XLogicTableLayout::narrowed(wide, 200).columnWidths, wide.columnWidths);
    const auto grid = page->add(createGrid2(XLogicTableLayout::narrowed(wide, 60)));
    nextFrame();
    EXPECT_NEAR(grid->size().w, 60, .01);
    EXPECT_THAT(flaws(), testing::IsEmpty());
}

TEST_F(Grids, ARowWithTooManyColumnsIsAnError) {
    // The second cell spans two columns but starts in the last one, so the row would need three.
    EXPECT_THROW(createGrid2({{35, 35}, {{Row, 25, {{"1"}, {"2", Row, 2}}}}}), Error);
}

}  // namespace
