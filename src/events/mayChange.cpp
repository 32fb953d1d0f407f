/*
 * Guards changes to a record: a null one fails silently, a locked one with its reason.
 */
#include "events/mayChange.h"

#include "base/Notices.h"

bool events::mayChange(const Ptr<ScoredRecord>& record) {
    const auto reason = record ? record->whyLocked() : std::nullopt;
    if (reason) refuse(*reason, 1800);
    return record && !reason;
}
