#pragma once

#include "base/Scope.h"
#include "platform/sys.h"

// Calls `work` once the activity indicator is drawn and the database is open. The indicator goes when that is
// done, or when `scope` ends first.
inline void behindIndicator(Scope& scope, std::function<void()> work) {
    sys::busy(true);
    const std::shared_ptr<void> indicator(nullptr, [](void*) { sys::busy(false); });
    scope.afterOpen(0, [work = std::move(work), indicator] { work(); });
}
