#pragma once

#include "XDCommon/texts/XDText.h"
#include "base/tr.h"
#include "display/XDisplayItem.h"

// A fact: "Distance: 70 m". If its box has a `maxWidth`, a long value is wrapped; else it stands in one line
// of any width.
class XDisplayDescriptorAndValue : public XDisplayItem {
public:
    struct Options {
        Box box{};
        std::string keywordText{};
        TextArgument valueText = std::nullopt;
        double fontSize = 16;
        ui::Paint valueTextColor = "VERY_DARK_ORANGE";
    };
    explicit XDisplayDescriptorAndValue(const Options&);

    void setValue(const TextArgument& value) { value_->setText(value.text); }  // a text, a number or nothing

private:
    Ptr<XDText> value_;
};
