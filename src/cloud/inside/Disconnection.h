#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "base/Scope.h"
#include "cloud/inside/Cover.h"

namespace cloud {

// Makes the device one of its own again. The service has computed its reports, so their figures are built
// anew from the arrows. Whoever waits for the next step holds it, and its cover goes with it.
class Disconnection : public std::enable_shared_from_this<Disconnection> {
public:
    Disconnection();

    void begin();      // tells the service first, whatever that answers
    void forgotten();  // by the service: what came from it stays
    void alsoFor(std::function<void()> done, bool showMessage);

private:
    void disconnectLocally();
    void rebuildReports(std::function<void()> then);
    void finish();

    std::vector<std::function<void()>> done_;
    bool showsMessage_ = false;
    const std::shared_ptr<Cover> cover_;
    Scope scope_;
};

}  // namespace cloud
