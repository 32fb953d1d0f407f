#pragma once

#include "display/sliders/CaptionedSliders.h"

// A slider under its title and its value: "Days before: 30".
class XDisplaySlider final : public display::CaptionedSliders {
public:
    struct Options {
        Box box{};
        double maxWidth = 200;
        Required<std::string> title;
        Required<double> initialValue, minValue, maxValue;
        bool isInteger = false;
        double sliderOffsetY = 0;
        std::function<void(double)> onChangeCallback{};  // 500 ms after the last move
    };
    explicit XDisplaySlider(const Options&);

    double getCurrentValue() const { return currentValue_; }

private:
    void showValue(double);

    std::string title_;
    double currentValue_ = 0;
};
