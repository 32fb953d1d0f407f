#include "app/Screen.h"

#include "app/Navigation.h"

using app::AnyScreen;

bool AnyScreen::handleBackKeyReleased() {
    doGoBack();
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
