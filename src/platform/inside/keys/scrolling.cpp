/*
 * Moves scrollers, either by a key or as far as a node needs to come into view. The key is looked
 * up in a table, and a fresh KeyTour tells which scrollers can be reached now.
 */
#include "platform/inside/keys/scrolling.h"

#include <Qt>
#include <algorithm>
#include <vector>

#include "platform/Group.h"
#include "platform/inside/keys/KeyTour.h"
#include "platform/inside/position.h"
#include "platform/press.h"
#include "platform/typing.h"

namespace ui {

bool scrollByKey(int key, const NodeRef& holder) {
    constexpr double notch = 40, toTheEnd = 1e6;  // units
    constexpr double page = .9;                   // of what is in view
    struct Way {
        int key;
        bool isDown;
        double units, pages;
    };
    constexpr Way ways[] = {
        {Qt::Key_Up, true, -notch, 0},      {Qt::Key_Down, true, notch, 0},
        {Qt::Key_Left, false, -notch, 0},   {Qt::Key_Right, false, notch, 0},
        {Qt::Key_PageUp, true, 0, -page},   {Qt::Key_PageDown, true, 0, page},
        {Qt::Key_Home, true, -toTheEnd, 0}, {Qt::Key_End, true, toTheEnd, 0},
    };
    const Way* const way = std::ranges::find(ways, key, &Way::key);
    if (way == std::end(ways)) return false;
    std::vector<Group*> scrollers = KeyTour(holder).scrollers();
    std::erase_if(scrollers, [&](const Group* group) { return group->scrolls.down != way->isDown; });
    if (scrollers.empty()) return false;
    const auto weight = [&](const Group* group) {
        const Rect seen = visiblePart(*group);
        // Pairs compare their first part first: a scroller around the holder beats a larger one
        // elsewhere, and the visible area decides only among equals.
        return std::pair(holder && isWithin(*holder, *group) ? 1 : 0, seen.w * seen.h);
    };
    Group& group = **std::ranges::max_element(scrollers, {}, weight);
    // In a view 500 high, Page Down asks for 450 units. The cast cannot throw, as KeyTour lists
    // only Scrollers.
    return dynamic_cast<Scroller&>(group).scrollBy(way->units + way->pages * group.stageBounds().h);
}

void bringIntoView(const Node& node) {
    for (Group* group = node.parent(); group; group = group->parent()) {
        auto* const scroller = dynamic_cast<Scroller*>(group);
        if (!scroller) continue;
        const Rect own = node.stageBounds(), window = group->stageBounds();
        const bool isDown = group->scrolls.down;
        const double before = isDown ? own.y - window.y : own.x - window.x;
        const double behind = before + (isDown ? own.h - window.h : own.w - window.w);
        // With a window 300 high, a node 50 high that begins 280 below its top sticks out by 30
        // and scrolls by 30. For one that is too long, the smaller number keeps its beginning in
        // view.
        if (before < 0 || behind > 0) scroller->scrollBy(before < 0 ? before : std::min(before, behind));
    }
}

}  // namespace ui
