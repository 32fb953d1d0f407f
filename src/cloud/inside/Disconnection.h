#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "base/Scope.h"
#include "cloud/inside/Cover.h"

namespace cloud {

// Takes the device out of its account. The service has computed the account's reports, so their figures are
// rebuilt from the shots. Each step that waits keeps this object and its cover alive.
class Disconnection : public std::enable_shared_from_this<Disconnection> {
public:
    Disconnection();

    void begin();           // tells the service first, and ignores its answer
    void beginForgotten();  // instead, if the service does not know this device any more
    void addCaller(std::function<void()> done, bool showMessage);

private:
    void disconnectLocally();
    void rebuildReports(std::function<void()> then);
    void finish();

    std::vector<std::function<void()>> done_;
    bool showsMessage_ = false;
    bool hasLeftBefore_ = false;  // in another run, or when the copy was made that is open now
    const std::shared_ptr<Cover> cover_;
    Scope scope_;
};

}  // namespace cloud
