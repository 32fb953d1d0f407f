#include "events/friends/answerInvitation.h"

#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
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
    notices().transientWarning(tr("utilsMatch_notOpen"), 4000, true);
    cloudClient().forceCloudPull();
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

void eraseInvitationsTo(const Uuid& match) {
    for (const auto& invitation : XLogicNotification::fetchNotifications(db().currentUserUUID))
        if (invitation->recordUUID == match) invitation->erase();
}

// Otherwise the archer would have joined, but the round could not be added.
bool mayAddRoundOf(const Uuid& match) {
    const auto event = XLogicEvent::fetchEventContainingMatch(match);
    return !event || events::mayChange(event);
}

}  // namespace

void utilsMatch::join(Scope& owner, const Joining& joining) {
    const auto attempt = std::make_shared<Attempt>(owner, joining.failCallback);
    if (!mayAddRoundOf(joining.matchUUID)) return;
    const auto build = [attempt, archer = *joining.archerUUID,
                        succeeded = owner.guard(joining.successCallback)](const Json& reply) {
        const Json match = member<Json>(reply, "match").value_or(Json());
        const auto tournament = uuidIn(match, "tournamentUUID");
        const auto round = tournament ? buildEventAndRound(*tournament, match, archer) : nullptr;
        if (!round) return notices().transientWarning(tr("utilsMatch_cannotBuild"), 3000, true);
        eraseInvitationsTo(*round->matchUUID);
        attempt->succeeded();
        succeeded(*round);
    };
    sendAndPull(utilsCloud::joinMatch, joining.matchUUID, build, tellRefusal);
}

void utilsMatch::decline(Scope& owner, const Declining& declining) {
    const auto attempt = std::make_shared<Attempt>(owner, declining.failCallback);
    const auto finish = [attempt, match = *declining.matchUUID,
                         succeeded = owner.guard(declining.successCallback)](const Json&) {
        eraseInvitationsTo(match);
        attempt->succeeded();
        succeeded();
    };
    sendAndPull(utilsCloud::declineMatchInvite, declining.matchUUID, finish);
}
