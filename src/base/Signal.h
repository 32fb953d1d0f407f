#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "base/Loop.h"
#include "base/Scope.h"

// An event of the application. A call runs the listeners at once, in the order of connecting. One that
// connects during a call hears the next. If one throws, the loop reports it, and the others still run.
template <class... Fields>
class Signal {
public:
    using Listener = std::function<void(const Fields&...)>;

    void connect(Scope& listener, Listener call) {
        auto connection = std::make_shared<Listener>(std::move(call));
        std::erase_if(listeners_, [](const auto& known) { return known.expired(); });
        listeners_.push_back(connection);
        listener.keep(std::move(connection));
    }

    void operator()(const Fields&... fields) const {
        const auto present = listeners_;
        for (const auto& known : present)
            if (const auto listener = known.lock()) loop().attempt([&] { (*listener)(fields...); });
    }

private:
    std::vector<std::weak_ptr<Listener>> listeners_;
};
