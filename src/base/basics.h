#pragma once

#include <concepts>
#include <memory>
#include <utility>

template <class T>
using Ptr = std::shared_ptr<T>;

// A field of options that has no default: leaving it out does not compile.
template <class T>
struct Required {
    T value;
    template <std::convertible_to<T> U>
    Required(U&& u) : value(std::forward<U>(u)) {}
    operator const T&() const { return value; }
};
