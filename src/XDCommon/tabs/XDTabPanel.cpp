/*
 * Makes a panel visible and builds its content at the first showing.
 */
#include "XDCommon/tabs/XDTabPanel.h"

XDTabPanel::XDTabPanel(const Options& options)
    : XD(Box{.id = options.id, .maxWidth = *options.maxWidth, .maxHeight = *options.maxHeight}),
      title_(options.name) {}

void XDTabPanel::show() {
    visible(true);
    // The flag is set before render runs, so a show from within render doesn't build the page
    // twice.
    if (!std::exchange(wasRendered_, true)) render();
}
