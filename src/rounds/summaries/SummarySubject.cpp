/*
 * Wraps an event, a round or an end-set so that a summary can treat them alike. It keeps the
 * pointers it was given, but its readers look up the stored record by its id each time and fall
 * back on the given one. Callers therefore see changes made to the stored record since the subject
 * was made.
 */
#include "rounds/summaries/SummarySubject.h"

#include "model/equipment/quiverMax.h"
#include "model/people/XLogicUser.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

namespace rounds {

// One of the three kinds is given. An end-set also fills round_, so a set round_ alone does not
// mean a whole round.
SummarySubject::SummarySubject(const Record& record, const Uuid& archer) {
    if (const auto* event = std::get_if<Ptr<XLogicEvent>>(&record)) event_ = *event;
    if (const auto* round = std::get_if<Ptr<XLogicRound>>(&record)) round_ = *round;
    if (const auto* endSet = std::get_if<Ptr<XLogicSet>>(&record)) {
        endSet_ = *endSet;
        round_ = endSet_->round();
    }
    // The event's shooter takes precedence; the given archer counts only for a round without an
    // event.
    const auto at = event_ ? event_ : round_->event();
    archer_ = at ? at->shooter() : archer;
}

Ptr<XLogicEvent> SummarySubject::event() const {
    const auto stored = event_ ? XLogicEvent::fetchEventIfExists(event_->uuid) : nullptr;
    return stored ? stored : event_;
}

Ptr<XLogicRound> SummarySubject::round() const {
    // A round without an event is not looked up, but used as given. For an event, round_ is null
    // and so is the result.
    const auto stored = round_ && round_->event() ? XLogicRound::fetchRoundIfExists(round_->uuid) : nullptr;
    return stored ? stored : round_;
}

Ptr<XLogicSet> SummarySubject::endSet() const {
    // Searched for in the current round, so that the end-set and its round come from the same
    // copy. Needs endSet_ to be set.
    const auto stored = round()->findEndSetWithUUID(endSet_->uuid);
    return stored ? stored : endSet_;
}

SummarySubject::Record SummarySubject::current() const {
    if (event_) return event();
    // Tested before the round, because an end-set's subject has both.
    if (endSet_) return endSet();
    return round();
}

Ptr<TotalledRecord> SummarySubject::record() const {
    return std::visit([](const auto& record) -> Ptr<TotalledRecord> { return record; }, current());
}

std::vector<Ptr<XLogicSet>> SummarySubject::endSets() const {
    if (endSet_) return {endSet()};
    if (round_) return round()->endSets();
    std::vector<Ptr<XLogicSet>> all;
    // Sorted within each round, while the rounds keep the event's order.
    for (const auto& round : event()->rounds())
        std::ranges::copy(round->sortSets(SortOrder::Increasing), std::back_inserter(all));
    return all;
}

bool SummarySubject::canPlot() const {
    // An end-set entered on a target face can be plotted whatever its record answers.
    const bool isOnFace = endSet_ && endSet()->entryTypeEnum == XEnumEntryType::TARGET;
    return isOnFace || record()->canShowFace();
}

GroupThresholds SummarySubject::thresholds() const {
    const auto archer = XLogicUser::fetchIfExists(archer_);
    // An archer who is not stored here gets the default thresholds.
    return archer ? GroupThresholds::of(*archer) : GroupThresholds{};
}

std::optional<int> SummarySubject::quiverMax() const {
    return quiverMaxOf(XLogicUser::fetchIfExists(archer_));
}

}  // namespace rounds
