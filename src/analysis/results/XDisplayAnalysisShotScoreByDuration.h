#pragma once

#include "display/XDisplayItem.h"
#include "reports/results.h"

// The scores of one or two series by the seconds that each shot took. The origin is the top-left corner.
class XDisplayAnalysisShotScoreByDuration final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<reports::ReportShots> shots;
        Required<int> maxScore;  // of one arrow
    };
    explicit XDisplayAnalysisShotScoreByDuration(const Options&);
};
