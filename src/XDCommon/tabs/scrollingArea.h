/*
 * Makes scroll views of one look for a given rectangle. The framed kind puts a box of the same
 * place and size into the parent and then the plain scroll view after it.
 */
#pragma once

#include "app/look/appColors.h"
#include "platform/widgets.h"

// A scroll view in the app's colours.
inline std::shared_ptr<ui::ScrollView> scrollingArea(ui::Rect area) {
    return ui::scrollView({.at = {area.x, area.y, ui::TopLeft},
                           .size = {area.w, area.h},
                           .background = appColors::SCROLLVIEW_BACKGROUND,
                           .bar = appColors::SCROLLVIEW_SCROLLBAR,
                           .barStays = true});
}

// The same in the dark frame that dialogs have.
inline std::shared_ptr<ui::ScrollView> addFramedScrollingArea(ui::Group& parent, ui::Rect area) {
    // The fill is transparent, so the box gives just the outline, and the background comes from
    // the scroll view.
    parent.add(ui::box({.at = {area.x, area.y, ui::TopLeft},
                        .size = {area.w, area.h},
                        .fill = "TRANSPARENT",
                        .line = "GRAY_DARK",
                        .lineWidth = 3}));
    // The parent has the scroll view already; it is returned for the caller to fill.
    return parent.add(scrollingArea(area));
}
