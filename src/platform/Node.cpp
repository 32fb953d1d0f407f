/*
 * Holds the place, scale, rotation and opacity of a display object, converts points between it,
 * its parents and the stage, and takes it out of the tree for good. Each change is reported by
 * what it can affect: `moved` only asks the stage for a new frame, `reshaped` also drops the
 * bounds that the groups above have stored, and `repaint` gives the object a new look number and
 * drops the painted bounds above it. Subclasses decide through `filled`, `lined` and `sized`
 * whether a change applies to them; a refused one is logged and has no other effect.
 */
#include "platform/Node.h"

#include <cmath>
#include <numbers>
#include <string>
#include <typeinfo>
#include <utility>

#include "base/Error.h"
#include "base/Loop.h"
#include "base/log.h"
#include "platform/Group.h"
#include "platform/inside/Listeners.h"
#include "platform/inside/Matrix.h"
#include "platform/inside/Stage.h"
#include "platform/inside/Transitions.h"
#include "platform/inside/measures.h"

namespace ui {

namespace {

std::uint64_t newLook() {
    static std::uint64_t newest = 0;
    return ++newest;
}

}  // namespace

Node::Node() : look_(newLook()) {}
Node::Node(Place at, Size size)
    : x_(finiteOr(at.x, 0)),
      y_(finiteOr(at.y, 0)),
      size_(drawable(size)),
      anchor_(atMostOne(at.anchor)),
      isAnchored_(true),
      look_(newLook()) {}
Node::~Node() = default;

// Indexed by `Prop`, so the order must be that of the enum. Width and Height have no entry and
// must be handled before the lookup.
double Node::*const Node::numbers_[] = {&Node::x_,      &Node::y_,        &Node::xScale_,
                                        &Node::yScale_, &Node::rotation_, &Node::alpha_};

double Node::get(Prop prop) const {
    if (prop == Prop::Width) return size().w;
    if (prop == Prop::Height) return size().h;
    return this->*numbers_[int(prop)];
}

void Node::set(Prop prop, double value) {
    if (!std::isfinite(value)) return ignored("a value that is no number");
    if (prop == Prop::Width) return resize({value, size().h});
    if (prop == Prop::Height) return resize({size().w, value});
    // Stores the value and compares the old one in one step; an unchanged value causes no new
    // frame.
    if (std::exchange(this->*numbers_[int(prop)], value) == value) return;
    // Opacity does not alter any bounds, so the stored ones can stay.
    prop == Prop::Alpha ? moved() : reshaped();
}

void Node::resize(Size wanted) {
    const Size size = drawable(wanted), now = this->size();
    // Compared before `sized` is asked, so that setting the present size is not logged as ignored.
    if (size.w == now.w && size.h == now.h) return;
    if (!sized(size)) return ignored("a size");
    size_ = size;
    repaint();
    reshaped();
}

void Node::visible(bool visible) {
    if (std::exchange(visible_, visible) == visible) return;
    reshaped();
    if (parent_) parent_->childChanged(*this);
}

void Node::anchor(Anchor anchor) {
    if (!isAnchored_) return ignored("an anchor");
    anchor_ = atMostOne(anchor);
    reshaped();
}

void Node::blend(Blend blend) {
    if (std::exchange(blend_, blend) != blend) moved();
}

void Node::fill(Paint paint) {
    filled(paint) ? repaint() : ignored("a fill");
}
void Node::line(Paint paint, std::optional<double> width) {
    lined(paint, width) ? repaint() : ignored("a line");
}

// Taken from `frame()` and not from `size_`, as the size of a group without a clip comes from its
// children.
Size Node::size() const {
    const Rect own = frame();
    return {own.w, own.h};
}

// The upright rectangle around the turned object: 100 by 20, rotated by 90 degrees, gives 20 by
// 100.
Size Node::extent() const {
    const Rect outer = toParent().around(frame());
    return {outer.w, outer.h};
}

Rect Node::stageBounds() const {
    return toStageMatrix().around(frame());
}

Point Node::toStage(Point own) const {
    return toStageMatrix()(own);
}

Point Node::fromStage(Point stage) const {
    // The parents convert first, from the outermost inwards; each then undoes its own place, scale
    // and rotation.
    return toParent().back(parent_ ? parent_->fromStage(stage) : stage);
}

void Node::toFront() {
    if (parent_) parent_->insert(shared_from_this());
}
void Node::toBack() {
    if (parent_) parent_->insert(shared_from_this(), 0);
}

bool Node::onStage() const {
    // A tree that is not attached also has a top, but that is no layer of the stage.
    const Node* top = this;
    while (top->parent_) top = top->parent_;
    return top->isGroup_ && static_cast<const Group*>(top)->isLayer_;
}

void Node::remove() {
    // Set before anything else, so a handler that calls `remove()` again during the steps below
    // changes nothing.
    if (std::exchange(removed_, true)) return;
    // Keeps the object until the next step of the loop, as one of its own handlers may be running.
    const NodeRef self = weak_from_this().lock();
    if (Stage::orNone()) loop().post([self] {});
    // Kept in a variable, because `detach` clears `parent_`. The parent is told afterwards, when
    // its list no longer holds this object.
    if (Group* const former = parent_) {
        former->detach(*this);
        former->childChanged(*this);
    }
    Group* const group = isGroup_ ? static_cast<Group*>(this) : nullptr;
    // The children go while the scope of this group is still intact, since each removal calls its
    // `childChanged`.
    if (group) group->clear();
    if (Transitions* transitions = Transitions::orNone()) transitions->gone(*this);
    listeners_.reset();
    if (group) {
        // Ended before `removed()` runs, which therefore finds no timers or connections in the
        // scope.
        group->scope_.clear();
        group->removed();
    }
}

Rect Node::frame() const {
    return {0, 0, size_.w, size_.h};
}
Rect Node::reach() const {
    return frame();
}
void Node::paint(Canvas&) const {}
std::optional<Rgba> Node::plain() const {
    return {};
}
std::vector<Written> Node::texts() const {
    return {};
}
bool Node::isHit(Point own) const {
    const Rect r = frame();
    // The right and lower edges do not belong to the object, so of two that adjoin only one is hit
    // at the common edge.
    return own.x >= r.x && own.x < r.x + r.w && own.y >= r.y && own.y < r.y + r.h;
}
bool Node::filled(const Paint&) {
    return false;
}
bool Node::lined(const Paint&, std::optional<double>) {
    return false;
}
bool Node::sized(Size) {
    return true;
}

void Node::repaint() {
    look_ = newLook();
    forgetReach();
    moved();
}

void Node::moved() {
    // The cheap test of the stage comes first, as `onStage` climbs the whole tree.
    Stage* stage = Stage::orNone();
    if (stage && !stage->isChanged() && onStage()) stage->changed();
}

// A group that has not been measured since the last change has no measured parent either.
void Node::reshaped() {
    // A group with a clip never stores a frame, so the climb ends there; its size does not depend
    // on its children, and the frames above stay valid.
    for (Group* group = parent_; group && group->frame_; group = group->parent_) group->frame_.reset();
    forgetReach();
    moved();
}
void Node::forgetReach() {
    for (Group* group = parent_; group && group->reach_; group = group->parent_) group->reach_.reset();
}

Matrix Node::toParent() const {
    double cosine = 1, sine = 0;
    if (rotation_ != 0) {
        const double angle = rotation_ * std::numbers::pi / 180;
        cosine = std::cos(angle);
        sine = std::sin(angle);
        if (std::fmod(rotation_, 90) == 0) {  // without rounding errors
            cosine = std::round(cosine);
            sine = std::round(sine);
        }
    }
    Matrix matrix{cosine * xScale_, sine * xScale_, -sine * yScale_, cosine * yScale_, x_, y_};
    // Moves the origin so that the anchor lies at x, y and stays there under scale and rotation.
    // Unscaled, 100 by 40 at (200, 100) with the anchor (0.5, 0.5) has its corner at (150, 80).
    if (isAnchored_) {
        const Rect own = frame();
        const Point corner = matrix({-anchor_.x * own.w, -anchor_.y * own.h});
        matrix.x = corner.x;
        matrix.y = corner.y;
    }
    return matrix;
}

Matrix Node::toStageMatrix() const {
    Matrix matrix = toParent();
    // Each parent is multiplied from the left, so the object's own transformation is applied
    // first.
    for (const Node* above = parent_; above; above = above->parent_) matrix = above->toParent() * matrix;
    return matrix;
}

void Node::ignored(const char* what) const {
    logOnce("ignored: " + std::string(what) + " for " + demangled(typeid(*this).name()) +
            (name.empty() ? "" : " \"" + name + "\""));
}

}  // namespace ui
