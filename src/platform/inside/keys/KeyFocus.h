#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/Present.h"
#include "platform/Node.h"

class QEvent;
class QKeyEvent;

namespace ui {

// Decides where keys go: which object of the window in front has the keyboard, where Tab and the arrows lead,
// and what Return and Escape do.
class KeyFocus : public Present<KeyFocus> {
public:
    // A key or input-method event of the window; false: nobody has taken it. An alert swallows all of them.
    bool deliver(QEvent&);

    void giveTo(Node&);
    bool isAt(const Node& node) const { return holder().get() == &node; }
    void fingerDown(Point, const std::vector<NodeRef>& touched);  // Tab leads on from there
    bool hasUnsavedText(const Node& window) const;
    struct Typist {
        const Node& node;
        std::function<bool(const Key&)> call;
        std::function<bool()> takeBack;
    };
    void add(const std::shared_ptr<Typist>&);
    bool goesOnTyping() const;
    void forgetAbsent();  // an object that has left the stage does not get the keyboard back with it

    bool isShiftHeld = false;  // at a click, which then extends the selected text

    const Node* mark();  // a frame around the holder, after Tab or an arrow; nullptr: none
    void unmark();

private:
    bool isHeld(const QKeyEvent&) const;  // it was pressed before, and repeats itself
    bool press(const QKeyEvent&, bool isRepeated);
    bool pressReturn();
    bool offerToHolder(Key) const;
    bool offerToTypists(Key);
    bool followArrow(Key::Kind);
    void followTab(int direction);  // 1 or -1
    void frameLastUsed();
    void goTo(Node&);
    bool startWriting(const std::string& coming);
    void beginPhrase(const Typist&, const std::string& before, const std::string& coming);
    NodeRef holder() const;  // the latest that can have the keyboard now
    NodeRef textOrHolder() const;
    NodeRef lastUsed() const;
    void remember(Node&, const Rect& at);
    void findSuccessor();
    static Group* windowInFront();

    std::vector<std::weak_ptr<Node>> holders_;  // of the keyboard, the latest last
    std::weak_ptr<Node> touched_;
    std::vector<std::weak_ptr<Typist>> typists_;
    std::string typed_;              // what they have taken while the typing went on
    std::optional<double> typedMs_;  // when the last of it came; empty after another key or a touch
    struct Spot {
        std::weak_ptr<Node> window;
        Rect at;
    } spot_;  // of the latest holder or touch
    bool isMarked_ = false, isBackDown_ = false;
    NodeRef frame_;
    struct Stroke {
        std::weak_ptr<Node> window;
        double ms;
    };
    std::optional<Stroke> lastReturn_;
    std::pair<int, std::uint64_t> lastRelease_;  // the key, and the desktop's time in ms
};

}  // namespace ui
