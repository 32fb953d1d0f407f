#pragma once

#include "XDCommon/XD.h"
#include "model/grids/Grid.h"
#include "rounds/summaries/SummarySubject.h"

namespace rounds {

// The blocks that all summaries are made of, each beneath the one before.
class SummaryPage final : public XD {
public:
    // `coveredWidth`: what lies over its right edge beside the scroll bar. Tables keep clear of both.
    SummaryPage(SummarySubject, double width, double coveredWidth = 0);

    void addGap(double height) { bottom_ += height; }
    void addHeading(const std::string&, double fontSize = 20);
    void addAdvice(const std::string&);
    void addScore(const XLogicSet&);
    void addGrid(const Grid&);   // squeezed if it is wider than the page
    void addEndSet(XLogicSet&);  // its score card and its performance; in a whole round under its name

    // The face with the shots, and the switch for their groups. The page stays as it is when that is
    // pressed: `switched` must make a new one.
    struct Plot {
        double diameter;
        bool centresSwitch = false;  // else it stands at the left edge
        std::function<void()> switched;
    };
    void addPlot(const Plot&);

private:
    Ptr<ui::Group> groupSwitch(bool isOn, std::function<void()> switched) const;
    void addBlock(ui::NodeRef);

    SummarySubject subject_;
    double width_, tablesRight_, bottom_ = 0;
};

}  // namespace rounds
