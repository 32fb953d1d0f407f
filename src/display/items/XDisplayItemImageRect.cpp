/*
 * Makes one image node of the given size and keeps it, so that it can be tinted later.
 */
#include "display/items/XDisplayItemImageRect.h"

#include "platform/shapes.h"

XDisplayItemImageRect::XDisplayItemImageRect(const Options& options) : XDisplayItemAnchorable(options.box) {
    image_ =
        appendItem(ui::image({.file = {options.imagePath}, .size = ui::Size{options.width, options.height}}));
}
