#pragma once

#include "platform/transitions.h"

namespace utilsColorTransition {

struct Options {
    ui::Rgba colorFrom{1, 1, 1}, colorTo{0, 0, 0};
    double time = 1000, delay = 0;  // during the delay it keeps the fill that it has
    ui::Ease ease = ui::Ease::Linear;
};

// Takes an object's fill from one colour to another. Cancelled, it stays at the colour of the last step.
Timer colorTransition(Scope&, const ui::NodeRef&, const Options& = {});

}  // namespace utilsColorTransition
