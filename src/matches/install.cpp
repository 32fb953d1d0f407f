/*
 * Tells the navigation which match screens exist, from inviting archers to scoring them, by giving
 * it their types as template arguments. install() passes no instances, so a new screen needs its
 * header here and its own provide call.
 */
#include "matches/install.h"

#include "app/Navigation.h"
#include "matches/coach/OverlaySelectTournament.h"
#include "matches/coach/SceneScoreArchers.h"
#include "matches/friends/SceneFindMatch.h"
#include "matches/invites/XDWidgetMatchInviteArchers.h"
#include "matches/standings/SceneMatchSummary.h"
#include "matches/standings/XDWidgetMatchStandings.h"
#include "matches/tournaments/SceneMatchDetails.h"
#include "matches/tournaments/SceneTournamentDetails.h"

void matches::install() {
    nav().provide<XDWidgetMatchInviteArchers>();
    nav().provide<SceneFindMatch>();

    nav().provide<XDWidgetMatchStandings>();
    nav().provide<SceneMatchSummary>();
    nav().provide<SceneTournamentDetails>();
    nav().provide<SceneMatchDetails>();

    nav().provide<SceneScoreArchers>();
    nav().provide<OverlaySelectTournament>();
}
