/*
 * Checks the scale of a graph: which labelled lines axisFor() picks for a range of values, and at
 * which heights from 0 to 1 it puts them. The helper reduces an axis to its labels for the first
 * test, while the second looks at the numbers.
 */
#include "analysis/results/Axis.h"

#include <gmock/gmock.h>

#include "base/text/UtilsTranslation.h"
#include "support/PlainRun.h"

namespace {

using testing::ElementsAre;

std::vector<std::string> labels(double minValue, double maxValue) {
    const PlainRun run;
    const UtilsTranslation english{"en"};
    std::vector<std::string> labels;
    for (const auto& line : analysis::axisFor(minValue, maxValue, "%").lines) labels.push_back(line.label);
    return labels;
}

TEST(Axis, HasWholeOrRoundSteps) {
    EXPECT_THAT(labels(3, 10), ElementsAre("3%", "4%", "5%", "6%", "7%", "8%", "9%", "10%"));
    EXPECT_THAT(labels(0, 30),
                ElementsAre("0%", "3%", "6%", "9%", "12%", "15%", "18%", "21%", "24%", "27%", "30%"));
    EXPECT_THAT(labels(6, 7), ElementsAre("6%", "6.1%", "6.2%", "6.3%", "6.4%", "6.5%", "6.6%", "6.7%",
                                          "6.8%", "6.9%", "7%"));
    EXPECT_THAT(labels(6, 10), ElementsAre("6%", "6.5%", "7%", "7.5%", "8%", "8.5%", "9%", "9.5%", "10%"));
    EXPECT_THAT(labels(646, 720),
                ElementsAre("640%", "650%", "660%", "670%", "680%", "690%", "700%", "710%", "720%"));
    EXPECT_EQ(labels(0, 0), labels(0, 10)) << "an empty graph";
    EXPECT_EQ(labels(1e300, -1e300), labels(0, 10));
    // Near 1e20 neighbouring doubles are 16,384 apart, so a small step would add nothing. The
    // number of lines must stay bounded all the same.
    EXPECT_LE(labels(1e20, 1e20 + 1e6).size(), 20);
}

TEST(Axis, BeginsAtItsFirstLine) {
    const auto axis = analysis::axisFor(646, 720, " pts");
    EXPECT_EQ(axis.bottom, 640);
    EXPECT_EQ(axis.top, 720);
    EXPECT_EQ(axis.lines.front().height, 0);
    // The fifth line is 680, and (680 - 640) / (720 - 640) = 0.5.
    EXPECT_EQ(axis.lines[4].height, .5);
    EXPECT_EQ(axis.lines.back().height, 1);
}

}  // namespace
