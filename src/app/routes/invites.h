#pragma once

#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"

namespace route {

struct SceneFindMatch {
    static constexpr std::string_view name = "sceneFindMatch";
    Required<Uuid> archerUUID;
};

struct XDWidgetMatchInviteArchers {  // a panel
    static constexpr std::string_view name = "XDWidgetMatchInviteArchers";
    Required<Uuid> matchUUID, currentUserUUID;  // who owns the match, and invites their friends
};

}  // namespace route
