#pragma once

#include "rounds/summaries/ScrollingSummary.h"

// The scores of all end-sets of an event, and where its arrows struck if one face can show them.
class XDisplaySummaryEvent final : public rounds::ScrollingSummary {
public:
    struct Options {
        Required<Uuid> archer;
        Required<Ptr<XLogicEvent>> event;
        Required<double> maxWidth, maxHeight;
        double coveredWidth = 0;  // at the right, under the quick tabs
    };
    explicit XDisplaySummaryEvent(const Options&);

private:
    void fill(rounds::SummaryPage&) override;
};
