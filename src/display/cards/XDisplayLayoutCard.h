#pragma once

#include "XDCommon/Shield.h"
#include "display/layouts/XDisplayLayout.h"

// The base of a card that can be selected, show a warning and be shielded from touches.
class XDisplayLayoutCard : public XDisplayLayout {
public:
    struct Options {
        Box box{};
        BorderBox borderBox{};  // its look until it is first selected, unselected or warned of
        CardStyle normalStyle = styles::older::cardDefault;
        CardStyle warningStyle = styles::older::cardWarning;  // only its border colours are used
    };
    explicit XDisplayLayoutCard(const Options&);

    virtual void render() = 0;

    bool isSelected() const { return isSelected_; }
    void select() { setSelected(true); }
    void unselect() { setSelected(false); }
    void setWarning(bool);

    void raiseNoTouchShield() { shield_.raise(*this, measure(), corner); }
    void unraiseNoTouchShield() { shield_.lower(); }
    void startSpinner() { shield_.raise(*this, measure(), corner).startSpinner(); }
    void stopSpinner() { unraiseNoTouchShield(); }

protected:
    virtual void _assertionsForSelected() = 0;
    virtual void _deassertionsForSelected() = 0;

private:
    static constexpr double corner = 3;

    void setSelected(bool);

    Options options_;
    bool isSelected_ = false, warningEnabled_ = false;
    Shield::Holder shield_;
};
