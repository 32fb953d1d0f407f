#pragma once

#include <functional>
#include <optional>
#include <string_view>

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

struct XDWidgetEndSetConfig {  // a panel
    static constexpr std::string_view name = "XDWidgetEndSetConfig";
    Required<Uuid> endSet;
    Required<std::function<void()>> toFace, toCard;  // change how its arrows are entered
};

struct XDWidgetTeamScoringConfig {  // a panel
    static constexpr std::string_view name = "XDWidgetTeamScoringConfig";
    Required<Uuid> endSet;
    std::function<void()> changeFaceCallback{};  // called when the new face is stored
};

}  // namespace route
