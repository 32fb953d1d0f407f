/*
 * Builds the sponsors' screen from top to bottom: a text of thanks, an invitation to write to the
 * support address, an orange line, and a scrolling column with one block per sponsor. A running y
 * carries the height used so far from one part to the next, and the scrolling area gets the rest
 * of the room. Sponsors and support address come from the build settings.
 */
#include "menu/sponsors/XDWidgetSponsors.h"

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/tabs/scrollingArea.h"
#include "XDCommon/texts/XDText.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/tr.h"
#include "menu/Prose.h"
#include "menu/mailSupport.h"
#include "menu/sponsors/sponsorPictures.h"

namespace {

constexpr ui::Size logo{128, 64};

// "www.example.org" of "https://www.example.org/".
std::string withoutScheme(std::string address) {
    // The scheme goes first, then one trailing slash; an address with neither is returned as it
    // is.
    if (const std::size_t scheme = address.find("://"); scheme != address.npos) address.erase(0, scheme + 3);
    if (address.ends_with('/')) address.pop_back();
    return address;
}

// Adds a link, centred at this place, and returns its height.
double addLink(XD& parent, const menu::LinkOptions& options, std::function<void()> action, ui::Point at) {
    // Measured before it is placed, because x is its left edge: a link 60 wide, centred at 160,
    // starts at 130.
    const auto words = menu::link(options, std::move(action));
    parent.appendItem(words, {.x = at.x - words->measure().w / 2, .y = at.y});
    return words->measure().h;
}

}  // namespace

XDWidgetSponsors::XDWidgetSponsors(const Route&, ui::Size room) : room_(room) {
    const auto thanks = add(newSplaination({.text = tr("sceneSponsors_sponsorLove"),
                                            .at = {5, 0, ui::TopLeft},
                                            .width = room.w - 10,
                                            .fontSize = 11}));
    double y = thanks->size().h + 4;
    if (!buildSettings().gSupportEmailAddress.empty()) y = addInvitation(y);

    const auto area = add(scrollingArea({0, y, room.w, room.h - y}));
    add(ui::line({.points = {{0, y}, {room.w, y}}, .line = "ORANGE", .lineWidth = 2}));
    const auto column = area->content().add<XDLayoutVertical>({.maxWidth = room.w, .yItemGap = 10}, {0, 5});
    for (const auto& sponsor : buildSettings().sponsors) column->appendItem(createSponsorWidget(sponsor));
}

// Returns the y below the link, where the scrolling area starts. Call it only when there is a
// support address, since that is the text of the link.
double XDWidgetSponsors::addInvitation(double y) {
    const auto invitation = add(newSplaination({.text = tr("sceneSponsorsBecome") + ": ",
                                                .at = {room_.w / 2, y, ui::Top},
                                                .width = room_.w - 10,
                                                .fontSize = 9,
                                                .align = ui::Align::Centre}));
    y += invitation->size().h + 4;
    const auto write = [] { mailSupport({.subject = tr("sceneSponsors_aboutSponsorship")}); };
    return y + addLink(*this, {buildSettings().gSupportEmailAddress, 14, room_.w - 10, ItalicFontName}, write,
                       {room_.w / 2, y});
}

Ptr<XD> XDWidgetSponsors::createSponsorWidget(const BuildSettings::Sponsor& sponsor) const {
    const auto block = std::make_shared<XD>();
    block->appendItem(menu::sponsorSign(sponsor, {room_.w / 2, 0, ui::Top}, logo));
    const std::size_t count = sponsor.addresses.size();
    for (std::size_t i = 0; i < count; ++i) {
        const std::string& address = sponsor.addresses[i];
        // The links share the width equally: two in a room of 320 get 160 each and are centred at
        // 80 and 240. The 10 taken off below leaves a gap between neighbours.
        const double share = room_.w / double(count);
        addLink(*block, {withoutScheme(address), 10, share - 10}, [address] { sys::openOutside(address); },
                {share * (double(i) + .5), logo.h - 4});
    }
    // Measured once the links are in, so that the name starts below the tallest of them, or below
    // the logo if there are none.
    const double y = block->measure().h + 4;
    block->appendItem<XDText>({.text = sponsor.name,
                               .font = BoldFontName,
                               .fontSize = 16,
                               .scalingToWidthX = room_.w - 10,
                               .leeway = {.isName = true}},
                              {.x = 5, .y = y});
    block->appendItem<XDText>({.text = sponsor.description.shown(),
                               .width = room_.w - 10,
                               .font = ItalicFontName,
                               .fontSize = 11,
                               .color = "VERY_DARK_ORANGE"},
                              {.x = 5, .y = y + 20});
    return block;
}
