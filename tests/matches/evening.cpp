/*
 * Plays an evening of two matches, one joined on a friend's invitation and one set up here, and
 * holds what leaves the device to the form that others read. The logged requests are searched for
 * pushed rows, whose member names must be among those in sentNames. After that the ids of the
 * stored rows and the options of the match made here are checked in the database.
 */
#include <algorithm>

#include "base/time/Clock.h"
#include "model/matches/utilsMatch.h"
#include "support/Journey.h"
#include "support/samples/matchInvitation.h"
#include "support/shooting.h"

using testing::IsSubsetOf;
using testing::MatchesRegex;
using testing::UnorderedElementsAre;

namespace {

using Names = std::vector<std::string>;

// What other devices and the service read. A member that is empty is left out.
const std::map<std::string, Names> sentNames = {
    {"tournament",
     {"uuid", "ownerUUID", "name", "description", "startDate", "endDate", "entryType", "maxArchers",
      "participationPolicy", "tournamentType", "isPublished", "isRegistrationOpen", "locationUUID"}},
    {"match",
     {"uuid", "ownerUUID", "tournamentUUID", "name", "description", "maxArchers", "options", "startDate",
      "isPublished", "roundTypeUUID", "endDate", "scoringStyleUUID", "isShootingEnabled"}},
    {"matchToArcherMap", {"uuid", "ownerUUID", "status", "archerUUID", "matchUUID"}},
    {"event", {"uuid",         "name",           "date",
               "endDate",      "ownerUUID",      "archerUUID",
               "teamUUID",     "locationUUID",   "eventType",
               "categoryType", "score",          "maxScore",
               "shotsTaken",   "maxShots",       "xCount",
               "hitCount",     "hasPicts",       "isSample",
               "isHistorical", "tournamentUUID", "lockedToDeviceUUID"}},
    {"round",
     {"uuid", "ownerUUID", "eventUUID", "scoringStyleUUID", "roundTypeUUID", "faceGroupUUID", "matchUUID",
      "minDate", "maxDate", "hasPicts", "useInsideOut", "score", "maxScore", "shotsTaken", "maxShots",
      "xCount", "hitCount", "matchOpponentType"}},
    {"endSet",
     {"uuid",        "ownerUUID",   "roundUUID",     "roundSetUUID", "distanceUUID", "endsInSet",
      "name",        "shotsPerEnd", "secondsPerEnd", "timerEnabled", "faceUUID",     "numberedArrows",
      "shotMetrics", "date",        "score",         "maxScore",     "shotsTaken",   "maxShots",
      "xCount",      "setInRound",  "entryType",     "hitCount"}},
    {"end",
     {"uuid", "ownerUUID", "setUUID", "roundEndUUID", "firstPlacementTime", "startTime", "deltaSeconds",
      "timerState", "endOfSet", "isComplete", "faceAspect", "matchMetrics"}},
    {"shot",
     {"uuid", "ownerUUID", "archerUUID", "endUUID", "roundArrowUUID", "shaftUUID", "shotInEnd", "angle",
      "distance", "score", "scoreString", "scoringSpot", "date", "arrowUUID", "clusterShotNumber",
      "equipConfigUUID"}},
};

// Gives the names of the top level only, so objects inside this one need a call of their own.
Names namesIn(const Json& object) {
    Names names;
    for (const auto& [name, value] : object.items()) names.push_back(name);
    return names;
}

struct MatchEvening : Connected<Journey> {
    void waitForTheCloud() {  // which is asked every minute
        advance(61'000);
        settle();
    }
    standIn::Phone zoe = friends::befriend(*this, "zoe");
};

TEST_F(MatchEvening, IsStoredAndSentInTheFormThatOthersRead) {
    // Taken before the matches are made, as the lower bound for the times in the ids.
    const std::int64_t begin = Clock::epoch();
    restart();
    const Uuid joined = *Uuid::parse(friends::invite(zoe, "Sunday Vegas"));
    waitForTheCloud();
    // Drops what was logged up to here, so that the next call returns only the requests that
    // follow.
    newlyLogged("request");
    press({"#NOTIFICATIONS", "#join"});
    shooting::shoot(*utilsMatch::ownRoundOf(joined), "X 10 9  9 9 M");
    press({"#HOME", "#SHOOT", "#NEW_EVENT", "#NEW_MATCH", "#NEW_TARGET", "OK", "#ADD_MATCH", "zoe", "#SUBMIT",
           "FITA 18 Meter", "OK", "#SUBMIT", "OK"});
    // The newest row is the match just made. The table's name is quoted because MATCH is also a
    // word of SQL.
    const Uuid made = db().first<Uuid>(R"(SELECT uuid FROM "match" ORDER BY rowid DESC)").value();
    shooting::shoot(*utilsMatch::ownRoundOf(made), "X 10 9");
    waitForTheCloud();

    std::map<std::string, int> sent;
    for (const Json& request : newlyLogged("request")) {
        constexpr std::string_view push = "/masterPushRowToServer/";
        const std::string url = request["url"];
        if (url.find(push) == url.npos) continue;
        // The table stands between the push path and the next slash:
        // "/masterPushRowToServer/shot/" gives "shot". Without another slash the rest of the
        // address is taken.
        const std::size_t at = url.find(push) + push.size();
        const std::string table = url.substr(at, url.find('/', at) - at);
        const auto names = sentNames.find(table);
        if (names == sentNames.end()) continue;
        const Json row = Json::parse(request["body"].get<std::string>());
        // A subset is enough, because empty members are left out; a name that is not in the list
        // fails.
        EXPECT_THAT(namesIn(row), IsSubsetOf(names->second)) << table;
        ++sent[table];
    }
    for (const auto& [table, names] : sentNames) {
        // Without this, a table of which no row was sent would pass unnoticed.
        EXPECT_GT(sent[table], 0) << table;
        for (const auto& uuid :
             db().all<std::string>("SELECT uuid FROM " + quotedName(table) + " WHERE ownerUUID=:archer",
                                   {{"archer", db().currentUserUUID}})) {
            EXPECT_THAT(uuid, MatchesRegex("[0-9A-F]{8}-[0-9A-F]{4}-[0-9A-F]{3}4-[0-9A-F][159D][0-9A-F]{2}-"
                                           "[89A-F][0-9A-F]{11}"))
                << table;
            // The first eight hex digits hold a time in the measure of Clock::epoch: "00000E10"
            // would be 3600. It has to lie between the start of the test and now.
            const std::int64_t time = std::stoll(uuid.substr(0, 8), nullptr, 16);
            EXPECT_TRUE(begin <= time && time <= Clock::epoch()) << table << ' ' << uuid;
        }
    }

    const Json options = Json::parse(db().row("match", made)["options"].get<std::string>());
    // Here the names must match exactly: a missing one fails as well as an extra one.
    EXPECT_THAT(namesIn(options),
                UnorderedElementsAre("useTimer", "useInsideOut", "numberedArrows", "useShotMetrics",
                                     "secondsPerEnd", "scoringStyleUUID", "endSetOptions", "categoryType"));
    for (const Json& set : options["endSetOptions"])
        EXPECT_THAT(namesIn(set),
                    UnorderedElementsAre("shotsPerEnd", "endsInSet", "faceUUID", "secondsPerEnd"));
}

}  // namespace
