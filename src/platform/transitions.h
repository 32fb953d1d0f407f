#pragma once

#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

enum class Ease { Linear, OutQuad, InOutQuad };

struct Move {  // only the members given are driven
    std::optional<double> x{}, y{}, xScale{}, yScale{}, rotation{}, alpha{}, width{}, height{};
    double ms = 500, delay = 0;
    Ease ease = Ease::Linear;
    std::function<void()> done{};
};

// A newer transition takes over the properties that it names. Cancelled, values stay where they are and
// `done` never runs.
Timer to(Scope&, Movable&, Move);    // from the present values to these
Timer from(Scope&, Movable&, Move);  // from these, put on at once, back to the present ones

}  // namespace ui
