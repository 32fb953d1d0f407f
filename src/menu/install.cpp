/*
 * Registers the nameplate painter, then provides the menu, academy and sponsor screens to the
 * navigation.
 */
#include "menu/install.h"

#include "app/Navigation.h"
#include "menu/SceneMenu.h"
#include "menu/academy/SceneAcademy.h"
#include "menu/sponsors/XDWidgetSponsors.h"
#include "menu/sponsors/sponsorPictures.h"

void menu::install() {
    installNameplates();
    nav().provide<SceneMenu>();
    nav().provide<SceneAcademy>();
    nav().provide<XDWidgetSponsors>();
}
