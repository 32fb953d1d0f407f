#pragma once

#include <concepts>
#include <functional>

#include "platform/Node.h"

// What a button does: a function without arguments, or one that gets the touch, whose `target` is the button.
// An empty one does nothing.
class ReleaseAction {
public:
    ReleaseAction() = default;
    template <std::invocable<const ui::Touch&> F>
    ReleaseAction(F action) : action_(std::move(action)) {}
    template <std::invocable F>
    ReleaseAction(F action) {
        if (std::function<void()> plain = std::move(action)) action_ = [plain](const ui::Touch&) { plain(); };
    }

    explicit operator bool() const { return bool(action_); }
    void operator()(const ui::Touch& touch) const {
        if (const auto action = action_) action(touch);  // a copy, as the action may destroy its button
    }

private:
    std::function<void(const ui::Touch&)> action_;
};
