#pragma once

#include "FaceLogic/rules/zoneFaces.h"
#include "platform/shapes.h"

namespace faces {

// Draws the parts of a face, in art units. Each line lies inside its outline.
class Easel {
public:
    static constexpr ui::Rgba none{0, 0, 0, 0};
    static constexpr ui::Rgba gold{1, .847, .227}, red{.933, .247, .227}, blue{.247, .663, .871},
        black{.173, .165, .169}, white{.984, .98, .965}, brown{.30, .19, .10}, sheetEdge{.66, .61, .53};

    Easel(ui::Pen&, double side, ui::Point topLeft = {});

    bool showsRingLines() const { return side_ >= 120; }  // smaller faces are bands of colour

    // `weight` multiplies the width of a ring line, which stays thin at every size.
    void area(const Outline&, ui::Rgba fill, ui::Rgba line = none, double weight = 1) const;
    void disc(ui::Point centre, double radius, ui::Rgba fill, ui::Rgba line = none, double weight = 1) const;
    void stroke(ui::Point from, ui::Point to, ui::Rgba, double weight = 1) const;
    void sheet(double width, ui::Rgba fill, ui::Rgba line) const;  // the paper, as high as the face

private:
    ui::Point placed(ui::Point) const;
    void box(ui::Point centre, ui::Size, double corner, ui::Rgba fill, ui::Rgba line, double width) const;

    ui::Pen& pen_;
    ui::Point topLeft_;
    double side_, scale_, lineWidth_;
};

}  // namespace faces
