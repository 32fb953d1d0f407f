#pragma once

#include <functional>

#include "base/Scope.h"

namespace scoring {

// Measures one shot: a countdown, a stopwatch, and the archer's rating. A cancelled measurement stores
// nothing.
class ShotMeasurement {
public:
    using Done = std::function<void(double seconds, int stars)>;

    void begin(Done);
    bool isRunning() const { return isRunning_; }

private:
    void takeTime();
    void rate(double seconds);

    Done done_;
    bool isRunning_ = false;
    Scope scope_;
};

}  // namespace scoring
