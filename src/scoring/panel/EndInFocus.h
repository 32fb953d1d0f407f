#pragma once

#include <functional>

#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicSet.h"

namespace scoring {

// The end-set and the end that are being scored. Both records are replaced after a resume, so a handler that
// waits for an answer keeps their identifiers.
struct EndInFocus {
    std::optional<EndInFocus> lookedUpAgain() const {  // empty: one has been deleted
        const auto set = XLogicSet::fetchSetIfExists(endSet->uuid);
        const auto end = set && setEnd ? set->findEndWithUUID(setEnd->uuid) : nullptr;
        if (!set || (setEnd && !end)) return {};
        return EndInFocus{set, end};
    }

    Ptr<XLogicSet> endSet;
    Ptr<XLogicEnd> setEnd{};  // nullptr: the first station is still being chosen
};

// Looks up the records in focus again, runs a step on them, and shows the result.
using WithFreshRecords = std::function<void(const std::function<void()>& step)>;

}  // namespace scoring
