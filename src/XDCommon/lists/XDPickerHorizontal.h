#pragma once

#include "XDCommon/lists/XDPicker.h"

// Cards from left to right.
class XDPickerHorizontal : public XDPicker {
public:
    explicit XDPickerHorizontal(Options options)
        : XDPicker(std::move(options), toolkit::ScrollAxis::Horizontal) {}
};
