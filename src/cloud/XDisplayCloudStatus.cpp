/*
 * Draws the cloud badge as a stack of images around one shared point and switches their visibility
 * and tint as the cloud state changes. Signals connected in the constructor report waiting uploads
 * and the device state, while other code calls the public methods directly. Each status change
 * passes through setStatus(), so the hint and the text shown by a tap agree. The visibility of the
 * marks doubles as state: setDisconnectedVisibility() looks at the unavailable mark before it
 * shows a healthy service.
 */
#include "cloud/XDisplayCloudStatus.h"

#include "XDCommon/effects/utilsColorTransition.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"
#include "platform/screen.h"

namespace {

// From the top right corner of the screen.
constexpr double badgeSide = 50, badgeTop = -4, cloudSide = 34;
// The x of -25 is half of badgeSide, which centres the marks in the hexagon. The hexagon's own
// middle is at -4 + 25 = 21, so the cloud at 17 sits 4 higher and leaves room for the counts.
constexpr ui::Point cloudMiddle{-25, 17};
constexpr double countsTop = 27;

constexpr double flashMs = 500, textMs = 1000;

}  // namespace

XDisplayCloudStatus::XDisplayCloudStatus()
    : view_(ui::layer(ui::Layer::Chrome)
                .add(ui::group({.x = ui::screen().left + ui::screen().width, .y = ui::screen().top}))) {
    view_->name = "CLOUD_STATUS";
    view_->hint = tr("cloud");
    view_->overlapsOnPurpose = true;
    const auto addHexagon = [this](const char* name) {
        return view_->add(ui::image(
            {.file = {name}, .at = {0, badgeTop, ui::TopRight}, .size = ui::Size{badgeSide, badgeSide}}));
    };
    addHexagon("qelIcons/hexTargetAndFubarBackground.png");
    addHexagon("qelIcons/hexTargetAndFubar.png")->set(ui::Prop::Alpha, .4);
    cloud_ = addMark("CLOUD", "qelIcons/cloudWhite.png");
    upload_.image = addMark("UPLOADS", "qelIcons/cloudWhiteUpload.png");
    download_.image = addMark("DOWNLOADS", "qelIcons/cloudWhiteDownload.png");
    disconnected_ = addMark("DISCONNECTED", "qelIcons/cloudDisconnected.png");
    unavailable_ = addMark("UNAVAILABLE", "qelIcons/cloudUnavailable.png");
    // Without a plate, the rim of the hexagon would make the figures hard to read.
    plate_ = view_->add(ui::box({.at = {cloudMiddle.x, countsTop, ui::Top},
                                 .size = {badgeSide, 11},
                                 .corner = 3,
                                 .fill = {"WHITE", .8}}));
    counts_ = view_->add(ui::text({.at = {cloudMiddle.x, countsTop, ui::Top},
                                   .font = BoldFontName,
                                   .fontSize = 10,
                                   .color = "DARK_ORANGE"}));
    counts_->overlapsOnPurpose = true;
    // The marks and arrows are visible once added, so this leaves just the cloud on the hexagon
    // until a state is reported.
    stop();

    view_->onTap([this](const ui::Tap& tap) {
        // Until the first setStatus() there is no key, and a single tap shows nothing.
        if (tap.count == 1 && statusKey_) notices().transientWarning(tr(statusKey_), textMs);
        // Calls a copy, because the action may itself call setDoubleTapAction() and so destroy the
        // function that is still running.
        if (tap.count == 2 && doubleTapAction_) std::function<void()>{doubleTapAction_}();
        return true;
    });
    consumeTouches(*view_);
    uploadsWaiting.connect(scope_, [this](int count) { setUploadRecordCount(count); });
    // Every other state counts as connected here, cloudDeviceState_Disconnecting included.
    deviceStateSet.connect(scope_, [this](const std::string& state) {
        setDisconnectedVisibility(state == utilsCloudState::cloudDeviceState_Disconnected);
    });
}

XDisplayCloudStatus::~XDisplayCloudStatus() {
    view_->remove();
}

