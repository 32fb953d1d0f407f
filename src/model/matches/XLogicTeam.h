#pragma once

#include <string>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/enums.h"

class XLogicUser;

// Two or three archers who shoot a round together. Only its name can change.
class XLogicTeam final : public XLogicSyncable {
public:
    static Ptr<XLogicTeam> fetchTeam(const std::optional<Uuid>&);  // nullptr: none
    static Ptr<XLogicTeam> createTeam(const std::string& name, const std::vector<Uuid>& archers);

    const char* table() const override { return "team"; }
    void erase() override;  // with the memberships

    std::string getDisplayString() const { return name; }
    std::vector<Uuid> memberUUIDs() const;         // all, in the order of joining
    std::vector<Ptr<XLogicUser>> archers() const;  // the same, without those who are not on this device

    std::string name;
    XEnumTeamType teamTypeEnum = XEnumTeamType::ARCHER_2;

protected:
    void columns(Columns&) override;
};
