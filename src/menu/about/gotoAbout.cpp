/*
 * Opens the about popup, either at once or by itself 1.5 seconds after a call. The second way
 * counts its openings in a setting whose key holds the app version, so a new version starts from
 * 0.
 */
#include "menu/about/gotoAbout.h"

#include "app/Navigation.h"
#include "display/popups/XDBlockingPopup.h"
#include "menu/about/XDWidgetAbout.h"

void gotoAbout(Scope& owner) {
    const auto content = [](double width, double height) {
        return std::make_shared<XDWidgetAbout>(
            XDWidgetAbout::Options{.maxWidth = width, .maxHeight = height});
    };
    nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                         .titleImage = "titles/qelArcher.png",
                                         .contentBuilder = content,
                                         .dontExitOnMenuSuspend = true});
}

void showAboutOfNewVersion(Scope& owner) {
    if (showAboutFor.get() >= 1) return;
    owner.after(1500, [&owner] {
        // Tested after the wait, and before the count goes up, so a skipped opening is not
        // counted.
        if (nav().isPopupOpen() || !nav().currentOverlay().empty()) return;
        XDWidgetAbout::lastAboutTabSelected.set(XDWidgetAbout::latest);
        showAboutFor.set(showAboutFor.get() + 1);
        gotoAbout(owner);
    });
}
