/*
 * Keeps the count and comment beside the values last read or written, and the difference between
 * them is what marks a change as unsaved. save() does nothing without such a difference and load()
 * does nothing with one, so loading cannot discard what the archer has entered.
 */
#include "scoring/ShotTally.h"

#include <algorithm>

#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "model/journal/XLogicLogEntry.h"

namespace scoring {

ShotTally::ShotTally(const Uuid& archer, const Uuid& setup, LogEntryShotType shotType)
    : archer_(archer), setup_(setup), shotType_(shotType) {
    load();
}

void ShotTally::step(int shots) {
    // The upper limit never lies below the present count, so a tally above 1000 is not cut down by
    // a step. From 1200, a step of 5 stays at 1200 and a step of -5 gives 1195.
    count = std::clamp(count + shots, 0, std::max(count, most));
}

void ShotTally::save() {
    if (isSaved()) return;
    auto entry = fetch<XLogicLogEntry>(entry_);
    if (!entry) {
        entry = XLogicLogEntry::newFor(archer_, XEnumLogEntryType::SHOTS, setup_);
        entry->subType = stored(shotType_);
        // An entry first saved after midnight still belongs to the day on which its shots were
        // counted.
        if (!isOfToday()) entry->date = loaded_;
    }
    entry->intValue = count;
    entry->comment = comment;
    entry->save();
    entry_ = entry->uuid;
    savedCount_ = count;
    savedComment_ = comment;
}

bool ShotTally::isOfToday() const {
    return utilsDate::areOfOneDay(loaded_, Clock::epoch());
}

void ShotTally::load() {
    if (!isSaved()) return;
    loaded_ = Clock::epoch();
    const auto entry = XLogicLogEntry::findCurrentUnscoredShotsLogEntryForRecordUUID(shotType_, setup_);
    entry_ = entry ? std::optional(entry->uuid) : std::nullopt;
    count = savedCount_ = entry ? entry->intValue.value_or(0) : 0;
    comment = savedComment_ = entry ? entry->comment.value_or("") : "";
}

}  // namespace scoring
