#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "base/Scope.h"

namespace app {

// Actions that run once, at the next `run()`, unless their owner has ended. Each has a key.
class OneShotActions {
public:
    void add(Scope& owner, const std::string& key, std::function<void()>);  // in place of the key's old one
    void remove(const std::string& key);
    void run();  // one that throws is reported, and the others still run

private:
    std::map<std::string, std::weak_ptr<std::function<void()>>> actions_;
};

}  // namespace app
