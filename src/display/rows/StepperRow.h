#pragma once

#include <functional>

#include "XDCommon/texts/XDText.h"

// A minus and a plus, and beside them the value in words. The owner keeps the value.
class StepperRow final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        std::string name;
        std::function<void(int direction)> step;
        std::function<std::string()> text;  // asked after each step
        double repeatMs = 200;
    };
    explicit StepperRow(Options);

    void showText();  // after a change from elsewhere

private:
    Options options_;
    double height_;
    Ptr<XDText> text_;
};
