#pragma once

#include "rounds/summaries/ScrollingSummary.h"

// All about a round: the scores of its end-sets, where the arrows struck, and the tables of each end-set.
class XDisplaySummaryRound final : public rounds::ScrollingSummary {
public:
    struct Options {
        Required<Uuid> archer;
        Required<Ptr<XLogicRound>> round;
        Required<double> maxWidth, maxHeight;
        double coveredWidth = 0;  // at the right, under the quick tabs
    };
    explicit XDisplaySummaryRound(const Options&);

private:
    void fill(rounds::SummaryPage&) override;
};
