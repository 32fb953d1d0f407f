/*
 * Shows one picture or video over the whole screen and lets swipes lead to the next. A touch
 * becomes a `Drag` that lasts from its beginning to its release, or until it takes too long. On
 * release, a tap closes the view, while a swipe asks the route's callback for the next item. If
 * there is none, the current one glides back to the centre.
 */
#include "journal/gallery/OverlayMediaSwiper.h"

#include <cmath>
#include <utility>

#include "XDCommon/media/XDPickerItemMedia.h"
#include "XDCommon/media/fittedPicture.h"
#include "app/look/covers.h"
#include "app/look/frames.h"
#include "app/phone.h"
#include "model/journal/XLogicMedia.h"
#include "platform/transitions.h"

namespace {

constexpr double longestSwipeMs = 500, tapDistance = 5, glideMs = 300;

}  // namespace

OverlayMediaSwiper::OverlayMediaSwiper() {
    consumeTouches(*view->add(createBackground()));
}

void OverlayMediaSwiper::open(const Route& route) {
    // The route is kept because `release` and `close` need its callbacks later.
    route_ = route;
    fullScreenSelected(*(*route.pickerItem)->media);
}

bool OverlayMediaSwiper::handleBackKeyReleased() {
    close();
    return true;
}

void OverlayMediaSwiper::close() {
    // Ignores a request to close while the view has not entered.
    if (!hasEntered()) return;
    route_->exitCallback();
    doGoBack();
}

void OverlayMediaSwiper::fullScreenSelected(const XLogicMedia& media) {
    current_ = view->add(ui::group({.x = screenCentre().x, .y = screenCentre().y}));
    current_->name = "FULL_SCREEN";
    current_->onTouch([this](const ui::Touch& event) { return touch(event); });
    // On the simulator a video is shown as a picture.
    media.mediaTypeEnum == XEnumMediaType::VIDEO && !gIsSimulator() ? addVideo(media) : addPicture(media);
}

void OverlayMediaSwiper::addPicture(const XLogicMedia& media) {
    // A wide picture is turned to use the height of the screen. On a screen of 320 by 480, one of
    // 800 by 600 is fitted into 480 by 320 and then rotated by 90 degrees. A square one is not
    // turned.
    const bool isTurned = media.width > media.height;
    const ui::Size room = isTurned ? ui::Size{screenSize().h, screenSize().w} : screenSize();
    const auto picture = current_->add(pictureOf(media, {}, fittedInto(room, sizeOf(media))));
    picture->set(ui::Prop::Rotation, isTurned ? 90 : 0);
}

void OverlayMediaSwiper::addVideo(const XLogicMedia& media) {
    // Takes the touches, since the player does not.
    current_->add(ui::box({.size = screenSize(), .fill = {"BLACK", .01}}));
    video_ = current_->add(ui::video({.size = screenSize(), .file = media.getPath()}));
    video_->play();
}

// A picture fades out below the next one; a video cannot fade.
void OverlayMediaSwiper::leaveCurrent() {
    // Emptying `current_` makes `touch` ignore the old group while it fades. The local pointer,
    // also held by `done`, keeps the group alive until it is removed.
    const Ptr<ui::Group> left = std::exchange(current_, nullptr);
    left->name.clear();
    // `video_` is set only while a video is shown, so it tells the two cases apart.
    if (!video_) {
        ui::to(scope_, *left, {.alpha = 0, .ms = glideMs, .done = [left] { left->remove(); }});
        return;
    }
    stopVideo();
    left->remove();
}

void OverlayMediaSwiper::stopVideo() {
    if (video_) std::exchange(video_, nullptr)->pause();
}

bool OverlayMediaSwiper::touch(const ui::Touch& event) {
    if (event.target != current_.get()) return true;  // the last picture may still be fading
    if (event.phase == ui::Phase::Began) {
        current_->takeFocus();
        // Without a `Drag`, later events of a touch do nothing. So a swipe that took too long
        // stays ended until a new touch begins.
        drag_ = Drag{event.ms, {event.x, event.y}};
    } else if (drag_) {
        event.phase == ui::Phase::Moved ? follow(event) : release(event);
    }
    return true;
}

// The picture follows the finger only along the axis on which the swipe began.
void OverlayMediaSwiper::follow(const ui::Touch& event) {
    const ui::Point last = std::exchange(drag_->last, {event.x, event.y});
    // Adds up the whole path, so moving to and fro counts too. After 3 across and 3 down it is 6,
    // which passes `tapDistance`; neither direction is longer, so the axis is `UpAndDown`.
    drag_->travelled += std::abs(event.x - last.x) + std::abs(event.y - last.y);
    if (event.ms - drag_->startMs > longestSwipeMs) {
        letGo();
        return slideBack();
    }
    if (drag_->travelled < tapDistance) return;

    const double dx = event.x - event.xStart, dy = event.y - event.yStart;
    const Axis axis = std::abs(dx) > std::abs(dy) ? Axis::Across : Axis::UpAndDown;
    if (drag_->axis == Axis::None) drag_->axis = axis;
    if (drag_->axis != axis) return;
    // The glide back from an earlier touch would otherwise pull against the finger.
    scope_.cancel(slideBack_);
    if (axis == Axis::Across)
        current_->set(ui::Prop::X, screenCentre().x + dx);
    else
        current_->set(ui::Prop::Y, screenCentre().y + dy);
}

void OverlayMediaSwiper::release(const ui::Touch& event) {
    // Copied first, because `letGo` discards the drag.
    const Axis axis = drag_->axis;
    letGo();
    if (event.phase == ui::Phase::Cancelled) return slideBack();
    // No axis means that the finger moved less than `tapDistance`: a tap.
    if (axis == Axis::None) {
        scope_.cancel(slideBack_);
        scope_.after(50, [this] { close(); });  // later, or the gallery would also get this tap
        return;
    }
    const MediaSwipe across = event.x > event.xStart ? MediaSwipe::Right : MediaSwipe::Left;
    const MediaSwipe upAndDown = event.y > event.yStart ? MediaSwipe::Down : MediaSwipe::Up;
    // Both directions are worked out, but only the one on the axis of the swipe is passed on. From
    // x 200 to x 120 across is `Left`, whatever y did.
    const auto next = route_->swipeCallback(axis == Axis::Across ? across : upAndDown);
    if (!next) return slideBack();
    // Must come first, since showing the next item overwrites `current_` and perhaps `video_`.
    leaveCurrent();
    fullScreenSelected(*next->media);
}

void OverlayMediaSwiper::letGo() {
    current_->releaseFocus();
    drag_.reset();
}

void OverlayMediaSwiper::slideBack() {
    // The handle is kept so that a new drag or a tap can stop the glide.
    slideBack_ = ui::to(scope_, *current_, {.x = screenCentre().x, .y = screenCentre().y, .ms = glideMs});
}
