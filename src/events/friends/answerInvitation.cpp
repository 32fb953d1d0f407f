#include "events/friends/answerInvitation.h"

#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
#include "data/XLogicSyslog.h"
#include "data/sync/utilsCloudState.h"
#include "events/mayChange.h"
#include "model/matches/XLogicNotification.h"
#include "model/matches/utilsMatch.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

// Every step that can still lead to success holds the attempt. When the last one lets go, it has failed.
class Attempt {
public:
    Attempt(Scope& owner, const std::function<void()>& failed)
        : failed_(owner.guard([&owner, failed] {
              if (failed) owner.after(0, failed);
          })) {}
    ~Attempt() {
        if (failed_) failed_();
    }
    void succeeded() { failed_ = nullptr; }

private:
    std::function<void()> failed_;
};

// The match is no longer open to the archer. The pull brings its new state.
bool tellRefusal(const Json* reply) {
    if (!reply) return false;
    cloudClient().forceCloudPull();
    const auto ownMessage = member<std::string>(*reply, "userMessage");
    if (ownMessage && hasText(*ownMessage)) return false;  // the archer reads it already
    notices().transientWarning(tr("utilsMatch_notOpen"), 4000, true);
    XLogicSyslog::error("The service refuses to let the archer join: " + jsonText(*reply));
    return true;
}

// The reply is handled even if the screen that asked has closed.
void sendAndPull(bool (&send)(const Uuid&, Replies), const Uuid& match,
                 std::function<void(const Json& reply)> pulled, bool (*failed)(const Json*) = nullptr) {
    const auto pull = [pulled](const Json& reply) {
        const auto go = [pulled, reply] { pulled(reply); };
        cloudClient().syncMirrorWithCloud({.changes = go, .noChanges = go});
    };
    send(match, {appScope(), {.ok = pull, .failed = failed}});
}

// Otherwise the archer would have joined, but the round could not be added.
bool mayAddRoundOf(const Uuid& match) {
    const auto event = XLogicEvent::fetchEventContainingMatch(match);
    return !event || utilsMatch::ownRoundOf(match) || events::mayChange(event);
}

// In the minute since this device has last asked for changes, another of the archer's devices may have used
// an invitation that is still here, and left the match since, or have taken over the event.
void onceInStep(std::function<void()> act) {
    if (!utilsCloudState::fetchIsDeviceConnectedAndAvailable()) return act();
    cloudClient().syncMirrorWithCloud({.changes = act, .noChanges = act});
}

}  // namespace

void utilsMatch::join(Scope& owner, const Joining& joining) {
    const auto attempt = std::make_shared<Attempt>(owner, joining.failCallback);
    const auto build = [attempt, archer = *joining.archerUUID,
                        succeeded = owner.guard(joining.successCallback)](const Invitation& invitation,
                                                                          const Json& reply) {
        const Json match = member<Json>(reply, "match").value_or(Json());
        const auto tournament = uuidIn(match, "tournamentUUID");
        const auto round = tournament ? buildEventAndRound(*tournament, match, archer, invitation) : nullptr;
        if (!round) return notices().transientWarning(tr("utilsMatch_cannotBuild"), 3000, true);
        attempt->succeeded();
        succeeded(*round);
    };
    onceInStep([build, match = *joining.matchUUID] {
        if (!mayAddRoundOf(match)) return;
        // Once the archer has joined, the service may delete it.
        const auto invitation = XLogicNotification::newestInvitationTo(match);
        sendAndPull(utilsCloud::joinMatch, match, std::bind_front(build, invitation), tellRefusal);
    });
}

void utilsMatch::decline(Scope& owner, const Declining& declining) {
    const auto attempt = std::make_shared<Attempt>(owner, declining.failCallback);
    const auto finish = [attempt, match = *declining.matchUUID,
                         succeeded = owner.guard(declining.successCallback)](const Json&) {
        XLogicNotification::eraseInvitationsTo(match);
        attempt->succeeded();
        succeeded();
    };
    sendAndPull(utilsCloud::declineMatchInvite, declining.matchUUID, finish);
}
