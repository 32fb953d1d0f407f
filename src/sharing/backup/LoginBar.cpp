/*
 * Lays a bar across the top of the screen during the login, and keeps the app from exiting on a
 * suspend for as long as its scope lasts. Removing the bar also closes the web page.
 */
#include "sharing/backup/LoginBar.h"

#include "app/LifeCycle.h"
#include "app/look/appColors.h"
#include "app/look/covers.h"
#include "platform/screen.h"
#include "platform/shapes.h"
#include "platform/sys.h"

backup::LoginBar::LoginBar(Options)
    : XDBlocking({.alpha = .8, .exitOnBackgroundTouch = false, .onCloseCallback = [] {}}) {
    constexpr double height = 56;
    scope_.keep(lifeCycle().gDontExitOnMenuSuspend());  // the archer may go and look for a password
    const ui::Area screen = ui::screen();
    add(ui::box({.at = {screen.left, screen.top, ui::TopLeft},
                 .size = {screen.width, height},
                 .fill = appColors::popupGradient}));
}

void backup::LoginBar::removed() {
    sys::closeWeb();
}
