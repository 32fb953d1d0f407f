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

// Has an origin and children, drawn first to last. Components are groups too.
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
    virtual bool handleReturnKey() { return false; }  // it is the OK of its window
    virtual void removed() {}                         // the last call, from `remove()`

    // The ways in which a finger moves what it holds: a text that is cut at those edges is no flaw.
    struct {
        bool across = false, down = false;
    } scrolls;

protected:
    Rect frame() const override;
    Rect reach() const override;
    bool isHit(Point own) const override;  // where a child is
    bool sized(Size) override;             // only with a clip

    // For a group that places its children: however often it asks, `arrange` is called once, before anything
    // is painted or touched.
    void arrangeSoon();
    virtual void arrange() {}
    virtual void childChanged(const Node&) {}  // it has been shown or hidden, or has left

    Scope scope_;  // for a component: all that it starts by this ends with its `remove()`

private:
    friend class Node;
    friend class DisplayList;
    friend class Finger;
    friend class KeyFocus;
    friend class SceneSwitch;
    friend class Stage;
    friend class Survey;
    friend class Taken;

    static void arrangeWaiting();
    void detach(const Node&);
    const std::vector<Node*>& listening() const;
    void forgetListening();
    template <class Box>
    Rect around(Box) const;

    std::vector<NodeRef> children_;
    bool isLayer_ = false;  // one of the stage's layers
    std::optional<Size> clip_;
    std::optional<std::size_t> turn_;  // among those that wait to be arranged
    // Its bounds: measured when somebody asks, and forgotten when something in the group changes.
    mutable std::optional<Rect> frame_, reach_;
    // The children that hear touches, or hold something that does, front to back. Found when needed, and
    // forgotten when something in the group changes.
    mutable std::optional<std::vector<Node*>> listening_;
};

std::shared_ptr<Group> group(GroupOptions = {});

}  // namespace ui
