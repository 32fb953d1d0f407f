/*
 * Puts a label beside a node that carries a hint, once the pointer has rested there or keys have
 * led to it. Mouse and key calls end in pointAt(), which takes down the old label and either shows
 * the next at once or starts a timer; show() probes the remembered spot again before it builds
 * anything. One timer serves both the wait and the longest display, so hide() cancels whichever is
 * running.
 */
#include "platform/inside/Hint.h"

#include <algorithm>
#include <array>

#include "base/time/Clock.h"
#include "platform/Group.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Stage.h"
#include "platform/inside/measures.h"
#include "platform/inside/position.h"
#include "platform/inside/widgets/parts.h"

namespace ui {

namespace {

constexpr double restMs = 500, onwardMs = 400, longestMs = 5000;
constexpr double edge = 2, air = 4, mostWidth = 200;  // units
constexpr Size margin{7, 4};
constexpr Rgba paper{1, .98, .94}, black{0, 0, 0};

const Node* iconAt(Point at) {
    const std::vector<NodeRef> there = Finger::get().listening(at);
    return there.empty() ? nullptr : Hint::withHint(*there.front());
}

bool meet(const Rect& a, const Rect& b) {
    const Rect both = common(a, b);
    return both.w > 0 && both.h > 0;
}

// Below or above the icon; beside one that is taller than wide, which stands in a column of others.
Point placeFor(Size size, const Rect& icon) {
    const Rect room = grown(wholeScreen(), -edge);
    const Point centred{middle(icon).x - size.w / 2, middle(icon).y - size.h / 2};
    std::array places{Point{centred.x, icon.y + icon.h + air}, Point{centred.x, icon.y - air - size.h},
                      Point{icon.x - air - size.w, centred.y}, Point{icon.x + icon.w + air, centred.y}};
    // The order below, above, left, right becomes left, right, below, above.
    if (icon.h > icon.w) std::ranges::rotate(places, places.begin() + 2);
    for (Point& place : places)
        place = {std::clamp(place.x, room.x, std::max(room.x, room.x + room.w - size.w)),
                 std::clamp(place.y, room.y, std::max(room.y, room.y + room.h - size.h))};
    // Tested after the clamping, which near the screen's edge can push a place back over the icon.
    const auto isFree = [&](Point at) { return !meet({at.x, at.y, size.w, size.h}, icon); };
    const auto free = std::ranges::find_if(places, isFree);
    return free == places.end() ? places.front() : *free;
}

NodeRef labelFor(const std::string& words, const Rect& icon) {
    TextOptions text{.text = words, .at = {margin.w, margin.h, TopLeft}, .color = black};
    // Measured without a width first, so that short words keep their own: 120 units stay on one
    // line, 260 are wrapped at 200.
    if (measure(text).w > mostWidth) text.width = mostWidth;
    const Size written = measure(text), size{written.w + 2 * margin.w, written.h + 2 * margin.h};
    const Point at = placeFor(size, icon);
    const auto label = group({.x = at.x, .y = at.y});
    label->add(box({.at = {0, 0, TopLeft},
                    .size = size,
                    .corner = 3,
                    .fill = paper,
                    .line = parts::ink,
                    .lineWidth = 1}));
    label->add(ui::text(text));
    return label;
}

}  // namespace

const Node* Hint::withHint(const Node& node) {
    const Node* found = &node;
    while (found && found->hint.empty()) found = found->parent();
    return found;
}

void Hint::mouseAt(Point at) {
    spot_ = at;
    pointAt(Finger::get().isDown() ? nullptr : iconAt(at));
}

void Hint::mouseLeft() {
    pointAt(nullptr);
}

void Hint::keysAt(const Node& node) {
    spot_ = middle(visiblePart(node));
    pointAt(iconAt(spot_));
}

void Hint::pointAt(const Node* icon) {
    // While the mouse is still waited for, each move starts the wait afresh. Afterwards moves on
    // the same icon do nothing, so a label that was dismissed or has timed out does not return
    // until another icon, or none, has been pointed at.
    if (icon == icon_.lock().get() && !isWaiting_) return;
    hide();
    icon_ = icon ? icon->weak_from_this() : std::weak_ptr<const Node>();
    if (!icon) return;
    // hide() has just set the time if a label was up, so going straight from one icon to the next
    // shows without a wait.
    if (hiddenMs_ && Clock::ms() - *hiddenMs_ <= onwardMs) return show();
    isWaiting_ = true;
    timer_ = scope_.after(restMs, [this] { show(); });
}

void Hint::dismiss() {
    hide();
    // Must follow hide(), which sets the time: a dismissed label does not hasten the next.
    hiddenMs_.reset();
}

void Hint::show() {
    isWaiting_ = false;
    const std::shared_ptr<const Node> icon = icon_.lock();
    // During the wait the icon may have ended, moved away or been covered.
    if (!icon || iconAt(spot_) != icon.get()) return;
    const Rect there = visiblePart(*icon);
    place_ = middle(there);
    label_ = labelFor(icon->hint, there);
    Stage::get().changed();
    timer_ = scope_.after(longestMs, [this] { dismiss(); });
}

void Hint::hide() {
    scope_.cancel(timer_);
    isWaiting_ = false;
    // Without a label the earlier time stays, so crossing a gap between two icons does not restart
    // the count.
    if (!std::exchange(label_, nullptr)) return;
    hiddenMs_ = Clock::ms();
    Stage::get().changed();
}

std::string Hint::text() const {
    const std::shared_ptr<const Node> icon = icon_.lock();
    return label_ && icon ? icon->hint : "";
}

const Node* Hint::label() {
    if (!label_) return nullptr;
    const std::shared_ptr<const Node> icon = icon_.lock();
    const Point now = icon ? middle(visiblePart(*icon)) : Point();
    if (!icon || iconAt(spot_) != icon.get() || now.x != place_.x || now.y != place_.y) label_ = nullptr;
    return label_.get();
}

}  // namespace ui
