#pragma once

#include "display/XDisplayItem.h"
#include "reports/results.h"

// How the shots of one or two series score by the seconds that they took. Its origin is its top-left corner.
class XDisplayAnalysisShotScoreByDuration final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<reports::ReportShots> shots;
        Required<int> maxScore;  // of one arrow
    };
    explicit XDisplayAnalysisShotScoreByDuration(const Options&);
};
