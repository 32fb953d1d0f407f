#pragma once

#include <functional>

#include "display/items/XDisplayItemText.h"
#include "display/layouts/XDisplayLayoutVertical.h"

// A framed heading that opens and closes at a tap. Its owner then shows or hides what belongs under it.
class XDisplayItemHeading : public XDisplayLayoutVertical {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<std::string> title, iconPath;
        Required<bool> isSelected;                                // open
        std::function<void()> onSelectionChange{};                // without it taps do nothing
        std::function<std::string()> tapStringBuilderCallback{};  // what its icon says
        BorderBox borderBox{.backgroundColor = "ORANGE_LIGHT", .borderColor = "GRAY_DARK", .borderSize = 2};
    };
    explicit XDisplayItemHeading(const Options&);

    bool isSelected() const { return iconOpen_->visible(); }
    void select() { setSelected(true); }
    void unselect() { setSelected(false); }

    // An empty text takes no room. At first both are empty.
    void setSplainationText(const std::string& = {}, ui::Color = {});
    void setRightText(const std::string& = {});

private:
    void appendTopLine(const Options&);
    void showMark(bool isOpen);
    void setSelected(bool);

    std::function<void()> onSelectionChange_;
    ui::NodeRef iconClosed_, iconOpen_;
    Ptr<XDisplayItemText> rightText_, splaination_;
};
