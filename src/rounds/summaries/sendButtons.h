/*
 * Makes send buttons that hold a copy of the subject and ask it for the current result only when
 * they need one.
 */
#pragma once

#include "rounds/summaries/SummarySubject.h"
#include "sharing/results/SendButtons.h"

namespace rounds {

inline Ptr<SendButtons> sendButtons(const SummarySubject& subject) {
    return std::make_shared<SendButtons>(
        SendButtons::Options{.result = [subject] { return subject.current(); }, .archer = subject.archer()});
}

}  // namespace rounds
