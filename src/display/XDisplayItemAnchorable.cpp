/*
 * Recurses into nested anchorable items and anchors bare nodes; components of other types are
 * passed over.
 */
#include "display/XDisplayItemAnchorable.h"

void XDisplayItemAnchorable::setAnchor(ui::Anchor anchor) {
    for (const Item& item : items()) {
        if (auto* const inner = dynamic_cast<XDisplayItemAnchorable*>(item.component))
            inner->setAnchor(anchor);
        else if (!item.component)
            item.node->anchor(anchor);
    }
    changed();
}
