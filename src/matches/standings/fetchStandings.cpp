/*
 * Gets a match's rounds from the cloud and hands them on, cut down to what the viewer may see. If
 * local changes are waiting, they are pushed first, and the request starts when the push reports
 * back or the time is up, whichever is earlier. The reply goes through `take`, which puts in this
 * device's round before the others are restricted.
 */
#include "matches/standings/fetchStandings.h"

#include <nlohmann/json.hpp>

#include "base/uuidIn.h"
#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
#include "data/XLogicDatabase.h"
#include "data/sync/XLogicChangeLog.h"
#include "matches/standings/standings.h"
#include "model/matches/utilsMatch.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/serverRecordOf.h"
#include "platform/sys.h"

namespace matches {

namespace {

constexpr double patienceMs = 5000;  // how long the archer waits for changes to be sent

// The archer may have gone on with the round on another device.
bool isFurther(const Json& round, const Json& other) {
    return member<int>(round, "shotsTaken").value_or(0) > member<int>(other, "shotsTaken").value_or(0);
}

// On equal counts this device's round wins: with 30 shots here, a sent round of 30 or fewer is
// replaced, but one of 36 stays.
void takeOwnRound(Json& rounds, const Uuid& match) {
    const auto own = utilsMatch::ownRoundOf(match);
    if (!own) return;
    Json record = serverRecordOf(*own);
    const auto sent =
        std::ranges::find_if(rounds, [&](auto& round) { return uuidIn(round, "uuid") == own->uuid; });
    if (sent == rounds.end()) {
        const auto archer = fetchCurrentUser();
        record["event"]["archer"] = {{"uuid", std::string(archer->uuid.text())},
                                     {"name", archer->getDisplayString()}};
        rounds.push_back(std::move(record));
    } else if (!isFurther(*sent, record)) {
        // Keeps the service's `event`, where `Standing::of` looks for the archer.
        record["event"] = std::move((*sent)["event"]);
        *sent = std::move(record);
    }
}

}  // namespace

void fetchStandings(Scope& owner, const Uuid& match, const Uuid& viewer, std::function<void(Json)> show,
                    std::function<void()> fail) {
    const auto take = [=](Json reply) {
        Json rounds = std::move(reply["rounds"]);
        if (!rounds.is_array()) rounds = Json::array();
        // Comes before the restriction, whose limits are taken from the viewer's own round: a
        // newer end here reveals more of the others.
        if (viewer == db().currentUserUUID) takeOwnRound(rounds, match);
        showOnlyVisibleToCurrentArcher(rounds, viewer);
        show(std::move(rounds));
    };
    const auto failed = [fail](const Json*) {
        if (fail) fail();
        return false;
    };
    const auto ask = [=, &owner, indicator = sys::busy()] {
        if (!utilsCloud::fetchMatchScores(match, {owner, {.ok = take, .failed = failed}})) failed(nullptr);
    };
    if (changeLog().getPendingRecordCount() == 0) return ask();
    // Taking the function out of the shared pointer leaves it empty, so the later of timer and
    // push does nothing.
    const auto once = [next = std::make_shared<std::function<void()>>(ask)] {
        if (const auto go = std::exchange(*next, nullptr)) go();
    };
    owner.after(patienceMs, once);
    cloudClient().pushAll(owner.guard([once](int) { once(); }));
}

}  // namespace matches
