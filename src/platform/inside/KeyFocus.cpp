/*
 * Leads the keyboard through what is on the stage and decides who gets each key. deliver() offers
 * an event to the focused text, then to press(), then to a text that could take it, and treats
 * Escape and Back last; an open alert shuts out the text. The order of stops is built anew from
 * the live tree whenever it is needed, and places_ holds weak references to where the keyboard has
 * been, so objects may end at any time. goTo() is where keys move the keyboard: it scrolls,
 * focuses, remembers the spot and sets the mark, which a touch takes away again.
 */
#include "platform/inside/KeyFocus.h"

#include <QKeyEvent>
#include <algorithm>
#include <cmath>

#include "base/Loop.h"
#include "base/time/Clock.h"
#include "platform/events.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Hint.h"
#include "platform/inside/Listeners.h"
#include "platform/inside/SceneSwitch.h"
#include "platform/inside/Stage.h"
#include "platform/inside/TextFocus.h"
#include "platform/inside/measures.h"
#include "platform/inside/position.h"
#include "platform/inside/sys/Outside.h"
#include "platform/inside/widgets/parts.h"
#include "platform/press.h"
#include "platform/typing.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr double oneNotch = 40, toTheEnd = 1e6;  // units
constexpr double onePage = .9;                   // of what is in view
constexpr double secondStrokeMs = 300;

bool isBackKey(const QKeyEvent& key) {
    return key.key() == Qt::Key_Escape || key.key() == Qt::Key_Back;
}

bool isCommand(const QKeyEvent& key) {
    return key.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
}

// The typed sign goes before the key code. Letters are raised first, so "a" and "A" both give the
// letter A; a sign outside 0-9 and A-Z falls through to the key codes.
std::optional<Key> asKey(const QKeyEvent& key) {
    const QString text = key.text();
    const char sign = text.size() == 1 ? text.front().toUpper().toLatin1() : 0;
    if (sign >= '0' && sign <= '9') return Key{Key::Digit, sign - '0'};
    if (sign >= 'A' && sign <= 'Z') return Key{.kind = Key::Letter, .letter = sign};
    switch (key.key()) {
        case Qt::Key_Space:
            return Key{Key::Space};
        case Qt::Key_Up:
            return Key{Key::Up};
        case Qt::Key_Down:
            return Key{Key::Down};
        case Qt::Key_Left:
            return Key{Key::Left};
        case Qt::Key_Right:
            return Key{Key::Right};
        default:
            return {};
    }
}

// Needs the four arrows to stand together in Key::Kind, from Up to Right. offer() and type() rest
// on that order of kinds too.
bool isArrow(Key::Kind kind) {
    return kind >= Key::Up && kind <= Key::Right;
}

bool isGrey(const Node& node) {
    return node.get(Prop::Alpha) <= parts::disabled;
}

bool isText(const NodeRef& node) {
    return dynamic_cast<const Input*>(node.get());
}

bool isRadio(const NodeRef& node) {
    const auto* const choice = dynamic_cast<const Switch*>(node.get());
    return choice && choice->isRadio();
}
bool isOn(const NodeRef& node) {
    const auto* const choice = dynamic_cast<const Switch*>(node.get());
    return choice && choice->on();
}

NodeRef chosenOf(const std::vector<NodeRef>& radios) {  // the first while none is
    const auto chosen = std::ranges::find_if(radios, isOn);
    return chosen == radios.end() ? radios.front() : *chosen;
}

// It comes and goes by itself.
bool isToast(const NodeRef& node) {
    return isWithin(*node, layer(Layer::Toast));
}

// A finger could touch it, or could once it has been scrolled into view.
bool isWithinReach(const Node& node) {
    if (!node.onStage() || !Finger::hears(node)) return false;
    // What is in view is probed at the middle of its visible part: the foremost listener there,
    // toasts aside, has to be the node, something inside it, or something that isBehind() accepts.
    if (const Rect seen = visiblePart(node); seen.w > 0 && seen.h > 0) {
        std::vector<NodeRef> there = Finger::get().listening(middle(seen));
        std::erase_if(there, isToast);
        return there.empty() || isWithin(*there.front(), node) || isBehind(*there.front(), node);
    }
    Rect shown = node.stageBounds();
    // Out of view, it climbs to the nearest scroller. In one that scrolls down only the width must
    // survive the clipping, as the height can be scrolled to; then the scroller itself has to be
    // within reach. With no scroller around it, the node is out of reach.
    for (const Group* group = node.parent(); group; group = group->parent()) {
        shown = common(shown, group->stageBounds());  // what a closed tray hides cannot be scrolled to
        if (dynamic_cast<const Scroller*>(group))
            return (group->scrolls.down ? shown.w : shown.h) > 0 && isWithinReach(*group);
    }
    return false;
}

