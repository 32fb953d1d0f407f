#pragma once

#include <functional>

#include "base/Scope.h"

namespace scoring {

// Leads the archer through one shot: it counts down, takes the time, and has the shot rated. Nothing is
// stored on the way, so one that is broken off leaves no trace.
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
