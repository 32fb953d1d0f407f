/*
 * Pictures three tabs of the about screen, each at its top and again after scrolling down, with no
 * services and with two different sets of them.
 */
#include "gallery/Sheet.h"
#include "menu/about/XDWidgetAbout.h"
#include "menu/about/gotoAbout.h"

namespace {

void showTabs(Sheet& sheet) {
    gotoAbout(nav().showing());
    // Where there is no contact tab, the backup tab is pictured as the third.
    const bool hasContact = sheet.find(tr("sceneVQContact")).has_value();
    for (const char* tab : {"latest", "about", hasContact ? "sceneVQContact" : "backup_tab"}) {
        sheet.tap(tr(tab));
        sheet.settle();
        sheet.snap(tab);
        sheet.wheel({160, 300}, 5000);
        sheet.settle();
        sheet.snap(tab + std::string("-end"));
    }
}
const Page about("about", showTabs);
const Page aboutWithAddresses("aboutWithAddresses", showTabs, 480, allServices);

const Page aboutWithTranslators("aboutWithTranslators", showTabs, 480, examples);

}  // namespace
