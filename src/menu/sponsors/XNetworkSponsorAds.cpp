/*
 * Puts adverts on the popup layer. showAds and showFullPage only start a short timer, whose
 * callback draws; the hide methods cancel the timers and remove what was drawn. A drawn advert
 * must be hidden before the next of its kind is drawn, or the draw method throws. Releasing an
 * advert makes it grow back to full size and then opens its address.
 */
#include "menu/sponsors/XNetworkSponsorAds.h"

#include <algorithm>

#include "app/look/covers.h"
#include "app/look/frames.h"
#include "app/switches.h"
#include "base/Error.h"
#include "base/Random.h"
#include "base/tr.h"
#include "platform/press.h"
#include "platform/screen.h"
#include "platform/sys.h"
#include "platform/transitions.h"

using menu::XNetworkSponsorAds;

namespace {

constexpr double maxBannerWidth = 600, showDelay = 50, growMs = 300;

// A shorter side of exactly 320 selects the phone banners, any other the tablet ones.
bool isPhone() {
    return std::min(ui::screen().width, ui::screen().height) == 320;
}

std::size_t anyOf(std::size_t count) {
    return count == 0 ? 0 : std::size_t(Random::whole(0, int(count) - 1));
}

void removeFrom(ui::NodeRef& place) {
    if (place) std::exchange(place, nullptr)->remove();
}

}  // namespace

// banners_ refers into options_, and the start indexes read both, so options_ has to stay declared
// first.
XNetworkSponsorAds::XNetworkSponsorAds(Options options)
    : options_(std::move(options)),
      banners_(isPhone() ? options_.phone : options_.tablet),
      nextBanner_(anyOf(banners_.list.size())),
      fullPage_(anyOf(options_.fullPages.size())) {
    if (banners_.list.empty()) throw Error("There are no banners to show");
}

// The adverts hang on the popup layer, not on this object, so they have to be taken down here.
XNetworkSponsorAds::~XNetworkSponsorAds() {
    hideAds();
}

void XNetworkSponsorAds::showAds() {
    if (!gShowAds || bannerDue_ != Timer::None) return;
    bannerDue_ = scope_.after(showDelay, [this] { drawBanner(); });
}

void XNetworkSponsorAds::drawBanner() {
    bannerDue_ = {};
    if (banner_) throw Error("Ad should have been cleaned up!");
    const Banner& shown = banners_.list[nextBanner_];
    // Moves on after the choice: three banners with a random start at 2 come as 2, 0, 1.
    nextBanner_ = (nextBanner_ + 1) % banners_.list.size();

    const ui::Area screen = ui::screen();
    const double height = getBannerHeight();
    const auto strip =
        ui::layer(ui::Layer::Popup)
            .add(ui::group({.x = screenCentre().x, .y = screen.top + screen.height - height / 2}));
    strip->add(
        ui::box({.size = {maxBannerWidth, height}, .fill = {"BLACK", .25}, .line = "BLACK", .lineWidth = 1}));
    const auto picture = strip->add(
        ui::image({.file = {shown.image}, .size = ui::Size{shown.width.value_or(banners_.size.w), height}}));
    picture->name = "BANNER";
    openWhenGrown(*picture, .7, shown.url);
    consumeTouches(*strip);
    strip->overlapsOnPurpose = true;
    banner_ = strip;
}

void XNetworkSponsorAds::showFullPage() {
    if (!gShowAds || options_.fullPages.empty() || pageDue_ != Timer::None) return;
    pageDue_ = scope_.after(showDelay, [this] { drawFullPage(); });
}

void XNetworkSponsorAds::drawFullPage() {
    pageDue_ = {};
    if (page_) throw Error("Full Page should have been cleaned up!");
    // Moves on before the choice, unlike the banners, so the random start is the page before the
    // first one shown.
    fullPage_ = (fullPage_ + 1) % options_.fullPages.size();
    const FullPage& shown = options_.fullPages[fullPage_];

    constexpr ui::Size whole{320, 480};
    // Shrinks the page to the height of the screen but never enlarges it: a height of 360 gives
    // .75, so 240 by 360.
    const double fit = std::min(1., ui::screen().height / whole.h);
    const ui::Size size{whole.w * fit, whole.h * fit};
    const ui::Place centre = screenCentre();
    const auto page = ui::layer(ui::Layer::Popup).add(ui::group({.x = centre.x, .y = centre.y}));
    page->add(ui::box({.size = screenSize(), .fill = shown.bgColor}));
    page->add(ui::image({.file = {shown.image}, .size = size}));
    page->name = "FULL_PAGE";
    openWhenGrown(*page, .95, shown.url);

    const auto close =
        page->add(ui::image({.file = {"icons/close.png"},
                             .at = {size.w / 2 - 30, getRealStatusBarHeight() + 10 - size.h / 2, ui::Top},
                             .size = ui::Size{25, 25}}));
    close->set(ui::Prop::Alpha, .8);
    close->name = "CLOSE_PAGE";
    close->hint = tr("button_close");
    // Put off by a zero delay, so that the page is not removed from within the release handler of
    // its own button.
    ui::onRelease(*close, [this] { scope_.after(0, [this] { hideFullPage(); }); });
    page_ = page;
    autoHide_ = scope_.after(options_.fullPageAutoHideDelay, [this] { hideFullPage(); });
}

void XNetworkSponsorAds::openWhenGrown(ui::Node& advert, double from, const std::string& url) {
    ui::onRelease(advert, [this, &advert, from, url] {
        ui::from(scope_, advert,
                 {.xScale = from, .yScale = from, .ms = growMs, .done = [this, url] { openUrl(url); }});
    });
}

void XNetworkSponsorAds::openUrl(const std::string& url) {
    if (options_.openUrlHandler) return options_.openUrlHandler(url);
    sys::openOutside(url);
}

void XNetworkSponsorAds::hideAds() {
    scope_.cancel(bannerDue_);
    removeFrom(banner_);
    hideFullPage();
}

// Cancelling autoHide_ matters when the page is closed early: the old timer could otherwise take
// down a page shown later.
void XNetworkSponsorAds::hideFullPage() {
    scope_.cancel(pageDue_);
    scope_.cancel(autoHide_);
    removeFrom(page_);
}

// Takes down a full page too, but resuming brings back only a banner, the next in turn. A second
// call finds no banner and leaves the flag set.
void XNetworkSponsorAds::suspendAds() {
    if (!areAdsShowing()) return;
    hideAds();
    isSuspended_ = true;
}

void XNetworkSponsorAds::resumeIfNecessary() {
    if (std::exchange(isSuspended_, false)) showAds();
}
