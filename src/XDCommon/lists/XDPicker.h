#pragma once

#include <functional>

#include "XDCommon/lists/ScrollModel.h"
#include "XDCommon/lists/XDClipped.h"
#include "XDCommon/lists/XDPickerItem.h"
#include "XDCommon/lists/XDScrollBar.h"
#include "platform/press.h"

// A scrolling list of cards, of any length: only those in view are drawn. At rest it needs no frames, and
// while the database is closed it stands still. Places count from 1. A card that is not in this list, because
// it was deleted a moment ago, is ignored by every call.
class XDPicker : public XDClipped, public ui::Scroller {
public:
    using Callback = std::function<void(XDPickerItem&)>;
    enum class Justify { Left, Right, Adaptive };  // of a vertical list; the last by each `stylePosition`

    struct Options {
        Box box{};
        Required<double> maxWidth, maxHeight;
        Frame style = styles::pickerDefault;
        XDPickerItem::List pickerList{};
        Justify justify = Justify::Left;
        double itemGap = 4;
        bool includeScrollBar = true;  // it shows while there is more than the window holds
        Ptr<XDScrollBar> scrollBar{};  // one that stands elsewhere
        Callback onItemSelectCallback{};
        Callback onItemReselectCallback{};  // the selected card again; without it Return there is the OK
        std::string noPickerItemsMessage{};
    };
    ~XDPicker() override;

    const XDPickerItem::List& pickerList() const { return cards_; }
    Ptr<XDPickerItem> itemAt(int index) const;  // nullptr beyond the ends

    void insertItem(Ptr<XDPickerItem>, std::optional<int> index = {});  // none: at the end
    virtual void deleteItem(XDPickerItem&);                             // also from its own buttons
    bool moveItemUp(XDPickerItem& card) { return swap(card, -1); }      // false, with a sound, at the end
    bool moveItemDown(XDPickerItem& card) { return swap(card, 1); }
    void sortItems(const std::function<bool(const XDPickerItem&, const XDPickerItem&)>& comesBefore);

    void selectItem(XDPickerItem&);  // as a tap does
    void clearSelection();           // without a callback
    Ptr<XDPickerItem> selectedItem() const { return selected_; }

    void scrollToItem(const XDPickerItem&);
    void scrollToItemIfNotVisible(const XDPickerItem&);
    void jumpToItem(const XDPickerItem&);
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

    // After a tap on it. They call back; an override calls these.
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
    std::weak_ptr<XDPickerItem> jumpedTo_;  // keeps its place until the cards around it have their heights

    Ptr<ui::Group> cardLayer_;
    ui::NodeRef background_, catcher_, message_;
    Timer frames_{};
    bool isSuspended_ = false, wasShown_ = false, hasChanged_ = true;
    bool isRendering_ = false;
    double drawnOffset_ = 0;  // in the last frame
};
