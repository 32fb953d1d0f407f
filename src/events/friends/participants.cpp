/*
 * Finds out over the cloud whether friends take part in a tournament's matches, and takes back
 * invitations. Both jobs are chains of callbacks: a step takes the last item off its list, sends
 * one request, and its reply starts the next step with the rest. An empty list ends the chain by
 * calling the caller's function. A friend who has joined ends it with a notice instead, and that
 * function is not called.
 */
#include "events/friends/participants.h"

#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "cloud/operations.h"
#include "data/XLogicDatabase.h"
#include "data/XLogicSyslog.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "platform/sys.h"

namespace events {

namespace {

using Status = XEnumArcherMatchStatus;

void refuseForFriends() {
    refuse(tr("matchOfFriends_isShot"), 5000);
}

// Asks for one match after the other. The activity indicator shows while a step holds it.
void askWhoHasJoined(Scope& owner, std::vector<Uuid> matches, std::vector<Invitation> open,
                     const Hold& indicator,
                     const std::function<void(const std::vector<Invitation>&)>& alone) {
    // Also reached at once when no match was worth asking about; `alone` then gets an empty list.
    if (matches.empty()) return alone(open);
    const Uuid match = matches.back();
    matches.pop_back();
    // Copies the lists, the indicator's hold and `alone`, since the reply may come after this call
    // has returned. Only `owner` is a reference and has to outlive the request.
    const auto take = [=, &owner](const Json& reply) {
        auto invitations = open;
        for (const auto& [archer, status] : participantsIn(reply)) {
            // The archer's own participation says nothing about friends, and would otherwise count
            // as a friend who has joined.
            if (archer == db().currentUserUUID) continue;
            if (status == Status::JOINED) return refuseForFriends();
            if (status == Status::INVITED) invitations.push_back({match, archer});
        }
        // Invitations pile up along the chain: with matches A and B, B is asked first, and its
        // open invitations travel on to the step for A.
        askWhoHasJoined(owner, matches, std::move(invitations), indicator, alone);
    };
    utilsCloud::fetchMatchAsOwner(match, {owner, {.ok = take}});
}

void withdrawNext(Scope& owner, std::vector<Invitation> invitations, const Hold& indicator,
                  const std::function<void()>& withdrawn) {
    if (invitations.empty()) return withdrawn();
    const Invitation next = invitations.back();
    invitations.pop_back();
    const auto goOn = [=, &owner](const Json& reply) {
        // The friend may have joined since the invitations were collected, so the status in the
        // reply decides, not the earlier one.
        if (statusIn(member<Json>(reply, "matchToArcherMap").value_or(Json())) == Status::JOINED)
            return refuseForFriends();
        withdrawNext(owner, invitations, indicator, withdrawn);
    };
    utilsCloud::uninviteArcherToMatch(next.match, next.archer, {owner, {.ok = goOn}});
}

}  // namespace

Status statusIn(const Json& participation) {
    const std::string text = member<std::string>(participation, "status").value_or("");
    const auto status = findEnum<Status>(text);
    // Only the first 40 bytes of an unknown text go to the log, however long the reply is.
    if (!status) XLogicSyslog::error("Unknown status of an archer in a match: " + text.substr(0, 40));
    return status.value_or(Status::UNJOINED);
}

std::map<Uuid, Status> participantsIn(const Json& reply) {
    std::map<Uuid, Status> statuses;
    const Json match = member<Json>(reply, "match").value_or(Json());
    // Entries without a readable archer are skipped. If an archer appears twice, the later entry
    // wins.
    for (const Json& each : member<Json>(match, "matchToArcherMaps").value_or(Json::array()))
        if (const auto archer = uuidIn(each, "archerUUID")) statuses[*archer] = statusIn(each);
    return statuses;
}

// Nobody can have joined a match that was not sent to the cloud service yet.
void ifNoFriendHasJoined(Scope& owner, const XLogicTournament& tournament,
                         std::function<void(const std::vector<Invitation>&)> alone) {
    std::vector<Uuid> known;
    // A waiting "insert" means that the cloud service does not know the match yet, so there is
    // nothing to ask.
    for (const auto& match : tournament.matches())
        if (changeLog().waitingAction(match->table(), match->uuid) != "insert") known.push_back(match->uuid);
    askWhoHasJoined(owner, std::move(known), {}, sys::busy(), alone);
}

void withdraw(Scope& owner, std::vector<Invitation> invitations, std::function<void()> withdrawn) {
    withdrawNext(owner, std::move(invitations), sys::busy(), withdrawn);
}

}  // namespace events
