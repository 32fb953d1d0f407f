#pragma once

#include <functional>

#include "display/XDisplayItem.h"

// A picture with a label beside it; a tap on either acts.
class XDisplayLabeledButton final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<std::string> buttonPath;
        Required<std::function<void()>> actionCallback;
        double size = 50;
        std::string label{};
    };
    explicit XDisplayLabeledButton(const Options&);
};
