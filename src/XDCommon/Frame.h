#pragma once

#include "platform/Node.h"

namespace toolkit {

struct Padding {
    double left = 0, right = 0, top = 0, bottom = 0;
};

}  // namespace toolkit

// The look of a layout or a list: a box behind its content, and the room between the two. What has no
// colour is not drawn.
struct Frame {
    bool isRounded = false;
    struct Fill {
        ui::Color color{};
        double alpha = 1;
    } fill{};
    struct Line {
        ui::Color color{};
        double width = 0, alpha = 1;
    } line{};
    toolkit::Padding padding{};

    bool hasBox() const { return fill.color || line.color; }
    ui::Paint linePaint() const;
    ui::NodeRef box(ui::Size = {}) const;  // its top-left corner at the origin
};
