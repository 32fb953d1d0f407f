#pragma once

#include "base/Scope.h"
#include "platform/sys.h"

// Calls `work` once the activity indicator is drawn and the database is open. The indicator goes when that is
// done, or when `scope` ends first.
inline void behindIndicator(Scope& scope, std::function<void()> work) {
    scope.afterOpen(0, [work = std::move(work), indicator = sys::busy()] { work(); });
}

// The same as a handler, whose arguments `work` gets.
auto thenBehindIndicator(Scope& scope, auto work) {
    return scope.guard(
        [&scope, work](const auto&... answer) { behindIndicator(scope, [=] { work(answer...); }); });
}
