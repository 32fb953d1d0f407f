/*
 * Builds the whole strip in its constructor: takeTurns picks the small signs and moves a stored
 * index on, placesFor gives their places, and the lowest edge becomes bottom().
 */
#include "menu/sponsors/SponsorStrip.h"

#include <algorithm>

#include "data/settings/Setting.h"
#include "menu/sponsors/sponsorPictures.h"

using menu::sponsorSign;
using menu::SponsorStrip;

namespace {

using Sponsors = std::vector<BuildSettings::Sponsor>;

constexpr ui::Size large{128, 64}, small{128, 32};
constexpr ui::Place besideIt{64, 48}, upper{64, 32}, lower{64, 64}, below{0, 100};

const Setting<int> nextSponsorIndex{"nextSponsorIndex", 1};  // counts from 1, without the fixed one

// With five others and a stored 4 this takes 4, 5 and 1, and stores 2. Clamping brings a stored
// index back into range when the list has become shorter; an empty list never enters the loop.
Sponsors takeTurns(const Sponsors& all, std::size_t places) {
    Sponsors taken;
    for (int next = nextSponsorIndex.get(); taken.size() < std::min(places, all.size());) {
        next = std::clamp(next, 1, int(all.size()));
        taken.push_back(all[next - 1]);
        next = next % int(all.size()) + 1;
        nextSponsorIndex.set(next);
    }
    return taken;
}

std::vector<ui::Place> placesFor(std::size_t count) {
    if (count == 1) return {besideIt};
    return {upper, lower, below};
}

}  // namespace

SponsorStrip::SponsorStrip() {
    const Sponsors& all = buildSettings().sponsors;
    if (all.empty()) return;
    const Sponsors shown = takeTurns({all.begin() + 1, all.end()}, 3);
    const auto places = placesFor(shown.size());
    // Alone it is centred. Otherwise it moves left by half its width, and two small signs stacked
    // beside it span the same height, 16 to 80.
    const ui::Place first{shown.empty() ? 0. : -64, 48};
    add(sponsorSign(all.front(), first, large));
    bottom_ = first.y + large.h / 2;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        add(sponsorSign(shown[i], places[i], small));
        bottom_ = std::max(bottom_, places[i].y + small.h / 2);
    }
}
