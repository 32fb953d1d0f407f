#pragma once

#include "XDCommon/lists/XDPickerVertical.h"

// The list of most screens: cards on the bare paper, which scroll away under an orange line.
class XDPickerVerticalCards : public XDPickerVertical {
public:
    explicit XDPickerVerticalCards(Options, bool includeLine = true);  // ignores `Options::style`
};
