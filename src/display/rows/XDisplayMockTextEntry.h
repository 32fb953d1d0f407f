#pragma once

#include "display/XDisplayItem.h"
#include "platform/shapes.h"

// Looks like a text field but only shows a value. When it is tapped, its owner opens the editor. Its origin
// is the middle of its left edge.
class XDisplayMockTextEntry final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<double> rectWidth;
        std::string textValue{};
        bool isRequired = false;  // a red star follows it
        std::function<void()> tapCallback{};
    };
    explicit XDisplayMockTextEntry(const Options&);

    void setText(const std::string&);
    const std::string& getText() const { return text_; }

private:
    double textWidth_;
    std::string text_;
    Ptr<ui::Text> label_;
};
