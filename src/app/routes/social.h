#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"
#include "data/enums.h"

namespace route {

// Friends, coaches and a coach's archers

struct SceneManageRelationships {
    static constexpr std::string_view name = "sceneManageRelationships";
    Required<Uuid> userUUID;           // whose relations are listed
    Required<XEnumUserType> userType;  // of the others; a coach has archers only
};

struct OverlayCloudFindUser {
    static constexpr std::string_view name = "overlayCloudFindUser";
    Required<XEnumUserType> userType;  // the kind of user that is searched for
    Required<Uuid> currentUserUUID;
    Required<std::function<void()>> successCallback;  // the service has the request, and it is stored
};

struct OverlayEditGroup {
    static constexpr std::string_view name = "overlayEditGroup";
    Required<Uuid> userRelation;      // of an archer; the group must differ from the archer's others
    std::optional<Uuid> userGroup{};  // none: a new one
    Required<std::function<void(const Uuid& group)>> yesCallback;
    std::function<void()> noCallback{};  // is called however the window has closed
};

struct XDWidgetManageArcherGroups {  // a panel
    static constexpr std::string_view name = "XDWidgetManageArcherGroups";
    Required<Uuid> coachUUID;
    std::function<void()> changeGroupsCallback{};  // is called when other groups are shown
};

// Messages, and what the service tells of an archer

struct XDWidgetMessages {  // a panel
    static constexpr std::string_view name = "XDWidgetMessages";
    Required<Uuid> toUUID;  // a user, or a match
    XEnumMessageType messageType = XEnumMessageType::TO_USER;
    std::string newButtonLabel{};  // empty: the usual one
};

struct XDWidgetManageMessageArchers {  // a panel
    static constexpr std::string_view name = "XDWidgetManageMessageArchers";
    Required<Uuid> coachUUID;
    std::function<void(const Uuid& archer, bool isIncluded)> selectionChangeAction{};
    std::function<void(const Uuid& archer)> selectArcherAction{};  // at a second tap on the same row
};

struct XDWidgetJournalRemote {  // a panel
    static constexpr std::string_view name = "XDWidgetJournalRemote";
    Required<Uuid> journalOwnerUUID;
};

}  // namespace route
