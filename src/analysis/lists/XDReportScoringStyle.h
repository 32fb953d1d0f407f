#pragma once

#include "XDCommon/XD.h"
#include "reports/results.h"

class XLogicScoringStyle;

// An archer's best and average scores in the whole rounds of one scoring style.
class XDReportScoringStyle final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Ptr<XLogicScoringStyle>> scoringStyle;
        Required<const reports::RoundTypeStatistics::Style*> styleValues;
        Required<std::function<void()>> showRounds;
        std::function<void()> showGraph{};  // none: the button is left out
    };
    explicit XDReportScoringStyle(const Options&);

    ui::Size measure() const override { return size_; }

private:
    ui::Size size_;
};
