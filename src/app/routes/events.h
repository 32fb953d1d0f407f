#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"
#include "data/enums.h"
#include "platform/geometry.h"

namespace route {

struct SceneBrowserEvent {
    static constexpr std::string_view name = "sceneBrowserEvent";
    Required<Uuid> archer;
    struct {
        std::optional<Uuid> event{}, round{};  // to be opened, and selected in it; none: as it was left
        bool refresh = false;                  // reads the list anew
        bool favorite = false;                 // asks for a favourite to start
    } once{};
};

struct SceneSummaryEvent {
    static constexpr std::string_view name = "sceneSummaryEvent";
    Required<Uuid> event;
};

struct OverlayCategorySelect {
    static constexpr std::string_view name = "overlayCategorySelect";
    Required<std::function<void(XEnumCategoryType)>> chosen;  // is called once at most
};

struct OverlayFavoriteSelect {
    static constexpr std::string_view name = "overlayFavoriteSelect";
    Required<std::function<void(const Uuid& favorite)>> callback;  // once at most, when it has closed
    Required<bool> showEventData;                                  // where and for what it was made
    Required<Uuid> archerUUID;
    Required<std::string> noItemsText;
    // Adds a plus button for a new one. It is called with the button's place, for a menu under it.
    std::function<void(ui::Point)> newFavoriteCallback{};
};

}  // namespace route
