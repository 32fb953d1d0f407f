#pragma once

#include <optional>
#include <string>

#include "data/XLogicSyncable.h"
#include "data/enums.h"

// A coach's name for some of the archers, such as "Juniors", with its badge.
class XLogicUserGroup final : public XLogicSyncable {
public:
    static Ptr<XLogicUserGroup> fetchUserGroup(const Uuid&);  // throws when there is none

    // Why a group cannot have this name and badge beside the others that the relation is in. None: it can.
    struct Look {
        std::string name;
        XEnumGroupIconType shape;
        XEnumGroupIconColor color;
    };
    static std::optional<std::string> refusalOf(const Look&, const std::optional<Uuid>& currentGroup,
                                                const Uuid& relation);

    const char* table() const override { return "userGroup"; }
    void save() override;  // a new one is shown
    void erase() override;

    std::string getDisplayString() const { return name; }

    // Whether this device lists the archers of the group. Those that the service brings are hidden at first.
    bool getVisibility() const;
    void setVisibility(bool);

    std::string name;
    XEnumGroupIconType iconTypeEnum = XEnumGroupIconType::CIRCLE;
    XEnumGroupIconColor iconColorEnum = XEnumGroupIconColor::WHITE;

protected:
    void columns(Columns&) override;
};

// A group has an archer in it, by the relation between the archer and the coach.
class XLogicUserGroupMap final : public XLogicSyncable {
public:
    const char* table() const override { return "userGroupMap"; }

    Uuid userGroupUUID, relationUUID;

protected:
    void columns(Columns&) override;
};
