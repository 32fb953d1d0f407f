#pragma once

#include "XDCommon/lists/XDPicker.h"

// Cards from top to bottom.
class XDPickerVertical : public XDPicker {
public:
    explicit XDPickerVertical(Options options)
        : XDPicker(std::move(options), toolkit::ScrollAxis::Vertical) {}
};