// The nearest of them that way. What only overlaps it stands elsewhere, such as the buttons on a card.
NodeRef nextThatWay(const Node& here, Key::Kind way, const std::vector<NodeRef>& all) {
    const bool isLevel = way == Key::Left || way == Key::Right, isBack = way == Key::Left || way == Key::Up;
    // Lets the rest know a single direction. For Left, a rect at x 100, 30 wide, gets y -130, and
    // one at x 50 of the same width gets y -80: what stands further left comes out lower.
    const auto turned = [&](const Rect& r) {  // so that the way leads down
        const Rect upright = isLevel ? Rect{r.y, r.x, r.h, r.w} : r;
        return isBack ? Rect{upright.x, -upright.y - upright.h, upright.w, upright.h} : upright;
    };
    const Rect from = turned(here.stageBounds());
    NodeRef nearest;
    double least = 0;
    for (const NodeRef& node : all) {
        const Rect to = turned(node->stageBounds());
        // The gap between the two across the way, 0 where they overlap. Going left or right, a gap
        // rules a candidate out; going up or down it only adds to the distance.
        const double aside = std::max({0., to.x - from.x - from.w, from.x - to.x - to.w});
        if (to.y < middle(from).y || (isLevel && aside > 0)) continue;
        // Steps along the way count double. Straight below by 30 costs 60; below by 20 with a gap
        // of 25 and middles 60 apart costs 40 + 25 + 15 = 80, so the first wins.
        const double distance = 2 * (to.y - from.y) + aside + std::abs(middle(to).x - middle(from).x) / 4;
        if (!nearest || distance < least) nearest = node, least = distance;
    }
    return nearest;
}

// Its OK, or the check mark in its header.
bool pressOk(Group& group) {
    if (!group.visible() || group.get(Prop::Alpha) == 0) return false;
    // A group is asked before its children, and the search ends at the first that takes it.
    if (group.handleReturnKey()) return true;
    return std::ranges::any_of(group.children(), [](const NodeRef& child) {
        auto* const inner = dynamic_cast<Group*>(child.get());
        return inner && pressOk(*inner);
    });
}

}  // namespace

// What there is to reach, front to back.
struct KeyFocus::Tour {
    struct Stop {  // one object, or all in something that scrolls
        Rect at;
        std::vector<NodeRef> nodes;
        bool isJoined = false;
    };
    std::vector<Stop> stops;
    std::vector<std::vector<NodeRef>> questions;  // each the radios that answer it
    std::vector<Group*> scrollers;

    // What is in view of that which scrolls with it, or else of all.
    std::vector<NodeRef> around(const NodeRef& node) const {
        std::vector<NodeRef> nodes;
        for (const Stop& stop : stops) {
            // More than one node in a stop means the content of a scroller. If the node is among
            // them, what was gathered before is dropped and the loop ends, so that arrows stay
            // inside that scroller.
            const bool holdsIt = stop.nodes.size() > 1 && std::ranges::count(stop.nodes, node) > 0;
            if (holdsIt) nodes.clear();
            std::ranges::copy(stop.nodes, std::back_inserter(nodes));
            if (holdsIt) break;
        }
        std::erase_if(nodes, [](const NodeRef& node) {
            const Rect seen = visiblePart(*node);
            return seen.w <= 0 || seen.h <= 0;
        });
        return nodes;
    }
};

