#pragma once

#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

enum class Ease { Linear, OutQuad, InOutQuad };

struct Move {  // only the members that are set change
    std::optional<double> x{}, y{}, xScale{}, yScale{}, rotation{}, alpha{}, width{}, height{};
    double ms = 500, delay = 0;
    Ease ease = Ease::Linear;
    std::function<void()> done{};
};

// A newer transition takes over the properties that it sets. After a cancel, values stay as they are and
// `done` does not run.
Timer to(Scope&, Movable&, Move);    // from the present values to these
Timer from(Scope&, Movable&, Move);  // from these, which are set at once, to the present values

}  // namespace ui
