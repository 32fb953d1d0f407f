/*
 * Sets up a scrolling area with a column inside it, under a fixed orange line.
 */
#include "XDCommon/tabs/XDScrollView.h"

#include "XDCommon/tabs/scrollingArea.h"

XDScrollView::XDScrollView(const Options& options)
    : XD(options.box), size_{options.maxWidth, options.maxHeight} {
    const double border = options.borderSize;
    // The area keeps clear of the border: with a border of 2, a view of 200 by 300 scrolls within
    // 196 by 295.
    const auto area = add(scrollingArea({border, border, size_.w - 2 * border, size_.h - (2 * border + 1)}));
    add(ui::line({.points = {{0, 0}, {size_.w, 0}}, .line = "ORANGE", .lineWidth = 2}));
    // The column goes into the area's content and not into the view, so its items scroll while the
    // line stays.
    column_ = area->content().add<XDLayoutVertical>({.maxWidth = size_.w,
                                                     .frameStyle = styles::scrollViewInternal,
                                                     .yItemGap = 6,
                                                     .alignmentHorizontally = XDLayoutVertical::justifyLeft});
}
