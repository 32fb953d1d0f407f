/*
 * Walks the stage's tree to find which nodes listen to touches and how much of each can be seen,
 * and to tell whether anything has moved. The constructor carries a matrix and a clip window down
 * from each layer and fills `listeners`. The static methods need no survey: they put points to
 * `Finger` or read the stage directly.
 */
#include "platform/test/Survey.h"

#include "platform/inside/Finger.h"
#include "platform/inside/Listeners.h"
#include "platform/inside/Matrix.h"
#include "platform/inside/measures.h"

namespace ui {

namespace {

Rect wholeScreen() {
    const Area area = screen();
    return {area.left, area.top, area.width, area.height};
}

bool fillsScreen(const Rect& seen) {
    // One unit of slack absorbs rounding: on a screen 320 wide, 319.5 still counts as full.
    return seen.w > screen().width - 1 && seen.h > screen().height - 1;
}

// Climbs from `node` to the root; a node lies in itself, and nullptr lies in no group.
bool liesIn(const Node* node, const Node* group) {
    while (node && node != group) node = node->parent();
    return node;
}

}  // namespace

Survey::Survey() {
    // Layers that `Finger` does not hear now are left out as a whole.
    for (const Group* layer : Stage::get().groups())
        if (Finger::hears(*layer)) add(*layer, {}, wholeScreen());
}

void Survey::add(const Node& node, const Matrix& outer, Rect window) {
    if (!node.visible_ || node.alpha_ == 0) return;
    const Matrix matrix = outer * node.toParent();
    const Rect seen = common(matrix.around(node.frame()), window);
    // With no visible area the children are not visited either.
    if (!(seen.w > 0 && seen.h > 0)) return;
    if (node.listeners_ && !(node.listeners_->touch.empty() && node.listeners_->tap.empty()) &&
        !fillsScreen(seen))
        listeners.push_back({&node, seen});
    // A node that fills the screen is kept out of the list, but its children are still searched.
    // Pushing a node before its children keeps the list back to front.
    if (!node.isGroup_) return;
    const auto& group = static_cast<const Group&>(node);
    // Only a clipping group narrows the window; otherwise children may show beyond their group's
    // frame.
    for (const NodeRef& child : group.children_) add(*child, matrix, group.clip_ ? seen : window);
}

// Gives a plain pointer, which does not keep the node alive: use it before the stage changes.
const Node* Survey::frontListener(Point at) {
    const std::vector<NodeRef> all = Finger::get().listening(at);
    return all.empty() ? nullptr : all.front().get();
}

const Node* Survey::obstacle(const Listener& listener) {
    const Rect& r = listener.seen;
    const Node* obstacle = nullptr;
    // Tries 25 points, the middle first, and one that leads to the node or into it is enough. For
    // a place at 100, 200 sized 40 by 20 it begins at 120, 210 and ends at 138, 219. Otherwise the
    // first listener found is blamed; nullptr also comes back if no point has one.
    for (const double across : {.5, .25, .75, .05, .95})
        for (const double down : {.5, .25, .75, .05, .95}) {
            const Node* front = frontListener({r.x + across * r.w, r.y + down * r.h});
            if (liesIn(front, listener.node)) return nullptr;
            if (!obstacle) obstacle = front;
        }
    return obstacle;
}

std::size_t Survey::posture() {
    std::size_t sum = 0;
    for (const Group* group : Stage::get().groups())
        if (group != &layer(Layer::Toast)) addPosture(*group, sum);
    return sum;
}

// Not by their looks: a caret blinks and a clock ticks for ever.
void Survey::addPosture(const Node& node, std::size_t& sum) {
    if (!node.visible_) return;
    // Multiplying by 31 makes the order count: 1 then 2 gives 33, 2 then 1 gives 63. So siblings
    // that swap places change the sum, too. Overflow just wraps, as the type is unsigned.
    sum = sum * 31 + std::hash<const Node*>()(&node);
    for (const double number : {node.x_, node.y_, node.xScale_, node.yScale_, node.rotation_, node.alpha_,
                                node.size_.w, node.size_.h})
        sum = sum * 31 + std::hash<double>()(number);
    if (node.isGroup_)
        for (const NodeRef& child : static_cast<const Group&>(node).children_) addPosture(*child, sum);
}

}  // namespace ui
