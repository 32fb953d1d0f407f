/*
 * Paints a whole face, or just the plate behind it, from its geometry. Ring faces take their sizes
 * from RingFace and their colours from `ringLooks`; other faces are painted zone by zone. In both
 * cases the outer parts come first and the inner ones cover them, so the order of the loops
 * matters. `paintPicture` tries the animals first and falls back to the plain face.
 */
#include "FaceLogic/art/faceArt.h"

#include <cmath>

#include "FaceLogic/art/Easel.h"
#include "FaceLogic/art/animalArt.h"
#include "FaceLogic/rules/RingGeometry.h"
#include "FaceLogic/rules/ZoneGeometry.h"

using namespace faces;

namespace {

constexpr double faceRadius = artDiameter / 2;
constexpr double thin = .5, strong = 1.5;  // in ring lines
constexpr double faded = .3;
constexpr ui::Rgba navy{.13, .24, .50}, gridLine{.58, .66, .74}, plate{.97, .95, .90};
constexpr ui::Rgba paleTan{.91, .87, .81};

enum class Extra { None, InnerHalf, Dot, GriddedDot };

// Ring by ring from the centre. Fills: gold, red, blue, black (K), white, navy. The line around each ring:
// strong (#), plain (|), thin (:), or none where the change of colour is enough.
struct RingLook {
    // `type` must equal the type of the RingFace. `fills` and `lines` need a character for each of
    // its rings, the innermost first, because `paintSpot` reads both at ring - 1.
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

// clang-format on

template <class Key, std::size_t count>
ui::Rgba colorOf(Key key, const std::pair<Key, ui::Rgba> (&colors)[count]) {
    return std::ranges::find(colors, key, &std::pair<Key, ui::Rgba>::first)->second;
}

ui::Rgba lineOn(char fill) {
    // A line lies within its own ring, so it has to stand out from that ring's fill, not from the
    // next one.
    return fill == 'K' || fill == 'N' ? Easel::white : Easel::black;
}

const RingLook& lookOf(const RingFace& face) {
    // The row is used unchecked: a new type of ring face must be given one in `ringLooks`.
    return *std::ranges::find(ringLooks, face.type, &RingLook::type);
}

double ringWidthOf(const RingFace& face) {
    return faceRadius * face.spotShare / face.rings;
}

double sheetWidthOf(const RingFace& face) {
    // The sheet is centred, so its width is twice the reach of the rightmost spot plus a margin of
    // 8. This counts on no spot reaching further to the left. For a single column at x = 0 and a
    // spot radius of r, it is 2 * (r + 8).
    const double right = std::ranges::max(face.spots, {}, &ui::Point::x).x + faceRadius * face.spotShare;
    return std::min(artDiameter, 2 * (right + 8));
}

void paintGrid(const Easel& easel, const RingFace& face) {
    // Skips the two lines that would only touch the rim, where `half` would be negative. With four
    // rings, `line` runs from -3 to 3, which gives seven lines each way.
    for (int line = 1 - face.rings; line < face.rings; ++line) {
        // Half the chord at this distance from the middle, ended 1 unit before the rim.
        const double at = line * ringWidthOf(face), half = std::sqrt(faceRadius * faceRadius - at * at) - 1;
        easel.stroke({at, -half}, {at, half}, gridLine);
        easel.stroke({-half, at}, {half, at}, gridLine);
    }
}

void paintInnerHalf(const Easel& easel, ui::Point centre, double ringWidth, ui::Rgba color) {
    // A tenth of the ring, but at most 2: a ring of 15 gets arms of 1.5, one of 30 gets 2.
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
        // `fills[ring]` belongs to the next larger ring. The rim has none, and testing `isRim`
        // first avoids reading past the string. In "GGR" the red rim and the outer gold ring are
        // filled; the inner gold ring adds only its line.
        const bool isRim = ring == face.rings, isNewBand = isRim || fill != look.fills[ring];
        // Small faces lose their inner lines but keep the rim, which would otherwise vanish where
        // white meets a white page.
        const bool hasLine = line != ' ' && (isRim || easel.showsRingLines());
        // Here the grid lies over the white rings, and the dot that follows covers the crossing in
        // its middle.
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
    // Without spots the face is one target in the middle, with no paper around it.
    if (face.spots.empty()) return paintSpot(easel, face, {});
    easel.sheet(sheetWidthOf(face), Easel::white, Easel::sheetEdge);
    for (const ui::Point centre : face.spots) paintSpot(easel, face, centre);
}

void paintZones(const Easel& easel, const ZoneGeometry& face, const XLogicScoringStyle* style) {
    for (auto area = face.areas().rbegin(); area != face.areas().rend(); ++area) {
        ui::Rgba fill = animalArt::colorOf(area->zone), line = Easel::brown;
        // Fading both also marks the zone for the next line, which finds a body that does not
        // count by its opacity below 1.
        if (!face.counts(*area, style)) fill.a = line.a = faded;
        if (area->zone == Zone::Body && fill.a < 1) fill = paleTan;  // opaque, or the page would show through
        easel.area(area->outline, fill, line, easel.showsRingLines() ? strong : 1);
    }
}

}  // namespace

void faceArt::paint(ui::Pen& pen, double side, const FaceGeometry& face, const XLogicScoringStyle* style) {
    const Easel easel(pen, side);
    if (const auto* rings = dynamic_cast<const RingGeometry*>(&face)) return paintRings(easel, rings->face);
    paintZones(easel, dynamic_cast<const ZoneGeometry&>(face), style);
}

void faceArt::paintPicture(ui::Pen& pen, double side, std::string_view type) {
    // This works because `paintFace` has drawn nothing when it returns false.
    if (!animalArt::paintFace(pen, side, type)) paint(pen, side, *FaceGeometry::of({type}));
}

void faceArt::paintPlate(ui::Pen& pen, double side, const FaceGeometry& geometry) {
    const Easel easel(pen, side);
    const auto* rings = dynamic_cast<const RingGeometry*>(&geometry);
    // With several spots the plate is the paper alone, as wide as `paintRings` makes it, so the
    // two cover each other.
    if (rings && !rings->face.spots.empty())
        return easel.sheet(sheetWidthOf(rings->face), plate, Easel::sheetEdge);
    const Extra extra = rings ? lookOf(rings->face).extra : Extra::None;
    // A face with a dot gets a plate of a third of the radius; other ring faces and all zone faces
    // get a full one.
    easel.disc({}, extra == Extra::Dot || extra == Extra::GriddedDot ? faceRadius / 3 : faceRadius, plate);
}
