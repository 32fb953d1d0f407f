/*
 * Stacks the media above a row of buttons and tells taps from swipes on it. A subclass calls
 * `build` before it shows any media, because that sets the height on which `mediaRoom` and
 * `newMediaGroup` rely. A touch creates `grip_` when it begins, goes through `follow` while it
 * moves and ends in `release`, which asks for the full screen or the neighbour, or lets the media
 * slide back to the middle.
 */
#include "XDCommon/media/XDPlayer.h"

#include <cmath>
#include <utility>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/media/fittedPicture.h"
#include "XDCommon/texts/squeeze.h"
#include "base/tr.h"
#include "platform/transitions.h"

namespace {

constexpr double maxSwipeTime = 500, maxTapDistance = 5, swipeDistance = 30;

}  // namespace

XDPlayer::XDPlayer(Options options)
    : XDLayoutVertical({.maxWidth = options.maxWidth, .frameStyle = styles::buttonBoxStyle}),
      options_(std::move(options)) {}

void XDPlayer::build(const std::vector<ui::NodeRef>& ownButtons) {
    const auto row = appendItem<XDLayoutHorizontal>({.box = {.padLeft = 0, .padRight = 0},
                                                     .maxWidth = *options_.maxWidth,
                                                     .frameStyle = styles::buttonBoxStyle,
                                                     .layoutStyle = XDLayoutHorizontal::distributeHorizontal,
                                                     .xItemGap = 2,
                                                     .alignmentVertically = XDLayoutHorizontal::automatic});
    for (const ui::NodeRef& button : ownButtons) row->appendItem(button);
    row->appendItem(XDButton::getButton("TAG", *options_.tagMediaCallback));
    if (options_.shareCallback) row->appendItem(XDButton::getButton("SHARE", options_.shareCallback));
    row->appendItem(XDButton::getButton("DELETE", *options_.deleteCallback));

    // The row comes first because its height decides what is left: 300 in all and a row of 40
    // leave 260 for the media. The box then goes in at index 0, above the row.
    mediaHeight_ = options_.maxHeight - row->measure().h;
    appendItem(ui::box({.at = {0, 0, ui::TopLeft},
                        .size = {options_.maxWidth, mediaHeight_},
                        .fill = {"GREEN_LIGHT", .2}}),
               {.at = 0});
}

ui::Size XDPlayer::mediaRoom() const {
    return {options_.maxWidth - 4, mediaHeight_ - 4};
}

ui::Group& XDPlayer::newMediaGroup() {
    removeMediaGroup();
    currentImg_ = add(ui::group({.x = options_.maxWidth / 2, .y = padding().top + mediaHeight_ / 2}));
    // Fills the whole room, so that touches also count where a narrow picture leaves it bare.
    currentImg_->add(ui::box({.size = mediaRoom(), .fill = "TRANSPARENT"}));
    currentImg_->onTouch([this](const ui::Touch& event) { return touch(event); });
    currentImg_->onTap([](const ui::Tap&) { return true; });
    // The new group was added on top and would cover a hint that is still fading.
    if (hint_) hint_->toFront();
    return *currentImg_;
}

void XDPlayer::removeMediaGroup() {
    // There is a grip only while there is a `currentImg_`, so `follow` and `letGo` can use both
    // unchecked. The rest of a touch on the old media is then ignored.
    grip_.reset();
    if (currentImg_) std::exchange(currentImg_, nullptr)->remove();
}

void XDPlayer::showPicture(const XLogicMedia& media) {
    ui::Group& group = newMediaGroup();
    group.add(pictureOf(media, {}, fittedInto(mediaRoom(), sizeOf(media))))->name = "PICTURE";
    ui::from(scope_, group, {.alpha = 0, .ms = 300});
}

// The words stand on a light plate, since a photo may have any colour.
void XDPlayer::showHint() {
    if (hint_) hint_->remove();
    hint_ = add(ui::group({.x = options_.maxWidth / 2, .y = 30}));
    const auto words =
        ui::text({.text = tr("xdPlayer_tapForFullScreen"), .font = ItalicFontName, .color = "DARK_ORANGE"});
    // The plate is 16 wider than the words, so they may take at most the room less 16.
    squeeze(*words, mediaRoom().w - 16);
    hint_->add(ui::box({.size = {words->extent().w + 16, 20}, .corner = 3, .fill = {"WHITE", .9}}));
    hint_->add(words);
    ui::to(scope_, *hint_,
           {.alpha = 0, .ms = 1000, .delay = 200, .done = [hint = hint_.get()] { hint->remove(); }});
}

bool XDPlayer::touch(const ui::Touch& event) {
    if (event.phase == ui::Phase::Began) {
        currentImg_->takeFocus();
        grip_ = Grip{event.ms, event.x};
        return true;
    }
    // Either the touch didn't begin on this media, or `follow` has already given it up as too
    // slow.
    if (!grip_) return false;
    event.phase == ui::Phase::Moved ? follow(event) : release(event);
    return true;
}

void XDPlayer::follow(const ui::Touch& event) {
    // Adds up the way back and forth, not the distance from the start: 3 to the right and 3 back
    // make 6, which is no longer a tap.
    grip_->travelled += std::abs(event.x - std::exchange(grip_->lastX, event.x));
    // Only tested when the finger moves, so a finger that rests for long and is then lifted still
    // counts as a tap.
    if (event.ms - grip_->startMs > maxSwipeTime) {
        letGo();
        snapBack();
    } else if (grip_->travelled >= maxTapDistance) {
        // A slide back that is still running would pull against the finger.
        scope_.cancel(snapBack_);
        currentImg_->set(ui::Prop::X, options_.maxWidth / 2 + event.x - event.xStart);
    }
}

void XDPlayer::release(const ui::Touch& event) {
    // A copy, since `letGo` resets the grip and its times are needed below.
    const Grip grip = *grip_;
    letGo();
    if (event.phase == ui::Phase::Cancelled) return snapBack();
    if (grip.travelled < maxTapDistance) {
        // A second tap within the 50 ms replaces the waiting call, so the full screen is asked for
        // once.
        scope_.cancel(fullScreen_);
        fullScreen_ = scope_.afterOpen(50, options_.fullScreenCallback);
        return;
    }
    const double way = event.x - event.xStart;
    // 40 to the right within 300 ms is a swipe; 25, or 40 in 600 ms, slides back. So does a swipe
    // for which the callback finds no neighbour.
    const bool isSwipe = std::abs(way) > swipeDistance && event.ms - grip.startMs < maxSwipeTime;
    if (!isSwipe || !options_.swipeCallback(way > 0 ? MediaSwipe::Right : MediaSwipe::Left)) snapBack();
}

void XDPlayer::letGo() {
    currentImg_->releaseFocus();
    grip_.reset();
}

void XDPlayer::snapBack() {
    if (currentImg_) snapBack_ = ui::to(scope_, *currentImg_, {.x = options_.maxWidth / 2, .ms = 300});
}
