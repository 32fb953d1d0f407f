/*
 * Draws a track with a thumb and a marker, and turns a finger on a wider, invisible grip into
 * offsets for `onDrag`. A drag doesn't move the thumb by itself. That happens in `updateThumb`,
 * which also keeps the offset and length that the next touch is measured against.
 */
#include "XDCommon/lists/XDScrollBar.h"

#include <algorithm>

#include "platform/shapes.h"
#include "platform/transitions.h"

using toolkit::ScrollAxis;

XDScrollBar::XDScrollBar(Options options) : options_(options) {
    name = "SCROLLBAR";
    const ui::Place corner{0, 0, ui::TopLeft};
    const ui::Size square{thickness, thickness};
    const ui::NodeRef track =
        add(ui::box({.at = corner, .size = square, .fill = "GRAY", .line = "GRAY_DARK", .lineWidth = 1}));
    stretch(*track, options_.size, 0);
    thumb_ = add(ui::box({.at = corner, .size = square, .fill = "ORANGE"}));
    selectedMarker_ = add(ui::box({.at = corner, .size = square, .fill = {"GRAY_DARK", .5}}));
    hideSelectedMarker();

    constexpr double handle = 8;  // wider than the bar, but not over the content of the cards
    const ui::NodeRef grip = add(ui::box({.at = corner, .size = {handle, handle}, .fill = "TRANSPARENT"}));
    stretch(*grip, options_.size, 0);
    const bool isVertical = options_.orientation == ScrollAxis::Vertical;
    // 5 - 8 = -3: the grip's three extra units lie before the bar, and both end at the same edge.
    grip->set(isVertical ? ui::Prop::X : ui::Prop::Y, thickness - handle);
    grip->onTouch([this](const ui::Touch& touch) { return touch.beganHere && touched(touch); });
    grip->onTap([](const ui::Tap&) { return true; });
}

bool XDScrollBar::touched(const ui::Touch& touch) {
    const ui::Point finger = fromStage({touch.x, touch.y});
    const double at = options_.orientation == ScrollAxis::Vertical ? finger.y : finger.x;
    if (touch.phase == ui::Phase::Began) {
        touch.target->takeFocus();
        const bool isOnThumb = at >= offset_ && at <= offset_ + length_;
        // On the thumb, the finger keeps its spot; beside it, the thumb gets centred on the
        // finger. With the thumb at 40 and 20 long, a touch at 45 gives 5, and moving to 65 asks
        // for 60. A touch at 100 gives 10, and moving to 110 asks for 100.
        grip_ = isOnThumb ? at - offset_ : length_ / 2;
    } else if (touch.phase != ui::Phase::Cancelled && onDrag) {
        onDrag(at - grip_);
    }
    return true;
}

void XDScrollBar::updateThumb(double length, double offset) {
    offset_ = offset;
    length_ = std::max(4., length);
    stretch(*thumb_, length_, offset_);
    // Stops the fade of the last call, which would otherwise turn the bar pale while the list
    // still scrolls.
    scope_.clear();
    set(ui::Prop::Alpha, 1);
    scope_.after(1000, [this] { ui::to(scope_, *this, {.alpha = .6, .ms = 2000}); });
}

void XDScrollBar::updateSelectedMarker(double length, double offset) {
    stretch(*selectedMarker_, std::max(2., length), offset);
    selectedMarker_->visible(true);
}

void XDScrollBar::stretch(ui::Node& part, double length, double offset) const {
    const bool isVertical = options_.orientation == ScrollAxis::Vertical;
    part.set(isVertical ? ui::Prop::Height : ui::Prop::Width, length);
    // A part with a raised minimum length could stick out at the end: at size 100, a length of 4
    // and an offset of 98 give 96.
    part.set(isVertical ? ui::Prop::Y : ui::Prop::X, std::min(offset, options_.size - length));
}
