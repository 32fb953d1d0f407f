/*
 * Builds a slider with a value from 0 to 100, drawn as a thumb on a track. Touches go through
 * moveTo(), keys and the mouse's wheel through step(); both end in slideTo(), which clamps the
 * value and calls `onMove` only if it changed. Setting value() from outside moves the thumb and
 * calls no handler. `onRelease` follows the end of a touch and each step.
 */
#include <algorithm>
#include <cmath>

#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr double thickness = 40, thumb = 22, track = 5;
constexpr double mouseStep = 40;              // units of a mouse's wheel for a step: one notch
constexpr Size thumbPlate{thumb, thumb + 2};  // with its lower edge

class ThumbSlider final : public Slider {
public:
    explicit ThumbSlider(SliderOptions options) : options_(std::move(options)) {
        const double length = options_.length = std::max(options_.length, thumb + 1);
        const Size size = options_.vertical ? Size{thickness, length} : Size{length, thickness};
        content_ = &parts::addContent(*this, options_.at, size);
        content_->add(box({.at = {size.w / 2, size.h / 2},
                           .size = options_.vertical ? Size{track, length - 1} : Size{length - 1, track},
                           .corner = track / 2,
                           .line = parts::faded(parts::ink, .8),
                           .lineWidth = 1}));
        if (options_.vertical)
            options_.length -= thumbPlate.h - thumb;  // the thumb's lower edge stays inside
        thumb_ = content_->add(group());
        thumb_->add(parts::plate({-thumb / 2, -thumb / 2, thumbPlate.w, thumbPlate.h}));
        value(options_.value);
        parts::control(*this, [this](const Touch& touch) { return touched(touch); });
        onKey([this](const Key& key) {
            const bool isMore = key.kind == Key::Up || key.kind == Key::Right;
            if (!isMore && key.kind != Key::Down && key.kind != Key::Left) return false;
            step(isMore ? 1 : -1);
            return true;
        });
        // A wheel that scrolls the page must not change a slider on its way.
        onWheel([this](double units) {
            // The slider that has the key focus takes the wheel even inside something that
            // scrolls.
            const auto* const keys = KeyFocus::orNone();
            if (Scroller::isAround(*this) && !(keys && keys->isAt(*this))) return false;
            // Parts of a step add up over several events. Three events of -15 units give .375
            // each, together 1.125: one step up is made and .125 waits for the next event.
            turned_ -= units / mouseStep;
            const double whole = std::trunc(turned_);
            turned_ -= whole;
            if (whole != 0) step(int(whole));
            return true;
        });
    }

    double value() const override { return value_; }

    void value(double value) override {
        value_ = std::clamp(value, 0., 100.);
        thumb_->set(Prop::X, options_.vertical ? thickness / 2 : along());
        // along() counts from the lower end, so 100 is at the top, half a thumb below the edge.
        thumb_->set(Prop::Y, options_.vertical ? options_.length - along() : thickness / 2);
    }

private:
    // In something that scrolls, the value waits until it is clear whether the finger slides or scrolls.
    enum class Gesture { Unknown, Slide, Swipe };
    // Judges the whole way since the touch began. Sideways needs only half of `firstDrag` but must
    // exceed the way down; a swipe needs all of it.
    static Gesture gestureOf(const Touch& touch) {
        const double across = std::abs(touch.x - touch.xStart), down = std::abs(touch.y - touch.yStart);
        if (across > std::max(down, Scroller::firstDrag / 2)) return Gesture::Slide;
        return down > Scroller::firstDrag ? Gesture::Swipe : Gesture::Unknown;
    }

    double way() const { return options_.length - thumb; }
    // The middle of the thumb, which stays half a thumb away from both ends. With a length of 122,
    // way() is 100 and a value of 30 lies at 41.
    double along() const { return thumb / 2 + way() * value_ / 100; }

    bool touched(const Touch& touch) {
        const Point at = content_->fromStage({touch.x, touch.y});
        const double finger = options_.vertical ? options_.length - at.y : at.x;
        switch (touch.phase) {
            case Phase::Began: {
                takeFocus();
                if (auto* const keys = KeyFocus::orNone()) keys->giveTo(*this);
                parts::scale(*thumb_, parts::pressed);
                // A finger on the thumb, or up to 4 units beside it, keeps its distance to the
                // middle, so the thumb does not jump at the first move. Elsewhere the grip is 0
                // and the thumb comes to the finger.
                isOnThumb_ = std::abs(finger - along()) <= thumb / 2 + 4;
                grip_ = isOnThumb_ ? finger - along() : 0;
                gesture_ =
                    !options_.vertical && Scroller::isAround(*this) ? Gesture::Unknown : Gesture::Slide;
                // While the gesture is unknown, the jump to the finger waits for a slide or for
                // the end of the touch.
                if (gesture_ == Gesture::Slide && !isOnThumb_) moveTo(finger);
                break;
            }
            case Phase::Moved:
                // Once decided, the gesture stays the same until the next touch begins.
                if (gesture_ == Gesture::Unknown) gesture_ = gestureOf(touch);
                if (gesture_ == Gesture::Slide) moveTo(finger - grip_);
                if (gesture_ == Gesture::Swipe) Scroller::offer(*this, touch);
                break;
            case Phase::Ended:
                // A tap that became neither slide nor swipe still brings the thumb to the finger.
                if (gesture_ == Gesture::Unknown && !isOnThumb_) moveTo(finger);
                [[fallthrough]];
            case Phase::Cancelled:
                parts::scale(*thumb_, 1);
                if (options_.onRelease) options_.onRelease(value_);
        }
        return true;
    }

    // The inverse of along(), rounded to whole values: where way() is 100, 41.3 becomes 30.
    void moveTo(double along) { slideTo(std::round((along - thumb / 2) / way() * 100)); }

    void slideTo(double wanted) {
        const double position = std::clamp(wanted, 0., 100.);
        // Dragging on beyond an end calls `onMove` no more.
        if (position == value_) return;
        value(position);
        if (options_.onMove) options_.onMove(position);
    }

    // Goes to the next mark, not by a fixed distance. With 10 steps a value of 34 goes up to 40 or
    // down to 30.
    void step(int count) {
        const NodeRef self = shared_from_this();  // a handler may destroy it
        // A value that misses its mark by a rounding error counts as on it; otherwise a step could
        // end where it began.
        constexpr double hair = 1e-6;
        const double length = 100. / options_.steps, at = value_ / length;
        slideTo(((count > 0 ? std::floor(at + hair) : std::ceil(at - hair)) + count) * length);
        if (options_.onRelease) options_.onRelease(value_);
    }

    SliderOptions options_;
    Group* content_;
    std::shared_ptr<Group> thumb_;
    double value_ = 0, grip_ = 0;
    double turned_ = 0;  // by a mouse's wheel, in part of a step
    bool isOnThumb_ = false;
    Gesture gesture_ = Gesture::Slide;
};

}  // namespace

std::shared_ptr<Slider> slider(SliderOptions options) {
    return std::make_shared<ThumbSlider>(std::move(options));
}

}  // namespace ui
