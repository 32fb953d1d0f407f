#pragma once

#include "display/XDisplayItem.h"
#include "display/sliders/SliderRange.h"
#include "platform/shapes.h"

namespace display {

// Sliders under a caption. They report a value only when the finger has paused.
class CaptionedSliders : public XDisplayItem {
protected:
    struct Plan {
        double left = 0, width;
        double reportDelayMs = 500;
    };
    CaptionedSliders(Box, Plan);

    void addSlider(double top, const SliderRange&, double value, std::function<void(double position)> moved);
    void setCaption(const std::string&);
    void reportSoon(std::function<void()>);  // replaces a report that still waits

private:
    Plan plan_;
    Ptr<ui::Text> caption_;
    Timer report_{};
};

}  // namespace display
