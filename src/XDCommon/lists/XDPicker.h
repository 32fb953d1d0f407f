#pragma once

#include <functional>

#include "XDCommon/lists/ScrollModel.h"
#include "XDCommon/lists/XDClipped.h"
#include "XDCommon/lists/XDPickerItem.h"
#include "XDCommon/lists/XDScrollBar.h"
#include "platform/press.h"

// A scrolling list of cards. It can have any length, since only the cards in view are drawn. It stands still
// while the database is closed. Places count from 1. A call with a card that is no longer in this list does
// nothing.
class XDPicker : public XDClipped, public ui::Scroller {
public:
    using Callback = std::function<void(XDPickerItem&)>;
    enum class Justify { Left, Right, Adaptive };  // `Adaptive`: each card says it by its `stylePosition`

    struct Options {
        Box box{};
        Required<double> maxWidth, maxHeight;
        Frame style = styles::pickerDefault;
        XDPickerItem::List pickerList{};
        Justify justify = Justify::Left;
        double itemGap = 4;
        bool includeScrollBar = true;  // it is hidden while all cards are in view
        Ptr<XDScrollBar> scrollBar{};  // one that stands elsewhere, in place of its own
        Callback onItemSelectCallback{};
        Callback onItemReselectCallback{};  // the selected card again; without it Return there is the OK
        std::string noPickerItemsMessage{};
    };
    ~XDPicker() override;

    const XDPickerItem::List& pickerList() const { return cards_; }
    Ptr<XDPickerItem> itemAt(int index) const;  // nullptr beyond the ends

    void insertItem(Ptr<XDPickerItem>, std::optional<int> index = {});  // none: at the end
    virtual void deleteItem(XDPickerItem&);                             // a button on the card may call it
    bool moveItemUp(XDPickerItem& card) { return swap(card, -1); }      // false, with a sound, at the end
    bool moveItemDown(XDPickerItem& card) { return swap(card, 1); }
    void sortItems(const std::function<bool(const XDPickerItem&, const XDPickerItem&)>& comesBefore);

    void selectItem(XDPickerItem&);  // as a tap does
    void clearSelection();           // without a callback
    Ptr<XDPickerItem> selectedItem() const { return selected_; }

    void scrollToItem(const XDPickerItem&);
    void scrollToItemIfNotVisible(const XDPickerItem&);
    void jumpToItem(const XDPickerItem&);
    void jumpToItemIfNotVisible(const XDPickerItem&);  // also once the cards around it have their heights
    bool isItemInView(const XDPickerItem&) const;
    bool isItemInViewEnough(const XDPickerItem&) const;

    void updateInViewItems();
    void clearHighlights();

    void suspend() { isSuspended_ = true; }  // while its tab is hidden
    void resume();
    bool handleBackKeyReleased() override;  // asks the cards in view
    bool scrollBy(double units) override;

protected:
    XDPicker(Options, toolkit::ScrollAxis);
    void removed() override;  // its cards end with it; an override calls this one

    // After a card was selected, or selected again. An override calls these, which call back.
    virtual void itemSelected(XDPickerItem& card) { tell(options_.onItemSelectCallback, card); }
    virtual void itemReselected(XDPickerItem& card) { tell(options_.onItemReselectCallback, card); }

private:
    friend class XDPickerItem;

    void tell(Callback, XDPickerItem&);  // a copy: it may end the list
    bool holds(const XDPickerItem& card) const { return card.picker_ == this; }
    bool hasEnded() const { return !cardLayer_->parent(); }
    bool isAwake() const;
    double along(ui::Size) const;
    void buildFrame();
    void listChanged(int from);
    bool swap(XDPickerItem&, int step);
    void onItemSizeChanged(const XDPickerItem&);

    bool touch(const ui::Touch&);
    Ptr<XDPickerItem> clickedBefore(const ui::Touch&) const;
    bool follow(const ui::Touch&) override;

    void wake();
    void nextFrame(double ms);
    void showCardsInView();
    void place(XDPickerItem&) const;
    bool renderBareCards(bool isScrolling);
    double barScale() const;  // units of the scroll bar for one of the list
    void updateScrollBar();
    void updateNoValuesMessage();

    Options options_;
    bool isVertical_;
    toolkit::ScrollModel model_;
    XDPickerItem::List cards_, shown_;
    Ptr<XDPickerItem> selected_;
    std::weak_ptr<XDPickerItem> jumpedTo_;  // stays in view while the cards around it get their heights
    bool hasJumped_ = false;                // there; else it has been in view so far

    Ptr<ui::Group> cardLayer_;
    ui::NodeRef background_, catcher_, message_;
    Timer frames_{};
    bool isSuspended_ = false, wasShown_ = false, hasChanged_ = true;
    bool isRendering_ = false;
    double drawnOffset_ = 0;  // the offset in the last frame
};
