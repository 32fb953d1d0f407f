#pragma once

#include <concepts>
#include <memory>
#include <utility>

template <class T>
using Ptr = std::shared_ptr<T>;

// A field of options that has no default: leaving it out does not compile. It stands for its value, which `*`
// gives; `->` and a call reach through a pointer or a function.
template <class T>
struct Required {
    T value;
    template <class U>
        requires(!std::same_as<std::remove_cvref_t<U>, Required> && std::convertible_to<U, T>)
    Required(U&& u) : value(std::forward<U>(u)) {}

    operator const T&() const { return value; }
    const T& operator*() const { return value; }
    T& operator*() { return value; }
    decltype(auto) operator->() const {
        if constexpr (std::is_pointer_v<T> || requires { value.operator->(); })
            return (value);
        else
            return &value;
    }
    template <class... Arguments>
    requires std::invocable<const T&, Arguments...>
    decltype(auto) operator()(Arguments&&... arguments) const {
        return value(std::forward<Arguments>(arguments)...);
    }
};
