#include "XDCommon/layouts/XDLayoutVertical.h"

#include <algorithm>

#include "base/Error.h"

using toolkit::Pack;

XDLayoutVertical::XDLayoutVertical(Options options)
    : FlowLayout({options.box.withWidth(*options.maxWidth), options.frameStyle},
                 {Direction::Column, options.layoutStyle == minVertical ? Pack::Start : Pack::Groups,
                  options.yItemGap}),
      alignment_(options.alignmentHorizontally) {
    if (options.layoutStyle == topBottomGroups && !box().maxHeight)
        throw Error("'maxHeight' is a required option to XDLayoutVertical when style is: topBottomGroups");
}

void XDLayoutVertical::updatePositions(bool animate) {
    const ui::Size size{*box().maxWidth, heightOf(placeItems(animate))};
    if (alignment_ != manual)
        for (const Item& item : items()) item.node->set(ui::Prop::X, xOf(item));
    if (box().squeeze && box().maxHeight)
        set(ui::Prop::YScale, size.h > *box().maxHeight ? *box().maxHeight / size.h : 1);
    fit(size, size, animate);
}

double XDLayoutVertical::heightOf(const Content& content) const {
    if (arrangement().pack == Pack::Start)
        return padding().top + content.length + content.gaps + padding().bottom;
    const double floor = *box().maxHeight - padding().bottom;
    return std::max(padding().top + content.nearGroup, floor) + std::max(content.farGroup - floor, 0.);
}

double XDLayoutVertical::xOf(const Item& item) const {
    if (alignment_ == justifyLeft) return padding().left + item.slot.xInset;
    const double free = availableContentWidth() - item.measure().w;
    return padding().left + (alignment_ == center ? free / 2 : free);
}
