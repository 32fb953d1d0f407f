#pragma once

#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/basics.h"

class XLogicMatch;
class XLogicTournament;

// A scene takes a record, not its identifier: what the service has listed need not be on this device.
namespace route {

struct SceneTournamentDetails {
    static constexpr std::string_view name = "sceneTournamentDetails";
    Required<Ptr<XLogicTournament>> tournament;
};

struct SceneMatchDetails {
    static constexpr std::string_view name = "sceneMatchDetails";
    Required<Ptr<XLogicMatch>> match;
};

struct SceneMatchSummary {
    static constexpr std::string_view name = "sceneMatchSummary";
    Required<Ptr<XLogicMatch>> match;
};

struct SceneScoreArchers {  // where a coach scores for several archers in turn
    static constexpr std::string_view name = "sceneScoreArchers";
    Required<Uuid> coachUUID;
    struct {
        std::vector<Uuid> archerUUIDs{};  // they join those who are being scored, and the first is chosen
    } once{};
};

struct XDWidgetMatchStandings {  // a panel
    static constexpr std::string_view name = "XDWidgetMatchStandings";
    Required<Uuid> matchUUID;
    Required<Uuid> currentArcherUUID;  // who looks at them, and sees no more than they have shot themselves
};

struct SceneFindMatch {
    static constexpr std::string_view name = "sceneFindMatch";
    Required<Uuid> archerUUID;
};

struct XDWidgetMatchInviteArchers {  // a panel
    static constexpr std::string_view name = "XDWidgetMatchInviteArchers";
    Required<Uuid> matchUUID, currentUserUUID;  // who owns the match, and invites their friends
};

}  // namespace route
