#pragma once

#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"

namespace route {

struct SceneMenu {
    static constexpr std::string_view name = "sceneMenu";
};

struct SceneAcademy {
    static constexpr std::string_view name = "sceneAcademy";
    Required<Uuid> archerUUID;  // whose picture the header shows
};

struct XDWidgetSponsors {  // a panel
    static constexpr std::string_view name = "XDWidgetSponsors";
};

}  // namespace route
