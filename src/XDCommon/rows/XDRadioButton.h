#pragma once

#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/texts/XDText.h"
#include "platform/widgets.h"

// A radio with its title; what is appended follows the title. Turning one on does not turn off the others:
// their owner does that in `stateChangeCallback`.
class XDRadioButton final : public XDLayoutHorizontal {
public:
    struct Options {
        Box box{};
        std::optional<double> maxWidth{};  // none: that of the screen
        Required<std::string> title;
        std::string subtitle{};
        bool isChecked = false;
        std::function<void()> stateChangeCallback{};  // at each press, also if it was on already
        std::string icon{};
        double fontSize = 13;
    };
    explicit XDRadioButton(const Options&);

    // Neither calls back.
    void select() { radio_->on(true); }
    void unselect() { radio_->on(false); }
    bool isOn() const { return radio_->on(); }

    void setTitle(const std::string&);
    void setSubtitle(const std::string&);

private:
    void fitTitleArea();

    Ptr<ui::Switch> radio_;
    Ptr<XDText> title_, subtitle_;
    ui::NodeRef titleArea_;
};