void KeyFocus::tour(Node& node, Tour& tour) const {
    if (!node.visible_ || node.alpha_ == 0 || node.isSilent_) return;
    // Failing this test keeps only the node itself from being a stop: its children are still
    // visited below.
    if (!isGrey(node) && node.listeners_ && !node.listeners_->key.empty() && isWithinReach(node))
        if (const Rect at = node.stageBounds(); at.w > 0 && at.h > 0 && !fillsScreen(at))
            tour.stops.push_back({at, {node.shared_from_this()}});
    if (!node.isGroup_) return;
    auto& group = static_cast<Group&>(node);
    const auto goOn = [&](Tour& into) {
        // Marks where this group's own stops begin, so that joinRadios() leaves alone what groups
        // before it have added.
        const std::size_t from = into.stops.size();
        for (Node* child : group.listening()) this->tour(*child, into);
        joinRadios(into, from);
    };
    // A scroller gets a tour of its own, which becomes one stop of the outer tour. Its content is
    // thus read in one piece, even where its lines stand level with things beside it.
    if (!dynamic_cast<Scroller*>(&group)) return goOn(tour);
    Tour inside;
    goOn(inside);
    if (isWithinReach(group)) tour.scrollers.push_back(&group);
    std::ranges::copy(inside.scrollers, std::back_inserter(tour.scrollers));
    std::ranges::copy(inside.questions, std::back_inserter(tour.questions));
    if (!inside.stops.empty()) tour.stops.push_back({visiblePart(group), asRead(inside)});
}

// Radios that stand together are one stop, as they are one answer: that which is chosen.
void KeyFocus::joinRadios(Tour& tour, std::size_t from) const {
    const auto isLoose = [](const Tour::Stop& stop) { return !stop.isJoined && isRadio(stop.nodes.front()); };
    const auto first = tour.stops.begin() + from;
    // A radio alone in its group stays loose, and the group around may still join it: three rows
    // with one radio each become one question a level higher up.
    if (std::count_if(first, tour.stops.end(), isLoose) < 2) return;
    Tour radios;
    // Copied before the removal below, which leaves nothing usable of them in the tour.
    std::copy_if(first, tour.stops.end(), std::back_inserter(radios.stops), isLoose);
    tour.stops.erase(std::remove_if(first, tour.stops.end(), isLoose), tour.stops.end());

    Tour::Stop joined{.at = {}, .nodes = {}, .isJoined = true};
    for (const Tour::Stop& stop : radios.stops) joined.at = together(joined.at, stop.at);
    const std::vector<NodeRef> all = asRead(radios);
    const NodeRef here = place();
    // Tab enters the question at the radio that has the keyboard, else at the one that is on, else
    // at the first. The others can be reached through questions, which lead() uses for the arrows.
    joined.nodes = {std::ranges::count(all, here) > 0 ? here : chosenOf(all)};
    tour.stops.push_back(joined);
    tour.questions.push_back(all);
}

KeyFocus::Tour KeyFocus::tour() const {
    Tour all;
    for (Group* group : Stage::get().groups())
        if (Finger::hears(*group) && group != &layer(Layer::Toast)) tour(*group, all);
    return all;
}

// Worked out afresh on each call: a position in one result means nothing in the next.
std::vector<NodeRef> KeyFocus::stops() const {
    Tour all = tour();
    return asRead(all);
}

// Line by line. What begins above the middle of another stands on its line.
std::vector<NodeRef> KeyFocus::asRead(Tour& tour) {
    auto& stops = tour.stops;
    std::ranges::stable_sort(stops, {}, [](const Tour::Stop& stop) { return stop.at.y; });
    std::vector<NodeRef> nodes;
    for (auto line = stops.begin(); line != stops.end();) {
        // A line is measured by its topmost stop alone. If that begins at 10 and is 20 high, its
        // middle is 20: a stop at 18 belongs to the line, one at 20 begins the next. The middle is
        // taken before the sort by x, which may put another stop first.
        const auto isLower = [half = middle(line->at).y](const auto& stop) { return stop.at.y >= half; };
        const auto next = std::find_if(line + 1, stops.end(), isLower);
        std::stable_sort(line, next, [](const auto& a, const auto& b) { return a.at.x < b.at.x; });
        for (; line != next; ++line) nodes.insert(nodes.end(), line->nodes.begin(), line->nodes.end());
    }
    return nodes;
}

// Tried in this order: the last child on top of the stage, the last popup that is not silent, the
// overlay scene, the current scene. The result may be null.
Group* KeyFocus::windowInFront() {
    const auto& alerts = Stage::get().top().children();
    const auto& popups = layer(Layer::Popup).children();
    const auto popup =
        std::find_if(popups.rbegin(), popups.rend(), [](const NodeRef& one) { return !one->isSilent_; });
    if (!alerts.empty()) return dynamic_cast<Group*>(alerts.back().get());
    if (popup != popups.rend()) return dynamic_cast<Group*>(popup->get());
    const SceneSwitch* scenes = SceneSwitch::orNone();
    const Scene* shown = !scenes ? nullptr : scenes->overlay() ? scenes->overlay() : scenes->current();
    return shown ? shown->view.get() : nullptr;
}

