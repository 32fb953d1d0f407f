/*
 * Checks the labels of the grid lines chosen for a range: whole steps where they fit, tenths where
 * the range is as narrow as 6 to 7.
 */
#include "analysis/results/gridLines.h"

#include <gmock/gmock.h>

#include "base/text/UtilsTranslation.h"
#include "support/PlainRun.h"

namespace {

using testing::ElementsAre;

std::vector<std::string> labels(double minValue, double maxValue) {
    const PlainRun run;
    const UtilsTranslation english{"en"};
    std::vector<std::string> labels;
    for (const auto& line : analysis::gridLines(minValue, maxValue, "%")) labels.push_back(line.label);
    return labels;
}

TEST(GridLines, ShowWholeValuesWhereTheRangeAllows) {
    EXPECT_THAT(labels(3, 10), ElementsAre("3%", "4%", "5%", "6%", "7%", "8%", "9%", "10%"));
    EXPECT_THAT(labels(0, 30),
                ElementsAre("0%", "3%", "6%", "9%", "12%", "15%", "18%", "21%", "24%", "27%", "30%"));
    EXPECT_THAT(labels(6, 7), ElementsAre("6%", "6.1%", "6.2%", "6.3%", "6.4%", "6.5%", "6.6%", "6.7%",
                                          "6.8%", "6.9%", "7%"));
    // A range without width must still end in a usable grid, here of eleven lines, without
    // dividing by zero.
    EXPECT_THAT(labels(0, 0), testing::SizeIs(11));
}

}  // namespace
