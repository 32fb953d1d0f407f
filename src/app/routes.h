#pragma once

#include <string_view>

// The screens that other modules open, each with what it must be told: `nav().go(route::SceneMenu{})`. A
// screen that only its own module opens keeps its route there.
//
// A route carries identifiers, not records: it outlives a suspend on the way back. A field without a default
// is `Required<…>`.
namespace route {

struct SceneMenu {
    static constexpr std::string_view name = "sceneMenu";
};

}  // namespace route
