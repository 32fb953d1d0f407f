#pragma once

#include "platform/transitions.h"

// Shows a new node at `scale` and lets it shrink to its own size. May be called again while it shrinks.
inline void pop(Scope& scope, ui::Node& node, double scale, double ms = 500) {
    node.set(ui::Prop::XScale, scale);
    node.set(ui::Prop::YScale, scale);
    ui::to(scope, node, {.xScale = 1, .yScale = 1, .ms = ms});
}
