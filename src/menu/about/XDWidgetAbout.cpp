/*
 * Shows three tabs above one shared area and builds a tab's page only when it is first chosen.
 * Each tab has a panel of its own below the strip, which its callbacks fill, reveal and hide. The
 * strip keeps the last choice in a setting.
 */
#include "menu/about/XDWidgetAbout.h"

#include "XDCommon/tabs/TabStrip.h"
#include "XDCommon/tabs/tabLook.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "menu/about/panels.h"
#include "platform/shapes.h"

namespace {

struct Tab {
    const char *id, *titleKey;
    ui::NodeRef (*create)(ui::Size);
};

}  // namespace

const Setting<std::string> XDWidgetAbout::lastAboutTabSelected{"lastAboutTabSelected"};

XDWidgetAbout::XDWidgetAbout(const Options& options) {
    const ui::Size page{options.maxWidth, options.maxHeight - tabHeight};
    const auto strip =
        appendItem<TabStrip>({.maxWidth = page.w, .remembered = lastAboutTabSelected, .sound = "tabButton"});
    // Without an address, the last tab has the backup alone.
    const bool hasContact = !buildSettings().gSupportEmailAddress.empty();
    const Tab tabs[] = {{latest, "latest", menu::createLatestPanelHTML},
                        {about, "about", menu::createAboutPanel},
                        {contact, hasContact ? "sceneVQContact" : "backup_tab", menu::createContactPanel}};
    for (const Tab& tab : tabs) {
        const auto panel = appendItem<XD>({}, {.y = tabHeight});
        // Runs long after the constructor, so it copies the size and the function. A panel with
        // children has been shown before and keeps its page.
        const auto show = [panel = panel.get(), create = tab.create, page] {
            if (panel->children().empty()) panel->add(create(page));
            panel->visible(true);
        };
        strip->appendTab(
            {.id = tab.id, .title = tr(tab.titleKey), .show = show, .hide = [panel = panel.get()] {
                 panel->visible(false);
             }});
    }
    const double shelf = tabHeight - 1;
    add(ui::line({.points = {{0, shelf}, {page.w, shelf}}, .line = "ORANGE", .lineWidth = 2}));
    // Comes after the loop, as the remembered tab must exist to be selected.
    strip->selectRemembered(TabStrip::Click::Silent);
}
