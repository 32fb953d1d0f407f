/*
 * Condenses the shots into bars by duration and shows them as a histogram 250 high, which spans
 * the screen except for 10 on the left and on the right.
 */
#include "analysis/results/XDisplayAnalysisShotScoreByDuration.h"

#include "analysis/results/XDisplayHistogram.h"
#include "app/look/covers.h"
#include "reports/graphs/digestOf.h"

XDisplayAnalysisShotScoreByDuration::XDisplayAnalysisShotScoreByDuration(const Options& options)
    : XDisplayItem(options.box) {
    const auto digest =
        std::make_shared<reports::ReportDigest>(reports::durationDigest(options.shots, options.maxScore));
    appendItem<XDisplayHistogram>({.digest = digest, .xPixels = screenSize().w - 20, .yPixels = 250},
                                  {.x = 10, .y = 15});
}
