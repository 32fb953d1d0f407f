#pragma once

#include "XDCommon/lists/XDPickerItem.h"

// A remark among the cards of a list. It is as high as its texts.
class XDPickerItemTitleAndText final : public XDPickerItem {
public:
    struct Options {
        XDPickerItem::Options card;
        Required<std::string> title, text;
    };
    explicit XDPickerItemTitleAndText(Options);

private:
    void render() override;
    void renderComplete() override { fadeIn(500); }

    std::string title_, text_;
};
