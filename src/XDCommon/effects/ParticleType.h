#pragma once

#include "platform/Node.h"

namespace toolkit {

// A kind of particle and its whole life. Times are milliseconds, changes are per second, angles are degrees
// clockwise from straight up.
struct ParticleType {
    struct Varied {
        double least = 0, extra = 0;  // each particle gets a random part of the extra
    };
    // Changes by `in` until the delay is over, then by `out`. If `out` is 0, it always changes by `in`.
    struct Curve {
        Varied start{1};
        double in = 0, out = 0, delay = 0;
        double max = 1e9;

        double at(double ms, double drawnStart) const;
    };
    enum Picture { Glow, Ring };
    enum Emission { Point, Line, Circle, Disc };  // where particles start: at the emitter or around it
    enum Heading { Spinning, Aimed, Outward };

    ui::Size size{128, 128};
    Picture picture = Glow;
    ui::Anchor pivot = ui::Centre;
    double life = 1000;
    Varied speed{};
    double speedChange = 0;  // as a part of the speed
    double spread = 0;       // the width of the fan of directions
    double weight = 0;       // 1: it falls like a stone
    Curve alpha{}, scale{};
    Varied rotation{};
    double spin = 0;
    Heading heading = Spinning;
    bool turnsWithEmitter = false;
    Emission emission = Point;
    double radius = 0;
    ui::Blend blend = ui::Blend::Add;
    double colorChange = 0;  // of red, green and blue, each from 0 to 255
    bool isKeptOffScreen = false;
    bool feelsBlackHoles = false;
};

}  // namespace toolkit
