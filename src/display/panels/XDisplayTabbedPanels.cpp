/*
 * Joins a strip of tabs to a stack of panels, one for each tab, inside a common frame. `appendTab`
 * makes the hidden panel and gives the strip two callbacks to show and hide it; from then on the
 * strip decides which panel is seen. The constructor appends the given tabs first and selects one
 * at the end.
 */
#include "display/panels/XDisplayTabbedPanels.h"

#include "XDCommon/tabs/TabStrip.h"
#include "XDCommon/tabs/tabLook.h"
#include "base/Error.h"
#include "base/tr.h"

namespace {

constexpr double stripHeight = tabHeight - 1;
constexpr double lineAbove = 1, lineBelow = 2;  // covered by the frame, so that nothing scrolls beneath it

}  // namespace

XDisplayTabbedPanels::XDisplayTabbedPanels(const Options& options)
    : XDisplayItem(options.box), size_{options.maxWidth, options.maxHeight} {
    strip_ = appendItem<TabStrip>({.maxWidth = size_.w, .remembered = selectedTabOf(options.reportId)});
    panels_ = appendItem<Component>({}, {.y = stripHeight + lineAbove});
    add(ui::box({.at = {0, stripHeight, ui::TopLeft},
                 .size = {size_.w, size_.h - stripHeight},
                 .fill = "TRANSPARENT",
                 .line = "GRAY_DARK",
                 .lineWidth = 3}));
    // Added after the frame, so that it covers the frame's grey upper edge.
    add(ui::line({.points = {{0, stripHeight}, {size_.w, stripHeight}}, .line = "ORANGE", .lineWidth = 2}));
    for (const TabData& tab : options.tabData) appendTab(tab);
    // The tabs must be in the strip by now, or there would be nothing to select.
    strip_->selectRemembered(TabStrip::Click::Heard);
}

void XDisplayTabbedPanels::appendTab(const TabData& data) {
    // Checked before the panel is made, so a refused tab leaves no panel behind. Two tabs may
    // share a name, but not an id.
    if (strip_->hasTab(data.id))
        throw Error("XDisplayTabbedPanels already has a tab by the name: " + data.name);
    // If the frame is 300 high, the column gets 297: it begins 1 below the frame's top and ends 2
    // above its bottom.
    const auto panel =
        panels_->appendItem<XDisplayTabPanel>({.maxWidth = size_.w,
                                               .maxHeight = size_.h - stripHeight - lineAbove - lineBelow,
                                               .yItemGap = 4,
                                               .renderCallback = data.renderCallback,
                                               .onSelectCallback = data.onSelectCallback});
    // The callbacks hold the panel itself and do not need `this`.
    TabStrip::Tab tab{.id = data.id,
                      .title = data.name,
                      .show = [panel] { panel->select(); },
                      .hide = [panel] { panel->unselect(); }};
    if (data.hasWarningIcon)
        tab.icon = {.box = {.id = "warning"},
                    .iconPath = "icons/warning.png",
                    .tapString = tr("tabbedPanels_warning")};
    strip_->appendTab(std::move(tab));
}

void XDisplayTabbedPanels::showIcon(const std::string& tabId) {
    if (!strip_->hasTab(tabId)) throw Error("We could not locate the tab with id in showIcon: " + tabId);
    strip_->showIcon(tabId, true);
}

void XDisplayTabbedPanels::hideIcon(const std::string& tabId) {
    if (!strip_->hasTab(tabId)) throw Error("We could not locate the tab with id in hideIcon: " + tabId);
    strip_->showIcon(tabId, false);
}
