#pragma once

#include <optional>

#include "base/time/Clock.h"

// The second half of a double tap still comes when the first has changed what lies under the finger. Whoever
// changes it expects that tap, and passes over what comes while it is expected. A window that opens or closes
// needs none: such a tap never reaches another window than the first.
class SecondTap {
public:
    void expect() { firstMs_ = Clock::ms(); }
    bool isExpected(double withinMs = 400) const { return firstMs_ && Clock::ms() - *firstMs_ < withinMs; }

private:
    std::optional<double> firstMs_;
};