std::shared_ptr<ui::Image> XDisplayCloudStatus::addMark(const char* name, const char* image) {
    const auto mark = view_->add(ui::image(
        {.file = {image}, .at = {cloudMiddle.x, cloudMiddle.y}, .size = ui::Size{cloudSide, cloudSide}}));
    mark->name = name;
    return mark;
}

void XDisplayCloudStatus::setUploadRecordCount(std::optional<int> count) {
    uploads_ = count;
    writeCounts();
}

void XDisplayCloudStatus::setDownloadRecordCount(std::optional<int> count) {
    downloads_ = count;
    writeCounts();
}

void XDisplayCloudStatus::writeCounts() {
    const bool isKnown = uploads_ || downloads_;
    // An unknown count is written as 0 as long as the other is known: 3 uploads and unknown
    // downloads give "3-0". If both are unknown, the text is empty and showCounts() hides the
    // plate.
    counts_->text(
        isKnown ? std::to_string(uploads_.value_or(0)) + "-" + std::to_string(downloads_.value_or(0)) : "");
    // Limits the text to 50 - 4 = 46, so that the plate, which is 4 wider, never outgrows the
    // badge.
    squeeze(*counts_, badgeSide - 4);
    // The visibility of the counts stays as it is; the call is for the plate, which depends on
    // whether the text is empty.
    showCounts(counts_->visible());
    plate_->set(ui::Prop::Width, counts_->size().w * counts_->get(ui::Prop::XScale) + 4);
}

void XDisplayCloudStatus::showCounts(bool isShown) {
    counts_->visible(isShown);
    plate_->visible(isShown && !counts_->text().empty());
}

void XDisplayCloudStatus::showExchange(bool isShown) {
    upload_.image->visible(isShown);
    download_.image->visible(isShown);
    showCounts(isShown);
}

void XDisplayCloudStatus::setStatus(const char* key) {
    statusKey_ = key;
    view_->hint = tr(key);
}

void XDisplayCloudStatus::showNetworkAvailable() {
    setStatus("xdCloudStatus_serverAvailable");
    cloud_->fill("GREEN");
    // Also lets setDisconnectedVisibility(false) take effect again, which it does not while this
    // mark is visible.
    unavailable_->visible(false);
    showCounts(true);
    view_->toFront();
}

void XDisplayCloudStatus::showNetworkUnavailable() {
    showTrouble("xdCloudStatus_serverUnavailable");
}

void XDisplayCloudStatus::showTrouble(const char* statusKey) {
    setStatus(statusKey);
    cloud_->fill("RED");
    unavailable_->visible(true);
    disconnected_->visible(false);
    showExchange(false);
    view_->toFront();
}

void XDisplayCloudStatus::setDisconnectedVisibility(bool isVisible) {
    disconnected_->visible(isVisible);
    // A connected device does not mean a reachable service, so the red cloud and its status stay
    // until showNetworkAvailable().
    if (!isVisible && unavailable_->visible()) return;
    setStatus(isVisible ? "xdCloudStatus_notConnectedToAccount" : "xdCloudStatus_serverAvailable");
    cloud_->fill(isVisible ? "ORANGE" : ui::Color("GREEN"));
    showExchange(!isVisible);
}

void XDisplayCloudStatus::animateUploadArrow() {
    flash(upload_);
}

void XDisplayCloudStatus::animateDownloadArrow() {
    flash(download_);
}

void XDisplayCloudStatus::flash(Arrow& arrow) {
    // Without this, a second flash within 500 ms would leave two transitions changing the colour
    // of the same image.
    scope_.cancel(arrow.flash);
    arrow.flash = utilsColorTransition::colorTransition(
        scope_, arrow.image, {.colorFrom = {0, 1, 0}, .colorTo = {1, 1, 1}, .time = flashMs});
    view_->toFront();
}

// Only hides things: the counts, the tint of the cloud and the status key are kept.
void XDisplayCloudStatus::stop() {
    disconnected_->visible(false);
    unavailable_->visible(false);
    showExchange(false);
}

void XDisplayCloudStatus::setDoubleTapAction(std::function<void()> action) {
    doubleTapAction_ = std::move(action);
}
