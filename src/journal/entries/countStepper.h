#pragma once

#include <functional>

#include "platform/widgets.h"

namespace journal {

struct Count {
    int start = 0, min = 0, max = 1000;  // a start beyond a limit moves that limit
    double repeatMs = 100;
    bool isTyped = false;           // else the window's text gets what is typed
    bool isMeasure = false;         // that the window is for: no comment begins with its digits
    int perWhole = 1;               // 10: 413 is typed as 41.3
    std::function<void(int)> show;  // called at once, and after each change
};
// The count is stepped or typed. What lies beyond its limits is refused.
ui::NodeRef countStepper(ui::Place, const Count&);

}  // namespace journal
