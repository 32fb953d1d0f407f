/*
 * Gives nodes their touch, tap, wheel and key listeners, and lets groups remember which children
 * lead to one. A node gets its `Listeners` with the first listener and gives them up when `off`
 * removes the last, so `listeners_` itself answers whether a node listens. `Group::listening`
 * builds on that and keeps its result until `forgetListening` clears it.
 */
#include "platform/inside/Listeners.h"

#include "platform/Group.h"
#include "platform/inside/Finger.h"

// Members of `Node` and `Group` that deal with listeners.
namespace ui {

namespace {

template <class Event>
int add(Listeners::Of<Event>& listeners, std::function<bool(Event)> call) {
    static int last = 0;
    listeners.push_back({++last, std::make_shared<const std::function<bool(Event)>>(std::move(call))});
    return last;
}

}  // namespace

Listeners& Node::listeners() {
    if (!listeners_) {
        listeners_ = std::make_unique<Listeners>();
        // A group above may have cached a list without this node. Further listeners change nothing
        // there, so this happens just once here.
        if (parent_) parent_->forgetListening();
    }
    return *listeners_;
}

const std::vector<Node*>& Group::listening() const {
    if (listening_) return *listening_;
    std::vector<Node*> found;
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        Node& node = **child;
        if (node.listeners_ || (node.isGroup_ && !static_cast<const Group&>(node).listening().empty()))
            found.push_back(&node);
    }
    return listening_.emplace(std::move(found));
}

void Group::forgetListening() {
    // Can stop at the first group without a cache: `listening` fills the caches of child groups
    // along with their parent's, except for a child that has listeners itself, and such a child is
    // in the parent's list anyway.
    for (Group* group = this; group && group->listening_; group = group->parent_) group->listening_.reset();
}

int Node::onTouch(std::function<bool(const Touch&)> call) {
    return add(listeners().touch, std::move(call));
}
int Node::onTap(std::function<bool(const Tap&)> call) {
    return add(listeners().tap, std::move(call));
}
int Node::onWheel(std::function<bool(double)> call) {
    return add(listeners().wheel, std::move(call));
}
int Node::onKey(std::function<bool(const Key&)> call) {
    return add(listeners().key, std::move(call));
}

void Node::off(int listener) {
    if (!listeners_) return;
    const auto isMeant = [listener](const auto& one) { return one.id == listener; };
    const auto dropFrom = [&](auto&... kinds) {
        (std::erase_if(kinds, isMeant), ...);
        // True when all four kinds are empty after the removal.
        return (kinds.empty() && ...);
    };
    if (dropFrom(listeners_->touch, listeners_->tap, listeners_->wheel, listeners_->key)) listeners_.reset();
}

void Node::goSilent() {
    isSilent_ = true;
}

void Node::takeFocus() {
    if (Finger* finger = Finger::orNone()) finger->focus(this);
}
void Node::releaseFocus() {
    // Another node may have taken the focus since, and must keep it.
    if (Finger* finger = Finger::orNone(); finger && finger->focus() == this) finger->focus(nullptr);
}

}  // namespace ui
