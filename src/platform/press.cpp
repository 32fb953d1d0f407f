/*
 * Turns touches and keys into presses. `onRelease` shows an object as held when the finger comes
 * down, offers its moves to the scrolling groups around it, and runs the action only if the finger
 * lifts within reach. A key goes through the same states at once. `Scroller` finds those groups by
 * walking up through the parents.
 */
#include "platform/press.h"

#include <QGuiApplication>
#include <QStyleHints>
#include <cmath>

#include "base/time/Clock.h"
#include "platform/Group.h"
#include "platform/inside/Finger.h"
#include "platform/inside/measures.h"
#include "platform/inside/position.h"
#include "platform/inside/widgets/parts.h"

namespace ui {

namespace {

bool isWithin(Press::Reach reach, const Node& node, const Touch& touch) {
    constexpr double near = 25;
    // Both distances count separately: from (100, 100), lifting at (120, 120) is near, but (100,
    // 130) is not.
    const bool isLevel = std::abs(touch.y - touch.yStart) < near;
    if (isLevel && (reach == Press::Sideways || std::abs(touch.x - touch.xStart) < near)) return true;
    const Rect on = node.stageBounds();
    return reach == Press::OnIt && touch.x >= on.x && touch.x <= on.x + on.w && touch.y >= on.y &&
           touch.y <= on.y + on.h;
}

}  // namespace

void onRelease(Node& node, ReleaseAction action, Press press) {
    // An empty function would throw when called, so the code below can call `show` without asking.
    if (!press.show) press.show = [](Press::State) {};
    if (press.keys != Press::Nothing)
        node.onKey([&node, action, press](const Key& key) {
            if (key.kind != Key::Space && (key.kind != Key::Return || press.keys == Press::Choice))
                return false;
            const NodeRef held = node.shared_from_this();  // the action may destroy it
            // A key has no position, so the action gets the middle of what can be seen of the
            // node, as both start and end.
            const Point at = middle(visiblePart(node));
            press.show(Press::Held);
            press.show(Press::Counted);
            action({Phase::Ended, at.x, at.y, at.x, at.y, Clock::ms(), &node, true});
            return true;
        });
    parts::control(node, [&node, action = std::move(action), press = std::move(press)](const Touch& touch) {
        switch (touch.phase) {
            case Phase::Began:
                node.takeFocus();
                press.show(Press::Held);
                return true;
            case Phase::Moved:
                Scroller::offer(node, touch);
                return true;
            case Phase::Ended:
                if (!isWithin(press.reach, node, touch)) break;
                // Shown before the action, as the node may be gone afterwards.
                press.show(Press::Counted);
                action(touch);
                return true;
            case Phase::Cancelled:
                break;
        }
        press.show(Press::Dropped);
        // After a miss, `NearStart` returns false and so leaves the touch to others; the wider
        // reaches keep it.
        return touch.phase == Phase::Cancelled || press.reach != Press::NearStart;
    });
}

double doubleClickMs() {
    return QGuiApplication::styleHints()->mouseDoubleClickInterval();
}

void onPressKey(Node& node, std::function<void()> action) {
    node.onKey([action = std::move(action)](const Key& key) {
        const bool isMeant = key.kind == Key::Return || key.kind == Key::Space;
        if (isMeant) action();
        return isMeant;
    });
}

bool Scroller::isAround(const Node& control) {
    for (const Group* group = control.parent(); group; group = group->parent())
        if (dynamic_cast<const Scroller*>(group)) return true;
    return false;
}

bool Scroller::offer(const Node& control, const Touch& moved) {
    // A scroller that declines does not end the search; one further out may still follow.
    for (Group* group = control.parent(); group; group = group->parent())
        if (auto* scroller = dynamic_cast<Scroller*>(group); scroller && scroller->follow(moved)) return true;
    return false;
}

void Scroller::takeOver(Node& holder) {
    Finger::get().takeOver(holder);
}

}  // namespace ui
