#pragma once

#include <string_view>

namespace route {

struct SceneMenu {
    static constexpr std::string_view name = "sceneMenu";
};

}  // namespace route
