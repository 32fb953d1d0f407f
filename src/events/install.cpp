/*
 * Registers the screens and overlays for events with the navigation by type; a new one needs its
 * own line here.
 */
#include "events/install.h"

#include "app/Navigation.h"
#include "events/OverlayCategorySelect.h"
#include "events/SceneBrowserEvent.h"
#include "events/SceneSummaryEvent.h"
#include "events/favourites/OverlayFavoriteSelect.h"

void events::install() {
    nav().provide<SceneBrowserEvent>();
    nav().provide<SceneSummaryEvent>();
    nav().provide<OverlayCategorySelect>();
    nav().provide<OverlayFavoriteSelect>();
}
