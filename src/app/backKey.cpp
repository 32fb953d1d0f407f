/*
 * Routes the back key, and the debug icon that stands in for it, through one check before
 * `Navigation` hears of them. It also decides whether the window may close while there is unsaved
 * work. Both handlers are set on `ui::events()` by `installBackKey`.
 */
#include "app/backKey.h"

#include "app/Messages.h"
#include "app/Navigation.h"
#include "app/UtilsSplashScreen.h"
#include "app/phone.h"
#include "app/switches.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "platform/events.h"
#include "platform/press.h"
#include "platform/screen.h"

namespace {

// The key does nothing while the whole screen is covered.
void goBack(Navigation::WayOut wayOut) {
    // Without an open database, under the splash screen or while messages are recovering, the key
    // is dropped and not kept for later.
    if (db().isOpen() && !splash().isShown() && !messages().isRecovering())
        nav().handleBackKeyReleased(wayOut);
}

void addIcon() {
    constexpr double side = 20;
    constexpr char arrowLeft[] = "\uF04D";
    const ui::Area screen = ui::screen();
    const auto icon = ui::group({.x = screen.left + side / 2, .y = screen.top + side / 2});
    icon->name = "BACK_KEY";
    icon->add(ui::box({.size = {side, side}, .corner = 3, .fill = {"BLACK", .6}}));
    icon->add(ui::text({.text = arrowLeft, .font = "icons", .fontSize = 16, .color = "WHITE"}));
    // The icon leaves the app from the last scene, as any key but Escape does.
    ui::onRelease(*icon, [] { goBack(Navigation::WayOut::LeavesApp); });
    ui::layer(ui::Layer::Toast).insert(icon);
}

}  // namespace

void installBackKey() {
    // Only the release acts, so one press goes back once. The press returns true as well, as do
    // the calls that `goBack` drops.
    ui::events().key = [](const std::string& key, bool released) {
        // Escape does not leave the app, as it is easily pressed once too often on the way back.
        if (released)
            goBack(key == "escape" ? Navigation::WayOut::EndsOnMenu : Navigation::WayOut::LeavesApp);
        return true;
    };
    // The question is answered only later, so closing is refused for now, and a yes calls
    // `ui::quit` itself.
    ui::events().mayClose = [] {
        if (!nav().hasUnsavedWork()) return true;
        confirm(appScope(), tr("dropNote"), ui::quit);
        return false;
    };
    if (gIsSimulator() && gShowDebugging()) addIcon();
}
