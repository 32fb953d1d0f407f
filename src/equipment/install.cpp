/*
 * Passes four classes, two scenes and two widgets, to nav(), which the panel and the setup tab
 * also use for their pop-ups.
 */
#include "equipment/install.h"

#include "app/Navigation.h"
#include "equipment/panel/XDWidgetEquipment.h"
#include "equipment/setup/SceneSetupDetails.h"
#include "equipment/setup/SceneSetupInitial.h"
#include "equipment/setup/XDWidgetSetup.h"

void equipment::install() {
    nav().provide<XDWidgetEquipment>();
    nav().provide<SceneSetupInitial>();
    nav().provide<SceneSetupDetails>();
    nav().provide<XDWidgetSetup>();
}
