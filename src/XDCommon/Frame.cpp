/*
 * Turns the values of a frame into one platform box with its fill and line, and corners of 3 if it
 * is rounded.
 */
#include "XDCommon/Frame.h"

#include "platform/shapes.h"

ui::Paint Frame::linePaint() const {
    return {line.color, line.alpha};
}

ui::NodeRef Frame::box(ui::Size size) const {
    return ui::box({.at = {0, 0, ui::TopLeft},
                    .size = size,
                    .corner = isRounded ? 3. : 0.,
                    .fill = {fill.color, fill.alpha},
                    .line = linePaint(),
                    .lineWidth = line.width});
}
