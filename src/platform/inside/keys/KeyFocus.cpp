#include "platform/inside/keys/KeyFocus.h"

#include <QKeyEvent>
#include <algorithm>
#include <cctype>
#include <cmath>

#include "base/Loop.h"
#include "base/time/Clock.h"
#include "platform/events.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Hint.h"
#include "platform/inside/Listeners.h"
#include "platform/inside/SceneSwitch.h"
#include "platform/inside/Stage.h"
#include "platform/inside/keys/KeyTour.h"
#include "platform/inside/keys/TextFocus.h"
#include "platform/inside/keys/scrolling.h"
#include "platform/inside/measures.h"
#include "platform/inside/position.h"
#include "platform/inside/sys/Outside.h"
#include "platform/inside/widgets/parts.h"
#include "platform/press.h"
#include "platform/typing.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr double secondStrokeMs = 300, samePhraseMs = 1500;

bool isBackKey(const QKeyEvent& key) {
    return key.key() == Qt::Key_Escape || key.key() == Qt::Key_Back;
}

std::pair<int, std::uint64_t> strokeOf(const QKeyEvent& key) {
    return {key.key(), key.timestamp()};
}

bool isCommand(const QKeyEvent& key) {
    return key.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
}

std::optional<Key> asKey(const QKeyEvent& key) {
    const QString text = key.text();
    const char sign = text.size() == 1 ? text.front().toUpper().toLatin1() : 0;
    if (sign >= '0' && sign <= '9') return Key{Key::Digit, sign - '0'};
    if (sign >= 'A' && sign <= 'Z') return Key{.kind = Key::Letter, .letter = sign};
    if (sign == '-' || sign == '.' || sign == ',') return Key{.kind = Key::Sign, .letter = sign};
    switch (key.key()) {
        case Qt::Key_Delete:
        case Qt::Key_Backspace:
            return Key{Key::Delete};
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

bool isArrow(Key::Kind kind) {
    return kind >= Key::Up && kind <= Key::Right;
}

// Presses the OK of a window, or the check mark in its header.
bool pressOk(Group& group) {
    if (!group.visible() || group.get(Prop::Alpha) == 0) return false;
    if (group.handleReturnKey()) return true;
    return std::ranges::any_of(group.children(), [](const NodeRef& child) {
        auto* const inner = dynamic_cast<Group*>(child.get());
        return inner && pressOk(*inner);
    });
}

}  // namespace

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

NodeRef KeyFocus::holder() const {
    for (auto known = holders_.rbegin(); known != holders_.rend(); ++known)
        if (const NodeRef node = known->lock(); node && isWithinReach(*node))
            return isGrey(*node) ? nullptr : node;  // an earlier one would surprise whoever presses on
    return nullptr;
}

// The text comes first: a slider may have been moved by hand while it was edited.
NodeRef KeyFocus::textOrHolder() const {
    auto* const text = dynamic_cast<Node*>(textFocus());
    return text ? text->shared_from_this() : holder();
}

// The latest holder may be grey by now, like the arrow that led to the last page.
NodeRef KeyFocus::lastUsed() const {
    const NodeRef touched = touched_.lock(), latest = holders_.empty() ? nullptr : holders_.back().lock();
    if (touched && !isMarked_ && isWithinReach(*touched)) return touched;
    return !textFocus() && latest && isWithinReach(*latest) ? latest : textOrHolder();
}

void KeyFocus::remember(Node& node, const Rect& at) {
    const NodeRef window = Finger::windowAround(node);
    spot_ = {window ? window->weak_from_this() : NodeRef(), at};
}

// A form that draws itself anew has another object in the holder's place.
void KeyFocus::findSuccessor() {
    const NodeRef latest = holders_.empty() ? nullptr : holders_.back().lock(), window = spot_.window.lock();
    if (!isMarked_ || holders_.empty() || (latest && latest->onStage()) || !window || !window->onStage())
        return;
    constexpr double near = 3;
    const Point spot = middle(spot_.at);
    for (const NodeRef& node : KeyTour(holder()).stops())
        if (const Point at = middle(node->stageBounds());
            std::abs(at.x - spot.x) < near && std::abs(at.y - spot.y) < near)
            return giveTo(*node);
}

void KeyFocus::giveTo(Node& node) {
    std::erase_if(holders_,
                  [&](const auto& known) { return known.expired() || known.lock().get() == &node; });
    holders_.push_back(node.weak_from_this());
}

void KeyFocus::forgetAbsent() {
    std::erase_if(holders_, [](const auto& known) {
        const NodeRef node = known.lock();
        return !node || !node->onStage() || !Finger::windowAround(*node);  // or it stays over all scenes
    });
}

bool KeyFocus::hasUnsavedText(const Node& window) const {
    return std::ranges::any_of(holders_, [&](const auto& known) {
        const NodeRef node = known.lock();
        const auto* const text = dynamic_cast<const TextFocus*>(node.get());
        return text && isWithin(*node, window) && text->hasUnsavedText();
    });
}

void KeyFocus::fingerDown(Point at, const std::vector<NodeRef>& touched) {
    typedMs_.reset();
    const auto control =
        std::ranges::find_if(touched, [](const NodeRef& node) { return !node->listeners_->key.empty(); });
    if (!touched.empty()) {
        touched_ = control == touched.end() ? touched.front() : *control;
        remember(*touched.front(), {at.x, at.y, 0, 0});
    }
    if (std::exchange(isMarked_, false)) Stage::get().changed();
}

const Node* KeyFocus::mark() {
    constexpr double width = 2;
    findSuccessor();
    const NodeRef node = isMarked_ ? holder() : nullptr;
    if (!node || isText(node)) return nullptr;
    const Rect seen = visiblePart(*node);
    if (seen.w <= 0 || seen.h <= 0) return nullptr;
    // All of it on the screen, also around a control at the edge.
    const Rect at = common(grown(seen, width), grown(wholeScreen(), -width));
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

void KeyFocus::unmark() {
    if (const NodeRef node = holder()) touched_ = node;
    if (std::exchange(isMarked_, false)) Stage::get().changed();
}

bool KeyFocus::deliver(QEvent& event) {
    if (event.type() == QEvent::KeyPress) Hint::get().dismiss();
    const bool isPress = event.type() == QEvent::KeyPress, isRelease = event.type() == QEvent::KeyRelease;
    const bool isRepeated = (isPress || isRelease) && isHeld(static_cast<const QKeyEvent&>(event));
    if (isRelease) lastRelease_ = strokeOf(static_cast<const QKeyEvent&>(event));
    sys::Outside& outside = sys::Outside::get();
    const auto* const alert = outside.alert();
    if (!alert) {
        if (TextFocus* const text = textFocus(); text && text->event(event)) return true;
    }
    if (isPress && press(static_cast<const QKeyEvent&>(event), isRepeated)) return true;
    if (!alert && !textIn(event).empty() && startWriting(textIn(event))) return textFocus()->event(event);

    // As elsewhere, Return acts when it goes down and Escape when it comes up. So the stroke that has opened
    // an alert does not answer it, and the one that answers does nothing beneath.
    if (!isPress && !isRelease) return alert;
    const auto& key = static_cast<const QKeyEvent&>(event);
    if (!isBackKey(key) || isRepeated) return alert;
    if (isRelease && !isBackDown_) return alert;  // its press has closed a dialog of the desktop
    isBackDown_ = isPress;
    if (alert) {
        if (isRelease) outside.answer(std::min(alert->refusal, int(alert->buttons.size())));
        return true;
    }
    const auto handler = events().key;
    return handler && handler(key.key() == Qt::Key_Back ? "back" : "escape", isRelease);
}

// Under X11 a held key comes up and goes down again at one and the same time, and Qt sometimes takes that for
// a new stroke.
bool KeyFocus::isHeld(const QKeyEvent& key) const {
    const bool comesDown = key.type() == QEvent::KeyPress && key.timestamp() != 0;
    return key.isAutoRepeat() || (comesDown && strokeOf(key) == lastRelease_);
}

bool KeyFocus::press(const QKeyEvent& key, bool isRepeated) {
    const bool isReturn = key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter;
    if (!isReturn) lastReturn_.reset();
    const bool isTab = key.key() == Qt::Key_Tab || key.key() == Qt::Key_Backtab;
    const std::optional<Key> known = asKey(key);
    if (isReturn || isTab || (known && isArrow(known->kind))) typedMs_.reset();
    if (isTab) {
        followTab(key.key() == Qt::Key_Tab ? 1 : -1);
        return true;
    }
    if (isCommand(key)) return false;
    if (isReturn) return isRepeated || pressReturn();
    if (known && known->kind >= Key::Digit && isRepeated)
        return true;  // whoever rests on a key means it once
    const auto isTaken = [&] {
        return isMarked_ ? offerToHolder(*known) || offerToTypists(*known)
                         : offerToTypists(*known) || offerToHolder(*known);
    };
    if (known && (isTaken() || followArrow(known->kind))) return true;
    if (scrollByKey(key.key(), holder())) return true;
    const bool canBegin = known && isArrow(known->kind) && !textFocus() && !(isMarked_ && holder());
    if (canBegin) frameLastUsed();
    return canBegin;
}

// Goes to the next text to fill in, or presses the marked control, or the OK of the window.
bool KeyFocus::pressReturn() {
    Group* const window = windowInFront();
    const std::optional<Stroke> last =
        std::exchange(lastReturn_, Stroke{window ? window->weak_from_this() : NodeRef(), Clock::ms()});
    // The second half of a double stroke was meant for a window that the first has closed or covered.
    if (last && last->window.lock().get() != window && Clock::ms() - last->ms <= secondStrokeMs) return true;

    if (const auto* alert = sys::Outside::get().alert()) {
        if (!offerToHolder({Key::Return}))
            sys::Outside::get().answer(std::min(alert->usual, int(alert->buttons.size())));
        return true;
    }
    const bool wasWriting = textFocus();
    if (wasWriting) {
        const std::vector<NodeRef> all = KeyTour(holder()).stops();
        auto next = std::ranges::find(all, textOrHolder());
        if (next != all.end()) next = std::find_if(next + 1, all.end(), isText);
        if (next != all.end()) return goTo(**next), true;
    }
    if (!wasWriting && offerToHolder({Key::Return})) return true;
    finishWord();
    if (window && isWithinReach(*window) && pressOk(*window)) return true;
    clearFocus();
    return wasWriting;
}

// Without the mark, nobody sees what Return and Space would press.
bool KeyFocus::offerToHolder(Key key) const {
    const NodeRef node = holder();
    if (!node || !node->listeners_ || (!isMarked_ && key.kind <= Key::Space)) return false;
    const auto listeners = node->listeners_->key;  // a copy: one of them may destroy the object
    return std::ranges::any_of(listeners, [&](const auto& listener) {
        bool isTaken = true;
        loop().attempt([&] { isTaken = (*listener.call)(key); });
        return isTaken;
    });
}

void KeyFocus::add(const std::shared_ptr<Typist>& typist) {
    std::erase_if(typists_, [](const auto& known) { return known.expired(); });
    typists_.push_back(typist);
}

bool KeyFocus::goesOnTyping() const {
    return typedMs_ && Clock::ms() - *typedMs_ <= samePhraseMs;
}

bool KeyFocus::offerToTypists(Key key) {
    if (key.kind < Key::Digit) return false;
    const auto typists = typists_;  // a copy: one of them may add others
    const bool isTaken = std::ranges::any_of(typists, [&](const auto& known) {
        const auto typist = known.lock();
        bool isTaken = typist && isWithinReach(typist->node);
        if (isTaken) loop().attempt([&] { isTaken = typist->call(key); });
        return isTaken;
    });
    if (!isTaken) return false;
    if (!goesOnTyping()) typed_.clear();
    typedMs_ = Clock::ms();
    if (key.kind != Key::Delete)
        typed_ += key.kind == Key::Digit ? char('0' + key.digit) : key.letter;
    else if (!typed_.empty())
        typed_.pop_back();
    return true;
}

// Arrows lead from one answer of a question to the next, and from the marked control to the nearest in view.
bool KeyFocus::followArrow(Key::Kind way) {
    if (!isArrow(way) || textFocus()) return false;
    NodeRef here = holder();
    const KeyTour all(here);
    const bool isMarked = here && isMarked_;
    if (!isMarked && !isRadio(here)) here = nullptr;
    const Group* const window = windowInFront();
    const bool isPopup = window && window->parent() == &layer(Layer::Popup);
    if (!here && isPopup && all.questions().size() == 1) here = chosenOf(all.questions().front());
    if (!here) return false;

    const auto question = std::ranges::find_if(
        all.questions(), [&](const auto& radios) { return std::ranges::count(radios, here) > 0; });
    if (question != all.questions().end()) {
        // While nothing is marked or chosen, the first arrow chooses the first answer.
        const NodeRef next = isMarked || isOn(here) ? nextThatWay(*here, way, *question) : here;
        if (!next) return false;
        goTo(*next);
        return offerToHolder({Key::Space});
    }
    const NodeRef next = nextThatWay(*here, way, all.inViewWith(here));
    if (next) goTo(*next);
    return next != nullptr;
}

void KeyFocus::followTab(int direction) {
    const std::vector<NodeRef> all = KeyTour(holder()).stops();
    if (all.empty()) return;
    const int count = int(all.size()), at = int(std::ranges::find(all, lastUsed()) - all.begin());
    if (at < count) return goTo(*all[(at + count + direction) % count]);
    const bool isSameWindow = spot_.window.lock() == Finger::windowAround(*all.front());
    const auto comesLater = [&](const NodeRef& node) {
        const Rect r = node->stageBounds(), spot = spot_.at;
        return !isSameWindow || r.y >= middle(spot).y || (r.y + r.h > spot.y && r.x > spot.x);
    };
    const int next = int(std::ranges::find_if(all, comesLater) - all.begin());
    goTo(*all[(next + count + std::min(direction, 0)) % count]);
}

// The first arrow shows where the keyboard is. What comes after it might be changed by what is typed next.
// From a text it leads on, though: while that has the keyboard, arrows only move its cursor.
void KeyFocus::frameLastUsed() {
    const std::vector<NodeRef> all = KeyTour(holder()).stops();
    const auto last = std::ranges::find(all, lastUsed());
    last == all.end() || isText(*last) ? followTab(1) : goTo(**last);
}

void KeyFocus::goTo(Node& node) {
    const NodeRef held = node.shared_from_this();
    bringIntoView(node);
    if (auto* const text = dynamic_cast<Input*>(&node)) {
        text->focus();
    } else {
        clearFocus();
        giveTo(node);
    }
    remember(node, node.stageBounds());
    Hint::get().keysAt(node);
    isMarked_ = true;
    Stage::get().changed();
}

// Typing begins in the window's first text without a tap. But once a text there has had the keyboard, a
// letter would land where nobody looks, unless all else that is typed there is a number.
bool KeyFocus::startWriting(const std::string& coming) {
    const std::vector<NodeRef> all = KeyTour(holder()).stops();
    const auto first = std::ranges::find_if(all, isText);
    if (first == all.end()) return false;
    const NodeRef window = Finger::windowAround(**first);
    const bool isKnown = std::ranges::any_of(holders_, [&](const auto& known) {
        const NodeRef node = known.lock();
        return node && isText(node) && node->onStage() && Finger::windowAround(*node) == window;
    });
    std::shared_ptr<Typist> typist;
    for (const auto& known : typists_)
        if (const auto one = known.lock(); one && one->takeBack && isWithinReach(one->node)) typist = one;
    auto& text = dynamic_cast<Input&>(**first);
    if (!isKnown || typist) text.focus();
    if (textFocus() && typist) beginPhrase(*typist, text.text(), coming);
    return textFocus();
}

// With the digits that it began with, and apart from what stands there.
void KeyFocus::beginPhrase(const Typist& typist, const std::string& before, const std::string& coming) {
    std::string begun = std::exchange(typed_, "");
    if (begun.empty() || !goesOnTyping() || !typist.takeBack()) begun.clear();
    const auto isLetter = [](unsigned char sign) { return !std::isspace(sign) && !std::ispunct(sign); };
    if (!before.empty() && !std::isspace((unsigned char)before.back()) && isLetter((begun + coming).front()))
        begun.insert(0, " ");
    if (begun.empty()) return;
    QInputMethodEvent written;
    written.setCommitString(QString::fromStdString(begun));
    textFocus()->event(written);
}

bool hasUnsavedText(const Node& window) {
    return KeyFocus::get().hasUnsavedText(window);
}

void removeFrame() {
    KeyFocus::get().unmark();
}

bool goesOnTyping() {
    return KeyFocus::get().goesOnTyping();
}

Hold onTyping(const Node& node, std::function<bool(const Key&)> call, std::function<bool()> takeBack) {
    const auto typist = std::make_shared<KeyFocus::Typist>(node, std::move(call), std::move(takeBack));
    KeyFocus::get().add(typist);
    return typist;
}

}  // namespace ui
