#pragma once

namespace display {

// The values that a slider's positions, 0 to 100, stand for.
struct SliderRange {
    double minValue = 0, maxValue = 1;
    bool isInteger = false;

    double limited(double value) const;
    double positionOf(double value) const;
    double valueAt(double position) const;
    int steps() const;  // the number of key presses from one end to the other
};

}  // namespace display
