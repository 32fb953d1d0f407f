#pragma once

#include <any>

#include "XDCommon/XD.h"
#include "XDCommon/styles.h"

class Shield;
class XDPicker;

// A card of a list. Out of view, it draws nothing and only remembers its state. In view, it gets its
// background at once and its content within a few frames. When it leaves, the list removes what it has drawn.
//
//     class BowCard final : public XDPickerItem {
//         void render() override { name_ = renderGroup().appendItem<XDText>({.x = 7, .y = 4}); }
//         void updateValues() override { name_->setText(bow_->name); }
//         void _assertionsForSelected() override { selectionGroup().appendItem<XDisplayActionTray>({…}); }
class XDPickerItem : public XD {
public:
    using List = std::vector<Ptr<XDPickerItem>>;
    enum class State { Unrendered, Prerendered, Rendered };

    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<CardStyle> style;
        std::optional<CardStyle> styleWarning{};
        bool showHighlight = false;
        Position stylePosition = Position::Comply;  // only a list with `Justify::Adaptive` reads it
    };
    explicit XDPickerItem(Options);
    ~XDPickerItem() override;

    double maxWidth() const { return options_.maxWidth; }
    double maxHeight() const { return options_.maxHeight; }
    ui::Size measure() const override { return {maxWidth(), maxHeight()}; }
    XDPicker* myPicker() const { return picker_; }    // nullptr: not yet in a list, or deleted
    int pickerIndex() const { return pickerIndex_; }  // from 1
    State state() const { return state_; }
    bool isSelected() const { return isSelected_; }

    // The card keeps these while it is out of view.
    void warning() { setWarning(true); }  // needs a `styleWarning`
    void unwarning() { setWarning(false); }
    void shield() { setCover(true, isBusy_); }
    void unshield() { setCover(false, isBusy_); }
    void busy() { setCover(true, true); }
    void unbusy() { setCover(false, false); }
    void addHighlight() { setHighlight(true); }
    void clearHighlight() { setHighlight(false); }

    void refresh(bool skipRecurseUp = false);  // also the cards that it is a child of
    void refreshSubPickers();

    // Child cards stand in the same list, right after their parent, and are deleted with it.
    virtual void expand() {}
    virtual void unexpand() {}
    void showSubPickers(const List&);
    void addSubPicker(const Ptr<XDPickerItem>&);  // after the others
    virtual void removeSubPicker(XDPickerItem&);
    void hideSubPickers();
    bool isOpen() const { return isOpen_; }  // it shows its children, even if it has none
    const List& subPickers() const { return subPickers_; }
    XDPickerItem* parentPicker() const { return parentPicker_; }

    bool canHaveChildren = false;
    std::any dataItem;  // that it stands for, in a list over data objects

protected:
    // They are called in this order. Only an override of `_buildBackground` must call the base's.
    virtual void _buildBackground();
    virtual std::string preTitle() const { return {}; }  // shown until the content is there
    virtual void render() {}
    virtual void updateValues() {}
    virtual void renderComplete() { fadeIn(200); }
    virtual void _assertionsForSelected() {}
    virtual void _deassertionsForSelected() {}
    virtual void derender() {}

    // Only while the card is rendered.
    XD& renderGroup() const;
    XD& selectionGroup() const;  // over the content; emptied when the card is unselected
    void fadeIn(double ms, double alpha = 1);
    void setContentAlpha(double);  // ends a fade

    void _onSizeChange(ui::Size);  // the cards after it make room
    void removed() override;       // it leaves its list; an override calls this one

private:
    friend class XDPicker;

    bool pressed(const ui::Key&);
    void preRender();
    void metaRender();
    void unrender();
    void finishFade();
    void setSelected(bool);
    void setWarning(bool);
    void setHighlight(bool);
    void setCover(bool isShielded, bool isBusy);
    void paintBackground();
    int lastIndexOfFamily() const;

    Options options_;
    State state_ = State::Unrendered;
    bool isSelected_ = false, isWarning_ = false, isShielded_ = false, isBusy_ = false, isOpen_ = false;
    bool showsSelection_ = false, hearsKeys_ = false;

    XDPicker* picker_ = nullptr;
    int pickerIndex_ = 0;
    XDPickerItem* parentPicker_ = nullptr;
    List subPickers_;

    ui::NodeRef background_, highlight_, preTitle_;
    Ptr<XD> renderGroup_, selectionGroup_;
    Ptr<Shield> shield_;
    Timer fade_{};
    double contentAlpha_ = 1;  // at the end of the fade
};
