#pragma once

#include <concepts>
#include <vector>

#include "base/Scope.h"
#include "platform/Node.h"

namespace ui {

// With `clip`, a window whose top-left corner is the group's origin: nothing outside is drawn or touched.
struct GroupOptions {
    double x = 0, y = 0;
    std::optional<Size> clip{};
};

// An object with children, drawn first to last. Every component is a group.
class Group : public Node {
public:
    explicit Group(GroupOptions = {});
    ~Group() override;

    template <std::convertible_to<NodeRef> Pointer>
    Pointer add(Pointer node) {
        insert(node);
        return node;
    }
    // A new component: `view->add<XDText>({.text = name}, {10, 60})`.
    template <std::derived_from<Group> Part>
    std::shared_ptr<Part> add(typename Part::Options options, Point at) {
        const auto part = add<Part>(std::move(options));
        part->moveTo(at.x, at.y);
        return part;
    }
    template <std::derived_from<Group> Part>
    std::shared_ptr<Part> add(typename Part::Options options) {
        return add(std::make_shared<Part>(std::move(options)));
    }
    void insert(NodeRef, int index = -1);  // -1: in front of all; takes it out of its old parent
    const std::vector<NodeRef>& children() const { return children_; }
    void clear();  // `remove()` on every child

    virtual bool handleBackKeyReleased() { return false; }
    virtual bool handleReturnKey() { return false; }  // true: it was the OK of its window, and is pressed
    virtual bool isOk() const { return false; }       // Tab leads from a form to this button first
    virtual void removed() {}                         // called at the end of `remove()`

    // The directions in which a finger can scroll the content. A text may be cut at those edges.
    struct {
        bool across = false, down = false;
    } scrolls;

protected:
    Rect frame() const override;
    Rect reach() const override;
    bool isHit(Point own) const override;  // a group is hit where one of its children is
    bool sized(Size) override;             // only with a clip

    // For a group that lays out its children: after any number of calls, `arrange` runs once, before the next
    // painting or touch.
    void arrangeSoon();
    virtual void arrange() {}
    virtual void childChanged(const Node&) {}  // a child was shown, hidden or removed

    Scope scope_;  // a component's timers and connections, which end with its `remove()`

private:
    friend class Node;
    friend class DisplayList;
    friend class Finger;
    friend class KeyTour;
    friend class SceneSwitch;
    friend class Stage;
    friend class Survey;
    friend class UsedSpace;

    static void arrangeWaiting();
    void detach(const Node&);
    const std::vector<Node*>& listening() const;
    void forgetListening();
    template <class Box>
    Rect around(Box) const;

    std::vector<NodeRef> children_;
    bool isLayer_ = false;  // one of the stage's layers
    std::optional<Size> clip_;
    std::optional<std::size_t> turn_;  // its index among the groups that wait to be arranged
    // Its bounds, kept until something in the group changes.
    mutable std::optional<Rect> frame_, reach_;
    // The children that listen to input, or contain something that does, front to back. Kept likewise.
    mutable std::optional<std::vector<Node*>> listening_;
};

std::shared_ptr<Group> group(GroupOptions = {});

}  // namespace ui
