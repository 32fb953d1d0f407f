#include "scoring/ShotTally.h"

#include <algorithm>

#include "model/journal/XLogicLogEntry.h"

namespace scoring {

ShotTally::ShotTally(const Uuid& archer, const Uuid& setup, LogEntryShotType shotType)
    : archer_(archer), setup_(setup), shotType_(shotType) {
    load();
}

void ShotTally::step(int shots) {
    count = std::clamp(count + shots, 0, std::max(count, most));
}

void ShotTally::save() {
    if (isSaved()) return;
    auto entry = fetch<XLogicLogEntry>(entry_);
    if (!entry) {
        entry = XLogicLogEntry::newFor(archer_, XEnumLogEntryType::SHOTS, setup_);
        entry->subType = stored(shotType_);
    }
    entry->intValue = count;
    entry->comment = comment;
    entry->save();
    entry_ = entry->uuid;
    savedCount_ = count;
    savedComment_ = comment;
}

void ShotTally::load() {
    if (!isSaved()) return;
    const auto entry = XLogicLogEntry::findCurrentUnscoredShotsLogEntryForRecordUUID(shotType_, setup_);
    entry_ = entry ? std::optional(entry->uuid) : std::nullopt;
    count = savedCount_ = entry ? entry->intValue.value_or(0) : 0;
    comment = savedComment_ = entry ? entry->comment.value_or("") : "";
}

}  // namespace scoring
