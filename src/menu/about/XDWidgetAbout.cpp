#include "menu/about/XDWidgetAbout.h"

#include "XDCommon/tabs/TabStrip.h"
#include "XDCommon/tabs/tabLook.h"
#include "base/tr.h"
#include "menu/about/panels.h"
#include "platform/shapes.h"

namespace {

struct Tab {
    const char *id, *titleKey;
    ui::NodeRef (*create)(ui::Size);
};
constexpr Tab tabs[] = {{XDWidgetAbout::latest, "latest", menu::createLatestPanelHTML},
                        {XDWidgetAbout::about, "about", menu::createAboutPanel},
                        {XDWidgetAbout::contact, "sceneVQContact", menu::createContactPanel}};

}  // namespace

const Setting<std::string> XDWidgetAbout::lastAboutTabSelected{"lastAboutTabSelected"};

XDWidgetAbout::XDWidgetAbout(const Options& options) {
    const ui::Size page{options.maxWidth, options.maxHeight - tabHeight};
    const auto strip =
        appendItem<TabStrip>({.maxWidth = page.w, .remembered = lastAboutTabSelected, .sound = "tabButton"});
    for (const Tab& tab : tabs) {
        const auto panel = appendItem<XD>({}, {.y = tabHeight});
        const auto show = [panel = panel.get(), &tab, page] {
            if (panel->children().empty()) panel->add(tab.create(page));
            panel->visible(true);
        };
        strip->appendTab(
            {.id = tab.id, .title = tr(tab.titleKey), .show = show, .hide = [panel = panel.get()] {
                 panel->visible(false);
             }});
    }
    const double shelf = tabHeight - 1;
    add(ui::line({.points = {{0, shelf}, {page.w, shelf}}, .line = "ORANGE", .lineWidth = 2}));
    strip->selectRemembered(TabStrip::Click::Silent);
}
