#include "matches/install.h"

#include "app/Navigation.h"
#include "matches/friends/SceneFindMatch.h"
#include "matches/invites/XDWidgetMatchInviteArchers.h"
#include "matches/standings/SceneMatchSummary.h"
#include "matches/standings/XDWidgetMatchStandings.h"
#include "matches/tournaments/SceneMatchDetails.h"
#include "matches/tournaments/SceneTournamentDetails.h"

void matches::install() {
    nav().provide<XDWidgetMatchInviteArchers>();
    nav().provide<XDWidgetMatchStandings>();
    nav().provide<SceneFindMatch>();
    nav().provide<SceneMatchSummary>();
    nav().provide<SceneTournamentDetails>();
    nav().provide<SceneMatchDetails>();
}
