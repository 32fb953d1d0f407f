#pragma once

#include "platform/transitions.h"

namespace utilsColorTransition {

struct Options {
    ui::Rgba colorFrom{1, 1, 1}, colorTo{0, 0, 0};
    double time = 1000, delay = 0;  // during the delay it keeps the fill that it has
    ui::Ease ease = ui::Ease::Linear;
};

// Changes the fill of an object gradually. If the transition is cancelled, the colour stays as it is then.
Timer colorTransition(Scope&, const ui::NodeRef&, const Options& = {});

}  // namespace utilsColorTransition
