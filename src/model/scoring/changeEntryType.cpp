/*
 * Switches one set to another entry type and takes along those of its round without arrows or
 * shotMetrics, saving them all within one transaction.
 */
#include "model/scoring/changeEntryType.h"

#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

void changeEntryType(XLogicSet& changed, XEnumEntryType type) {
    const auto change = [type](XLogicSet& set) {
        set.entryTypeEnum = type;
        set.save();
    };
    Transaction transaction;
    for (const auto& set : changed.round()->endSets())
        if (set->uuid != changed.uuid && set->shotsTakenCount() == 0 && !set->shotMetrics) change(*set);
    change(changed);  // last, so that new rounds begin with its layout
    transaction.commit();
}
