#pragma once

#include <array>

#include "display/sliders/CaptionedSliders.h"
#include "display/sliders/SliderRange.h"

// Two sliders under one caption that shows both values.
class XDisplayDualSlider final : public display::CaptionedSliders {
public:
    struct Options {
        Box box{};
        double maxWidth = 200;
        Required<std::string> titleLangKey;  // of a text with "%1" and "%2"
        std::array<display::SliderRange, 2> ranges{};
        std::array<double, 2> initialValues{};
        std::function<void(double, double)> onChangeCallback{};  // 500 ms after the last move of either
    };
    explicit XDisplayDualSlider(const Options&);

    std::array<double, 2> getCurrentValue() const { return values_; }

private:
    void showValue(int slider, double);

    std::string title_;
    std::array<double, 2> values_{};
};
