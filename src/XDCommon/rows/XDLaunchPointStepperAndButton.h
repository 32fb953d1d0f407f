#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"

// A heading that shows a value, and under it a stepper that changes the value, with buttons beside it. The
// owner keeps the value.
class XDLaunchPointStepperAndButton final : public XDLaunchPoint {
public:
    struct Button {
        Required<std::string> buttonName;
        Required<ReleaseAction> buttonAction;
    };
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<int> minValue, maxValue, initialValue;  // of the stepper, which counts in ones
        Required<int> stepSize;
        Required<std::function<void(int delta)>> onStep;
        Required<std::function<std::string()>> fetchStepperText;  // the heading, after each press
        std::vector<Button> buttonList{};
        double descriptionFontSize = 13;
    };
    explicit XDLaunchPointStepperAndButton(const Options&);
};
