#pragma once

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/buttons/XDToggleButton.h"
#include "base/tr.h"

// A labelled value within a width, "Distance: 70 m", with a button at the left if it can be changed.
class XDKeywordValue : public XD {
public:
    static constexpr ui::Color plainValueColor = "VERY_DARK_ORANGE";

    struct ButtonOptions {
        Required<std::string> buttonName;
        Required<ReleaseAction> callback;
        XDButton::Overrides overrides{};
    };
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<std::string> keywordText;
        TextArgument valueText = std::nullopt;
        double fontSize = 12;
        bool isMultiLine = false;  // the value wraps under the keyword, else it is squeezed in beside it
        std::optional<ButtonOptions> buttonOptions{};
        std::optional<XDToggleButton::Options> toggleOptions{};  // with `isMultiLine`: in place of a button
        ui::Paint valueTextColor = plainValueColor;
    };
    explicit XDKeywordValue(const Options&);

    void setValue(const TextArgument&);       // a text, a number or nothing
    void setDescription(const std::string&);  // the whole keyword: no colon is added
    void setValueColor(ui::Paint color = plainValueColor) { value_->fill(color); }

private:
    void updatePositions(bool animate) override;

    bool isMultiLine_;
    double fontSize_;
    double buttonWidth_ = 0;
    Ptr<ui::Text> descriptor_, value_;
};
