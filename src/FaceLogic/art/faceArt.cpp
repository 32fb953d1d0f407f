#include "FaceLogic/art/faceArt.h"

#include <cmath>

#include "FaceLogic/art/Easel.h"
#include "FaceLogic/rules/RingGeometry.h"
#include "FaceLogic/rules/ZoneGeometry.h"

using namespace faces;

namespace {

constexpr double faceRadius = artDiameter / 2;
constexpr double thin = .5, strong = 1.5;  // in ring lines
constexpr double faded = .3;
constexpr ui::Rgba navy{.13, .24, .50}, green{.33, .72, .30}, tan{.80, .63, .42}, lightTan{.95, .87, .71},
    brown{.30, .19, .10}, sheetEdge{.66, .61, .53}, gridLine{.58, .66, .74}, plate{.97, .95, .90};
constexpr ui::Rgba paleTan{.91, .87, .81};

enum class Extra { None, InnerHalf, Dot, GriddedDot };

// Ring by ring from the centre. Fills: gold, red, blue, black (K), white, navy. The line around each ring:
// strong (#), plain (|), thin (:), or none where the change of colour says it all.
struct RingLook {
    std::string_view type, fills, lines;
    Extra extra;
};
// clang-format off
constexpr RingLook ringLooks[] = {
    {"Fita Full",            "GGRRBBKKWW", "||||| | ||", Extra::InnerHalf},
    {"Fita 6 Ring",          "GGRRBB",     "||||||",     Extra::InnerHalf},
    {"Fita 5 Ring",          "GGRRB",      "|||||",      Extra::InnerHalf},
    {"Fita 3 Ring",          "GGR",        "|||",        Extra::InnerHalf},
    {"Fita 3 Ring 3-Spot",   "GGR",        "|||",        Extra::InnerHalf},
    {"Fita Vegas 3-Spot",    "GGRRB",      "|||||",      Extra::InnerHalf},
    {"Fita Vertical 3-Spot", "GGRRB",      "|||||",      Extra::InnerHalf},
    {"Fita Field",           "GKKKK",      " ||| ",      Extra::InnerHalf},
    {"Worcester",            "WKKKK",      " ||| ",      Extra::None},
    {"NFAA Field",           "KWWKK",      " : : ",      Extra::InnerHalf},
    {"NFAA Expert Field",    "KWWKK",      " | | ",      Extra::InnerHalf},
    {"NFAA Hunter",          "WKKKK",      " :#: ",      Extra::InnerHalf},
    {"NFAA Indoor",          "WNNNN",      " ||| ",      Extra::InnerHalf},
    {"NFAA Indoor 5-Spot",   "WN",         "  ",         Extra::InnerHalf},
    {"Dot, Simple",          "KWWW",       "   :",       Extra::Dot},
    {"Dot, Gridded",         "KWWW",       "   :",       Extra::GriddedDot},
    {"Hit or Miss",          "GWWW",       "|  :",       Extra::None},
};
constexpr std::pair<char, ui::Rgba> ringColors[] = {
    {'G', Easel::gold}, {'R', Easel::red}, {'B', Easel::blue}, {'K', Easel::black}, {'W', Easel::white},
    {'N', navy}};
constexpr std::pair<Zone, ui::Rgba> zoneColors[] = {
    {Zone::Body, tan},        {Zone::Vitals, lightTan},     {Zone::Dot, Easel::white},
    {Zone::Ten, Easel::blue}, {Zone::Upper12, Easel::gold}, {Zone::Lower12, Easel::gold},
    {Zone::Inner, Easel::red}, {Zone::Fourteen, green}};

struct Animal {
    const char* drawing;
    ui::Point heart;   // in parts of the picture: the centre of the face,
    double faceShare;  // and its diameter
    bool isOnPaper;
};
constexpr Animal deer{"animals/deer.svg", {.515, .53}, .365, false},
                 boar{"animals/boar.svg", {.57, .47}, .54, true};

// Where the zones of two types are alike, or nearly so, something else tells them apart.
struct AnimalLook {
    std::string_view type;
    const Animal& animal;
    ui::Rgba shade{};  // of the coat
    std::optional<Aspect> aspect{};
    ui::Rgba dot = Easel::black;
};
constexpr AnimalLook animalLooks[] = {
    {.type = "3D ASA",      .animal = deer},
    {.type = "3D ASA 14",   .animal = deer},
    {.type = "DAIR",        .animal = deer, .shade = {.70, .76, .95}},
    {.type = "3D IBO",      .animal = deer},
    {.type = "3D NFAS",     .animal = deer, .shade = {.90, .67, .57}, .aspect = Aspect::CIRCLE},
    {.type = "IFAA Animal", .animal = boar},
    {.type = "NFAA Animal", .animal = boar},
    {.type = "NFAS Field",  .animal = boar, .dot = Easel::red},
};
// clang-format on

template <class Key, std::size_t count>
ui::Rgba colorOf(Key key, const std::pair<Key, ui::Rgba> (&colors)[count]) {
    return std::ranges::find(colors, key, &std::pair<Key, ui::Rgba>::first)->second;
}

ui::Rgba lineOn(char fill) {
    return fill == 'K' || fill == 'N' ? Easel::white : Easel::black;
}

const RingLook& lookOf(const RingFace& face) {
    return *std::ranges::find(ringLooks, face.type, &RingLook::type);
}

double ringWidthOf(const RingFace& face) {
    return faceRadius * face.spotShare / face.rings;
}

double sheetWidthOf(const RingFace& face) {
    const double right = std::ranges::max(face.spots, {}, &ui::Point::x).x + faceRadius * face.spotShare;
    return std::min(artDiameter, 2 * (right + 8));
}

void paintGrid(const Easel& easel, const RingFace& face) {
    for (int line = 1 - face.rings; line < face.rings; ++line) {
        const double at = line * ringWidthOf(face), half = std::sqrt(faceRadius * faceRadius - at * at) - 1;
        easel.stroke({at, -half}, {at, half}, gridLine);
        easel.stroke({-half, at}, {half, at}, gridLine);
    }
}

void paintInnerHalf(const Easel& easel, ui::Point centre, double ringWidth, ui::Rgba color) {
    const double arm = std::min(2., ringWidth / 10);
    easel.disc(centre, ringWidth / 2, Easel::none, color);
    easel.stroke({centre.x - arm, centre.y}, {centre.x + arm, centre.y}, color, .8);
    easel.stroke({centre.x, centre.y - arm}, {centre.x, centre.y + arm}, color, .8);
}

void paintSpot(const Easel& easel, const RingFace& face, ui::Point centre) {
    const RingLook& look = lookOf(face);
    const double width = ringWidthOf(face);
    for (int ring = face.rings; ring >= 1; --ring) {
        const char fill = look.fills[ring - 1], line = look.lines[ring - 1];
        const bool isRim = ring == face.rings, isNewBand = isRim || fill != look.fills[ring];
        const bool hasLine = line != ' ' && (isRim || easel.showsRingLines());
        if (ring == 1 && look.extra == Extra::GriddedDot) paintGrid(easel, face);
        easel.disc(centre, ring * width, isNewBand ? colorOf(fill, ringColors) : Easel::none,
                   hasLine ? lineOn(fill) : Easel::none,
                   line == ':'   ? thin
                   : line == '#' ? strong
                                 : 1);
    }
    if (look.extra == Extra::InnerHalf && easel.showsRingLines())
        paintInnerHalf(easel, centre, width, lineOn(look.fills[0]));
}

void paintRings(const Easel& easel, const RingFace& face) {
    if (face.spots.empty()) return paintSpot(easel, face, {});
    easel.sheet(sheetWidthOf(face), Easel::white, sheetEdge);
    for (const ui::Point centre : face.spots) paintSpot(easel, face, centre);
}

void paintZones(const Easel& easel, const ZoneGeometry& face, const XLogicScoringStyle* style) {
    for (auto area = face.areas().rbegin(); area != face.areas().rend(); ++area) {
        ui::Rgba fill = colorOf(area->zone, zoneColors), line = brown;
        if (!face.counts(*area, style)) fill.a = line.a = faded;
        if (area->zone == Zone::Body && fill.a < 1) fill = paleTan;  // nothing may show through the twin
        easel.area(area->outline, fill, line, easel.showsRingLines() ? strong : 1);
    }
}

// The small rings tell the types apart, and are larger than life so that they still do on a card.
void paintAnimal(ui::Pen& pen, double side, const AnimalLook& look) {
    constexpr double smallRingRadius = 31;
    const Animal& animal = look.animal;
    if (animal.isOnPaper) Easel(pen, side).sheet(artDiameter, Easel::white, sheetEdge);
    pen.image({.file = {animal.drawing},
               .at = {0, 0, ui::TopLeft},
               .size = ui::Size{side, side},
               .tint = look.shade});

    const double diameter = side * animal.faceShare;
    const Easel easel(pen, diameter,
                      {side * animal.heart.x - diameter / 2, side * animal.heart.y - diameter / 2});
    const auto face = FaceGeometry::of({.type = look.type, .aspect = look.aspect});
    const auto& areas = dynamic_cast<const ZoneGeometry&>(*face).areas();
    for (auto area = areas.rbegin(); area != areas.rend(); ++area) {
        if (area->zone == Zone::Body) continue;
        const ui::Rgba fill = area->zone == Zone::Dot ? look.dot : colorOf(area->zone, zoneColors);
        Outline outline = area->outline;
        if (!outline.isPolygon()) outline.radius = std::max(outline.radius, smallRingRadius);
        easel.area(outline, fill, side >= 100 ? brown : Easel::none);
    }
}

}  // namespace

void faceArt::paint(ui::Pen& pen, double side, const FaceGeometry& face, const XLogicScoringStyle* style) {
    const Easel easel(pen, side);
    if (const auto* rings = dynamic_cast<const RingGeometry*>(&face)) return paintRings(easel, rings->face);
    paintZones(easel, dynamic_cast<const ZoneGeometry&>(face), style);
}

void faceArt::paintPicture(ui::Pen& pen, double side, std::string_view type) {
    const AnimalLook* look = std::ranges::find(animalLooks, type, &AnimalLook::type);
    if (look != std::end(animalLooks)) return paintAnimal(pen, side, *look);
    paint(pen, side, *FaceGeometry::of({type}));
}

void faceArt::paintPlate(ui::Pen& pen, double side, const FaceGeometry& geometry) {
    const Easel easel(pen, side);
    const auto* rings = dynamic_cast<const RingGeometry*>(&geometry);
    if (rings && !rings->face.spots.empty()) return easel.sheet(sheetWidthOf(rings->face), plate, sheetEdge);
    const Extra extra = rings ? lookOf(rings->face).extra : Extra::None;
    easel.disc({}, extra == Extra::Dot || extra == Extra::GriddedDot ? faceRadius / 3 : faceRadius, plate);
}
