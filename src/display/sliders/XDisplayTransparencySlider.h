#pragma once

#include "display/sliders/CaptionedSliders.h"

// A slider for an alpha from 0.05 to 1, centred under its origin.
class XDisplayTransparencySlider final : public display::CaptionedSliders {
public:
    struct Options {
        Box box{};
        std::string title{};
        double initialValue = 1;
        Required<std::function<void(double)>> onTransparencyChange;  // 100 ms after the last move
    };
    explicit XDisplayTransparencySlider(const Options&);
};
