#pragma once

#include "platform/widgets.h"
#include "rounds/summaries/SummaryPage.h"

namespace rounds {

// A summary on one page that scrolls beneath a line.
class ScrollingSummary : public XD {
protected:
    struct Room {
        double width, height;
        double coveredWidth = 0;  // at the right, under the quick tabs
    };
    ScrollingSummary(SummarySubject, const Room&);

    virtual void fill(SummaryPage&) = 0;  // again when shot groups are switched on or off
    void addPlot(SummaryPage&);           // if there is a face to plot on

    const SummarySubject subject_;
    const Room room_;

private:
    void build();

    Ptr<ui::ScrollView> area_;
    Ptr<SummaryPage> page_;
};

}  // namespace rounds
