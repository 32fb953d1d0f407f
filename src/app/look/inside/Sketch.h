#pragma once

#include <vector>

#include "platform/shapes.h"

namespace app {

// A pen with a frame of its own: a thing is drawn once around its origin, and put anywhere, at any size and
// turned any way.
class Sketch {
public:
    static constexpr ui::Rgba ink{.25, .125, .0625};

    explicit Sketch(ui::Pen& pen) : pen_(pen) {}
    Sketch at(ui::Point origin, double scale = 1, double degrees = 0) const;

    void shape(std::vector<ui::Point>, ui::Paint fill, double inkWidth = 0) const;
    void stroke(ui::Point from, ui::Point to, double width, ui::Paint, double inkWidth = 0) const;
    void disc(ui::Point centre, double radius, ui::Paint fill, double inkWidth = 0) const;

    // Of an arrow that points to the right, from its nock at the origin: 44 long and 17 wide.
    void fletching(ui::Paint) const;

private:
    ui::Point placed(ui::Point) const;

    ui::Pen& pen_;
    ui::Point origin_;
    double scale_ = 1, radians_ = 0;
};

}  // namespace app
