#include "model/matches/XLogicTeam.h"

#include "model/people/XLogicUser.h"

Ptr<XLogicTeam> XLogicTeam::fetchTeam(const std::optional<Uuid>& uuid) {
    return fetch<XLogicTeam>(uuid);
}

std::vector<Uuid> XLogicTeam::memberUUIDs() const {
    return db().all<Uuid>(
        "SELECT archerUUID FROM teamMap WHERE teamUUID=:team GROUP BY archerUUID ORDER BY min(rowid)",
        {{"team", uuid}});
}

std::vector<Ptr<XLogicUser>> XLogicTeam::archers() const {
    return load<XLogicUser>(R"(uuid IN (SELECT archerUUID FROM teamMap WHERE teamUUID=:team)
                               ORDER BY (SELECT min(rowid) FROM teamMap
                                         WHERE teamUUID=:team AND archerUUID="user".uuid))",
                            {{"team", uuid}}, Sharing::Shared);
}

void XLogicTeam::columns(Columns& column) {
    column("name", name);
    column("teamType", teamTypeEnum, Once);
}
