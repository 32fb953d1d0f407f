#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "base/Scope.h"

// An event of the application. Listeners run inside the call, in the order of connecting. They may come and
// go during it; a new one hears the next.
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
            if (const auto listener = known.lock()) (*listener)(fields...);
    }

private:
    std::vector<std::weak_ptr<Listener>> listeners_;
};
