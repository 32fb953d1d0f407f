#pragma once

#include "XDCommon/XD.h"
#include "platform/widgets.h"

// A check box with its title, and perhaps an icon before both and a line under the title.
class XDCheckbox final : public XD {
public:
    struct Options {
        Box box{};
        std::optional<double> maxWidth{};  // none: that of the screen
        Required<std::string> title;
        std::string subtitle{};  // the title then has one line
        bool isChecked = false;
        std::function<void()> stateChangeCallback{};  // after a press; `isOn()` has the new state
        std::string icon{};
        bool isLocked = false;  // a press springs back to `isChecked`
        std::string isLockedWarning{};
    };
    explicit XDCheckbox(const Options&);

    // Neither calls back.
    void select() { cbox_->on(true); }
    void unselect() { cbox_->on(false); }
    bool isOn() const { return cbox_->on(); }

    void setSubtitle(const std::string&);  // the row must have been made with one; "" hides it
    void setTextAlpha(double);             // fades the title to this alpha

private:
    void snapBack(bool isChecked, const std::string& warning);

    Ptr<ui::Switch> cbox_;
    Ptr<ui::Text> title_, subtitle_;
    double titleWidth_;
    Timer textFade_{};
};