// What has the keyboard, or had it last among all that is within reach.
NodeRef KeyFocus::place() const {
    // Goes back from the latest. Places that are grey or out of reach are passed over but not
    // removed, so they count again once they can be used.
    for (auto known = places_.rbegin(); known != places_.rend(); ++known)
        if (const NodeRef node = known->lock(); node && !isGrey(*node) && isWithinReach(*node)) return node;
    return nullptr;
}

// A slider may have been moved by hand meanwhile: the next field is that behind the text.
NodeRef KeyFocus::placeOfText() const {
    auto* const text = dynamic_cast<Node*>(textFocus());
    return text ? text->shared_from_this() : place();
}

// It may have turned grey meanwhile, as the arrow that led to the last page.
NodeRef KeyFocus::lastUsed() const {
    const NodeRef touched = touched_.lock(), latest = places_.empty() ? nullptr : places_.back().lock();
    if (touched && !isMarked_ && isWithinReach(*touched)) return touched;
    // A grey latest is returned although stops() leaves it out: step() then fails to find it and
    // goes on from spot_, where place() might have led back to some older node.
    return !textFocus() && latest && isWithinReach(*latest) ? latest : placeOfText();
}

// Keeps the rectangle and the window apart from the node, as both are needed when the node has
// gone.
void KeyFocus::remember(Node& node, const Rect& at) {
    const NodeRef window = Finger::windowAround(node);
    spot_ = {window ? window->weak_from_this() : NodeRef(), at};
}

// A form that draws itself anew has another object where the keyboard was.
void KeyFocus::findSuccessor() {
    const NodeRef latest = places_.empty() ? nullptr : places_.back().lock(), window = spot_.window.lock();
    // Looks only while keys lead, when the latest place has left the stage and its window has not.
    if (!isMarked_ || places_.empty() || (latest && latest->onStage()) || !window || !window->onStage())
        return;
    // Allowed between the two middles in each direction: from (100, 40) a node at (102, 41) is the
    // successor, one at (103, 40) is not.
    constexpr double near = 3;
    const Point spot = middle(spot_.at);
    for (const NodeRef& node : stops())
        if (const Point at = middle(node->stageBounds());
            std::abs(at.x - spot.x) < near && std::abs(at.y - spot.y) < near)
            return came(*node);
}

void KeyFocus::came(Node& node) {
    // Taken out before it is added again, so that a node stands in the list once and the latest is
    // last.
    std::erase_if(places_, [&](const auto& known) { return known.expired() || known.lock().get() == &node; });
    places_.push_back(node.weak_from_this());
}

void KeyFocus::forgetAbsent() {
    std::erase_if(places_, [](const auto& known) {
        const NodeRef node = known.lock();
        return !node || !node->onStage() || !Finger::windowAround(*node);  // what stays over all scenes, too
    });
}

bool KeyFocus::holdsNote(const Node& window) const {
    return std::ranges::any_of(places_, [&](const auto& known) {
        const NodeRef node = known.lock();
        const auto* const text = dynamic_cast<const TextFocus*>(node.get());
        return text && isWithin(*node, window) && text->holdsNote();
    });
}

void KeyFocus::fingerCame(Point at, const std::vector<NodeRef>& touched) {
    // Something that listens to keys is preferred to whatever lies in front of it. The nodes given
    // must have listeners, as these are read unchecked.
    const auto control =
        std::ranges::find_if(touched, [](const NodeRef& node) { return !node->listeners_->key.empty(); });
    if (!touched.empty()) {
        touched_ = control == touched.end() ? touched.front() : *control;
        // A spot without size: step() compares the other stops with the very point that was
        // touched.
        remember(*touched.front(), {at.x, at.y, 0, 0});
    }
    if (std::exchange(isMarked_, false)) Stage::get().changed();
}

const Node* KeyFocus::mark() {
    constexpr double width = 2;
    // Comes first, since it may give place() a new answer.
    findSuccessor();
    const NodeRef node = isMarked_ ? place() : nullptr;
    if (!node || isText(node)) return nullptr;
    const Rect seen = visiblePart(*node);
    if (seen.w <= 0 || seen.h <= 0) return nullptr;
    // Not on the screen's own edge, which a window of another shape goes on with.
    const Rect at = common(grown(seen, width), grown(wholeScreen(), -width));
    // Made once and kept; later calls only move and resize it.
    if (!frame_)
        frame_ = box({.at = {0, 0, TopLeft},
                      .corner = 4,
                      .fill = parts::clear,
                      .line = parts::rule,
                      .lineWidth = width});
    frame_->set(Prop::X, at.x);
    frame_->set(Prop::Y, at.y);
    frame_->set(Prop::Width, at.w);
    frame_->set(Prop::Height, at.h);
    return frame_.get();
}

