#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/basics.h"

namespace route {

struct SceneEditEnd {
    static constexpr std::string_view name = "sceneEditEnd";
    Required<Uuid> endSet;
    struct {
        std::optional<Uuid> end{};  // none: the scene chooses
    } once{};
};

struct SceneScoreArchers {  // where a coach scores for several archers in turn
    static constexpr std::string_view name = "sceneScoreArchers";
    Required<Uuid> coachUUID;
    struct {
        std::vector<Uuid> archerUUIDs{};  // they join those who are being scored, and the first is chosen
    } once{};
};

struct XDWidgetEndSetConfig {  // a panel
    static constexpr std::string_view name = "XDWidgetEndSetConfig";
    Required<Uuid> endSet;
    Required<std::function<void()>> toFace, toCard;  // change how its arrows are entered
};

struct XDWidgetTeamScoringConfig {  // a panel
    static constexpr std::string_view name = "XDWidgetTeamScoringConfig";
    Required<Uuid> endSet;
    std::function<void()> changeFaceCallback{};  // it is stored
};

}  // namespace route
