#pragma once

#include <concepts>
#include <vector>

#include "XDCommon/Box.h"
#include "XDCommon/Slot.h"
#include "base/basics.h"
#include "platform/Group.h"

// A part of a screen: a group whose items are laid out before the next frame, the first time at once and
// later by gliding. Appending, removing, showing and hiding an item are noticed, and so is each `changed()`
// below.
//
//     const auto column = page->appendItem<XDLayoutVertical>({.maxWidth = 300, .yItemGap = 4}, {.x = 10});
//     column->appendItem<XDText>({.text = tr("name"), .font = BoldFontName});
//
// What is put in by `add` is only drawn: a background, a badge. `remove()` ends a component with all below it
// and all that it started in `scope_`, also from inside one of its own handlers.
class Component : public ui::Group {
public:
    struct Options {
        Box box{};
    };
    explicit Component(Box = {}, ui::GroupOptions = {});
    template <std::same_as<Options> O>  // so that braces mean a `Box`
    explicit Component(O options) : Component(std::move(options.box)) {}
    ~Component() override;

    template <std::derived_from<Component> C>
    Ptr<C> appendItem(typename C::Options options, Slot slot = {}) {
        return appendItem(std::make_shared<C>(std::move(options)), slot);
    }
    template <std::convertible_to<ui::NodeRef> Pointer>  // also a plain drawn object
    Pointer appendItem(Pointer item, Slot slot = {}) {
        append(item, slot);
        return item;
    }
    void purgeContainedItems();  // removes them all
    std::vector<ui::NodeRef> getContainedItems() const;
    int getContainedItemsCount() const { return int(items_.size()); }

    const Box& box() const { return box_; }
    Position position() const { return position_; }
    void moveTo(double x, double y);

    virtual ui::Size measure() const;  // what a layout allots to it; like `size()` never out of date
    void changed();                    // its size may be another: a plain object in it has grown
    void live();                       // lays it out now, without gliding: for who must know where an item is
    void unlive() { isLive_ = false; }  // what changes before the next frame does not glide

    bool handleBackKeyReleased() override;  // asks the items in order

protected:
    struct Item {
        ui::NodeRef node;
        Component* component;  // nullptr: a plain object
        Slot slot;
        std::optional<double> place{};  // where the layout has sent it
        Timer glide{};

        ui::Size measure() const { return component ? component->measure() : node->size(); }
    };
    std::vector<Item>& items() { return items_; }
    const std::vector<Item>& items() const { return items_; }

    virtual void append(ui::NodeRef, Slot);            // a scroll view passes it on to its content
    virtual void updatePositions(bool /*animate*/) {}  // places the items, which are laid out already

    void settle() const;       // the pass that is due, now
    void showUnnoticed(bool);  // like `visible`, but its neighbours stay where they are
    ui::Rect frame() const override;

private:
    void arrange() override;
    void childChanged(const ui::Node&) override;
    void layOut(bool mayAnimate);

    Box box_;
    std::vector<Item> items_;
    Component* owner_ = nullptr;  // whose item it is
    Position position_ = Position::Comply;
    bool isLive_ = false;  // a frame has shown it
    bool isDirty_ = true, isInPass_ = false, isUnnoticed_ = false;
};
