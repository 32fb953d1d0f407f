#pragma once

#include "display/XDisplayItem.h"

// Hands an anchor down to the items that it has at that moment. Until then they keep their own.
class XDisplayItemAnchorable : public XDisplayItem {
public:
    using XDisplayItem::XDisplayItem;

    void setAnchor(ui::Anchor);
};
