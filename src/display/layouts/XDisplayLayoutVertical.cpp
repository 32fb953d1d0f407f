/*
 * Sets up a column of given width, packed from the start or in groups. The base class places the
 * items, then updatePositions sets their x unless the alignment is manual, and takes the height
 * from the content.
 */
#include "display/layouts/XDisplayLayoutVertical.h"

#include "base/Error.h"

using toolkit::Pack;

XDisplayLayoutVertical::XDisplayLayoutVertical(const Options& options)
    : FlowLayout({options.box.withWidth(*options.maxWidth), options.borderBox.frame()},
                 {Direction::Column, options.style == minVertical ? Pack::Start : Pack::Groups,
                  options.yItemGap, Family::Display}),
      alignment_(options.alignmentHorizontally) {
    if (options.style == topBottomGroups && !box().maxHeight)
        throw Error(
            "'maxHeight' is a required option to XDisplayLayoutVertical when style is: topBottomGroups");
}

ui::Size XDisplayLayoutVertical::measure() const {
    // Throws rather than give a size, so a column with groups must not stand where it gets
    // measured.
    if (arrangement().pack == Pack::Groups)
        throw Error("Unknown LayoutVertical encountered TOP_BOTTOM_GROUPS");
    return FlowLayout::measure();
}

void XDisplayLayoutVertical::updatePositions(bool animate) {
    const Content content = placeItems(animate);
    if (alignment_ != manual)
        for (const Item& item : items()) item.node->set(ui::Prop::X, xOf(item));
    const double width = *box().maxWidth;
    const double height = padding().top + content.length + content.gaps + padding().bottom;
    fit({width + padding().left + padding().right, height}, {width, height}, animate);
}

double XDisplayLayoutVertical::xOf(const Item& item) const {
    // Paddings and insets do not count here: an item 60 wide in a column of 200 gets an x of 70.
    if (alignment_ == center) return (*box().maxWidth - item.measure().w) / 2;
    // Only a component brings a padLeft of its own; a plain node adds 0.
    return padding().left + item.slot.xInset +
           (item.component ? item.component->box().padLeft.value_or(0) : 0);
}
