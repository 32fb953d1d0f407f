#pragma once

#include <concepts>
#include <memory>
#include <utility>

template <class T>
using Ptr = std::shared_ptr<T>;

// A field of options that must be given: code that leaves it out does not compile. Read it with `*`, or use
// it like its value: `->` reaches through a pointer, and a function can be called.
template <class T>
class Required {
public:
    template <class U>
    requires(!std::same_as<std::remove_cvref_t<U>, Required> && std::convertible_to<U, T>) Required(U&& u)
        : value_(std::forward<U>(u)) {}

    operator const T&() const { return value_; }
    const T& operator*() const { return value_; }
    T& operator*() { return value_; }
    decltype(auto) operator->() const {
        if constexpr (std::is_pointer_v<T> || requires { value_.operator->(); })
            return (value_);
        else
            return &value_;
    }
    template <class... Arguments>
    requires std::invocable<const T&, Arguments...>
    decltype(auto) operator()(Arguments&&... arguments) const {
        return value_(std::forward<Arguments>(arguments)...);
    }

private:
    T value_;
};
