// The members of `XLogicEvent` that delete it or one of its rounds, on this device and in the service.

#include "base/Error.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "data/sync/ServerLink.h"
#include "data/sync/utilsCloudState.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"

namespace {

using Deleted = XLogicEvent::Deleted;

constexpr int toastMs = 4000;

void keepBecause(const std::string& reason, const Deleted& done) {
    refuse(reason, toastMs);
    done(false);
}

// Calls `done` exactly once, whether or not `erase` succeeds, and passes an exception on after
// that. The call with `true` is outside the `try`, so an exception from `done` itself doesn't lead
// to a second call.
void eraseAndTell(const std::function<void()>& erase, const Deleted& done) {
    try {
        erase();
    } catch (...) {
        done(false);
        throw;
    }
    done(true);
}

// Without an account there is no need to withdraw from tournaments and matches.
bool hasNoAccount() {
    return !utilsCloudState::fetchIsDeviceConnected();
}

// `erase` must fetch the event, which may be another object by the time of the reply. It runs even if the
// screen that asked is gone, since the service has already withdrawn the archer.
Replies onceWithdrawn(std::function<void()> erase, const Deleted& done, std::string noReply) {
    return {appScope(),
            {.ok = [erase, done](const Json&) { eraseAndTell(erase, done); },
             .failed =
                 [done, noReply](const Json* reply) {
                     // Without any reply the archer is told here, and the result is true. If the
                     // service did reply, nothing is shown here, and the result is false.
                     if (!reply) notices().transientWarning(noReply, toastMs, true);
                     done(false);
                     return reply == nullptr;
                 },
             .unauthorized = [done, noReply] { keepBecause(noReply, done); }}};
}

}  // namespace

// Deletes at once if nobody has to be asked: without a tournament, in one's own or a coach's, or
// without an account. Otherwise the service must confirm the withdrawal first, and until then the
// event stays. An event that is already erased counts as success.
void XLogicEvent::deleteEvent(Scope& asker, Deleted done) {
    done = asker.guard(std::move(done));
    if (isErased()) return done(true);
    if (const auto reason = whyLocked()) return keepBecause(*reason, done);
    const auto tournament = XLogicTournament::fetchTournamentIfExists(tournamentUUID);
    const bool isOfOthers = tournament && !tournament->isCoachEvent() && tournament->ownerUUID != ownerUUID;
    if (!isOfOthers || hasNoAccount()) return eraseAndTell([this] { eraseWithTournament(); }, done);

    const auto erase = [id = uuid] {
        // If the event is gone by the time of the reply, there is nothing left to do, and `done`
        // still gets true.
        if (const auto event = fetchEventIfExists(id)) event->eraseWithTournament();
    };
    if (!server().withdrawFromTournament(tournament->uuid,
                                         onceWithdrawn(erase, done, tr("xlEvent_tournamentNoReply"))))
        done(false);
}

// An archer's device keeps a tournament only for its events.
void XLogicEvent::eraseWithTournament() {
    // Fetched while the event still exists. In the coach's edition it stays nullptr, so the
    // tournament is kept there.
    const auto tournament =
        edition() == Edition::Archer ? XLogicTournament::fetchTournamentIfExists(tournamentUUID) : nullptr;
    // Erasing may release the last other reference to this event, whose members are still running.
    const auto alive = held(*this);
    Transaction transaction;
    erase();
    if (tournament && !tournament->isCoachEvent()) {
        tournament->eraseMatches();
        // Goes after its matches, and in the same transaction as the event, so that none of them
        // can remain alone.
        tournament->erase();
    } else if (tournament && !db().first<int>("SELECT 1 FROM event WHERE tournamentUUID=:uuid",
                                              {{"uuid", tournament->uuid}})) {
        tournament->erase();
    }
    transaction.commit();
}

// Leaves the tournament itself alone and doesn't ask the service. The identifiers are read first,
// and each event is fetched only when its turn comes.
void XLogicEvent::eraseEventsAt(const Uuid& tournament) {
    for (const Uuid& id : db().all<Uuid>("SELECT uuid FROM event WHERE tournamentUUID=:tournament",
                                         {{"tournament", tournament}}))
        if (const auto event = fetchEventIfExists(id)) event->erase();
}

void XLogicEvent::eraseAttachments() {
    XLogicLogEntry::deleteEntriesForObject(uuid);
}

void XLogicEvent::deleteRound(Scope& asker, const XLogicRound& round, Deleted done) {
    done = asker.guard(std::move(done));
    if (round.isErased()) return done(true);
    // Works with the event's own object for the round, and refuses a round of another event.
    const auto own = findRoundWithUUID(round.uuid);
    if (!own) throw Error("Unable to locate the given round to remove it from the table");
    if (const auto reason = own->whyLocked()) return keepBecause(*reason, done);
    // Only a round that belongs to a match needs a withdrawal; others are erased at once.
    if (!own->matchUUID || hasNoAccount()) return eraseAndTell([&own] { own->erase(); }, done);

    const auto erase = [id = own->uuid] {
        if (const auto found = XLogicRound::fetchRoundIfExists(id)) found->erase();
    };
    if (!server().withdrawFromMatch(*own->matchUUID, onceWithdrawn(erase, done, tr("xlEvent_matchNoReply"))))
        done(false);
}

void XLogicEvent::partWasErased() {
    // The scores no longer include the erased part, and it may have had the only pictures.
    updateScoreMetrics();
    updateHasPicts();
}
