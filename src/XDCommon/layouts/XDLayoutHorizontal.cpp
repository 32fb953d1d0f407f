#include "XDCommon/layouts/XDLayoutHorizontal.h"

#include "base/Error.h"

using toolkit::Pack;

namespace {

constexpr struct {
    Pack pack;
    const char* name;
} rowStyles[] = {
    {Pack::Start, "leftJustify"},
    {Pack::End, "rightJustify"},
    {Pack::Groups, "leftRightGroups"},
    {Pack::Spread, "distributeHorizontal"},
};

}  // namespace

XDLayoutHorizontal::XDLayoutHorizontal(Options options)
    : FlowLayout({options.box.withWidth(options.maxWidth), options.frameStyle},
                 {Direction::Row, rowStyles[options.layoutStyle].pack, options.xItemGap}),
      alignment_(options.alignmentVertically) {
    if (options.layoutStyle != leftJustify && !box().maxWidth)
        throw Error(std::string("'maxWidth' is a required option to XDLayoutHorizontal when style is: ") +
                    rowStyles[options.layoutStyle].name);
}

void XDLayoutHorizontal::updatePositions(bool animate) {
    const Content content = placeItems(animate);
    if (alignment_ == automatic)
        alignInRow(content, position() == Position::Top || position() == Position::Bottom ? 0 : .5);
    const double height = padding().top + content.breadth + padding().bottom;
    const double around = padding().left + content.length + content.gaps + padding().right;
    fit({widthOf(content), height}, {box().maxWidth.value_or(around), height}, animate);
}

// A justified row counts a gap after its last item, in place of the padding there.
double XDLayoutHorizontal::widthOf(const Content& content) const {
    const double line = content.length + content.count * arrangement().gap;
    if (arrangement().pack == Pack::Start) return padding().left + line;
    return arrangement().pack == Pack::End ? padding().right + line : *box().maxWidth;
}
