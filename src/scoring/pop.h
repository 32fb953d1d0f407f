#pragma once

#include "platform/transitions.h"

// Something new shrinks from that scale into place, also when it is still shrinking.
inline void pop(Scope& scope, ui::Node& node, double scale, double ms = 500) {
    node.set(ui::Prop::XScale, scale);
    node.set(ui::Prop::YScale, scale);
    ui::to(scope, node, {.xScale = 1, .yScale = 1, .ms = ms});
}
