/*
 * Hands going back to `app::leave` as a callback, which checks again that the screen is entered
 * when it runs.
 */
#include "app/Screen.h"

#include "app/Form.h"
#include "app/Navigation.h"

using app::AnyScreen;

bool AnyScreen::handleBackKeyReleased() {
    app::leave(*view, [this] { doGoBack(); });
    return true;
}

void AnyScreen::doGoBack() {
    if (!hasEntered()) return;
    const ui::Scene* overlay = ui::scenes().overlay();
    if (overlay && overlay->view == view)
        nav().hideOverlay();
    else
        nav().navBack();
}
