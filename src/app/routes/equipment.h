/*
 * Describes the equipment and setup screens as plain aggregates, each with its name and what it
 * must be told; users are passed by identifier.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"

namespace route {

struct XDWidgetEquipment {  // a panel
    static constexpr std::string_view name = "XDWidgetEquipment";
    Required<Uuid> archerUUID;
};

struct SceneSetupInitial {
    static constexpr std::string_view name = "sceneSetupInitial";
};

struct XDWidgetSetup {  // a panel
    static constexpr std::string_view name = "XDWidgetSetup";
    Required<Uuid> currentUserUUID;
};

enum class SetupOperation { Archer, Coach, Preferences, Dropbox };

struct SceneSetupDetails {
    static constexpr std::string_view name = "sceneSetupDetails";
    // Designated initialisers must follow the order of declaration, so moving a field can break
    // the code that opens this scene.
    Required<Uuid> userUUID;
    std::string title{};
    Required<SetupOperation> operation;
    bool showDob = false, showPhone = false, showPicture = false;  // which of an archer's details are shown
    // Being optional, they keep an empty text apart from none.
    std::optional<std::string> splaination{}, subtitle{};          // none: the usual ones
    bool canEdit = true;
};

}  // namespace route
