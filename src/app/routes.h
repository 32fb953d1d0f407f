#pragma once

#include <optional>
#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"

// The screens that other modules open, each with what it must be told: `nav().go(route::SceneMenu{})`. A
// screen that only its own module opens keeps its route there.
//
// A route carries identifiers, not records: it outlives a suspend on the way back. A field without a default
// is `Required<…>`.
namespace route {

struct SceneMenu {
    static constexpr std::string_view name = "sceneMenu";
};

struct XDisplayShowImage {  // an overlay with one picture
    static constexpr std::string_view name = "XDisplayShowImage";
    std::optional<Uuid> media{};
    Required<double> width, height;
};

}  // namespace route
