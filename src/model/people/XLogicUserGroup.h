#pragma once

#include <optional>
#include <string>

#include "data/XLogicSyncable.h"
#include "data/enums.h"

// A coach's group of archers, such as "Juniors", with a badge.
class XLogicUserGroup final : public XLogicSyncable {
public:
    static Ptr<XLogicUserGroup> fetchUserGroup(const Uuid&);  // throws if there is none

    // Why a group cannot have this name and badge, since an archer's other groups have the same. None: it
    // can.
    struct Look {
        std::string name;
        XEnumGroupIconType shape;
        XEnumGroupIconColor color;
    };
    static std::optional<std::string> refusalOf(const Look&, const std::optional<Uuid>& currentGroup,
                                                const Uuid& relation);

    const char* table() const override { return "userGroup"; }
    void save() override;  // a new one is visible
    void erase() override;

    std::string getDisplayString() const { return name; }

    // Whether this device lists the archers of the group. Groups from other devices are hidden at first.
    bool getVisibility() const;
    void setVisibility(bool);

    std::string name;
    XEnumGroupIconType iconTypeEnum = XEnumGroupIconType::CIRCLE;
    XEnumGroupIconColor iconColorEnum = XEnumGroupIconColor::WHITE;

protected:
    void columns(Columns&) override;
};

// The membership of an archer in a group, by the relation between the archer and the coach.
class XLogicUserGroupMap final : public XLogicSyncable {
public:
    const char* table() const override { return "userGroupMap"; }

    Uuid userGroupUUID, relationUUID;

protected:
    void columns(Columns&) override;
};
