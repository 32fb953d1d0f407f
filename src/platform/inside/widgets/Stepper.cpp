/*
 * Builds a minus and a plus button that change a value by one between a minimum and a maximum. A
 * touch or a key sets `direction_` and calls step(), which changes the value, books its own
 * repetition while there is room and reports to `onPress`. release() ends the repetition and the
 * pressed look, so each way out of a press must reach it.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr Size area{86, 34}, half{41, 30};
// A held button steps slowly at first. After 20 steps it steps fastest, as when minutes are set in seconds.
constexpr int slowSteps = 3, countedSteps = 20;
constexpr double shortestHold = 200;  // ms; a slow tap is still one step

class PlusMinus final : public Stepper {
public:
    explicit PlusMinus(StepperOptions options) : options_(std::move(options)) {
        Group& content = parts::addContent(*this, options_.at, area);
        content.add(parts::plate({2, 2, 2 * half.w, half.h}));
        for (int i : {0, 1}) {
            const double x = 2 + half.w * (i + .5), y = 2 + (half.h - 2) / 2;
            shades_[i] = content.add(box(
                {.at = {x, y}, .size = {half.w - 2, half.h - 4}, .corner = 4, .fill = Rgba{0, 0, 0, .12}}));
            signs_[i] = content.add(sign(x, y, i == 1));
        }
        content.add(box({.at = {area.w / 2, 2 + (half.h - 2) / 2},
                         .size = {1, half.h - 6},
                         .fill = parts::faded(parts::ink, .5)}));
        release();
        value(options_.value);
        parts::control(*this, [this](const Touch& touch) { return touched(touch); });
        onKey([this](const Key& key) {
            const bool isMore = key.kind == Key::Up || key.kind == Key::Right;
            if (!isMore && key.kind != Key::Down && key.kind != Key::Left) return false;
            const NodeRef self = shared_from_this();  // the step may end it
            direction_ = isMore ? 1 : -1;
            step();
            // step() has booked a repetition, so without this a single key press would go on
            // stepping.
            release();
            return true;
        });
    }

    double value() const override { return value_; }

    void value(double value) override {
        // std::clamp needs an upper bound that is not below the lower one. With a minimum of 5 and
        // a maximum of 3 the value is 5.
        value_ = std::clamp(value, options_.min, std::max(options_.min, options_.max));
        for (int i : {0, 1}) signs_[i]->set(Prop::Alpha, canStep(i == 1 ? 1 : -1) ? 1 : parts::disabled);
    }

private:
    // A minus or a plus, embossed like all glyphs.
    static std::shared_ptr<Group> sign(double x, double y, bool isPlus) {
        constexpr double length = 13, width = 1.9;
        auto sign = group({.x = x, .y = y});
        // The light copy lies half a unit lower and is added first, so the dark one leaves only
        // its lower edge in view.
        for (const auto& [down, color] : {std::pair{.5, Rgba{1, 1, 1, .6}}, std::pair{0., parts::ink}}) {
            sign->add(box({.at = {0, down}, .size = {length, width}, .fill = color}));
            if (isPlus) sign->add(box({.at = {0, down}, .size = {width, length}, .fill = color}));
        }
        return sign;
    }

    // A whole step must fit: with a maximum of 10, a value of 9.5 cannot go up.
    bool canStep(int direction) const {
        return value_ + direction >= options_.min && value_ + direction <= options_.max;
    }

    bool touched(const Touch& touch) {
        if (touch.phase == Phase::Began) {
            takeFocus();
            const bool isPlus = children().front()->fromStage({touch.x, touch.y}).x > area.w / 2;
            direction_ = isPlus ? 1 : -1;
            steps_ = 0;
            shades_[isPlus]->visible(true);
            parts::scale(*signs_[isPlus], parts::pressed);
            // Inside something that scrolls the touch may be a swipe, so the first step waits 200
            // ms. Elsewhere it comes at once.
            isWaiting_ = Scroller::isAround(*this);
            if (isWaiting_)
                next_ = scope_.after(shortestHold, [this] { step(); });
            else
                step();
        } else if (touch.phase == Phase::Moved) {
            // A swipe that shows before the first step gives up that step. Once a step has changed
            // the value, the touch is no longer offered for scrolling.
            if (isWaiting_ && std::abs(touch.y - touch.yStart) > Scroller::firstDrag) release();
            if (steps_ == 0) Scroller::offer(*this, touch);
        } else {
            const NodeRef self = shared_from_this();  // the step may end it
            // A tap that ends before the 200 ms are over gets its step here; a cancelled touch
            // gets none.
            if (isWaiting_ && touch.phase == Phase::Ended) step();
            release();
        }
        return true;
    }

    void step() {
        isWaiting_ = false;
        scope_.cancel(next_);
        const bool isFree = canStep(direction_);
        if (isFree) {
            value(value_ + direction_);
            ++steps_;
            // With a `repeatMs` of 300 the pause is 300 ms after the first two steps, 150 from the
            // third on, and 50 from the twentieth on if a maximum is set.
            const double pause = options_.repeatMs / speed();
            next_ = scope_.after(steps_ == 1 ? std::max(pause, shortestHold) : pause, [this] { step(); });
        }
        // Called last, since the handler may destroy this object. It gets 0 if the value had no
        // room to move, and then no repetition is booked.
        if (options_.onPress) options_.onPress(isFree ? direction_ : 0);
    }

    // It steps fastest only where a maximum stops it.
    int speed() const {
        if (steps_ < slowSteps) return 1;
        return steps_ < countedSteps || options_.max == StepperOptions().max ? 2 : 6;
    }

    // Changes neither the value nor `direction_`, and can be called again without effect.
    void release() {
        isWaiting_ = false;
        scope_.cancel(next_);
        for (int i : {0, 1}) {
            shades_[i]->visible(false);
            parts::scale(*signs_[i], 1);
        }
    }

    StepperOptions options_;
    double value_ = 0;
    int direction_ = 0, steps_ = 0;
    bool isWaiting_ = false;  // in something that scrolls, until the touch turns out to be no swipe
    std::array<NodeRef, 2> shades_, signs_;  // minus, plus
    Timer next_ = Timer::None;
};

}  // namespace

std::shared_ptr<Stepper> stepper(StepperOptions options) {
    return std::make_shared<PlusMinus>(std::move(options));
}

}  // namespace ui
