/*
 * Registers the three scoring screens with the navigation, each by its type.
 */
#include "scoring/install.h"

#include "app/Navigation.h"
#include "scoring/SceneEditEnd.h"
#include "scoring/XDWidgetEndSetConfig.h"
#include "scoring/team/XDWidgetTeamScoringConfig.h"

void scoring::install() {
    nav().provide<SceneEditEnd>();
    nav().provide<XDWidgetEndSetConfig>();
    nav().provide<XDWidgetTeamScoringConfig>();
}
