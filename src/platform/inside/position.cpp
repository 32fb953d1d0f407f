#include "platform/inside/position.h"

#include <algorithm>

#include "platform/inside/Stage.h"
#include "platform/inside/measures.h"

namespace ui {

namespace {

// The way from the stage down to the object, as the index of each child.
std::vector<std::size_t> order(const Node& node) {
    std::vector<std::size_t> path;
    const Node* below = &node;
    for (const Group* group = node.parent(); group; below = group, group = group->parent())
        path.push_back(std::ranges::find(group->children(), below, &NodeRef::get) -
                       group->children().begin());
    const auto groups = Stage::get().groups();
    path.push_back(std::find(groups.begin(), groups.end(), below) - groups.begin());
    std::ranges::reverse(path);
    return path;
}

}  // namespace

bool isWithin(const Node& node, const Node& group) {
    const Node* above = &node;
    while (above && above != &group) above = above->parent();
    return above;
}

bool isBehind(const Node& node, const Node& other) {
    return order(node) < order(other);
}

// A group without a clip cuts nothing off, as its bounds hold all that it shows.
Rect visiblePart(const Node& node) {
    Rect part = common(node.stageBounds(), wholeScreen());
    for (const Group* group = node.parent(); group; group = group->parent())
        if (group->parent()) part = common(part, group->stageBounds());
    return part;
}

Rect wholeScreen() {
    const Area& area = Stage::get().area();
    return {area.left, area.top, area.width, area.height};
}

bool fillsScreen(const Rect& r) {
    const Rect screen = wholeScreen();
    return r.w > screen.w - 1 && r.h > screen.h - 1;
}

}  // namespace ui
