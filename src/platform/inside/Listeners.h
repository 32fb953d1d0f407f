#pragma once

#include <memory>
#include <vector>

#include "platform/Node.h"

namespace ui {

// The listeners of an object. Most objects have none.
struct Listeners {
    template <class Event>
    using Call = std::shared_ptr<const std::function<bool(Event)>>;
    template <class Event>
    struct One {
        int id;
        Call<Event> call;
    };
    template <class Event>
    using Of = std::vector<One<Event>>;  // in the order in which they were added

    Of<const Touch&> touch;
    Of<const Tap&> tap;
    Of<double> wheel;
    Of<const Key&> key;
};

}  // namespace ui
