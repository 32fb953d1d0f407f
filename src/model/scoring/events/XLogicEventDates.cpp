// The members of `XLogicEvent` that move it to another date.

#include "base/Error.h"
#include "base/Notices.h"
#include "base/Uuid.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "data/sql/Transaction.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/inside/analysisRows.h"

namespace {

constexpr std::int64_t shortestDay = 23 * 3600;  // seconds; that on which summer time begins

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

void redate(XLogicSet& set, std::int64_t date) {
    set.date = date;
    set.save();
    db().run(
        R"(UPDATE "end" SET firstPlacementTime=:date WHERE setUUID=:set)",
        {{"date", date}, {"set", set.uuid}},
        "Unable to update end firstPlacementTime to historical date of the event ... result code: {code}");
    for (const auto& end : set.ends()) end->firstPlacementTime = date;
}

// Nobody has chosen another day for it.
bool isOfDayOfMaking(const Uuid& record, std::int64_t date) {
    return utilsDate::areOfOneDay(date, utilsUUID::timeOf(record));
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
    const bool isGoneBy = Clock::epoch() - start >= shortestDay;
    Transaction transaction;
    date = start;
    save();
    if (isHistorical)
        updateShotDataForHistoricalDate();
    else if (!isGoneBy)
        updateRoundDatesIfUnstarted();
    transaction.commit();
    if (isGoneBy && !isHistorical) askWhetherHistorical(uuid);
}

void XLogicEvent::updateRoundDatesIfUnstarted() {
    demandUnlocked();
    Transaction transaction;
    for (XLogicRound& round : each<XLogicRound>()) {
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

void XLogicEvent::updateShotDataForHistoricalDate() {
    demandUnlocked();
    Transaction transaction;
    analysisRows::updateDate(*this);
    for (XLogicRound& round : each<XLogicRound>()) {
        for (const auto& set : round.endSets())
            if (!set->isLocked()) redate(*set, date);
        if (!round.isLocked()) round.updateMinMaxDates();
    }
    transaction.commit();
}

void XLogicEvent::followFirstArrow(XLogicRound& round) {
    if (isHistorical || tournamentUUID || wasEverShot(round)) return;
    const std::int64_t now = Clock::epoch(), prepared = round.firstSetDate();
    if (prepared >= utilsDate::beginOfDay(now) || !isOfDayOfMaking(round.uuid, prepared)) return;
    Transaction transaction;
    if (totals.shotsTaken == 0 && isOfDayOfMaking(uuid, date)) {
        date = now;
        save();
    }
    for (const auto& set : round.endSets()) {
        if (set->isLocked()) continue;
        set->date = now;
        set->save();
    }
    round.updateMinMaxDates();
    transaction.commit();
}
