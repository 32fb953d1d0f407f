#include "platform/inside/Finger.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <optional>
#include <utility>

#include "base/Loop.h"
#include "base/time/Clock.h"
#include "platform/Group.h"
#include "platform/inside/Hint.h"
#include "platform/inside/Listeners.h"
#include "platform/inside/Matrix.h"
#include "platform/inside/SceneSwitch.h"
#include "platform/inside/Stage.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/press.h"

namespace ui {

namespace {

constexpr double firstMove = 3;  // units: shorter movements are only a trembling finger
constexpr double nextTapDistance = 25;
constexpr double closedMs = 300;  // no longer, or a quick click on what a window has covered gets lost

double distance(Point a, Point b) {
    return std::hypot(a.x - b.x, a.y - b.y);
}

// The groups that get input, front to back. An alert and the activity indicator block all beneath them, an
// overlay only the scene.
std::vector<Group*> hearing() {
    Stage& stage = Stage::get();
    if (stage.top().size().w > 0) return {&stage.top()};
    std::vector<Group*> groups = stage.groups();
    if (const SceneSwitch* scenes = SceneSwitch::orNone(); scenes && scenes->overlay())
        std::erase(groups, &stage.layer(Layer::Scene));
    std::reverse(groups.begin(), groups.end());
    return groups;
}

NodeRef rowAround(Node& node) {  // nullptr: it is in no list
    for (Node* at = &node; at; at = at->parent())
        if (at->isRow) return at->shared_from_this();
    return nullptr;
}

}  // namespace

struct Finger::Inside {
    using Listener = Listeners::Call<const Touch&>;

    struct Hearer {
        std::weak_ptr<Node> node;
        Listener::weak_type listener;
        bool heardBegan, isCancelled = false;
    };
    struct Course {  // one touch, from its beginning to its end
        Point start, at{};
        bool hasMoved = false, isEnding = false, isHeld = false;
        std::weak_ptr<Node> holder{};  // gets all further events; once it is gone, nobody does
        std::vector<Hearer> hearers{};
        // The objects that may get the tap, chosen when the touch begins: what is pressed may shrink or
        // close.
        std::vector<std::weak_ptr<Node>> tapped{};
        std::optional<std::weak_ptr<Node>> window{};  // on which it began
        std::vector<std::weak_ptr<Node>> hit{};       // what it began on, front to back
        std::weak_ptr<Node> row{};                    // of a list, in which that lies
        bool isSecond = false;                        // half of a double click on that row

        bool isSilent() const;
        bool isCovered() const;  // something that takes taps has come up under the finger
        Hearer& hearer(const NodeRef&, const Listener&, Phase);
        bool tell(Phase, Node& target, const Listener&, bool heardBegan) const;
    };
    std::shared_ptr<Course> touch;

    struct Tapped {
        std::weak_ptr<Node> node;
        int count;  // in quick succession
    };
    std::vector<Tapped> lastTapped;  // all that heard the last tap
    double lastTapMs = 0;
    Point lastTap;

    struct Lift {  // the end of a touch in a window
        std::weak_ptr<Node> window;
        Point at;
        double ms;
        std::weak_ptr<Node> row{};  // that was clicked
        std::vector<std::weak_ptr<Node>> hit{};
    };
    std::optional<Lift> lastLift;
    bool isSoonAndNear(double ms, Point) const;  // after the last lift
    bool comesTooLate(Point, const NodeRef& windowThere) const;
    NodeRef rowClickedBefore(Point, const std::vector<NodeRef>& there) const;
    bool hasGivenWay(const NodeRef& row, const NodeRef& front, Point) const;

    static bool find(Node&, Point outer, std::vector<NodeRef>& found);
    static std::vector<NodeRef> under(Point);
    static std::vector<NodeRef> present(const std::vector<std::weak_ptr<Node>>&);
    static bool hearsTaps(const NodeRef& node) { return !node->listeners_->tap.empty(); }
    template <class Event, class Tell>
    static bool ask(const Node&, Listeners::Of<Event> Listeners::*kind, const Tell&);

