/*
 * Scrolls content in a clipped window by finger, wheel, bar or call. All these ways lead to
 * shift(), which limits the offset, places content and bar and tells `shifted`; those of the user
 * go through shiftByHand(), which also shows the bar. For a touch, follow() takes hold after a
 * long enough drag, hold() notes the grip and letGo() starts the run-on. run_ stands for the
 * run-on as well as for the slide of scrollTo(), so taking hold, wheel, bar and scrollTo() cancel
 * it first.
 */
#include "platform/inside/widgets/ScrollWindow.h"

#include <algorithm>
#include <cmath>

#include "platform/inside/Finger.h"
#include "platform/inside/Stage.h"
#include "platform/inside/Transitions.h"
#include "platform/inside/widgets/parts.h"

namespace ui {

namespace {

constexpr double barWidth = 4, barGap = 2, shortestBar = 24, handleWidth = 10;
constexpr double barStaysMs = 1000, barFadesMs = 300;

}  // namespace

double ScrollWindow::Content::bottom() const {
    const Rect all = frame();
    return all.y + all.h;
}

ScrollWindow::ScrollWindow(ScrollOptions options, Point corner)
    : Group({.x = corner.x, .y = corner.y, .clip = options.size}), options_(std::move(options)) {
    scrolls.down = true;
    const Size size = options_.size;
    const Place all{0, 0, TopLeft};
    add(box({.at = all, .size = size, .fill = options_.background}));
    content_ = add(std::make_shared<Content>());
    bar_ = add(box({.at = {size.w - barGap, barGap, TopRight},
                    .size = {barWidth, shortestBar},
                    .corner = barWidth / 2,
                    .fill = options_.bar}));
    bar_->overlapsOnPurpose = true;
    bar_->set(Prop::Alpha, options_.barStays ? 1 : 0);
    // A clear strip wider than the bar and as high as the window, so that a finger can catch the
    // thin bar. It is hidden along with the bar, or it would take touches meant for the content.
    handle_ = add(box({.at = {size.w, 0, TopRight}, .size = {handleWidth, size.h}, .fill = parts::clear}));
    handle_->visible(false);
    parts::control(*handle_, [this](const Touch& touch) { return dragBar(touch); });

    // While the content runs on, a touch only stops it, whatever passes under the finger.
    shield_ = add(box({.at = all, .size = size, .fill = parts::clear}));
    shield_->visible(false);
    shield_->onTouch([this](const Touch& touch) {
        if (touch.phase != Phase::Began) return false;
        // The content is held at once, without the distance that follow() asks for, so the same
        // finger can drag on from here.
        scope_.cancel(run_);
        Finger::get().focus(this);
        hold(touch, 0);
        return true;
    });
    shield_->onTap([](const Tap&) { return true; });

    onTouch([this](const Touch& touch) { return touched(touch); });
    onWheel([this](double units) { return scrollBy(units); });
}

bool ScrollWindow::scrollBy(double units) {
    // False if all the content fits. At the end of longer content the answer is still true, though
    // nothing moves.
    if (farthest() == 0) return false;
    scope_.cancel(run_);
    shield_->visible(false);
    shiftByHand(offset_ + units);
    return true;
}

// The bar follows the finger, and the content goes the other way.
bool ScrollWindow::dragBar(const Touch& touch) {
    if (touch.phase == Phase::Began) {
        handle_->takeFocus();
        const double onBar = ownY(touch.x, touch.y) - bar_->get(Prop::Y), length = bar_->get(Prop::Height);
        // Remembers which point of the bar the finger holds. A touch beside the bar takes it by
        // its middle, which then comes to the finger with the first move.
        barGrip_ = onBar >= 0 && onBar <= length ? onBar : length / 2;
    }
    const double way = options_.size.h - 2 * barGap - bar_->get(Prop::Height);
    if (touch.phase == Phase::Moved && way > 0) {
        scope_.cancel(run_);
        // In a window 400 high with a bar of 100, the bar can travel 400 - 4 - 100 = 296. Moved
        // 148 down from its top place, it scrolls to half of farthest().
        shiftByHand((ownY(touch.x, touch.y) - barGrip_ - barGap) / way * farthest());
    }
    return true;
}

double ScrollWindow::offset() const {
    // offset_ can be too large for a moment, when the content has shrunk and has not been placed
    // again.
    return std::min(offset_, farthest());
}

double ScrollWindow::farthest() const {
    const double bottom = content_->bottom();
    // Content that ends at 900, with a room of 10 in a window 400 high, scrolls up to 510. Empty
    // content gets no room and does not scroll.
    return bottom > 0 ? std::max(0., bottom + options_.room - options_.size.h) : 0;
}

void ScrollWindow::scrollTo(double offset, double ms) {
    scope_.cancel(run_);
    shield_->visible(false);
    const auto slide = [this](double to) {
        const double before = offset_;
        shift(to);
        grip_ += offset_ - before;  // a finger that holds the content goes on from here
    };
    // The goal is limited once, at the start; shift() limits each step again, in case the content
    // changes on the way.
    const double from = this->offset(), way = std::clamp(offset, 0., farthest()) - from;
    if (ms <= 0 || way == 0) return slide(from + way);
    run_ = scope_.run(ms, [this, slide, from, way](double part) {
        slide(from + way * eased(Ease::InOutQuad, part));
        showBar();
    });
}

void ScrollWindow::shift(double offset) {
    offset = std::clamp(offset, 0., farthest());
    if (offset == offset_) return;
    offset_ = offset;
    place();
    if (shifted) shifted();
}

// For movements by the user, including the run-on. scrollTo() calls shift() directly, so onScroll
// does not hear of it. The offset is compared afterwards, as shift() may have stopped it at an
// end.
void ScrollWindow::shiftByHand(double offset) {
    const double before = offset_;
    shift(offset);
    showBar();
    if (offset_ != before && options_.onScroll) options_.onScroll(offset_);
}

// On whole pixels, so that texts and lines stay sharp.
void ScrollWindow::place() const {
    const double pixels = Stage::orNone() ? Stage::get().area().pixelsPerUnit : 1;
    const double farthest = placedFor_ = this->farthest();
    // At 2 pixels a unit, an offset of 10.3 is 20.6 pixels and is drawn at 21, which is 10.5
    // units. offset_ itself stays unrounded, so that small steps add up.
    content_->set(Prop::Y, -std::round(offset_ * pixels) / pixels);

    const double way = options_.size.h - 2 * barGap;
    // The bar is to its way as the window is to the window plus what can be scrolled: in a window
    // 400 high with 400 more to scroll, it takes half of 396.
    const double length = std::max(shortestBar, way * options_.size.h / (options_.size.h + farthest));
    // More content than fits, not counting the empty room at its end.
    const bool hasMore = farthest > options_.room || offset_ > 0;
    bar_->visible(hasMore && length < way);
    handle_->visible(bar_->visible() && bar_->get(Prop::Alpha) > 0);
    if (!bar_->visible()) return;
    bar_->set(Prop::Height, length);
    bar_->set(Prop::Y, barGap + (way - length) * offset_ / farthest);
}

void ScrollWindow::showBar() {
    if (options_.barStays) return;
    // Each movement starts the wait anew, so the bar does not fade while the content keeps moving.
    scope_.cancel(fade_);
    bar_->set(Prop::Alpha, 1);
    handle_->visible(bar_->visible());
    fade_ =
        to(scope_, *bar_,
           {.alpha = 0, .ms = barFadesMs, .delay = barStaysMs, .done = [this] { handle_->visible(false); }});
}

// The content may have changed its size since it was placed. So it is placed anew whenever this frame is
// needed, to paint or to touch it.
Rect ScrollWindow::frame() const {
    if (farthest() != placedFor_) {
        // Neither `shifted` nor onScroll hears of an offset that is reduced here.
        offset_ = offset();
        place();
    }
    return Group::frame();
}

bool ScrollWindow::follow(const Touch& touch) {
    const double way = touch.y - touch.yStart;
    // A finger going down asks for what lies above. If there is nothing more that way, the touch
    // is not taken and stays free for others.
    const bool hasMore = way > 0 ? offset() > 0 : offset() < farthest();
    if (std::abs(way) <= firstDrag || !hasMore) return false;
    scope_.cancel(run_);
    takeOver(*this);
    // The grip is set as if the finger had begun firstDrag further along: 3 units beyond that
    // distance, the content has moved by 3.
    hold(touch, std::copysign(firstDrag, way));
    shiftByHand(grip_ - ownY(touch.x, touch.y));
    return true;
}

bool ScrollWindow::touched(const Touch& touch) {
    // A new touch does not hold the content yet, and the answer is false, so what lies in the
    // content can still use it.
    if (touch.phase == Phase::Began) isHeld_ = false;
    if (!isHeld_) return touch.phase == Phase::Moved && touch.beganHere && follow(touch);
    if (touch.phase == Phase::Moved) {
        const double y = ownY(touch.x, touch.y);
        trail_.add(y, touch.ms);
        shiftByHand(grip_ - y);
    } else {
        letGo(touch);
    }
    return true;
}

// `slack`: how far the finger went before it took hold; the content does not jump after it.
void ScrollWindow::hold(const Touch& touch, double slack) {
    isHeld_ = true;
    grip_ = offset_ + ownY(touch.xStart, touch.yStart + slack);
    trail_.clear();
    trail_.add(ownY(touch.x, touch.y), touch.ms);
}

void ScrollWindow::letGo(const Touch& touch) {
    isHeld_ = false;
    // The sign turns because the offset grows as the finger goes up. A touch that ends otherwise
    // than by lifting gets speed 0 and so no run-on, like one that is too slow.
    const Fling fling(touch.phase == Phase::Ended ? -trail_.speed(touch.ms) : 0);
    if (fling.distance() == 0) return shield_->visible(false);
    shield_->visible(true);
    run_ = scope_.run(
        fling.ms(),
        [this, fling, from = offset_](double part) {
            const double offset = from + fling.way(part);
            // The end is asked for anew at each step, as the content may grow or shrink meanwhile.
            // Past either end the run stops early, and shift() brings the last offset back to the
            // limit.
            if (offset <= 0 || offset >= farthest()) {
                scope_.cancel(run_);
                shield_->visible(false);
            }
            shiftByHand(offset);
        },
        [this] { shield_->visible(false); });
}

}  // namespace ui
