#pragma once

#include <vector>

#include "platform/Node.h"

namespace ui {

// What an object listens to. Most objects have none of it.
struct Listeners {
    template <class Event>
    struct One {
        int id;
        std::function<bool(Event)> call;
    };
    std::vector<One<const Touch&>> touch;
    std::vector<One<const Tap&>> tap;
    std::vector<One<double>> wheel;
};

}  // namespace ui
