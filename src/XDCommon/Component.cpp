/*
 * Keeps the items of a component and lays them out in passes. A change marks the component and its
 * owners as dirty, up to one that is hidden or already in its pass. The pass runs with
 * `arrange()`, or earlier when someone needs a settled frame, and goes through the children before
 * the component places its own items. Gliding is allowed only after `arrange()` has run once since
 * the last `unlive()`.
 */
#include "XDCommon/Component.h"

#include <algorithm>
#include <utility>

Component::Component(Box box, ui::GroupOptions group) : Group(group), box_(std::move(box)) {
    arrangeSoon();
}

Component::~Component() {
    // Others may hold an item longer than this parent, and its `owner_` is a plain pointer that
    // would dangle.
    for (const Item& item : items_)
        if (item.component) item.component->owner_ = nullptr;
}

void Component::append(ui::NodeRef node, Slot slot) {
    // Appending an item again moves it: its old entry goes first, so that it is not listed twice.
    if (node && node->parent() == this)
        std::erase_if(items_, [&](const Item& item) { return item.node == node; });
    insert(node);
    if (slot.x) node->set(ui::Prop::X, *slot.x);
    if (slot.y) node->set(ui::Prop::Y, *slot.y);

    auto* const component = dynamic_cast<Component*>(node.get());
    // With three items, both -1 and 7 give place 3, the end.
    const int count = getContainedItemsCount(), at = slot.at < 0 ? count : std::min(slot.at, count);
    slot.neverAnimate |= component && component->box_.neverAnimate;
    items_.insert(items_.begin() + at, {std::move(node), component, slot});
    if (component) {
        component->owner_ = this;
        component->position_ = slot.position;
        component->appended();
        component->changed();
    }
    // Still needed for a plain object, and for a hidden component, whose own `changed()` does not
    // reach its owner.
    changed();
}

// Each `remove()` comes back through `childChanged`, which erases the entry and so ends the loop.
// The copied reference keeps the node alive meanwhile.
void Component::purgeContainedItems() {
    while (!items_.empty()) ui::NodeRef(items_.back().node)->remove();
    unlive();
}

std::vector<ui::NodeRef> Component::getContainedItems() const {
    std::vector<ui::NodeRef> nodes;
    for (const Item& item : items_) nodes.push_back(item.node);
    return nodes;
}

void Component::childChanged(const ui::Node& child) {
    // From the back: the newest are the first to go.
    const auto item = std::find_if(items_.rbegin(), items_.rend(),
                                   [&](const Item& one) { return one.node.get() == &child; });
    // Nodes put in by `add` have no entry, so their changes cause no layout.
    if (item == items_.rend()) return;
    if (child.parent() != this) {
        if (item->component) item->component->owner_ = nullptr;
        scope_.cancel(item->glide);
        // The base of a reverse iterator is one element further on, so the next one's base is the
        // found item itself.
        items_.erase(std::next(item).base());
    } else if (item->component && item->component->isUnnoticed_) {
        return;
    }
    changed();
}

void Component::showUnnoticed(bool isVisible) {
    // The owner's `childChanged` reads this flag while `visible` runs, so it has to enclose that
    // call.
    isUnnoticed_ = true;
    visible(isVisible);
    isUnnoticed_ = false;
}

void Component::moveTo(double x, double y) {
    set(ui::Prop::X, x);
    set(ui::Prop::Y, y);
}

ui::Size Component::measure() const {
    const ui::Size drawn = size();
    return {drawn.w, box_.fixedHeight.value_or(drawn.h)};
}

ui::Rect Component::frame() const {
    settle();
    return Group::frame();
}

// A hidden component takes no room, so those around it need not know.
void Component::changed() {
    // Stopping at a component in its pass keeps the moves made by `updatePositions` from making it
    // dirty again.
    for (Component* at = this; at && !at->isInPass_; at = at->visible() ? at->owner_ : nullptr) {
        at->isDirty_ = true;
        at->arrangeSoon();
        at->reshaped();
    }
}

void Component::live() {
    isDirty_ = true;
    layOut(false);
}

void Component::settle() const {
    const_cast<Component*>(this)->layOut(true);
}

void Component::arrange() {
    layOut(true);
    isLive_ = true;
}

void Component::layOut(bool mayAnimate) {
    // Cleared before the work, so a second call without a new change costs nothing.
    if (!std::exchange(isDirty_, false)) return;
    struct Pass {
        bool& isOn;
        ~Pass() { isOn = false; }
    } const pass{isInPass_ = true};

    // One component that is not yet live stops the gliding of everything below it as well.
    mayAnimate &= isLive_;
    for (std::size_t i = 0; i < items_.size(); ++i)
        if (items_[i].component) items_[i].component->layOut(mayAnimate);
    updatePositions(mayAnimate && visible() && onStage());
}

bool Component::handleBackKeyReleased() {
    return std::ranges::any_of(std::vector(items_), [](const Item& item) {  // a copy: one may go
        return item.component && item.component->handleBackKeyReleased();
    });
}
