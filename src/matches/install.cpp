#include "matches/install.h"

#include "app/Navigation.h"
#include "matches/standings/XDWidgetMatchStandings.h"

void matches::install() {
    nav().provide<XDWidgetMatchStandings>();
}
