#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "base/Present.h"
#include "platform/Node.h"

class QEvent;
class QKeyEvent;

namespace ui {

// Knows for the window in front what can have the keyboard, in the order in which it is read, and what has
// it; which control Return means, and what scrolls. No window decides any of this for itself.
class KeyFocus : public Present<KeyFocus> {
public:
    // A key or input-method event of the window; false: nobody has taken it. An alert swallows all of them.
    bool deliver(QEvent&);

    void came(Node&);  // it has the keyboard now
    bool isAt(const Node& node) const { return place().get() == &node; }
    // To these, front to back: Tab leads on from there, and what has the keyboard need not be marked.
    void fingerCame(Point, const std::vector<NodeRef>&);
    bool holdsNote(const Node& window) const;
    struct Typist {
        const Node& node;
        std::function<bool(const Key&)> call;
    };
    void listen(const std::shared_ptr<Typist>&);  // to what is typed
    void forgetAbsent();                          // what has left the stage begins anew when it comes back

    bool isShiftHeld = false;  // by a hand at the mouse: its click extends what is selected

    const Node* mark();  // a frame around what has the keyboard while keys lead it about; nullptr: none

private:
    struct Tour;
    void tour(Node&, Tour&) const;
    Tour tour() const;
    static std::vector<NodeRef> asRead(Tour&);
    std::vector<NodeRef> stops() const;
    void joinRadios(Tour&, std::size_t from) const;

    bool press(const QKeyEvent&);
    bool pressReturn();
    bool offer(Key) const;
    bool type(Key) const;
    bool lead(Key::Kind);
    bool scroll(int key) const;
    void step(int way);
    void goTo(Node&);
    bool canWriteAnywhere();
    NodeRef place() const;
    NodeRef placeOfText() const;
    NodeRef lastUsed() const;
    void remember(Node&, const Rect& at);
    void findSuccessor();
    static Group* windowInFront();

    std::vector<std::weak_ptr<Node>> places_;  // where it has been, the latest last
    std::weak_ptr<Node> touched_;
    std::vector<std::weak_ptr<Typist>> typists_;
    struct Spot {  // where the last of them stood
        std::weak_ptr<Node> window;
        Rect at;
    } spot_;
    bool isMarked_ = false, isBackDown_ = false;
    NodeRef frame_;
    struct Stroke {
        std::weak_ptr<Node> window;
        double ms;
    };
    std::optional<Stroke> lastReturn_;
};

}  // namespace ui
