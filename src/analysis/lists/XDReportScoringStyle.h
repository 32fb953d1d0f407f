#pragma once

#include "XDCommon/XD.h"
#include "reports/results.h"

class XLogicScoringStyle;

// What an archer has reached in the whole rounds of one scoring style.
class XDReportScoringStyle final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Ptr<XLogicScoringStyle>> scoringStyle;
        Required<const reports::RoundTypeStatistics::Style*> styleValues;
        Required<std::function<void()>> showRounds;
        std::function<void()> showGraph{};  // none: no such button
    };
    explicit XDReportScoringStyle(const Options&);

    ui::Size measure() const override { return size_; }

private:
    ui::Size size_;
};
