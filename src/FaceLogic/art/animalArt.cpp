/*
 * Draws animals and the zones that score on them. `paintFace` shows a face type as one animal with
 * its zones on top, while `paint` takes a name in three parts and draws either the animal in a
 * meadow or its zones alone. Both get the zones from FaceGeometry and use `easelAt` to lay them on
 * a drawing of 100 by 100. Areas are painted from the last to the first, so an earlier one covers
 * those after it.
 */
#include "FaceLogic/art/animalArt.h"

#include "FaceLogic/art/Easel.h"
#include "FaceLogic/rules/ZoneGeometry.h"

using namespace faces;

namespace {

constexpr ui::Rgba tan{.80, .63, .42}, lightTan{.95, .87, .71}, green{.33, .72, .30};
constexpr std::pair<Zone, ui::Rgba> zoneColors[] = {
    {Zone::Body, tan},         {Zone::Vitals, lightTan},     {Zone::Dot, Easel::white},
    {Zone::Ten, Easel::blue},  {Zone::Upper12, Easel::gold}, {Zone::Lower12, Easel::gold},
    {Zone::Inner, Easel::red}, {Zone::Fourteen, green}};

// Where the face lies on a drawing of 100 by 100.
struct Target {
    ui::Point centre;
    double diameter;
};

struct Figure {
    std::string_view name;  // as in the names of its pictures
    Target target;
    std::string_view drawing{};  // its file, if that has another name
    double feet = 98;            // where it stands, from the top
};
// clang-format off
constexpr Figure figures[] = {
    {"antelope",        {{44, 54.5}, 26}},
    {"bear",            {{46, 53},   36}},
    {"bearStanding",    {{53, 55},   40}},
    {"beaver",          {{48, 63},   40}},
    {"boar",            {{46, 48},   34}, "boar", 83},
    {"caribouPinnacle", {{48, 58},   26}, "caribou"},
    {"cougar",          {{42, 59},   24}},
    {"deer",            {{45, 53},   28}},
    {"elkBedded",       {{54, 70},   28}},
    {"elkStanding",     {{46, 56},   27}},
    {"fox",             {{41, 64},   22}},
    {"ram",             {{46, 58},   29}},
    {"turkey",          {{46, 68},   40}},
    {"wolf",            {{43, 57.5}, 27}},
};

// Face types. Where two have nearly the same zones, the colours or the paper tell them apart.
struct FaceLook {
    // `type` is the key that `paintFace` looks up, and it also goes to FaceGeometry::of, so it
    // must be spelt as the rules spell it.
    std::string_view type, drawing;
    Target target;
    ui::Rgba shade{};  // of the coat
    std::optional<Aspect> aspect{};
    ui::Rgba dot = Easel::black;
    bool isOnPaper = false;
};
// Larger than the places in `figures` (the deer has 28 there, here 36.5), so that the zones can be
// read on a small card.
constexpr Target large{{51.5, 53}, 36.5}, printed{{57, 47}, 54};
constexpr FaceLook faceLooks[] = {
    {.type = "3D ASA",      .drawing = "deer", .target = large},
    {.type = "3D ASA 14",   .drawing = "deer", .target = large},
    {.type = "DAIR",        .drawing = "deer", .target = large, .shade = {.70, .76, .95}},
    {.type = "3D IBO",      .drawing = "deer", .target = large},
    {.type = "3D NFAS",     .drawing = "deer", .target = large, .shade = {.90, .67, .57}, .aspect = Aspect::CIRCLE},
    {.type = "IFAA Animal", .drawing = "boar", .target = printed, .isOnPaper = true},
    {.type = "NFAA Animal", .drawing = "boar", .target = printed, .isOnPaper = true},
    {.type = "NFAS Field",  .drawing = "boar", .target = printed, .dot = Easel::red, .isOnPaper = true},
};
// clang-format on

ui::ImageOptions drawing(std::string_view name, ui::Point corner, double side, ui::Rgba shade = {}) {
    return {.file = {"animals/" + std::string(name) + ".svg"},
            .at = {corner.x, corner.y, ui::TopLeft},
            .size = ui::Size{side, side},
            .tint = shade};
}

// The face at its place on a drawing whose top left corner and side are given.
Easel easelAt(ui::Pen& pen, const Target& target, ui::Point corner, double side) {
    // For the deer, {45, 53} and 28, on a drawing with side 200 at {0, 0}: the unit is 2, the
    // diameter 56, and the top left corner of the face {90 - 28, 106 - 28} = {62, 78}.
    const double unit = side / 100, diameter = target.diameter * unit;
    return {
        pen,
        diameter,
        {corner.x + target.centre.x * unit - diameter / 2, corner.y + target.centre.y * unit - diameter / 2}};
}

const std::vector<ZoneGeometry::Area>& areasOf(const FaceGeometry& face) {
    // The cast is to a reference, so a face that is not made of zones throws std::bad_cast.
    return dynamic_cast<const ZoneGeometry&>(face).areas();
}

// Places a drawing in its picture so that all animals stand on the same line.
struct Scene {
    static constexpr double share = .94, ground = .93;
    // The feet land at `ground`, whatever their height in the drawing. With side 100 the drawing
    // is 94 wide; the deer (feet at 98) starts at 93 - 92.12 = .88 from the top, the boar (feet at
    // 83) at 93 - 78.02 = 14.98.
    Scene(const Figure& figure, double side)
        : drawingSide(share * side),
          corner{(side - drawingSide) / 2, ground * side - drawingSide * figure.feet / 100} {}
    // Must stay before `corner`, whose initialiser reads it: members are initialised in the order
    // of their declaration.
    double drawingSide;
    ui::Point corner;
};

void paintMeadow(ui::Pen& pen, double side) {
    constexpr ui::Rgba haze{.99, .97, .90}, sky{.86, .91, .91}, grass{.72, .76, .52}, near{.62, .67, .42},
        shade{.30, .34, .16, .55};
    const double horizon = .84 * side;
    pen.box({.at = {0, 0, ui::TopLeft}, .size = {side, horizon}, .fill = ui::Linear{sky, haze}});
    pen.box(
        {.at = {0, horizon, ui::TopLeft}, .size = {side, side - horizon}, .fill = ui::Linear{grass, near}});
    // Centred where the feet stand, it reaches from .895 to .965 of the side and so stays on the
    // grass. Its outer colour is the same shade with no opacity, so it fades without changing hue.
    const ui::Size shadow{.92 * side, .07 * side};
    pen.box({.at = {side / 2, Scene::ground * side},
             .size = shadow,
             .fill = ui::Radial{shade, {shade.r, shade.g, shade.b, 0}, .5}});
}

// Leaves out the body, since these zones are meant to lie over a picture that already shows the
// animal.
void paintZones(const Easel& easel, const FaceGeometry& face) {
    const auto& areas = areasOf(face);
    for (auto area = areas.rbegin(); area != areas.rend(); ++area)
        if (area->zone != Zone::Body)
            easel.area(area->outline, animalArt::colorOf(area->zone), Easel::brown, 2);
}

}  // namespace

