/*
 * Registers the HTML view and the account overlay with the app's navigation.
 */
#include "cloud/install.h"

#include "app/Navigation.h"
#include "cloud/screens/OverlayCloudAccount.h"
#include "cloud/screens/OverlayHTMLView.h"

void cloud::install() {
    nav().provide<OverlayHTMLView>();
    nav().provide<OverlayCloudAccount>();
}
