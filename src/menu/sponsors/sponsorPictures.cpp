/*
 * Turns sponsors into image names and into signs that open a page. A sponsor without a logo gets a
 * name under the nameplates prefix, which installNameplates ties to paintNameplate, so that its
 * plate is painted from its name.
 */
#include "menu/sponsors/sponsorPictures.h"

#include <algorithm>

#include "app/look/appColors.h"
#include "app/look/fonts.h"
#include "platform/press.h"
#include "platform/sys.h"

namespace {

constexpr char nameplates[] = "nameplates";

bool paintNameplate(ui::Pen& pen, const std::string& name, ui::Size size) {
    constexpr double air = 2, margin = 6, narrowest = .85;
    const double room = size.w - 2 * (air + margin);
    ui::TextOptions words{.text = name,
                          .at = {size.w / 2, size.h / 2},
                          .font = BoldFontName,
                          .fontSize = size.h > 40 ? 15. : 13.,
                          .color = "DARK_ORANGE"};
    // Shrinks the font until the name is at most room / .85 wide. On a plate 128 wide, room is 112
    // and the limit about 132, so a name 200 wide at size 13 gets about 8.6. The inner max keeps a
    // width of zero out of the division.
    words.fontSize *= std::min(1., room / narrowest / std::max(1., ui::measure(words).w));
    pen.box({.at = {air, air, ui::TopLeft},
             .size = {size.w - 2 * air, size.h - 2 * air},
             .corner = 3,
             .fill = {"WHITE", .6},
             .line = {"DARK_ORANGE", .4},
             .lineWidth = 1});
    pen.text(words, room);
    return true;
}

}  // namespace

std::string menu::nameplateOf(const BuildSettings::Sponsor& sponsor) {
    // The parentheses make a string first; nameplates + '/' would only move a pointer.
    return nameplates + ('/' + sponsor.name);
}

std::string menu::pictureOf(const BuildSettings::Sponsor& sponsor) {
    return sponsor.logo.empty() ? nameplateOf(sponsor) : "sponsor/" + sponsor.logo;
}

void menu::installNameplates() {
    ui::pictures(nameplates, paintNameplate);
}

ui::NodeRef menu::sponsorSign(const BuildSettings::Sponsor& sponsor, ui::Place at, ui::Size size) {
    const auto sign = ui::image({.file = {pictureOf(sponsor)}, .at = at, .size = size});
    sign->name = sponsor.name;
    if (!sponsor.addresses.empty())
        ui::onRelease(*sign, [address = sponsor.addresses.front()] { sys::openOutside(address); });
    return sign;
}
