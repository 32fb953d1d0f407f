#include <cmath>

#include "app/look/inside/Sketch.h"
#include "app/look/inside/art.h"

using app::Sketch;

// All places count from the middle of the screen. What matters lies inside the canvas, and more than 70 units
// above or below the middle: there a message of six lines does not cover it.
namespace {

constexpr ui::Rgba wood{.62, .42, .22}, straw{.89, .74, .42};

struct Hill {
    double level, swing, length, phase;
    ui::Rgba color;
    double top(double x) const { return level + swing * std::sin(x / length + phase); }
    double lowest() const { return level + swing + 1; }  // below this it hides what is behind it
};
constexpr Hill farHill{88, 13, 62, 2.6, {.87, .84, .63}};
constexpr Hill woodedHill{116, 9, 75, 5.9, {.75, .79, .47}};
constexpr Hill field{142, 3, 110, 1, {.62, .73, .31}};
constexpr Hill nearField{196, 7, 95, 3.6, {.54, .68, .24}};

// Opaque rings: translucent ones would take as long as all the rest of the landscape.
void paintSun(const Sketch& sky) {
    constexpr ui::Rgba glow[] = {
        {.99, .94, .82}, {.99, .92, .76}, {1, .9, .69}, {1, .88, .61}, {1, .82, .36}};
    for (double radius = 128; const ui::Rgba& color : glow) {
        sky.disc({}, radius, color);
        radius -= 25;
    }
}

void paintHill(const Sketch& land, const Hill& hill, double width, double foot) {
    constexpr double step = 8;
    const double edge = width / 2 + step;
    std::vector<ui::Point> outline{{edge, foot}, {-edge, foot}};
    for (double x = -edge; x < edge + step; x += step) outline.push_back({x, hill.top(x)});
    land.shape(std::move(outline), hill.color);
}

void paintFir(const Sketch& fir) {
    fir.shape({{0, -30},
               {6, -18},
               {3, -18},
               {9, -7},
               {5, -7},
               {11, 4},
               {-11, 4},
               {-5, -7},
               {-9, -7},
               {-3, -18},
               {-6, -18}},
              ui::Rgba{.47, .58, .31});
}

// Drawn around the middle of the target's face, whose radius is 50.
void paintTarget(const Sketch& target) {
    target.shape({{-62, 83}, {-42, 77}, {66, 77}, {54, 83}}, ui::Rgba{.2, .3, .05, .18});
    target.stroke({0, 0}, {0, 77}, 5, ui::Rgba{.45, .29, .15}, 1);
    target.stroke({-36, 66}, {36, 66}, 4.5, wood, 1);
    for (const double side : {-1., 1.}) target.stroke({20 * side, 0}, {42 * side, 81}, 6.5, wood, 1);
    target.disc({}, 57, straw, 1.2);

    constexpr ui::Rgba colors[] = {
        {.984, .98, .965}, {.173, .165, .169}, {.247, .663, .871}, {.933, .247, .227}, {1, .847, .227}};
    for (double radius = 50; const ui::Rgba& color : colors) {
        target.disc({}, radius, color, .5);
        radius -= 10;
    }
}

// The arrows in the target: their nocks stand to the left and a little higher, as they came falling from
// there.
void paintArrows(const Sketch& target) {
    struct Hit {
        ui::Point at;
        double degrees;
    };
    for (const Hit& hit : {Hit{{1, -5}, 27}, Hit{{3, 1}, 15}, Hit{{-3, 5}, 4}}) {
        const Sketch arrow = target.at(hit.at, 1, hit.degrees);
        arrow.disc({}, 1.6, Sketch::ink);
        arrow.at({-98, 0}, .6).fletching("QEL_ORANGE");
        arrow.stroke({-99, 0}, {}, 1.4, straw, .7);
    }
}

}  // namespace

void art::range(ui::Pen& pen, ui::Size size) {
    const ui::Point middle{size.w / 2, size.h / 2};
    paper(pen, size);
    pen.image({.file = {"imgs/menuTitle.png"},
               .at = {middle.x, middle.y - size.h * .29},
               .size = ui::Size{300, 50}});

    constexpr double canvasHeight = 480;  // a taller screen has more sky than grass
    const Sketch land = Sketch(pen).at({middle.x, middle.y + (size.h - canvasHeight) * .35});
    paintSun(land.at({-72, 90}));
    paintHill(land, farHill, size.w, woodedHill.lowest());
    struct Fir {
        double x, size;
    };
    for (const Fir& fir : {Fir{-172, .8}, Fir{-148, 1}, Fir{-130, .75}, Fir{-114, .55}, Fir{126, .7},
                           Fir{144, 1}, Fir{170, .8}})
        paintFir(land.at({fir.x, woodedHill.top(fir.x)}, fir.size));
    paintHill(land, woodedHill, size.w, field.lowest());
    paintHill(land, field, size.w, nearField.lowest());
    paintHill(land, nearField, size.w, size.h);

    paintTarget(land.at({-118, 146}, .28));
    const Sketch target = land.at({48, 138});
    paintTarget(target);
    paintArrows(target);
}
