#pragma once

#include "model/scoring/XLogicSet.h"

namespace scoring {

// Where the archer stands. Both are replaced after a resume, so what waits for an answer keeps identifiers.
struct EndInFocus {
    std::optional<EndInFocus> lookedUpAgain() const {  // none: one of them is gone
        const auto set = XLogicSet::fetchSetIfExists(endSet->uuid);
        const auto end = set && setEnd ? set->findEndWithUUID(setEnd->uuid) : nullptr;
        if (!set || (setEnd && !end)) return {};
        return EndInFocus{set, end};
    }

    Ptr<XLogicSet> endSet;
    Ptr<XLogicEnd> setEnd{};  // nullptr: the first station is still being chosen
};

}  // namespace scoring
