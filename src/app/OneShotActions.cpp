/*
 * Holds each action weakly under its key while the owner's `Scope` keeps it alive, so `run()`
 * skips what an ended owner left behind.
 */
#include "app/OneShotActions.h"

#include <utility>

#include "base/Loop.h"

namespace app {

void OneShotActions::add(Scope& owner, const std::string& key, std::function<void()> action) {
    const auto held = std::make_shared<std::function<void()>>(std::move(action));
    owner.keep(held);
    actions_[key] = held;
}

void OneShotActions::run() {
    // The map is emptied before the first call, so an action added during the run waits for the
    // next one.
    for (const auto& [key, known] : std::exchange(actions_, {}))
        if (const auto action = known.lock()) loop().attempt(*action);
}

}  // namespace app
