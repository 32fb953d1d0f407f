/*
 * Paints a ring of twelve dots that turns once in a second. Each painting books a timer, which
 * moves `first_` on by one dot and asks for the next painting.
 */
#include <cmath>
#include <numbers>

#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr double side = 32, radius = 12;
constexpr int dots = 12;
constexpr double turnMs = 1000;

// Moves on by one dot after each painting, so one that nobody sees costs nothing.
class Spinner final : public Group {
public:
    explicit Spinner(const Place& at) {
        ring_ =
            parts::addContent(*this, at, {side, side})
                .add(drawing({.at = {side / 2, side / 2}, .size = {side, side}, .paint = [this](Pen& pen) {
                                  paintRing(pen);
                              }}));
    }

private:
    void paintRing(Pen& pen) {
        for (int i = 0; i < dots; ++i) {
            // The dots grow and darken along the ring: the first is about 2.6 units wide with a
            // strength of .22, the last 5 units with 1. `first_` only turns this pattern.
            const double angle = 2 * std::numbers::pi * (i + first_) / dots, part = (i + 1.) / dots;
            const double size = 2.4 + 2.6 * part;
            pen.box({.at = {side / 2 + radius * std::cos(angle), side / 2 + radius * std::sin(angle)},
                     .size = {size, size},
                     .corner = size / 2,
                     .fill = parts::faded(parts::ink, .15 + .85 * part)});
        }
        // Something else may cause a painting before the timer ends. Without this, two timers
        // would run and the ring would turn faster.
        scope_.cancel(next_);
        next_ = scope_.after(turnMs / dots, [this] {
            first_ = (first_ + 1) % dots;
            ring_->changed();
        });
    }

    std::shared_ptr<Drawing> ring_;
    int first_ = 0;
    Timer next_ = Timer::None;
};

}  // namespace

NodeRef spinner(Place at) {
    return std::make_shared<Spinner>(at);
}

}  // namespace ui
