#include "sharing/backup/LoginBar.h"

#include "app/look/appColors.h"
#include "app/look/covers.h"
#include "platform/screen.h"
#include "platform/shapes.h"
#include "platform/sys.h"

LoginBar::LoginBar(Options)
    : XDBlocking({.alpha = .8, .exitOnBackgroundTouch = false, .onCloseCallback = [] {}}) {
    constexpr double height = 56;
    const ui::Area screen = ui::screen();
    add(ui::box({.at = {screen.left, screen.top, ui::TopLeft},
                 .size = {screen.width, height},
                 .fill = appColors::popupGradient}));
}

void LoginBar::removed() {
    sys::closeWeb();
}
