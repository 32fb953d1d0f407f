/*
 * Turns panels into tabs of a strip. The strip holds the selection and shows or hides a panel
 * through the two closures that its tab carries, so the bar itself keeps no record of what is
 * selected. The strip is made first, since each tab goes into it.
 */
#include "XDCommon/tabs/XDTabBar.h"

#include "XDCommon/tabs/TabStrip.h"
#include "XDCommon/tabs/tabLook.h"
#include "base/Error.h"

XDTabBar::XDTabBar(const Options& options) : XD(options.box), size_{options.maxWidth, tabHeight} {
    strip_ =
        appendItem<TabStrip>({.maxWidth = size_.w, .remembered = selectedTabOf(options.uniqueNameForTabBar)});
    const double shelf = size_.h - 1;
    add(ui::line({.points = {{0, shelf}, {size_.w, shelf}}, .line = "ORANGE", .lineWidth = 2}));
    for (const auto& panel : options.tapPanels) appendTab(panel);
    // Follows the loop, as only a tab that is already in the strip can be found again. It is
    // silent because nobody tapped.
    strip_->selectRemembered(TabStrip::Click::Silent);
}

void XDTabBar::appendTab(const Ptr<XDTabPanel>& panel) {
    if (strip_->hasTab(panel->getId()))
        throw Error("XDTabBar already has a tab by the id: " + panel->getId());
    TabStrip::Tab tab{.id = panel->getId(),
                      .title = panel->getName(),
                      .show = [panel] { panel->show(); },
                      .hide = [panel] { panel->hide(); }};
    // A panel without an icon path leaves the tab's icon at its default.
    if (const std::string path = panel->getIconPath(); !path.empty())
        tab.icon = {.iconPath = path,
                    .tapStringBuilderCallback = [panel] { return panel->getIconTapString(); }};
    strip_->appendTab(std::move(tab));
}

void XDTabBar::selectTab(const std::string& tabId, bool skipSound) {
    strip_->select(tabId, skipSound ? TabStrip::Click::Silent : TabStrip::Click::Heard);
}

// Needs a selected tab, hence the rule that the options hold at least one panel.
const std::string& XDTabBar::getSelectedTabId() const {
    return *strip_->selectedId();
}