ui::Rgba animalArt::colorOf(Zone zone) {
    // The result of the search is used unchecked, so a new zone needs a row in `zoneColors`.
    return std::ranges::find(zoneColors, zone, &std::pair<Zone, ui::Rgba>::first)->second;
}

// The small rings tell the types apart, so they are enlarged to be seen on a card.
bool animalArt::paintFace(ui::Pen& pen, double side, std::string_view type) {
    constexpr double smallRingRadius = 31;
    const FaceLook* look = std::ranges::find(faceLooks, type, &FaceLook::type);
    // Nothing has been painted yet, so the caller can still draw the face in another way.
    if (look == std::end(faceLooks)) return false;
    if (look->isOnPaper) Easel(pen, side).sheet(artDiameter, Easel::white, Easel::sheetEdge);
    pen.image(drawing(look->drawing, {}, side, look->shade));

    const Easel easel = easelAt(pen, look->target, {}, side);
    // Has to live as long as the loop, because `areas` refers to a list inside it.
    const auto face = FaceGeometry::of({.type = type, .aspect = look->aspect});
    const auto& areas = areasOf(*face);
    for (auto area = areas.rbegin(); area != areas.rend(); ++area) {
        if (area->zone == Zone::Body) continue;
        const ui::Rgba fill = area->zone == Zone::Dot ? look->dot : colorOf(area->zone);
        Outline outline = area->outline;
        // Works on a copy, so the geometry keeps its true radius. A ring of 20 grows to 31 and one
        // of 40 stays; polygons keep their size.
        if (!outline.isPolygon()) outline.radius = std::max(outline.radius, smallRingRadius);
        // On a picture less than 100 wide the outlines are left out and only the colours remain.
        easel.area(outline, fill, side >= 100 ? Easel::brown : Easel::none);
    }
    return true;
}

bool animalArt::paint(ui::Pen& pen, double side, const std::string& name) {
    // In "deer/LEFT/3D IBO" the slashes are at 4 and 9, which leaves "LEFT" between them. With one
    // slash or none, both searches give the same result and the name is refused.
    const std::size_t first = name.find('/'), last = name.rfind('/');
    if (first == last) return false;
    const auto aspect = findEnum<Aspect>(std::string_view(name).substr(first + 1, last - first - 1));
    const Figure* figure = std::ranges::find(figures, name.substr(0, first), &Figure::name);
    if (!aspect || figure == std::end(figures)) return false;

    const std::string shown = name.substr(last + 1);
    const bool isMirrored = aspect == Aspect::RIGHT;
    // Used for the picture and for the zones alike, so that the two fit when one is laid over the
    // other at the same side.
    const Scene scene(*figure, side);
    if (shown == "picture" || shown == "icon") {
        paintMeadow(pen, side);
        const auto animal = drawing(figure->drawing.empty() ? figure->name : figure->drawing, scene.corner,
                                    scene.drawingSide);
        isMirrored ? pen.mirroredImage(animal) : pen.image(animal);
        return true;
    }
    const auto face = FaceGeometry::of({.type = shown, .aspect = aspect});
    Target target = figure->target;
    // The mirrored animal has its target on the other side: 45 becomes 55. Only the centre moves
    // here; the aspect has already gone to FaceGeometry::of.
    if (isMirrored) target.centre.x = 100 - target.centre.x;
    paintZones(easelAt(pen, target, scene.corner, scene.drawingSide), *face);
    return true;
}