    void send(Phase);
    void tap(Point, const std::vector<std::weak_ptr<Node>>& candidates);
};

// Whether something that listens is hit there; all of it joins `found`. Groups whose known bounds lie
// elsewhere are skipped.
bool Finger::Inside::find(Node& node, Point outer, std::vector<NodeRef>& found) {
    if (!node.visible_ || node.alpha_ == 0 || node.isSilent_) return false;
    const Point own = node.toParent().back(outer);
    bool isHit = false;
    if (node.isGroup_) {
        const auto& group = static_cast<const Group&>(node);
        if ((group.clip_ || group.frame_) && !node.Node::isHit(own)) return false;
        for (Node* child : group.listening())
            if (find(*child, own, found)) isHit = true;
    }
    if (!node.listeners_) return isHit;
    if (!isHit && !node.isHit(own)) return false;
    found.push_back(node.shared_from_this());
    return true;
}

// All that listens there, front to back.
std::vector<NodeRef> Finger::Inside::under(Point at) {
    std::vector<NodeRef> found;
    for (Group* group : hearing()) find(*group, at, found);
    return found;
}

std::vector<NodeRef> Finger::Inside::present(const std::vector<std::weak_ptr<Node>>& known) {
    std::vector<NodeRef> nodes;
    for (const std::weak_ptr<Node>& one : known)
        if (const NodeRef node = one.lock(); node && hears(*node)) nodes.push_back(node);
    return nodes;
}

bool Finger::hears(const Node& node) {
    const Node* top = &node;
    for (const Node* above = &node; above; above = above->parent_) {
        if (!above->visible_ || above->alpha_ == 0 || above->isSilent_) return false;
        top = above;
    }
    const std::vector<Group*> groups = hearing();
    return std::find(groups.begin(), groups.end(), top) != groups.end();
}

NodeRef Finger::windowAround(Node& node) {
    Stage& stage = Stage::get();
    const SceneSwitch* scenes = SceneSwitch::orNone();
    const Node* scene = scenes && scenes->current() ? scenes->current()->view.get() : nullptr;
    for (Node* at = &node; at; at = at->parent())
        if (at == scene || at->parent() == &stage.layer(Layer::Popup) ||
            at->parent() == &stage.layer(Layer::Overlay))
            return at->shared_from_this();
    return nullptr;
}

// A handler may add and remove listeners: new ones are not asked, nor are removed ones.
template <class Event, class Tell>
bool Finger::Inside::ask(const Node& node, Listeners::Of<Event> Listeners::*kind, const Tell& tell) {
    if (!node.listeners_) return false;
    std::vector<typename Listeners::Call<Event>::weak_type> present;
    for (const auto& one : *node.listeners_.*kind) present.push_back(one.call);
    return std::any_of(present.begin(), present.end(), [&](const auto& known) {
        const Listeners::Call<Event> listener = known.lock();
        // A listener that throws counts as having taken the event.
        bool isConsumed = true;
        if (!listener) return false;
        loop().attempt([&] { isConsumed = tell(listener); });
        return isConsumed;
    });
}

bool Finger::Inside::Course::isSilent() const {
    const NodeRef node = holder.lock();
    return isHeld && !(node && node->onStage());
}

bool Finger::Inside::Course::isCovered() const {
    const std::vector<NodeRef> now = under(at);
    const auto front = std::ranges::find_if(now, hearsTaps);
    if (front == now.end()) return false;
    if (isSecond && window && windowAround(**front) == window->lock()) return false;  // a list has moved
    return std::ranges::none_of(tapped, [&](const auto& known) { return known.lock() == *front; });
}

Finger::Inside::Hearer& Finger::Inside::Course::hearer(const NodeRef& node, const Listener& listener,
                                                       Phase phase) {
    const auto known = std::find_if(hearers.begin(), hearers.end(), [&](const Hearer& hearer) {
        return !hearer.listener.owner_before(listener) && !listener.owner_before(hearer.listener);
    });
    if (known != hearers.end()) return *known;
    hearers.push_back({node, listener, phase == Phase::Began});
    return hearers.back();
}

bool Finger::Inside::Course::tell(Phase phase, Node& target, const Listener& listener,
                                  bool heardBegan) const {
    const NodeRef clicked = isSecond ? row.lock() : nullptr;
    return (*listener)(
        {phase, at.x, at.y, start.x, start.y, Clock::ms(), &target, heardBegan, clicked.get()});
}

// To the one that holds the touch, or to all under the finger until one consumes it.
void Finger::Inside::send(Phase phase) {
    const std::shared_ptr<Course> course = touch;
    const auto isConsumedBy = [&](const NodeRef& node) {
        return ask(*node, &Listeners::touch, [&](const Listener& listener) {
            const Hearer& hearer = course->hearer(node, listener, phase);
            return !hearer.isCancelled && course->tell(phase, *node, listener, hearer.heardBegan);
        });
    };
    if (course->isSilent()) return;
    std::vector<NodeRef> others;
    if (phase == Phase::Began) {
        others = present(course->hit);
        std::ranges::copy_if(others, std::back_inserter(course->tapped), hearsTaps);
    } else if (!course->isHeld || course->isEnding) {
        others = under(course->at);
    }
    if (course->isHeld) {
        const NodeRef holder = course->holder.lock();
        if (isConsumedBy(holder) || !holder->onStage()) return;
        std::erase(others, holder);
    }
    for (const NodeRef& node : others)  // those in front may have changed the scene
        if (hears(*node) && (isConsumedBy(node) || touch != course)) return;
}

void Finger::Inside::tap(Point at, const std::vector<std::weak_ptr<Node>>& candidates) {
    const double now = Clock::ms();
    const bool isNext = now - lastTapMs <= doubleClickMs() && distance(at, lastTap) <= nextTapDistance;
    const std::vector<Tapped> before = std::exchange(lastTapped, {});
    lastTapMs = now;
    lastTap = at;
    for (const std::weak_ptr<Node>& candidate : candidates) {
        const NodeRef node = candidate.lock();
        // If this touch has closed a window, nothing that the window covered gets the tap.
        if (!node || !hears(*node)) return lastTapped.clear();
        const auto known = std::ranges::find(before, node, [](const Tapped& one) { return one.node.lock(); });
        lastTapped.push_back({node, isNext && known != before.end() ? known->count + 1 : 1});
        const Tap tap{at.x, at.y, lastTapped.back().count, node.get()};
        if (ask(*node, &Listeners::tap, [&](const auto& listener) { return (*listener)(tap); })) return;
    }
}

bool Finger::Inside::isSoonAndNear(double ms, Point at) const {
    return lastLift && Clock::ms() - lastLift->ms <= ms && distance(at, lastLift->at) <= nextTapDistance;
}

// For which the second half of a double click is, too. But while the row is where it was, its neighbour may
// be clicked right after it.
NodeRef Finger::Inside::rowClickedBefore(Point at, const std::vector<NodeRef>& there) const {
    if (there.empty() || !isSoonAndNear(doubleClickMs(), at)) return nullptr;
    const NodeRef row = lastLift->row.lock(), window = windowAround(*there.front());
    if (!window || window != lastLift->window.lock()) return nullptr;
    if (!row || row->removed_ || lastLift->hit.empty()) return nullptr;
    const std::vector<NodeRef> before = under(lastLift->at);
    const bool hasStayed = !before.empty() && rowAround(*before.front()) == row;
    return hasStayed && rowAround(*there.front()) != row ? nullptr : row;
}

// Whether the first click has moved the row away, or brought something up on it, such as buttons.
bool Finger::Inside::hasGivenWay(const NodeRef& row, const NodeRef& front, Point at) const {
    if (rowAround(*front) != row) return true;
    if (lastLift->hit.front().lock() != row) return false;
    return distance(at, lastLift->at) < firstMove || std::ranges::count(under(lastLift->at), front) > 0;
}

// Whether this is the second half of a double tap, meant for a window that the first half has closed, left or
// covered.
bool Finger::Inside::comesTooLate(Point at, const NodeRef& windowThere) const {
    if (!isSoonAndNear(closedMs, at)) return false;
    const NodeRef window = lastLift->window.lock();
    return !window || !window->onStage() || (windowThere && windowThere != window);
}

Finger::Finger() : inside_(std::make_unique<Inside>()) {}
Finger::~Finger() = default;

void Finger::down(Point at) {
    if (isDown()) return;
    Hint::get().dismiss();
    const auto touch = std::make_shared<Inside::Course>(Inside::Course{.start = at, .at = at});
    inside_->touch = touch;
    std::vector<NodeRef> found = Inside::under(at);
    const NodeRef window = found.empty() ? nullptr : windowAround(*found.front());
    if (const NodeRef row = inside_->rowClickedBefore(at, found)) {
        touch->isSecond = true;
        touch->row = row;
        if (inside_->hasGivenWay(row, found.front(), at)) found = Inside::present(inside_->lastLift->hit);
    } else if (!found.empty()) {
        touch->row = rowAround(*found.front());
    }
    touch->hit.assign(found.begin(), found.end());
    if (auto* const keys = KeyFocus::orNone()) keys->fingerDown(at, found);
    if (inside_->comesTooLate(at, window))
        touch->isHeld = true;  // and by nobody, so that no object gets the rest of this touch
    else if (window)
        touch->window = window;
    inside_->send(Phase::Began);
}

void Finger::move(Point to) {
    const auto touch = inside_->touch;
    if (!touch || (to.x == touch->at.x && to.y == touch->at.y)) return;
    if (!touch->hasMoved && distance(to, touch->start) < firstMove) return;
    touch->at = to;
    touch->hasMoved = true;
    inside_->send(Phase::Moved);
}

void Finger::up(Point at) {
    move(at);
    const auto touch = inside_->touch;
    if (!touch) return;
    touch->isEnding = true;
    at = touch->at;  // where it was last seen
    const bool isTap = !touch->hasMoved && !touch->isSilent() && !touch->isCovered();
    inside_->lastLift.reset();
    if (touch->window) {
        inside_->lastLift = Inside::Lift{*touch->window, at, Clock::ms()};
        if (distance(at, touch->start) < Scroller::firstDrag) {
            inside_->lastLift->row = touch->row;
            inside_->lastLift->hit = touch->hit;
        }
    }
    inside_->send(Phase::Ended);
    inside_->touch.reset();
    if (isTap) inside_->tap(at, touch->tapped);
}

// To the front object there that listens to anything, then to the groups around it: what a pop-up covers does
// not scroll.
void Finger::wheel(Point at, double units) {
    Hint::get().dismiss();
    const std::vector<NodeRef> found = Inside::under(at);
    NodeRef node = found.empty() ? nullptr : found.front();
    while (node && !Inside::ask(*node, &Listeners::wheel, [&](const auto& call) { return (*call)(units); }))
        node = node->parent_ ? node->parent_->shared_from_this() : nullptr;
}

void Finger::cancel() {
    const auto touch = inside_->touch;
    if (!touch || touch->isEnding) return;
    touch->isEnding = true;
    inside_->send(Phase::Cancelled);
    inside_->touch.reset();
}

bool Finger::isDown() const {
    return inside_->touch != nullptr;
}

std::vector<NodeRef> Finger::listening(Point at) const {
    std::vector<NodeRef> found = Inside::under(at);
    std::erase_if(found, [](const NodeRef& node) {
        return node->listeners_->touch.empty() && node->listeners_->tap.empty();
    });
    return found;
}

void Finger::focus(Node* node) {
    if (!inside_->touch) return;
    inside_->touch->isHeld = node;
    inside_->touch->holder = node ? node->weak_from_this() : std::weak_ptr<Node>();
}

const Node* Finger::focus() const {
    return inside_->touch ? inside_->touch->holder.lock().get() : nullptr;
}

void Finger::takeOver(Node& node) {
    const auto touch = inside_->touch;
    if (!touch) return;
    focus(&node);
    for (std::size_t i = 0; i < touch->hearers.size(); ++i) {  // a handler may add some
        const NodeRef other = touch->hearers[i].node.lock();
        const Inside::Listener listener = touch->hearers[i].listener.lock();
        if (other.get() == &node || std::exchange(touch->hearers[i].isCancelled, true)) continue;
        if (!other || !listener) continue;
        const bool heardBegan = touch->hearers[i].heardBegan;
        loop().attempt([&] { touch->tell(Phase::Cancelled, *other, listener, heardBegan); });
    }
}

}  // namespace ui
