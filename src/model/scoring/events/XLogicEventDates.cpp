// The members of `XLogicEvent` that move it to another date.

#include "base/Error.h"
#include "base/Notices.h"
#include "base/Uuid.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "data/sql/Transaction.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/inside/analysisRows.h"

namespace {

constexpr std::int64_t shortestDay = 23 * 3600;  // seconds; that on which summer time begins

// Takes the identifier and not the event, because the answer can come much later. The event is
// then fetched again, and its lock checked again, as both may have changed. Without a "yes", the
// event keeps its new date and the scores theirs.
void askWhetherHistorical(const Uuid& uuid) {
    suggest(appScope(), tr("sceneEventConfigHistoricalData"), [uuid] {
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        if (!event) return;
        event->demandUnlocked();
        Transaction transaction;
        event->isHistorical = true;
        event->save();
        event->updateShotDataForHistoricalDate();
        transaction.commit();
    });
}

// Moves an end-set and its ends to one date. The ends are changed by a single statement, so the
// objects in memory are then brought into line with the rows.
void redate(XLogicSet& set, std::int64_t date) {
    set.date = date;
    set.save();
    db().run(
        R"(UPDATE "end" SET firstPlacementTime=:date WHERE setUUID=:set)",
        {{"date", date}, {"set", set.uuid}},
        "Unable to update end firstPlacementTime to historical date of the event ... result code: {code}");
    for (const auto& end : set.ends()) end->firstPlacementTime = date;
}

// And nobody has chosen another day for it.
bool isPreparedEarlier(const Uuid& record, std::int64_t date) {
    // The identifier tells when the record was made, and a date on that same day is taken as one
    // that nobody chose. Made on Monday and dated Monday, it is prepared by Wednesday; made on
    // Monday for Tuesday, it is not, and neither is one made today.
    return date < utilsDate::beginOfDay(Clock::epoch()) &&
           utilsDate::areOfOneDay(date, utilsUUID::timeOf(record));
}

// With the events of all its archers. Their rounds may have been added on the day itself.
void bringToToday(XLogicTournament& tournament) {
    if (isPreparedEarlier(tournament.uuid, tournament.startDate) && !tournament.isShot())
        tournament.setStartDate(Clock::epoch());
}

// Also if the arrow has been taken back.
bool wasEverShot(const XLogicRound& round) {
    if (round.totals.shotsTaken > 0) return true;
    for (const auto& set : round.endSets())
        if (std::ranges::any_of(set->ends(), [](auto& end) { return end->firstPlacementTime.has_value(); }))
            return true;
    return false;
}

}  // namespace

void XLogicEvent::setStartDate(std::int64_t start) {
    demandUnlocked();
    if (tournamentUUID)
        throw Error("The event " + std::string(uuid.text()) + " has the date of its tournament");
    // The same time yesterday is usually 86400 seconds ago, but 82800 when the clocks went forward
    // in between. Both count as gone by, and a start 22 hours ago doesn't.
    const bool isGoneBy = Clock::epoch() - start >= shortestDay;
    Transaction transaction;
    date = start;
    save();
    if (isHistorical)
        updateShotDataForHistoricalDate();
    else if (!isGoneBy)
        updateRoundDatesIfUnstarted();
    transaction.commit();
    // Asked after the commit, so the new date stands whatever the answer, which has a transaction
    // of its own.
    if (isGoneBy && !isHistorical) askWhetherHistorical(uuid);
}

void XLogicEvent::updateRoundDatesIfUnstarted() {
    demandUnlocked();
    Transaction transaction;
    for (XLogicRound& round : each<XLogicRound>()) {
        // A round with shots keeps its dates, because they tell when it was shot.
        if (round.shotsTakenCount() > 0 || round.isLocked()) continue;
        for (const auto& set : round.endSets()) {  // when they are shot, the round gets its dates from them
            if (set->isLocked()) continue;
            set->date = date;
            set->save();
        }
        round.minDate = round.maxDate = date;
        round.save();
    }
    transaction.commit();
}

// Gives the scores the date of the event: first the analysis rows, then end-sets with their ends,
// then rounds. Whatever is locked is passed over.
void XLogicEvent::updateShotDataForHistoricalDate() {
    demandUnlocked();
    Transaction transaction;
    analysisRows::updateDate(*this);
    for (XLogicRound& round : each<XLogicRound>()) {
        for (const auto& set : round.endSets())
            if (!set->isLocked()) redate(*set, date);
        // Comes after its end-sets, from whose dates the round takes its first and last day.
        if (!round.isLocked()) round.updateMinMaxDates();
    }
    transaction.commit();
}

void XLogicEvent::followFirstArrow(XLogicRound& round) {
    const auto tournament = XLogicTournament::fetchTournamentIfExists(tournamentUUID);
    const bool isOfCoach = tournament && tournament->isCoachEvent();
    // Only the first arrow of a round can move anything. Historical events and tournaments that
    // aren't a coach's have dates that must stay.
    if (isHistorical || (tournamentUUID && !isOfCoach) || wasEverShot(round)) return;
    // Worked out before `bringToToday`, which may change the dates it is based on.
    const bool isPrepared = isPreparedEarlier(round.uuid, round.firstSetDate());
    const std::int64_t now = Clock::epoch();
    Transaction transaction;
    std::int64_t day = date;
    if (isOfCoach) {
        bringToToday(*tournament);
        // The event follows its tournament, whether or not that was moved just now.
        day = tournament->startDate;  // another device may have moved it while this one took the event over
    } else if (isPrepared && totals.shotsTaken == 0 && isPreparedEarlier(uuid, date)) {
        // Take an event with two rounds, prepared on Monday. The first arrow on Wednesday moves
        // the event and the first round. When the second round begins on Thursday, the event
        // already has shots, so it stays on Wednesday and only that round moves.
        day = now;
    }
    if (day != date) {
        date = day;
        save();
    }
    if (isPrepared) {
        for (const auto& set : round.endSets()) {
            if (set->isLocked()) continue;
            set->date = now;
            set->save();
        }
        round.updateMinMaxDates();
    }
    transaction.commit();
}
