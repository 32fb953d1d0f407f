/*
 * Checks sliders and a progress bar, from the arithmetic of SliderRange to what their owners hear.
 * The slider tests drag at stage positions and collect reported values in heard, with advance()
 * deciding whether a pause is over. The progress tests compare the text, which follows at once,
 * with the width of the bar, which moves later.
 */
#include <gmock/gmock.h>

#include "base/tr.h"
#include "display/sliders/XDisplayDualSlider.h"
#include "display/sliders/XDisplayProgress.h"
#include "display/sliders/XDisplaySlider.h"
#include "display/sliders/XDisplayTransparencySlider.h"
#include "support/OnScreen.h"

using display::SliderRange;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr char twoNumbers[] = "xlRoundArrow_several";

struct Sliders : testing::Test, OnScreen {
    std::vector<double> heard;
    const std::function<void(double)> hear = [this](double value) { heard.push_back(value); };
};

struct Progress : testing::Test, OnScreen {
    // Follows the last child down from the bar until it meets a node that is no group. Each group
    // on the way must have a child. The result is a share of the full width of 238.
    double filled() const {  // by the width of what is drawn last in the bar
        const ui::Node* part = progress->children()[1].get();
        while (const auto* group = dynamic_cast<const ui::Group*>(part))
            part = group->children().back().get();
        return part->size().w / 238;
    }
    const Ptr<XDisplayProgress> progress = show<XDisplayProgress>({.langKey = twoNumbers}, {.y = 150});
};

}  // namespace

TEST(SliderRange, GivesValuesInsideItselfAndRoundsAHalfDown) {
    struct Case {
        SliderRange range;
        double position, value;
    };
    for (const Case& c :
         {Case{{1, 60, true}, 50, 30}, Case{{1, 60, true}, 51, 31}, Case{{0, 10, true}, 25.2, 3},
          Case{{-5, 5, true}, 10, -4}, Case{{0, 2.7, true}, 100, 2.7}, Case{{1, 2, false}, 25, 1.25},
          Case{{3, 3, true}, 70, 3}})
        EXPECT_EQ(c.range.valueAt(c.position), c.value) << c.position;
    EXPECT_NEAR((SliderRange{1, 60}.positionOf(30)), 49.15, .01);
    // A range without extent has no share to work out, so the position is 0 instead of a division
    // by zero.
    EXPECT_EQ((SliderRange{3, 3}.positionOf(3)), 0);
}

TEST_F(Sliders, CaptionFollowsAtOnceAndTheOwnerHearsOnceAfterThePause) {
    const auto slider = show<XDisplaySlider>({.title = "Days",
                                              .initialValue = 99,
                                              .minValue = 1,
                                              .maxValue = 60,
                                              .isInteger = true,
                                              .onChangeCallback = hear});
    // The initial value of 99 is brought down to the maximum.
    EXPECT_TRUE(find("Days: 60"));
    drag({189, 35}, {20, 35}, 2000);
    drag({40, 35}, {100, 35}, 10);
    // x 100 is the middle of the track, so this is the rounded-down 30.5 again.
    EXPECT_TRUE(find("Days: 30"));
    EXPECT_EQ(slider->getCurrentValue(), 30);
    advance(450);
    EXPECT_THAT(heard, IsEmpty());
    advance(100);
    EXPECT_THAT(heard, ElementsAre(30));

    drag({100, 35}, {0, 35});
    // The last drag is still waiting for its pause. Removing the slider drops that report, so
    // nothing may be added to heard.
    slider->remove();
    advance(1000);
    EXPECT_THAT(heard, ElementsAre(30));
}

TEST_F(Sliders, DualSliderReportsBothValuesTogether) {
    show<XDisplayDualSlider>({.titleLangKey = twoNumbers,
                              .ranges = {{{1, 9, true}, {10, 20, false}}},
                              .initialValues = {1, 10},
                              .onChangeCallback = [&](double a, double b) {
                                  heard.insert(heard.end(), {a, b});
                              }});
    drag({11, 30}, {199, 30});
    drag({11, 60}, {100, 60});
    advance(600);
    // Two drags but a single call: the first slider is at its maximum of 9, the second halfway
    // from 10 to 20.
    EXPECT_THAT(heard, ElementsAre(9, 15));
    EXPECT_TRUE(find(tr(twoNumbers, 9, 15)));
}

TEST_F(Sliders, TransparencyNeverReachesNothingAndMayEndItsSlider) {
    const auto end = [&](double alpha) {
        // Destroys the slider from within its own callback, which it must survive.
        page->purgeContainedItems();
        heard.push_back(alpha);
    };
    show<XDisplayTransparencySlider>({.onTransparencyChange = end}, {.x = 160});
    drag({249, 26}, {61, 26});
    advance(120);
    EXPECT_THAT(heard, ElementsAre(.05));
}

TEST_F(Progress, TextFollowsAtOnceAndTheBarCatchesUpAfterItsPause) {
    progress->setMaxValue(4);
    advance(500);
    progress->incrementProgress(1);
    progress->incrementProgress(7);
    EXPECT_TRUE(find(tr(twoNumbers, 4, 4)));
    advance(90);
    // The bar is still on its way to the first step, 1 of 4. The second step, cut from 8 to the
    // maximum of 4, fills it later.
    EXPECT_THAT(filled(), testing::AllOf(testing::Gt(.1), testing::Le(.25)));
    advance(200);
    EXPECT_EQ(filled(), 1);

    progress->incrementMax(4);
    // 4 of 8, without waiting: a changed maximum moves the bar directly.
    EXPECT_EQ(filled(), .5);
    progress->setMaxValue(100);
    // Setting the maximum also starts the count afresh; a kept value would give 4 / 100.
    EXPECT_EQ(filled(), 0);
}

TEST_F(Progress, IsFullWhenThereIsNothingToDo) {
    progress->setMaxValue(0);
    progress->incrementProgress(1);
    advance(300);
    EXPECT_TRUE(find(tr(twoNumbers, 0, 0)));
    // With a maximum of 0 there is no share to compute, and the bar counts as full.
    EXPECT_EQ(filled(), 1);
}
