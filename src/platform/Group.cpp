#include "platform/Group.h"

#include <algorithm>
#include <utility>

#include "base/Error.h"
#include "base/Loop.h"
#include "platform/inside/Matrix.h"
#include "platform/inside/measures.h"

namespace ui {

namespace {

// Groups that will arrange their children before the next frame; nullptr where that is done or the group is
// gone.
std::vector<Group*> waiting;

}  // namespace

Group::Group(GroupOptions options) {
    if (options.clip) clip_ = drawable(*options.clip);
    isGroup_ = true;
    set(Prop::X, options.x);
    set(Prop::Y, options.y);
}

Group::~Group() {
    if (turn_) waiting[*turn_] = nullptr;
    for (const NodeRef& child : children_) child->parent_ = nullptr;
}

void Group::insert(NodeRef node, int index) {
    if (!node) throw Error("insert of nothing into the group \"" + name + "\"");
    if (node->removed_) throw Error("insert of the removed object \"" + node->name + "\"");
    for (const Node* above = this; above; above = above->parent_)
        if (above == node.get()) throw Error("insert of the group \"" + node->name + "\" into itself");

    if (Group* const former = node->parent_) {
        former->detach(*node);
        if (former != this) former->childChanged(*node);
    }
    const auto end = int(children_.size());
    children_.insert(children_.begin() + (index < 0 ? end : std::min(index, end)), node);
    node->parent_ = this;
    forgetListening();

    // The known frame is enlarged, not measured again: long lists ask for it after each new row.
    std::optional<Rect> frame = frame_;
    node->reshaped();
    if (frame && node->visible_) {
        const Rect own = node->frame();
        frame = together(*frame, node->toParent().around(own));
    }
    frame_ = frame;
}

void Group::arrangeSoon() {
    if (turn_) return;
    turn_ = waiting.size();
    waiting.push_back(this);
}

void Group::arrangeWaiting() {
    for (std::size_t turn = 0; turn < waiting.size(); ++turn)  // more may join meanwhile
        if (Group* const group = std::exchange(waiting[turn], nullptr)) {
            group->turn_.reset();
            // An error must not stop the painting: its report is painted too.
            if (!group->removed_) loop().attempt([group] { group->arrange(); });
        }
    waiting.clear();
}

void Group::detach(const Node& node) {
    // Searched from the back, as the newest child is usually removed first.
    const auto found = std::find_if(children_.rbegin(), children_.rend(),
                                    [&node](const NodeRef& child) { return child.get() == &node; });
    const NodeRef child = *found;
    child->reshaped();
    children_.erase(std::next(found).base());
    child->parent_ = nullptr;
    forgetListening();
}

void Group::clear() {
    while (!children_.empty()) NodeRef(children_.back())->remove();
}

template <class Box>
Rect Group::around(Box box) const {
    Rect all;
    for (const NodeRef& child : children_) {
        if (!child->visible_) continue;
        const Rect own = box(*child);  // first: a child may arrange itself now and change its scale
        all = together(all, child->toParent().around(own));
    }
    return all;
}

Rect Group::frame() const {
    if (clip_) return {0, 0, clip_->w, clip_->h};
    if (!frame_) frame_ = around([](const Node& child) { return child.frame(); });
    return *frame_;
}

Rect Group::reach() const {
    if (clip_) return frame();
    if (!reach_) reach_ = around([](const Node& child) { return child.reach(); });
    return *reach_;
}

bool Group::isHit(Point own) const {
    if (clip_ && !Node::isHit(own)) return false;
    return std::any_of(children_.begin(), children_.end(), [own](const NodeRef& child) {
        return child->visible_ && child->alpha_ != 0 && child->isHit(child->toParent().back(own));
    });
}

bool Group::sized(Size size) {
    if (clip_) clip_ = size;
    return clip_.has_value();
}

std::shared_ptr<Group> group(GroupOptions options) {
    return std::make_shared<Group>(options);
}

}  // namespace ui
