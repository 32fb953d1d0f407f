#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"
#include "data/enums.h"

namespace route {

struct SceneBrowserEvent {
    static constexpr std::string_view name = "sceneBrowserEvent";
    Required<Uuid> archer;
    struct {
        std::optional<Uuid> event{}, round{};  // to be opened, and selected in it; none: as it was left
        bool refresh = false;                  // reads the list anew
    } once{};
};

struct SceneSummaryEvent {
    static constexpr std::string_view name = "sceneSummaryEvent";
    Required<Uuid> event;
};

struct OverlayCategorySelect {
    static constexpr std::string_view name = "overlayCategorySelect";
    Required<std::function<void(XEnumCategoryType)>> chosen;  // once at most
};

}  // namespace route
