/*
 * Draws the app's pictures in code when they are asked for by path. `install` registers two
 * painters: one for numbers, whose digits are read from the name, and one for all other paths,
 * which looks in the `painted` table and then falls back to `art::icon`. `paths` lists the fixed
 * names from the table and the glyphs. Table entries are plain function pointers, so the helpers
 * above the table wrap whatever needs an extra argument.
 */
#include "app/look/appPictures.h"

#include <algorithm>

#include "app/look/inside/art.h"
#include "app/look/inside/glyphs.h"
#include "base/tr.h"
#include "platform/screen.h"

using app::Glyph;
using app::glyphs;

namespace {

using Painter = void (*)(ui::Pen&, ui::Size);

// Draws the plate first and then each mark over it, in the order given. `plate<>` has no marks and
// leaves the plate bare. The marks are template arguments so that each combination is a function
// of its own that fits `Painter`.
template <Painter... marks>
void plate(ui::Pen& pen, ui::Size size) {
    art::plate(pen, size);
    (marks(pen, size), ...);
}

// The count is a template argument because a `Painter` has no room for a third parameter.
template <int count>
void stars(ui::Pen& pen, ui::Size size) {
    art::stars(pen, size, count);
}

// Both are dark enough for white letters.
void chosenReport(ui::Pen& pen, ui::Size size) {
    art::plate(pen, size, *ui::Color("GREEN_DARK"));
}
void otherReport(ui::Pen& pen, ui::Size size) {
    art::plate(pen, size, *ui::Color("GRAY_MEDIUM"));
}

// A run has one language, and asks for no other.
void shootHeading(ui::Pen& pen, ui::Size size) {
    // The word is fetched at each painting, not when the table is built, so it follows the
    // language in use by then. That is why the paths for en, es and fr can share this painter.
    art::heading(pen, size, tr("shoot"));
}
void cloudHeading(ui::Pen& pen, ui::Size size) {
    art::heading(pen, size, tr("cloud"), true);
}

void cloudSign(ui::Pen& pen, ui::Size size) {
    art::cloudSign(pen, size, tr("cloud"));
}

// A new picture needs just one line in the table below: both the painting and `paths` go by it.
// The path must match exactly, including its folder and ending, and the first match counts.
struct Painted {
    std::string_view path;
    Painter paint;
};
// clang-format off
constexpr Painted painted[] = {
    {"backgroundParchment.jpg",               art::paper},
    {"splash/Splash.jpg",                     art::range},
    {"imgs/menuTitle.png",                    art::title},
    {"imgs/menuTitleBesideBadge.png",         art::titleBesideBadge},
    {"titles/qelArcher.png",                  art::title},
    {"titles/qelCloud.png",                   cloudHeading},
    {"watermarks/qelWatermark.png",           art::signature},
    {"sponsor/pellwright.png",                art::makersBanner},

    {"btns2/baseHexigon.png",                 art::hexagonPlate},
    {"btns2/baseRoundedRect.png",             plate<>},
    {"btns2/baseRoundedRectChoice.png",       plate<art::choiceMark>},
    {"btns2/baseRoundedRectMetric.png",       plate<art::metricMark>},
    {"btns2/baseRoundedRectMetricChoice.png", plate<art::metricMark, art::choiceMark>},
    {"graphing/deselectedBackground.png",     otherReport},
    {"graphing/selectedBackground.png",       chosenReport},

    {"buttonBlank.png",                       art::textPlate},
    {"buttonBlankFat.png",                    art::textPlate},
    {"buttonBlankFatMini.png",                art::textPlate},
    {"buttonBlankShort.png",                  art::textPlate},
    {"buttonGlaze.png",                       art::glaze},

    {"buttonOverlays/qelCloudLarge.png",      cloudHeading},
    {"buttonOverlays/qelCloudJoin.png",       cloudSign},
    {"buttonOverlays/shoot_en.png",           shootHeading},
    {"buttonOverlays/shoot_es.png",           shootHeading},
    {"buttonOverlays/shoot_fr.png",           shootHeading},
    {"buttonOverlays/starsOneOfFive.png",     stars<1>},
    {"buttonOverlays/starsTwoOfFive.png",     stars<2>},
    {"buttonOverlays/starsThreeOfFive.png",   stars<3>},
    {"buttonOverlays/starsFourOfFive.png",    stars<4>},
    {"buttonOverlays/starsFiveOfFive.png",    stars<5>},
};
// clang-format on

bool paintNumber(ui::Pen& pen, const std::string& name, ui::Size size) {
    // "number12.png" is drawn as 12. "number.png" has no digits and "number1a.png" has a letter,
    // so both return false and nothing is drawn.
    constexpr std::string_view start = "number", end = ".png";
    if (!name.starts_with(start) || !name.ends_with(end)) return false;
    // The checks above ensure at least 10 characters, 6 at the start and 4 at the end, so the
    // length cannot fall below zero.
    const std::string digits = name.substr(start.size(), name.size() - start.size() - end.size());
    if (digits.empty() || digits.find_first_not_of("0123456789") != std::string::npos) return false;
    // The digits stay text, so leading zeros are kept and a long number cannot overflow.
    art::number(pen, size, digits);
    return true;
}

}  // namespace

void appPictures::install() {
    ui::surroundings(art::paperTone);
    // The names that arrive here are matched from "number" on, without a folder, while the painter
    // below compares whole paths such as "btns2/baseHexigon.png".
    ui::pictures("numbers", paintNumber);
    ui::pictures("", [](ui::Pen& pen, const std::string& path, ui::Size size) {
        const auto* picture = std::ranges::find(painted, path, &Painted::path);
        // A path outside the table is left to `art::icon`, and its result becomes the answer for
        // the path.
        if (picture == std::end(painted)) return art::icon(pen, size, path);
        picture->paint(pen, size);
        return true;
    });
}

// Numbers are not listed, as their names are open-ended. The strings are copies, so the caller may
// keep or change them.
std::vector<std::string> appPictures::paths() {
    std::vector<std::string> all;
    for (const Painted& picture : painted) all.emplace_back(picture.path);
    for (const Glyph& glyph : glyphs()) all.emplace_back(glyph.path);
    return all;
}
