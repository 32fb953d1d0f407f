#pragma once

#include <memory>
#include <vector>

#include "platform/Node.h"

namespace ui {

// What an object listens to. Most objects have none of it.
struct Listeners {
    template <class Event>
    using Call = std::shared_ptr<const std::function<bool(Event)>>;
    template <class Event>
    struct One {
        int id;
        Call<Event> call;
    };
    template <class Event>
    using Of = std::vector<One<Event>>;  // in the order of their coming

    Of<const Touch&> touch;
    Of<const Tap&> tap;
    Of<double> wheel;
    Of<const Key&> key;
};

}  // namespace ui
