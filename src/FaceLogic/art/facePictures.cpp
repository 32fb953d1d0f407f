/*
 * Supplies pictures by painting them when they are asked for by name. `install` registers a
 * painter for each of three folders. Names in "faces" and "facePlotting" are looked up in
 * `allMarks` and then tried as face types, while "animals" goes straight to `animalArt`. The marks
 * are built mostly from `circle` and `hatch` and take their measures from the size requested. A
 * painter returns false for a name it does not know.
 */
#include "FaceLogic/art/facePictures.h"

#include <cmath>
#include <numbers>

#include "FaceLogic/art/Easel.h"
#include "FaceLogic/art/animalArt.h"
#include "FaceLogic/art/faceArt.h"
#include "display/items/faceImages.h"

using faces::Easel;

namespace {

constexpr ui::Rgba white{}, none = Easel::none, rim{.1, .1, .1}, ink{.25, .125, .0625};

// A circle around the middle. Its diameter, line included, is `part` of the picture's width.
void circle(ui::Pen& pen, ui::Size size, double part, ui::Paint fill, ui::Paint line = none,
            double width = 0) {
    // The line lies half outside the box, so the box is one line narrower: for a width of 40, a
    // part of 1 and a line of 4 it is 36.
    const double side = size.w * part - width;
    pen.box({.at = {size.w / 2, size.h / 2},
             .size = {side, side},
             .corner = side,
             .fill = fill,
             .line = line,
             .lineWidth = width});
}

void hatch(ui::Pen& pen, ui::Size size, int lines, ui::Rgba color, double width) {
    // Half a line is kept free at the edge, so that the strokes do not stick out of the circle.
    const double radius = (size.w - width) / 2, slant = 1 / std::numbers::sqrt2;
    for (int line = 1; line <= lines; ++line) {
        // Spreads the lines evenly and keeps them off the rim: three lie at -.5, 0 and .5 of the
        // radius, a single one at 0.
        const double across = radius * (2. * line / (lines + 1) - 1);
        // Half the chord, turned by 45 degrees. With a radius of 10 and four lines, the first is
        // at -6: its half chord is 8, which gives 5.66 along each axis.
        const double along = std::sqrt(radius * radius - across * across) * slant;
        const ui::Point middle{size.w / 2 + across * slant, size.h / 2 + across * slant};
        pen.shape(std::array<ui::Point, 2>{{{middle.x - along, middle.y + along},
                                            {middle.x + along, middle.y - along}}},
                  none, color, width);
    }
}

void dot(ui::Pen& pen, ui::Size size) {
    circle(pen, size, 1, white, rim, std::min(1., size.w / 7));
}

void hatchedDot(ui::Pen& pen, ui::Size size) {
    dot(pen, size);
    // Below a width of 8, three lines would run together, so there is one.
    hatch(pen, size, size.w < 8 ? 1 : 3, rim, std::min(1., size.w / 6));
}

void arrowRing(ui::Pen& pen, ui::Size size) {
    constexpr double band = 4.4, edge = .7;
    circle(pen, size, 1, none, rim, band);
    // Lies on the dark band and is inset by .7 on both sides: 4.4 of dark minus 3 of white leaves
    // two dark edges of .7.
    circle(pen, size, 1 - 2 * edge / size.w, none, white, band - 2 * edge);
}

void slot(ui::Pen& pen, ui::Size size) {
    circle(pen, size, .97, white, ink, 1);
}

void slotRing(ui::Pen& pen, ui::Size size) {
    circle(pen, size, .95, none, white, size.w * .17);
    // Painted last, because on a mark less than 100 wide this line overlaps the white band.
    circle(pen, size, .97, none, ink, 1);
}

void slotCentre(ui::Pen& pen, ui::Size size) {
    circle(pen, size, .66, white);
}

// A band behind three slots: high, low, high. It is 96 by 64.
void groupOfSlots(ui::Pen& pen, ui::Size size) {
    const double unit = size.w / 96;
    const ui::Point left{23 * unit, 19 * unit}, low{49 * unit, 44 * unit}, right{75 * unit, 19 * unit};
    // Goes back through `low`, so that even a closed path has no straight edge from right to left.
    const std::array path{left, low, right, low};
    pen.shape(path, none, ui::Rgba{.76, .62, .44}, 38 * unit);
    // One unit narrower on each side than the darker band below it, which stays visible as an
    // edge.
    pen.shape(path, none, ui::Rgba{.98, .91, .78}, 36 * unit);
}

// Almost clear in the middle, where the shots of its group lie.
void fringe(ui::Pen& pen, ui::Size size) {
    circle(pen, size, 1, ui::Radial{{1, 1, 1, .1}, white, .55, 1});
}

void hatchedFringe(ui::Pen& pen, ui::Size size) {
    circle(pen, size, 1, ui::Rgba{1, 1, 1, .25});
    // About one line for every 6 of width: a fringe of 120 gets 20 lines, each 3 wide. The limits
    // keep small ones hatched and large ones from filling up.
    hatch(pen, size, std::clamp(int(size.w / 6), 3, 25), white, std::clamp(size.w / 40, 1., 4.));
}

// Rings at one and two times the spread of a group.
void groupRings(ui::Pen& pen, ui::Size size) {
    const double width = std::min(2.4, size.w / 10);
    for (const double part : {1., .5}) {
        circle(pen, size, part, none, rim, width);
        // Leaves a quarter of the dark line on either side. From a width of 24 on, that is .6
        // dark, 1.2 white and .6 dark.
        circle(pen, size, part - width / 2 / size.w, none, white, width / 2);
    }
}

void groupCentre(ui::Pen& pen, ui::Size size) {
    const double arm = std::clamp(size.w / 12, 1.5, 8.), x = size.w / 2, y = size.h / 2;
    // White goes first and twice as wide, so that the dark cross keeps a light edge on any colour.
    // With a width of 60 the arms are 5 long and the strokes 2.5 and 1.25 wide.
    for (const auto& [color, width] : {std::pair{white, arm / 2}, {rim, arm / 4}}) {
        pen.shape(std::array<ui::Point, 2>{{{x - arm, y}, {x + arm, y}}}, none, color, width);
        pen.shape(std::array<ui::Point, 2>{{{x, y - arm}, {x, y + arm}}}, none, color, width);
    }
}

void groupLegend(ui::Pen& pen, ui::Size size) {
    // Uses two of the other marks by name, so a change to `fringe` or `groupRings` also shows in
    // the legend.
    for (const auto& [file, tint] : {std::pair{"Fringe", ui::Paint{"ORANGE", .6}}, {"Rings", {"GREEN", .8}}})
        pen.image({.file = {std::string("facePlotting/clustering") + file + ".png"},
                   .at = {0, 0, ui::TopLeft},
                   .size = size,
                   .tint = tint});
    groupCentre(pen, size);
}

// For the free corners below a face, which is 20 narrower. A touch on the face magnifies it; one beside it
// scrolls.
void touchHint(ui::Pen& pen, ui::Size size) {
    constexpr double edge = 24, inset = 20;
    for (const auto& [glyph, x] : {std::pair{"\uF34B", inset}, {"\uF54F", size.w - inset}})
        pen.text(
            {.text = glyph, .at = {x, size.h - inset - 2}, .font = "icons", .fontSize = edge, .color = ink});
}

struct Mark {
    std::string_view path;
    void (*paint)(ui::Pen&, ui::Size);
};
// clang-format off
constexpr Mark allMarks[] = {
    {"facePlotting/shotRaw.png",                 dot},
    {"facePlotting/shotRawPattern1.png",         hatchedDot},
    {"facePlotting/arrowRingRaw.png",            arrowRing},
    {"facePlotting/shotSlotRing.png",            slotRing},
    {"facePlotting/shotSlotCenter.png",          slotCentre},
    {"facePlotting/quiverSlot.png",              slot},
    {"facePlotting/arrowGroupBackground.png",    groupOfSlots},
    {"facePlotting/clusteringFringe.png",        fringe},
    {"facePlotting/clusteringFringePattern.png", hatchedFringe},
    {"facePlotting/clusteringRings.png",         groupRings},
    {"facePlotting/clusteringCenter.png",        groupCentre},
    {"facePlotting/clusteringOrange.png",        groupLegend},
    {"faces/touchToZoomOrScroll.png",            touchHint},
};
// clang-format on

bool paint(ui::Pen& pen, const std::string& path, ui::Size size) {
    // Searched before the face types, since the touch hint has its path in "faces/" as well.
    if (const Mark* mark = std::ranges::find(allMarks, path, &Mark::path); mark != std::end(allMarks)) {
        mark->paint(pen, size);
        return true;
    }
    const auto type = faceTypeOfPicture(path);
    if (type) faceArt::paintPicture(pen, size.w, *type);
    return type.has_value();
}

}  // namespace

void facePictures::install() {
    // The painter keeps its own copy of `folder`, because it is called long after this loop has
    // ended.
    for (const std::string folder : {"faces", "facePlotting"})
        ui::pictures(folder, [folder](ui::Pen& pen, const std::string& name, ui::Size size) {
            // The name comes without its folder, but the table and `faceTypeOfPicture` are asked
            // for whole paths.
            return paint(pen, folder + '/' + name, size);
        });
    ui::pictures("animals", [](ui::Pen& pen, const std::string& name, ui::Size size) {
        return animalArt::paint(pen, size.w, name);
    });
}

// Gives the paths as they stand in the table, with their folders, including the one in "faces/".
std::vector<std::string> facePictures::marks() {
    std::vector<std::string> paths;
    for (const Mark& mark : allMarks) paths.emplace_back(mark.path);
    return paths;
}
