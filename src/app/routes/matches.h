#pragma once

#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"

namespace route {

struct XDWidgetMatchStandings {  // a panel
    static constexpr std::string_view name = "XDWidgetMatchStandings";
    Required<Uuid> matchUUID;
    Required<Uuid> currentArcherUUID;  // who looks at them, and sees no more than they have shot themselves
};

}  // namespace route
