#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "reports/results.h"

// The card of a whole round, with the scores of its end-sets. A star marks the best rounds.
class XDPickerItemReportRoundDetails final : public XDPickerItem {
public:
    using RoundValues = reports::RoundTypeStatistics::RoundScore;
    using Callback = std::function<void(const RoundValues&)>;
    struct Options {
        Required<RoundValues> roundValues;
        bool isHighScore = false;
        Required<double> maxWidth;
        Required<Callback> onSummaryCallback, onAnalysisCallback;
    };
    explicit XDPickerItemReportRoundDetails(const Options&);

private:
    void render() override;
    void _assertionsForSelected() override;
    void addScore(const std::string& name, const std::string& score, double y, bool isTotal);

    const Options options_;
};
