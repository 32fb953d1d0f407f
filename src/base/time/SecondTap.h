#pragma once

#include <optional>

#include "base/time/Clock.h"

// Guards against the second half of a double tap, when the first tap has put something else under the finger:
// call `expect` when that changes, and ignore taps while `isExpected`. Opening or closing a window needs no
// such guard, since the second tap never reaches another window.
class SecondTap {
public:
    void expect() { firstMs_ = Clock::ms(); }
    bool isExpected(double withinMs = 400) const { return firstMs_ && Clock::ms() - *firstMs_ < withinMs; }

private:
    std::optional<double> firstMs_;
};
