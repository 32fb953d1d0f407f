#pragma once

#include <concepts>
#include <functional>
#include <type_traits>

// The function that a window calls with its answer. It may leave out the parameter. If it returns false, the
// window stays open. If it returns nothing, or there is no function, the window closes.
template <class... Answer>
class Handler {
public:
    Handler() = default;
    template <class F>
    requires std::invocable<F, Answer...> || std::invocable<F> Handler(F function) {
        if constexpr (std::is_constructible_v<bool, F> && !std::is_empty_v<F>)
            if (!function) return;
        call_ = [function](Answer... answer) mutable {
            if constexpr (std::invocable<F, Answer...>)
                return isDone(function, answer...);
            else
                return isDone(function);
        };
    }

    explicit operator bool() const { return bool(call_); }
    bool operator()(Answer... answer) const {
        const auto call = call_;  // a copy: the call may end this handler
        return !call || call(answer...);
    }

private:
    static bool isDone(auto& function, auto&... arguments) {
        if constexpr (std::is_void_v<decltype(function(arguments...))>)
            return function(arguments...), true;
        else
            return function(arguments...);
    }

    std::function<bool(Answer...)> call_;
};
