#pragma once

#include <functional>

#include "platform/widgets.h"

namespace journal {

struct Count {
    int start = 0, min = 0, max = 1000;  // a start beyond a limit moves that limit
    double repeatMs = 100;
    std::function<void(int)> show;  // called at once, and after each step
};
ui::NodeRef countStepper(ui::Place, const Count&);  // refuses a step beyond its limits

}  // namespace journal
