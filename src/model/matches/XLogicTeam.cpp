/*
 * Stores a team as one row in its own table plus one membership row for each archer. Creating and
 * erasing handle both tables in one transaction, so a team is not left with half of its members.
 * The order of joining has no column: it follows from the rowids of the memberships.
 */
#include "model/matches/XLogicTeam.h"

#include "base/Error.h"
#include "model/people/XLogicUser.h"

namespace {

// One archer's place in one team. It is used only in this file; the queries below read its table
// directly.
class XLogicTeamMap final : public XLogicSyncable {
public:
    const char* table() const override { return "teamMap"; }

    Uuid archerUUID, teamUUID;

protected:
    void columns(Columns& column) override {
        column("archerUUID", archerUUID, Once);
        column("teamUUID", teamUUID, Once);
    }
};

}  // namespace

Ptr<XLogicTeam> XLogicTeam::fetchTeam(const std::optional<Uuid>& uuid) {
    return fetch<XLogicTeam>(uuid);
}

Ptr<XLogicTeam> XLogicTeam::createTeam(const std::string& name, const std::vector<Uuid>& archers) {
    if (archers.size() != 2 && archers.size() != 3) throw Error("Unsupported teamType ... unfortunate");
    Transaction transaction;
    const auto team = create<XLogicTeam>();
    team->name = name;
    team->teamTypeEnum = archers.size() == 2 ? XEnumTeamType::ARCHER_2 : XEnumTeamType::ARCHER_3;
    team->save();
    // The order of the vector becomes the order of the members, since each save adds the next row.
    for (const Uuid& archer : archers) {
        XLogicTeamMap membership;
        membership.archerUUID = archer;
        membership.teamUUID = team->uuid;
        membership.save();
    }
    transaction.commit();
    return team;
}

void XLogicTeam::erase() {
    Transaction transaction;
    for (const auto& membership : load<XLogicTeamMap>("teamUUID=:team", {{"team", uuid}}))
        membership->erase();
    XLogicSyncable::erase();
    transaction.commit();
}

std::vector<Uuid> XLogicTeam::memberUUIDs() const {
    // An archer with several rows is listed once, at the place of the first. With rows 4 and 9 for
    // one archer and row 6 for another, the first archer leads.
    return db().all<Uuid>(
        "SELECT archerUUID FROM teamMap WHERE teamUUID=:team GROUP BY archerUUID ORDER BY min(rowid)",
        {{"team", uuid}});
}

std::vector<Ptr<XLogicUser>> XLogicTeam::archers() const {
    // Selecting from the users drops members without a user row, so the result can be shorter than
    // memberUUIDs().
    return load<XLogicUser>(R"(uuid IN (SELECT archerUUID FROM teamMap WHERE teamUUID=:team)
                               ORDER BY (SELECT min(rowid) FROM teamMap
                                         WHERE teamUUID=:team AND archerUUID="user".uuid))",
                            {{"team", uuid}}, Sharing::Shared);
}

void XLogicTeam::columns(Columns& column) {
    column("name", name);
    column("teamType", teamTypeEnum, Once);
}
