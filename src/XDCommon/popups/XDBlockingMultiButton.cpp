/*
 * Places a row of buttons near a given point and keeps it on the screen.
 */
#include "XDCommon/popups/XDBlockingMultiButton.h"

#include <algorithm>

#include "platform/screen.h"

XDBlockingMultiButton::XDBlockingMultiButton(const Options& options) : XDBlocking(options.blocking) {
    constexpr double margin = 4, usualEdge = 32;
    XDMultiButton::Options opaque = options.row;
    opaque.frameStyle.fill.alpha = 1;  // or text beneath would shine through the captions
    const auto row = appendItem<XDMultiButton>(opaque);
    const ui::Size size = row->size();
    const ui::Area screen = ui::screen();
    const ui::Point under = options.under;

    // On a screen from 0 to 320, a row of 200 under x = 300 would start at 200; the limit moves it
    // to 116.
    const double x = std::min(under.x - size.w / 2, screen.left + screen.width - margin - size.w);
    const double y = under.y + .75 * options.row.buttonSize.value_or(usualEdge);
    // The left margin is applied last, so it wins if the row is wider than the screen.
    row->moveTo(std::max(x, screen.left + margin), std::min(y, screen.top + screen.height - size.h));
}

ui::Point topCentreOf(const ui::Node& pressed) {
    const ui::Rect bounds = pressed.stageBounds();
    return {bounds.x + bounds.w / 2, bounds.y};
}
