#pragma once

#include "data/XLogicDatabase.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/RoundOptions.h"
#include "support/Cloud.h"

// Friends on phones of their own, who ask the archer of the running device to their matches.
namespace friends {

inline std::string myself() {
    return std::string(db().currentUserUUID.text());
}

inline standIn::Phone befriend(Cloud& cloud, const std::string& name) {
    standIn::Phone phone = cloud.phone(name);
    // The reply names the relation, whose status is then changed in the service's own table. So
    // nobody has to accept the request on the running device.
    const Json relation = phone.get("frindUserRequest/" + myself())["relation"];
    cloud.service.tables["relation"][relation["uuid"]].columns["status"] = "ESTABLISHED";
    return phone;
}

// Its identifier. The numbers 1000 to 1999 + `number` are taken by its records.
inline std::string invite(standIn::Phone& from, const std::string& name, int number = 0,
                          const char* round = "Vegas 300") {
    // `round` must name a type that exists on this device, since its sets are read at once.
    const auto type = XLogicRoundType::findRoundTypeGivenName(round);
    RoundOptions options{.categoryType = XEnumCategoryType::TARGET};
    // Each set is cut to two ends of three arrows, whatever the round type says, so 6 arrows fill
    // a set.
    for (const auto& set : type->roundSets)
        options.endSetOptions[set->uuid] = {.shotsPerEnd = 3, .endsInSet = 2};
    const std::string tournament = standIn::rowId(1000 + number), match = standIn::rowId(1300 + number);
    const Json dates{
        {"startDate", 1'700'000'000}, {"endDate", 1'700'000'000}, {"maxArchers", 0}, {"isPublished", 1}};
    Json row = dates;
    row.update({{"uuid", tournament},
                {"name", "League"},
                {"participationPolicy", "INVITE"},
                {"tournamentType", "VIRTUAL"},
                {"isRegistrationOpen", 0}});
    // The tournament goes first, since the match refers to it by its identifier.
    from.push("tournament", row);
    // Starts again from the dates alone, or the match would also carry the tournament's policy and
    // type.
    row = dates;
    row.update({{"uuid", match},
                {"tournamentUUID", tournament},
                {"name", name},
                {"roundTypeUUID", std::string(type->uuid.text())},
                {"options", options.toJson().dump()},
                {"isShootingEnabled", 1}});
    from.push("match", row);
    for (const std::string& archer : {from.user, myself()})
        from.push("matchToArcherMap", {{"uuid", standIn::rowId(1600 + number)},
                                       {"matchUUID", match},
                                       {"archerUUID", archer},
                                       {"status", archer == from.user ? "JOINED" : "INVITED"}});
    return match;
}

}  // namespace friends
