#pragma once

#include "platform/widgets.h"
#include "rounds/summaries/SummaryPage.h"

// All about a round on one page that scrolls beneath a line: the scores of its end-sets, where the arrows
// struck, and the tables of each end-set.
class XDisplaySummaryRound final : public XD {
public:
    struct Options {
        Required<Uuid> archer;
        Required<Ptr<XLogicRound>> round;
        Required<double> maxWidth, maxHeight;
        Required<double> pixelDiameter;  // of the face
        double coveredWidth = 0;         // at the right, by the quick tabs
    };
    explicit XDisplaySummaryRound(const Options&);

private:
    void createSummaryGroup();

    rounds::SummarySubject subject_;
    double width_, coveredWidth_, pixelDiameter_;
    Ptr<ui::ScrollView> area_;
    Ptr<rounds::SummaryPage> page_;
};
