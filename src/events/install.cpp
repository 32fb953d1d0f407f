#include "events/install.h"

#include "app/Navigation.h"
#include "events/SceneBrowserEvent.h"
#include "events/favourites/OverlayFavoriteSelect.h"

void events::install() {
    nav().provide<SceneBrowserEvent>();
    nav().provide<OverlayFavoriteSelect>();
}
