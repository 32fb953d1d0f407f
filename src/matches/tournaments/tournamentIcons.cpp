/*
 * Turns the state of a tournament or a match into what a card shows: icons with translated
 * captions, and a line with the numbers invited and joined. The functions only read the model they
 * are given and keep nothing, so a caller has to ask again after a change.
 */
#include "matches/tournaments/tournamentIcons.h"

#include "base/tr.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"

namespace matches {

using Icon = CardContent::Icon;

std::vector<Icon> iconsOf(const XLogicTournament& tournament) {
    // Both flags test for one value alone: any other type gets the virtual icon, and any other
    // policy the invite icon.
    const bool isLive = tournament.tournamentTypeEnum == XEnumTournamentType::LIVE;
    const bool isOpen = tournament.participationPolicyEnum == XEnumParticipationPolicy::OPEN;
    return {tournament.isPublished ? Icon{"icons/published.png", tr("iconsTournamentPublished")}
                                   : Icon{"icons/unpublished.png", tr("iconsTournamentUnPublished")},
            isLive ? Icon{"icons/liveTournament.png", tr("iconsLiveTournament")}
                   : Icon{"icons/virtualTournament.png", tr("iconsVirtualTournament")},
            isOpen ? Icon{"icons/participationPolicyOpen.png", tr("iconsParticipationPolicyOpen")}
                   : Icon{"icons/participationPolicyInvite.png", tr("iconsParticipationPolicyInvite")}};
}

std::vector<Icon> iconsOf(const XLogicMatch& match) {
    return {match.isPublished ? Icon{"icons/published.png", tr("iconsMatchPublished")}
                              : Icon{"icons/unpublished.png", tr("iconsMatchUnPublished")},
            match.isShootingEnabled ? Icon{"icons/shootingEnabled.png", tr("iconsShootingEnabled")}
                                    : Icon{"icons/shootingDisabled.png", tr("iconsShootingDisabled")}};
}

std::string participationIn(const XLogicMatch& match) {
    // A match may come without counts. Then the line says so, as zeros would read as if nobody
    // were invited.
    const auto& counts = match.participationCounts;
    if (!counts) return tr("unavailable");
    return tr("labelAndValue", tr("invited"), counts->invited) + "  " +
           tr("labelAndValue", tr("joined"), counts->joined);
}

}  // namespace matches
