#include "matches/install.h"

#include "app/Navigation.h"
#include "matches/coach/OverlaySelectTournament.h"
#include "matches/coach/SceneScoreArchers.h"

void matches::install() {
    nav().provide<SceneScoreArchers>();
    nav().provide<OverlaySelectTournament>();
}