bool KeyFocus::deliver(QEvent& event) {
    if (event.type() == QEvent::KeyPress) Hint::get().dismiss();
    sys::Outside& outside = sys::Outside::get();
    const auto* const alert = outside.alert();
    // An alert keeps the event from the focused text, so that nothing is written beneath it.
    if (!alert) {
        if (TextFocus* const text = textFocus(); text && text->event(event)) return true;
    }
    const bool isPress = event.type() == QEvent::KeyPress, isRelease = event.type() == QEvent::KeyRelease;
    if (isPress && press(static_cast<const QKeyEvent&>(event))) return true;
    if (!alert && !textIn(event).empty() && canWriteAnywhere()) return textFocus()->event(event);

    // Return acts as it goes down and Escape as it comes up, here as elsewhere: so the stroke that brought an
    // alert does not answer it, and the one that answers does nothing beneath.
    if (!isPress && !isRelease) return alert;
    const auto& key = static_cast<const QKeyEvent&>(event);
    // Repeats of a held key neither count as a new stroke nor reach the handler.
    if (!isBackKey(key) || key.isAutoRepeat()) return alert;
    // A release counts only if its press has come through here.
    if (isRelease && !isBackDown_) return alert;  // it has closed a window of the desktop's
    isBackDown_ = isPress;
    if (alert) {
        // The number is held to that of the buttons: a refusal of 5 with two buttons answers 2.
        if (isRelease) outside.answer(std::min(alert->refusal, int(alert->buttons.size())));
        return true;
    }
    const auto handler = events().key;
    return handler && handler(key.key() == Qt::Key_Back ? "back" : "escape", isRelease);
}

bool KeyFocus::press(const QKeyEvent& key) {
    const bool isReturn = key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter;
    // Two Returns with another key between them are no double stroke.
    if (!isReturn) lastReturn_.reset();
    // Stands before the test for commands, so Tab steps whatever modifiers are held.
    if (key.key() == Qt::Key_Tab || key.key() == Qt::Key_Backtab) {
        step(key.key() == Qt::Key_Tab ? 1 : -1);
        return true;
    }
    if (isCommand(key)) return false;
    // A held Return acts once; its repeats are swallowed.
    if (isReturn) return key.isAutoRepeat() || pressReturn();
    const std::optional<Key> known = asKey(key);
    const auto isTaken = [&] {
        // What is marked hears the key before those who listen to typing; with no mark they come
        // first.
        return isMarked_ ? offer(*known) || type(*known) : type(*known) || offer(*known);
    };
    if (known && (isTaken() || lead(known->kind))) return true;
    if (scroll(key.key())) return true;
    // An arrow that nothing could use sets the mark, unless a text or a marked place has the
    // keyboard already.
    const bool canBegin = known && isArrow(known->kind) && !textFocus() && !(isMarked_ && place());
    if (canBegin) step(1);
    return canBegin;
}

// The next line to fill in; else what is marked, or the OK of the window.
bool KeyFocus::pressReturn() {
    Group* const window = windowInFront();
    const std::optional<Stroke> last =
        std::exchange(lastReturn_, Stroke{window ? window->weak_from_this() : NodeRef(), Clock::ms()});
    // The second half of a double stroke was meant for a window that the first has closed or covered.
    if (last && last->window.lock().get() != window && Clock::ms() - last->ms <= secondStrokeMs) return true;

    if (const auto* alert = sys::Outside::get().alert()) {
        if (!offer({Key::Return}))
            sys::Outside::get().answer(std::min(alert->usual, int(alert->buttons.size())));
        return true;
    }
    const bool wasWriting = textFocus();
    if (wasWriting) {
        const std::vector<NodeRef> all = stops();
        auto next = std::ranges::find(all, placeOfText());
        // Only texts further on count, and there is no return to the first: from the last field
        // Return goes on to the OK of the window.
        if (next != all.end()) next = std::find_if(next + 1, all.end(), isText);
        if (next != all.end()) return goTo(**next), true;
    }
    if (!wasWriting && offer({Key::Return})) return true;
    finishWord();
    if (window && isWithinReach(*window) && pressOk(*window)) return true;
    clearFocus();
    // With no OK to press, taking the keyboard from the text was still a use of the key.
    return wasWriting;
}

