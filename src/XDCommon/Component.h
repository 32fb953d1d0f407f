#pragma once

#include <concepts>
#include <vector>

#include "XDCommon/Box.h"
#include "XDCommon/Slot.h"
#include "base/basics.h"
#include "platform/Group.h"

// The base of every part of a screen. Its items appear at their places, and glide to new ones whenever an
// item is appended, removed, shown or hidden, or has `changed()`.
//
//     const auto column = page->appendItem<XDLayoutVertical>({.maxWidth = 300, .yItemGap = 4}, {.x = 10});
//     column->appendItem<XDText>({.text = tr("name"), .font = BoldFontName});
//
// What is put in by `add`, such as a background, is drawn but not laid out. `remove()` ends a component with
// all that is in it and all that it started in `scope_`. Its own handlers may call it.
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
    void purgeContainedItems();
    std::vector<ui::NodeRef> getContainedItems() const;
    int getContainedItemsCount() const { return int(items_.size()); }

    const Box& box() const { return box_; }
    Position position() const { return position_; }
    void moveTo(double x, double y);

    virtual ui::Size measure() const;  // the room that a layout gives it; never out of date
    void changed();                    // call it when its size may be another: a plain object in it has grown
    void live();                       // lays it out now, without gliding, for who must know where an item is
    void unlive() { isLive_ = false; }  // what changes before the next frame does not glide

    bool handleBackKeyReleased() override;

protected:
    struct Item {
        ui::NodeRef node;
        Component* component;  // nullptr: a plain object
        Slot slot;
        std::optional<double> place{};  // where it stands or glides to
        Timer glide{};

        ui::Size measure() const { return component ? component->measure() : node->size(); }
    };
    std::vector<Item>& items() { return items_; }
    const std::vector<Item>& items() const { return items_; }

    virtual void append(ui::NodeRef, Slot);            // a scroll view passes it on to its content
    virtual void appended() {}                         // to a parent: `position()` is known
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
