#pragma once

#include <functional>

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

// Runs a step on the records as they are stored now, and shows what has become of them.
using OnNewest = std::function<void(const std::function<void()>& step)>;

}  // namespace scoring
