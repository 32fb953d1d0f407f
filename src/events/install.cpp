#include "events/install.h"

#include "app/Navigation.h"
#include "events/SceneBrowserEvent.h"

void events::install() {
    nav().provide<SceneBrowserEvent>();
}
