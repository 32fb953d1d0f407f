#pragma once

#include "XDCommon/texts/XDText.h"

// The label of the display family. In the bottom group of a column it hangs on its bottom edge.
class XDisplayItemText : public XDText {
public:
    using XDText::XDText;

private:
    void appended() override {
        if (position() == Position::Bottom) hangOnBottomEdge();
    }
};