// Return and Space would press what nobody sees, if it is not marked.
bool KeyFocus::offer(Key key) const {
    const NodeRef node = place();
    // Only Return and Space need the mark; digits, letters and arrows reach an unmarked place too.
    if (!node || !node->listeners_ || (!isMarked_ && key.kind <= Key::Space)) return false;
    const auto listeners = node->listeners_->key;  // a copy: they may end their object
    return std::ranges::any_of(listeners, [&](const auto& listener) {
        // Stays true if attempt() comes back without an answer from the listener, so the key then
        // goes no further.
        bool isTaken = true;
        loop().attempt([&] { isTaken = (*listener.call)(key); });
        return isTaken;
    });
}

void KeyFocus::listen(const std::shared_ptr<Typist>& typist) {
    std::erase_if(typists_, [](const auto& known) { return known.expired(); });
    typists_.push_back(typist);
}

bool KeyFocus::type(Key key) const {
    // The kinds before Digit, such as Space and the arrows, are not offered to typists.
    if (key.kind < Key::Digit) return false;
    const auto typists = typists_;  // a copy: they may make others
    return std::ranges::any_of(typists, [&](const auto& known) {
        const auto typist = known.lock();
        bool isTaken = typist && isWithinReach(typist->node);
        if (isTaken) loop().attempt([&] { isTaken = typist->call(key); });
        return isTaken;
    });
}

// Arrows lead from one answer to the next, and from what is marked to whatever is in view that way.
bool KeyFocus::lead(Key::Kind way) {
    if (!isArrow(way) || textFocus()) return false;
    Tour all = tour();
    NodeRef here = place();
    const bool isMarked = here && isMarked_;
    if (!isMarked && !isRadio(here)) here = nullptr;
    const Group* const window = windowInFront();
    const bool isPopup = window && window->parent() == &layer(Layer::Popup);
    // In a popup that asks a single question the arrows work at once, with no Tab before them.
    if (!here && isPopup && all.questions.size() == 1) here = chosenOf(all.questions.front());
    if (!here) return false;

    const auto question = std::ranges::find_if(
        all.questions, [&](const auto& radios) { return std::ranges::count(radios, here) > 0; });
    if (question != all.questions.end()) {
        // Whoever has not seen yet where the keyboard is begins there.
        const NodeRef next = isMarked || isOn(here) ? nextThatWay(*here, way, *question) : here;
        // At the end of a question the arrow is not taken, and press() may scroll with it.
        if (!next) return false;
        goTo(*next);
        // Space chooses the radio. It has to follow goTo(), which sets the mark without which
        // offer() refuses Space.
        return offer({Key::Space});
    }
    const NodeRef next = nextThatWay(*here, way, all.around(here));
    if (next) goTo(*next);
    return next != nullptr;
}

// What is around the place of the keyboard, else the largest that there is.
bool KeyFocus::scroll(int key) const {
    struct Way {
        int key;
        bool isDown;
        double units, pages;
    };
    constexpr Way ways[] = {
        {Qt::Key_Up, true, -oneNotch, 0},    {Qt::Key_Down, true, oneNotch, 0},
        {Qt::Key_Left, false, -oneNotch, 0}, {Qt::Key_Right, false, oneNotch, 0},
        {Qt::Key_PageUp, true, 0, -onePage}, {Qt::Key_PageDown, true, 0, onePage},
        {Qt::Key_Home, true, -toTheEnd, 0},  {Qt::Key_End, true, toTheEnd, 0},
    };
    const Way* const way = std::ranges::find(ways, key, &Way::key);
    if (way == std::end(ways)) return false;
    std::vector<Group*> scrollers = tour().scrollers;
    std::erase_if(scrollers, [&](const Group* group) { return group->scrolls.down != way->isDown; });
    if (scrollers.empty()) return false;
    const NodeRef here = place();
    // Pairs are compared by their first part: a scroller around the keyboard with 10000 square
    // units in view beats a 60000 one elsewhere. The area decides only between equals.
    const auto weight = [&](const Group* group) {
        const Rect seen = visiblePart(*group);
        return std::pair(here && isWithin(*here, *group) ? 1 : 0, seen.w * seen.h);
    };
    Group& group = **std::ranges::max_element(scrollers, {}, weight);
    // Only the page keys have a share of pages, and they go up and down, so the height serves: 500
    // units in height give a step of 450.
    return dynamic_cast<Scroller&>(group).scrollBy(way->units + way->pages * group.stageBounds().h);
}

