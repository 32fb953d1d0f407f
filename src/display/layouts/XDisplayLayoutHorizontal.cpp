/*
 * Sets up a row that packs its items from the start, in groups or spread out. The base class
 * places the items; updatePositions then centres them if asked and works out the size from the
 * lengths it got back.
 */
#include "display/layouts/XDisplayLayoutHorizontal.h"

#include "base/Error.h"

using toolkit::Pack;

namespace {

// Indexed by Style, so the order must follow that enum: leftRightGroups is 1 and gives
// Pack::Groups.
constexpr Pack packOfStyle[] = {Pack::Start, Pack::Groups, Pack::Spread};

}  // namespace

XDisplayLayoutHorizontal::XDisplayLayoutHorizontal(const Options& options)
    : FlowLayout({options.box.withWidth(options.maxWidth), options.borderBox.frame()},
                 {Direction::Row, packOfStyle[options.style], options.xItemGap, Family::Display}),
      alignment_(options.alignmentVertically) {
    if (options.style != minHorizontal && !box().maxWidth)
        throw Error(
            std::string("'maxWidth' is a required option to XDisplayLayoutHorizontal when style is: ") +
            (options.style == leftRightGroups ? "leftRightGroups" : "distributeHorizontal"));
}

void XDisplayLayoutHorizontal::updatePositions(bool animate) {
    const Content content = placeItems(animate);
    if (alignment_ == automatic) alignInRow(content, .5);
    const double line = padding().left + content.length + content.count * arrangement().gap;
    const double height = padding().top + content.breadth + padding().bottom;
    // With a pack other than Start there is a maxWidth here, because the constructor throws
    // without one.
    fit({arrangement().pack == Pack::Start ? line : *box().maxWidth, height},
        {box().maxWidth.value_or(padding().left + content.length + padding().right), height}, animate);
}
