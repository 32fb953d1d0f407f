#pragma once

#include <functional>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "display/rows/StepperRow.h"

class XDLaunchPoint;

namespace rounds {

// A page of a wizard for rounds: a column under a title, with room for the arrows beside the title.
class WizardPage : public XDLayoutVertical {
public:
    static constexpr double arrowSize = 36;

protected:
    WizardPage(double width, const std::string& title, double yItemGap = 10);

    struct Asked {
        std::string heading, button;
        std::function<void()> ask;
    };
    Ptr<XDLaunchPoint> addRow(const Asked&);  // its two lines are empty at first
    Ptr<XDLaunchPoint> addStepper(const std::string& heading, StepperRow::Options);

    // Counts from 1 to `most` in steps of one. `count` must outlive the page.
    static StepperRow::Options counter(double width, const std::string& name, int& count, int most,
                                       std::function<std::string(int)> text);
};

}  // namespace rounds