void KeyFocus::step(int way) {
    const std::vector<NodeRef> all = stops();
    if (all.empty()) return;
    const int count = int(all.size()), at = int(std::ranges::find(all, lastUsed()) - all.begin());
    // Adding count keeps the sum from falling below 0: back from the first of 4 is (0 + 4 - 1) % 4
    // = 3.
    if (at < count) return goTo(*all[(at + count + way) % count]);
    // What was used last is no stop any more, so the place is judged by spot_. In another window
    // all stops come later: Tab begins at the first, and going back at the last.
    const bool isSameWindow = spot_.window.lock() == Finger::windowAround(*all.front());
    const auto comesLater = [&](const NodeRef& node) {
        const Rect r = node->stageBounds(), spot = spot_.at;
        return !isSameWindow || r.y >= middle(spot).y || (r.y + r.h > spot.y && r.x > spot.x);
    };
    const int next = int(std::ranges::find_if(all, comesLater) - all.begin());
    // With next at 2 of 5, forward takes 2 itself and back takes 1. If nothing comes later, next
    // equals count and forward wraps to 0.
    goTo(*all[(next + count + std::min(way, 0)) % count]);
}

void KeyFocus::goTo(Node& node) {
    // Keeps the node alive through the calls below, which may run code that lets go of it.
    const NodeRef held = node.shared_from_this();
    // Has to come before remember() and keysAt(), which take the node's position on the stage.
    bringIntoView(node);
    if (auto* const text = dynamic_cast<Input*>(&node)) {
        text->focus();
    } else {
        clearFocus();
        came(node);
    }
    remember(node, node.stageBounds());
    Hint::get().keysAt(node);
    isMarked_ = true;
    Stage::get().changed();
}

// Nobody has to reach for the mouse first. But where a text has had the keyboard, a letter would land in one
// at which nobody looks.
bool KeyFocus::canWriteAnywhere() {
    const std::vector<NodeRef> all = stops();
    const auto first = std::ranges::find_if(all, isText);
    if (first == all.end()) return false;
    const NodeRef window = Finger::windowAround(**first);
    // One text of this window that has had the keyboard is enough to leave the focus as it is.
    // forgetAbsent() drops those that have left the stage, after which the window counts as new.
    const bool isKnown = std::ranges::any_of(places_, [&](const auto& known) {
        const NodeRef node = known.lock();
        return node && isText(node) && node->onStage() && Finger::windowAround(*node) == window;
    });
    if (!isKnown) dynamic_cast<Input&>(**first).focus();
    // deliver() uses textFocus() unchecked after a true, so this tells what has the focus now and
    // not whether focus() was called.
    return textFocus();
}

bool holdsNote(const Node& window) {
    return KeyFocus::get().holdsNote(window);
}

// The list keeps only a weak reference: the typist listens as long as the returned Hold is kept.
// It refers to the node without owning it, so the node must outlive the Hold.
Hold onTyping(const Node& node, std::function<bool(const Key&)> call) {
    const auto typist = std::make_shared<KeyFocus::Typist>(node, std::move(call));
    KeyFocus::get().listen(typist);
    return typist;
}

void bringIntoView(const Node& node) {
    for (Group* group = node.parent(); group; group = group->parent()) {
        auto* const scroller = dynamic_cast<Scroller*>(group);
        if (!scroller) continue;
        // Read anew for each scroller, since the one inside it may just have moved the node.
        const Rect own = node.stageBounds(), window = group->stageBounds();
        const bool isDown = group->scrolls.down;
        const double before = isDown ? own.y - window.y : own.x - window.x;
        const double behind = before + (isDown ? own.h - window.h : own.w - window.w);
        // In a window of 100, a node of 30 that starts at 90 has 20 behind the end and is scrolled
        // by 20. One of 150 that starts at 20 has 70 behind, but is scrolled by 20 only, so that
        // its beginning stays in view.
        if (before < 0 || behind > 0) scroller->scrollBy(before < 0 ? before : std::min(before, behind));
    }
}

}  // namespace ui
