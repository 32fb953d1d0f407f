#include "platform/Group.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/inside/Matrix.h"

namespace ui {

Group::Group(GroupOptions options) : clip_(options.clip) {
    isGroup_ = true;
    set(Prop::X, options.x);
    set(Prop::Y, options.y);
}

Group::~Group() {
    for (const NodeRef& child : children_) child->parent_ = nullptr;
}

void Group::insert(NodeRef node, int index) {
    if (!node) throw Error("insert of nothing into the group \"" + name + "\"");
    if (node->removed_) throw Error("insert of the removed object \"" + node->name + "\"");
    for (const Node* above = this; above; above = above->parent_)
        if (above == node.get()) throw Error("insert of the group \"" + node->name + "\" into itself");

    if (node->parent_) node->parent_->detach(*node);
    const auto end = static_cast<int>(children_.size());
    children_.insert(children_.begin() + (index < 0 ? end : std::min(index, end)), node);
    node->parent_ = this;
    forgetListening();
    node->reshaped();
}

void Group::detach(const Node& node) {
    // From the back: the newest are the first to go.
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

Rect Group::frame() const {
    if (clip_) return {0, 0, clip_->w, clip_->h};
    if (!frame_) {
        std::optional<Rect> all;
        for (const NodeRef& child : children_) {
            if (!child->visible_) continue;
            const Rect r = child->toParent().around(child->frame());
            if (r.w == 0 && r.h == 0) continue;
            if (!all) {
                all = r;
                continue;
            }
            const double right = std::max(all->x + all->w, r.x + r.w),
                         bottom = std::max(all->y + all->h, r.y + r.h);
            all->x = std::min(all->x, r.x);
            all->y = std::min(all->y, r.y);
            all->w = right - all->x;
            all->h = bottom - all->y;
        }
        frame_ = all.value_or(Rect{});
    }
    return *frame_;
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

void Group::leaving() {
    clear();
}

std::shared_ptr<Group> group(GroupOptions options) {
    return std::make_shared<Group>(options);
}

}  // namespace ui
