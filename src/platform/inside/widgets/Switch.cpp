/*
 * Builds a switch, shown as a box with a tick or as a radio button with a dot. The visibility of
 * the mark is the state itself, so there is no second flag to keep in step. A press goes through
 * flip(), which takes the key focus, sets the state and then calls `onPress`; setting on() from
 * outside calls no handler.
 */
#include <cmath>

#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr double side = 32, plateSide = 24;

// A thick line with round ends.
void stroke(Pen& pen, Point from, Point to, double width, const Rgba& color) {
    const double length = std::hypot(to.x - from.x, to.y - from.y);
    // Half the width, at a right angle to the line. From (0, 0) to (10, 0) with a width of 4 it is
    // (0, -2), so the corners lie 2 above and 2 below. The two ends must differ, because the
    // length is a divisor.
    const double x = (to.y - from.y) / length * width / 2, y = (from.x - to.x) / length * width / 2;
    const Point corners[] = {
        {from.x + x, from.y + y}, {to.x + x, to.y + y}, {to.x - x, to.y - y}, {from.x - x, from.y - y}};
    pen.shape(corners, color);
    for (const Point& end : {from, to})
        pen.box({.at = {end.x, end.y}, .size = {width, width}, .corner = width / 2, .fill = color});
}

class TickSwitch final : public Switch {
public:
    explicit TickSwitch(SwitchOptions options) : options_(std::move(options)) {
        Group& content = parts::addContent(*this, options_.at, {side, side});
        plate_ = content.add(group({.x = side / 2, .y = side / 2}));
        plate_->add(box({.size = {plateSide, plateSide},
                         .corner = options_.radio ? plateSide / 2 : 4,
                         .line = parts::ink,
                         .lineWidth = 1.6}));
        mark_ = plate_->add(options_.radio ? dot() : tick());
        mark_->visible(options_.on);
        // Return presses the OK of the window, which must find this radio chosen.
        onKey([this](const Key& key) {
            if (key.kind == Key::Return && isRadio() && !on()) flip();
            return false;
        });
        Press press = parts::shrinking(*plate_);
        press.keys = Press::Choice;
        onRelease(
            *this, [this] { flip(); }, press);
    }

    bool isRadio() const override { return options_.radio; }

    bool on() const override { return mark_->visible(); }

    void on(bool on) override {
        mark_->visible(on);
        // Only a radio that goes on looks further. This also ends the recursion below, where the
        // others are set to off. Without a parent there are no others yet.
        if (!on || !options_.radio || !parent()) return;
        // The radios among the children of one parent form a group; those elsewhere in the scene
        // are left alone.
        for (const NodeRef& other : parent()->children())
            if (const auto radio = std::dynamic_pointer_cast<TickSwitch>(other);
                radio && radio.get() != this && radio->options_.radio)
                radio->on(false);
    }

private:
    static NodeRef dot() { return box({.size = {13, 13}, .corner = 6.5, .fill = parts::marked}); }

    static NodeRef tick() {
        return drawing({.size = {plateSide, plateSide}, .paint = [](Pen& pen) {
                            constexpr Point left{5.5, 12.8}, bottom{10.2, 17.4}, right{18.2, 7};
                            stroke(pen, left, bottom, 3.4, parts::marked);
                            stroke(pen, bottom, right, 3.4, parts::marked);
                        }});
    }

    void flip() {
        if (auto* const keys = KeyFocus::orNone()) keys->giveTo(*this);
        // A press never turns a radio off, but `onPress` is called even if it was on already.
        on(options_.radio || !on());
        if (options_.onPress) options_.onPress();
    }

    SwitchOptions options_;
    std::shared_ptr<Group> plate_;
    NodeRef mark_;
};

}  // namespace

std::shared_ptr<Switch> toggle(SwitchOptions options) {
    return std::make_shared<TickSwitch>(std::move(options));
}

}  // namespace ui
