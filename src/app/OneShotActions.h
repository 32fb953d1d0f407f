#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "base/Scope.h"

namespace app {

// Actions that wait for one moment, each under a key. One whose owner has ended by then is dropped.
class OneShotActions {
public:
    void add(Scope& owner, const std::string& key, std::function<void()>);  // in place of the key's old one
    void run();  // one that throws is reported, and the others still run

private:
    std::map<std::string, std::weak_ptr<std::function<void()>>> actions_;
};

}  // namespace app
