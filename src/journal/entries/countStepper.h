#pragma once

#include <functional>
#include <string>

#include "platform/widgets.h"

namespace journal {

struct Count {
    int start = 0, min = 0, max = 1000;  // a start beyond a limit moves that limit
    double repeatMs = 100;
    bool isTyped = false;           // else the window's text gets what is typed
    int perWhole = 1;               // 10: 413 is typed as 41.3
    std::string unit{};             // may be typed behind it: "lb"
    std::function<void(int)> show;  // called at once, and after each change
};
// The count is stepped or typed. What lies beyond its limits is refused.
ui::NodeRef countStepper(ui::Place, const Count&);

}  // namespace journal
