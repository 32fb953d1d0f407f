#pragma once

#include "XDCommon/XD.h"
#include "model/grids/Grid.h"
#include "rounds/summaries/SummarySubject.h"

namespace rounds {

// A page of a summary, which is filled block by block from the top.
class SummaryPage final : public XD {
public:
    // `coveredWidth`: how much the quick tabs cover at the right. Tables keep clear of them and of the scroll
    // bar.
    SummaryPage(SummarySubject, double width, double coveredWidth = 0);

    void addGap(double height) { bottom_ += height; }
    void addHeading(const std::string&, double fontSize = 20);
    void addAdvice(const std::string&);
    void addScore(const XLogicSet&);
    void addGrid(const Grid&);  // squeezed if it is wider than the page
    // Its score card and performance, on the page of a whole round under its name.
    void addEndSet(XLogicSet&);

    // The face with the shots, and the switch for shot groups. The page does not change when that is pressed:
    // `switched` must make a new one.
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
