/*
 * Writes journal entries of the current user for tests and reads them back. A test describes an
 * entry in Written, and write turns it into a saved record that a later all can fetch. step works
 * on the screen instead, by tapping a counter.
 */
#pragma once

#include <cstdlib>

#include "base/time/Clock.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/people/XLogicUser.h"
#include "support/Handset.h"
#include "support/samples/storedMedia.h"

namespace entries {

struct Written {
    XEnumLogEntryType type = XEnumLogEntryType::TEXT;
    std::string comment{};
    int daysAgo = 0;
    std::optional<Uuid> about{};
    std::optional<std::string> subType{};
    std::optional<int> value{};
    bool hasPicture = false;
};

inline Ptr<XLogicLogEntry> write(const Written& written) {
    const auto entry = XLogicLogEntry::newFor(db().currentUserUUID, written.type, written.about);
    entry->comment = written.comment;
    // Whole days back from the date that newFor gave: 2 takes off 172,800 seconds.
    entry->date -= written.daysAgo * 24 * 3600;
    entry->subType = written.subType;
    entry->intValue = written.value;
    if (entry->fetchSubtypeDetails()) entry->unitType = UnitType::ENGLISH;
    entry->save();
    if (written.hasPicture) {
        // storedMedia does not call save itself, so the picture gets its owner first and is then
        // saved with it.
        const auto media = storedMedia(160, 120);
        media->owningRecordUUID = entry->uuid;
        media->save();
    }
    return entry;
}

inline XLogicLogEntry::Entries all() {
    return XLogicLogEntry::fetchForOwner(db().currentUserUUID);
}

inline Uuid currentSetup() {
    return fetch<XLogicUser>(db().currentUserUUID)->currentEquipConfigUUID.value();
}

// Taps plus, or minus, so many times. No time is left for anything to come to rest.
inline void step(Handset& device, int steps, const std::string& stepper = "#COUNT") {
    // Looked up once, so the stepper must stay in place between the taps. With x 20 and w 100,
    // plus is tapped at 95 and minus at 45; 0 steps tap nothing.
    const ui::Rect at = device.find(stepper).value();
    for (int i = 0; i < std::abs(steps); ++i)
        device.tapAt({at.x + at.w * (steps > 0 ? .75 : .25), at.y + at.h / 2});
}

}  // namespace entries
