// The members of `XLogicEvent` that move it to another date.

#include "base/Error.h"
#include "base/Notices.h"
#include "base/Uuid.h"
#include "base/time/Clock.h"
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
