/*
 * Paints the icons and a few signs made of glyphs and text. For an icon, the name leads to a sign
 * in the table of glyphs and to a style in the table here; both are joined in a Stamp, which the
 * style's function paints, with a plate, disc or tab beneath it where the style has one. The other
 * functions of art at the end make their Stamps themselves or write text directly. What is painted
 * first lies lowest, so the order of calls matters throughout. Sizes derive mostly from the
 * picture's size, while rims and lines have mostly fixed widths.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/look/fonts.h"
#include "app/look/inside/Sketch.h"
#include "app/look/inside/art.h"
#include "app/look/inside/glyphs.h"

using app::Glyph;
using app::glyphs;
using app::Sketch;

namespace {

constexpr ui::Rgba ink = Sketch::ink, white{}, cream{1, .96, .85}, gold{1, .85, .23};
// The same letters of the icon font as in the table of glyphs. They are used by stars, heading and
// cloudSign, which need no name to be looked up.
constexpr std::string_view star = "\uF4CE", cloud = "\uF15F";

// A glyph at its place, ready to be drawn.
struct Stamp {
    // Stamps are passed by value, so a painting function may move its copy freely, but the copies
    // draw with one pen, which must outlive them.
    ui::Pen& pen;
    std::string_view sign;
    ui::Size area;  // of the whole picture
    ui::Point centre;
    // The side of the square for a drawing, and the font size for a letter, so both kinds of sign
    // come out about equally large.
    double edge;

    // The one place where a glyph reaches the pen; the richer looks are made of several such
    // calls. The shift moves this one copy and leaves the stamp where it is.
    void flat(ui::Paint color, ui::Point shift = {}) const {
        const ui::Place at{centre.x + shift.x, centre.y + shift.y};
        // The ending alone tells a drawing from a letter. A drawing takes its colour as a tint, a
        // letter as the colour of its text.
        if (sign.ends_with(".svg"))
            pen.image({.file = {"icons/" + std::string(sign)},
                       .at = at,
                       .size = ui::Size{edge, edge},
                       .tint = color});
        else
            pen.text(
                {.text = std::string(sign), .at = at, .font = "icons", .fontSize = edge, .color = color});
    }

    // A light copy half a unit lower shows as a thin edge beneath the ink. It has to come first,
    // or it would cover the ink.
    void embossed() const {
        flat(ui::Rgba{1, 1, 1, .6}, {0, .5});
        flat(ink);
    }

    // The rim is made of 12 copies on a circle around the centre, 30 degrees apart, with the fill
    // on top. With a width of 1, neighbouring copies are about .52 apart, so the rim looks closed;
    // a much larger width would let single copies show. The copies overlap, so a transparent rim
    // colour would come out uneven.
    void rimmed(ui::Rgba fill, ui::Rgba rim, double width = 1) const {
        for (int i = 0; i < 12; ++i) {
            const double turn = i * std::numbers::pi / 6;
            flat(rim, {width * std::cos(turn), width * std::sin(turn)});
        }
        flat(fill);
    }
};

// This and the functions below up to the styles share one signature, except for withTab, so that
// the table can point to them.
void inked(Stamp glyph) {
    glyph.embossed();
}

void tintable(Stamp glyph) {
    glyph.flat(white);
}

void hollow(Stamp glyph) {  // white with an inked rim, so that it can be tinted or carry a number
    glyph.rimmed(white, ink);
}

void haloed(Stamp glyph) {  // ink with a white rim, for signs that lie over other icons
    glyph.rimmed(ink, white);
}

// The glyph sits a little above the middle, by 1/32 of the height: 2 in a picture 64 high. Its
// stamp is a copy, so the shift stays in here.
void onButton(Stamp glyph) {
    glyph.centre.y -= glyph.area.h / 32;
    glyph.embossed();
}

// The plate has to be painted before the glyph, which it would hide otherwise. The whole area goes
// to the plate, while the glyph takes its own smaller edge.
void onGreenPlate(Stamp glyph) {
    art::plate(glyph.pen, glyph.area, *ui::Color("QEL_GREEN"));
    onButton(glyph);
}

void onGrayPlate(Stamp glyph) {
    art::plate(glyph.pen, glyph.area, *ui::Color("GRAY"));
    onButton(glyph);
}

// The disc's radius follows the height, .4 of it, whereas the glyph's edge follows the shorter
// side. In a square of 40 the disc is 32 across, and the glyph of "icons/close" with its part of
// .6 is 24, so a margin remains.
void onDisc(Stamp glyph) {  // on a light disc, which can be seen on photos and on a dimmed screen too
    Sketch(glyph.pen).disc(glyph.centre, .4 * glyph.area.h, cream, 1);
    glyph.flat(ink);
}

// At the edge of the screen: the right corners lie outside the picture.
Stamp withTab(Stamp glyph) {
    // The tab starts at 1 and is 10 wider than the picture: in one 40 wide it reaches to 51, which
    // cuts off its right side with line and corners. In height it leaves 1 free above and below,
    // as room for the line.
    const ui::Size tab{glyph.area.w + 10, glyph.area.h - 2};
    glyph.pen.box({.at = {1, 1, ui::TopLeft},
                   .size = tab,
                   .corner = 5,
                   .fill = cream,
                   .line = ui::Rgba{.5, .38, .3},
                   .lineWidth = 1});
    // The visible part of the tab begins 1 from the left, so the glyph moves along. The caller has
    // to go on with the returned stamp, because its own is unchanged.
    glyph.centre.x += 1;
    return glyph;
}

void onTab(Stamp glyph) {
    withTab(glyph).embossed();
}

void hollowOnTab(Stamp glyph) {
    withTab(glyph).rimmed(white, ink);
}

// The ground fills the whole picture, and the glyph on it is a single flat brown without an edge,
// so that it stays quiet.
void inPlaceOfPhoto(Stamp glyph) {
    glyph.pen.box({.at = {0, 0, ui::TopLeft},
                   .size = glyph.area,
                   .corner = glyph.area.h / 32,  // rounder corners would let the black frame of a tile show
                   .fill = ui::Rgba{.94, .89, .78}});
    glyph.flat(ui::Rgba{.6, .5, .42});
}

// Cards show watermarks at an opacity of 0.5 and 0.35, so of these 0.18 at most 0.09 can be seen.
void watermark(Stamp glyph) {
    glyph.flat({"DARK_ORANGE", .18});
}

// The glyph's square is pushed to the right edge instead of the middle: in a picture of 300 by 100
// with a part of 1 the edge is 100, and the centre moves from 150 to 250. In a square picture
// nothing moves.
void wideWatermark(Stamp glyph) {
    glyph.centre.x = glyph.area.w - glyph.edge / 2;
    glyph.flat({"DARK_ORANGE", .26});
}

// Sits lower than the middle, by 1/24 of the height, which is 2 in a picture 48 high. The rim is
// thinner than the usual 1, as these signs take up just half of the picture.
void inCloud(Stamp glyph) {
    glyph.centre.y += glyph.area.h / 24;
    glyph.rimmed(white, ink, .7);
}

void badgeGround(Stamp glyph) {
    glyph.flat(cream);
}

void behindLabel(Stamp glyph) {
    glyph.flat(ui::Rgba{ink.r, ink.g, ink.b, .5});
}

// An empty start or end fits every path. A part above 1 makes the glyph's square larger than the
// picture, as for the chevrons with 1.5: in a picture of 20 by 20 their edge is 30. Since the
// first fitting row wins, a row must stand above a more general one: "btns2/nav/arrowLeft" before
// "btns2/", and the toggles that end in "Not.png" before the rest of the toggles.
struct Style {
    std::string_view start, end;  // of the path
    double part;                  // the length of the glyph's side, as a part of the picture's shorter side
    void (*paint)(Stamp);
};
// An icon gets the first style whose `start` and `end` fit its path.
// clang-format off
constexpr Style styles[] = {
    {"btns2/nav/arrowLeft",             "",        .95, onButton},
    {"btns2/nav/arrowRight",            "",        .95, onButton},
    {"btns2/",                          "",        .62, onButton},
    {"btns/toggles/",                   "Not.png", .62, onGrayPlate},
    {"btns/toggles/",                   "",        .62, onGreenPlate},
    {"appIcons/",                       "",        .62, onGreenPlate},
    {"slideTabs/sliderThumbMessages",   "",        .8,  hollowOnTab},
    {"slideTabs/",                      "",        .8,  onTab},
    {"unknownMedia/",                   "",        .8,  inPlaceOfPhoto},
    {"animals_v1/",                     "",        .8,  inPlaceOfPhoto},
    {"watermarks/icon",                 "",        1,   watermark},
    {"watermarks/",                     "",        1,   wideWatermark},
    {"graphing/",                       "",        .7,  behindLabel},
    {"groups/",                         "",        1,   tintable},
    {"icons/marker",                    "",        1,   tintable},
    {"icons/iconTools",                 "",        .75, inked},
    {"icons/smallCircle",               "",        .5,  inked},
    {"icons/close",                     "",        .6,  onDisc},
    {"icons/lock",                      "",        .9,  haloed},
    {"icons/message",                   "",        .9,  hollow},
    {"icons/etc",                       "",        1.5, inked},
    {"icons/leftOpenClose",             "",        1.5, inked},
    {"icons/rightOpenClose",            "",        1.5, inked},
    {"qelIcons/countBubble",            "",        .9,  hollow},
    {"qelIcons/connection",             "",        .9,  hollow},
    {"qelIcons/cloudWhite",             "",        .92, hollow},
    {"qelIcons/cloudDisconnected",      "",        .5,  inCloud},
    {"qelIcons/cloudUnavailable",       "",        .5,  inCloud},
    {"qelIcons/hexTargetAndFubarBack",  "",        1,   badgeGround},
    {"qelIcons/media",                  "",        .55, onDisc},
    {"",                                "",        1,   inked},
};
// clang-format on

ui::Point middle(ui::Size size) {
    return {size.w / 2, size.h / 2};
}

}  // namespace

// Take "btns/toggles/soundNot.png" at 40 by 40: the name is found, its start and its end fit the
// gray plate's style with a part of .62, and so the glyph's edge is 24.8. Its centre is (20, 20),
// which onButton lifts to (20, 18.75).
bool art::icon(ui::Pen& pen, ui::Size size, std::string_view path) {
    const auto glyph = std::ranges::find(glyphs(), path, &Glyph::path);
    // Leaves before anything is painted, so after false the picture is untouched and the caller
    // can try another way.
    if (glyph == glyphs().end()) return false;
    // The result is used without a check because the last style has an empty start and end and so
    // fits whatever path comes. That row must stay, and stay last.
    const Style& style = *std::ranges::find_if(styles, [&](const Style& style) {
        return path.starts_with(style.start) && path.ends_with(style.end);
    });
    // The shorter side sets the scale, so in a long picture the glyph keeps its shape and stays in
    // the middle unless its style moves it.
    style.paint({pen, glyph->sign, size, middle(size), style.part * std::min(size.w, size.h)});
    return true;
}

// The radius is half a unit less than half of the shorter side, which leaves room for the inked
// line around the disc.
void art::number(ui::Pen& pen, ui::Size size, std::string_view digits) {
    const double edge = std::min(size.w, size.h);
    Sketch(pen).disc(middle(size), edge / 2 - .5, white, .8);
    // More digits get smaller letters so that they fit the disc. With an edge of 30, one digit has
    // a font size of 22.8 by the limit of .76, two have 19.5 and three have 13. No digits at all
    // do no harm to the size: the division gives infinity, and the limit holds.
    pen.text({.text = std::string(digits),
              .at = {size.w / 2, size.h / 2},
              .font = BoldFontName,
              .fontSize = edge * std::min(.76, 1.3 / digits.size()),
              .color = ink});
}

// The step from star to star is at most a fifth of the width, so up to five fit beside each other,
// and a count of 0 paints none.
void art::stars(ui::Pen& pen, ui::Size size, int count) {
    const double step = std::min(.8 * size.h, size.w / 5);
    for (int i = 0; i < count; ++i) {
        // Spreads the stars evenly around the middle. At 100 by 20 the step is 16, so three stars
        // stand at 34, 50 and 66. Dividing by 2. rather than 2 keeps the half step that an even
        // count needs: two stand at 42 and 58. Each star is .82 of a step wide, so gaps remain
        // between them.
        const ui::Point centre{size.w / 2 + (i - (count - 1) / 2.) * step, .48 * size.h};
        Stamp{pen, star, size, centre, .82 * step}.rimmed(gold, ink);
    }
}

// Cloud and text are centred as one block, and the lines fill what is left at both sides. At 300
// by 30, with a cloud and a text 100 wide, the block is 100 + 21.6 + 5 = 126.6 wide and reaches
// from 86.7 to 213.3.
void art::heading(ui::Pen& pen, ui::Size size, const std::string& text, bool hasCloud) {
    const double y = size.h / 2, glyph = .72 * size.h, gap = size.h / 3;
    ui::TextOptions label{
        .text = text, .font = BoldFontName, .fontSize = size.h * 2 / 3, .color = ink, .embossed = true};
    // The text is measured with the same options with which it is drawn later, so font and size
    // must be set before this line; its place may follow.
    const double width = ui::measure(label).w + (hasCloud ? glyph + gap / 2 : 0);
    const double left = (size.w - width) / 2, right = left + width;
    if (hasCloud) Stamp{pen, cloud, size, {left + glyph / 2, y}, glyph}.embossed();
    // Hung from the block's right end, the text needs no case of its own: with a cloud the room
    // for it remains at the left, and without one the text fills the block.
    label.at = {right, y, ui::Right};
    pen.text(label);
    // As the block is centred, both lines have the same length, left - gap. In the example above
    // they run from 0 to 76.7 and from 223.3 to 300. The block and its gaps must be narrower than
    // the picture, or no length is left.
    for (const double x : {0., right + gap})
        pen.box({.at = {x, y, ui::Left}, .size = {left - gap, 1}, .fill = ui::Rgba{ink.r, ink.g, ink.b, .5}});
}

// All measures come from the height, so the width has to be large enough for the word. At a height
// of 40 the cloud is 28 wide and starts at 8, and the word begins at 40.2, a little after the
// cloud's end at 36. Both sit slightly above the middle, at .47 of the height.
void art::cloudSign(ui::Pen& pen, ui::Size size, const std::string& word) {
    const double edge = size.h * .7, y = size.h * .47, left = size.h / 5;
    Stamp{pen, cloud, size, {left + edge / 2, y}, edge}.flat(cream);
    pen.text({.text = word,
              .at = {left + edge * 1.15, y, ui::Left},
              .font = BoldFontName,
              .fontSize = size.h * .4,
              .color = cream});
}

// Corner and letters follow the height: at 40 the text has a font size of 24. The width does not
// affect them, so it must suit the text.
void art::makersBanner(ui::Pen& pen, ui::Size size) {
    pen.box({.at = {0, 0, ui::TopLeft}, .size = size, .corner = size.h / 6, .fill = ink});
    pen.text({.text = "Pellwright",
              .at = {size.w / 2, size.h / 2},
              .font = BoldFontName,
              .fontSize = size.h * .6,
              .color = cream});
}

// The light ground comes first, so that the title on it can be read whatever the photo shows. The
// title gets the full size, so the picture should have the title's shape of 6 to 1.
void art::signature(ui::Pen& pen, ui::Size size) {
    pen.box({.at = {0, 0, ui::TopLeft}, .size = size, .corner = size.h / 6, .fill = cream});
    title(pen, size);
}
