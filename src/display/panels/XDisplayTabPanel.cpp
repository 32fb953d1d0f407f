/*
 * Hides and shows the column of a tab, and puts off filling it until the first `select`.
 */
#include "display/panels/XDisplayTabPanel.h"

#include "XDCommon/tabs/scrollingArea.h"

XDisplayTabPanel::XDisplayTabPanel(const Options& options)
    : render_(options.renderCallback), onSelect_(options.onSelectCallback) {
    visible(false);
    const auto area = add(scrollingArea({0, 0, options.maxWidth, options.maxHeight}));
    column_ = area->content().add<XDisplayLayoutVertical>(
        {.box = {.padLeft = 4, .padRight = 4, .padTop = 4, .padBottom = 4},
         .maxWidth = options.maxWidth,
         .yItemGap = options.yItemGap,
         .alignmentHorizontally = XDisplayLayoutVertical::justifyLeft});
}

void XDisplayTabPanel::select() {
    if (visible()) return;
    visible(true);
    // Emptied before the call, so that it cannot run twice. On the first selection `onSelect_`
    // follows it and finds the column filled.
    if (const auto render = std::exchange(render_, {})) render(*column_);
    if (onSelect_) onSelect_(*column_);
    column_->live();
}
