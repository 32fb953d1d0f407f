// The members of `XLogicSet` that create, number, sort and find its ends.

#include "base/Error.h"
#include "base/namedUuid.h"
#include "base/time/Clock.h"
#include "data/settings/sharedSettings.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/inside/Course.h"

using model::Course;

namespace {

// Stores the numbers only for the archer's own courses.
void numberStations(const XLogicRoundSet& course) {
    for (int place = 0; const auto& station : course.roundEnds)
        if (std::exchange(station->stationNumber, ++place) != place && !station->isLocked()) station->save();
}

void renumber(XLogicEnd& end, int number) {
    // The exchange sets the new number and returns the old one, so ends that keep their number are
    // not written again.
    if (std::exchange(end.endOfSet, number) != number) end.save();
}

// For sorting "5 yd" before "45 yd".
std::string withNumbersPadded(std::string name) {
    constexpr char digits[] = "0123456789";
    constexpr std::size_t width = 9;
    // Fills each run of digits with zeros up to nine places, so that comparing text compares
    // numbers: "5 yd" becomes "000000005 yd" and "45 yd" becomes "000000045 yd".
    for (auto from = name.find_first_of(digits); from != name.npos;) {
        // A run at the end of the name has no character after it; the minimum with the size then
        // gives its true length.
        const auto length = std::min(name.find_first_not_of(digits, from), name.size()) - from;
        name.insert(from, width - std::min(length, width), '0');
        // Steps over the digits just handled, including the new zeros. A run longer than nine is
        // not padded, hence the maximum.
        from = name.find_first_of(digits, from + std::max(length, width));
    }
    return name;
}

}  // namespace

void XLogicSet::populateEnds() {
    demandUnlocked();
    const bool hasRoundEnds = roundSet && !roundSet->roundEnds.empty();
    if (hasRoundEnds && roundSet->endsInSet == 0)
        throw Error("Cannot have 0 endsInSet given the current situation");

    // In a match the id is derived from the set's uuid and the number of ends so far, so the same
    // set and place give the same id again. It must be made before the end is inserted, while the
    // count is still that of its place.
    const auto identifier = [this] {
        return round()->matchUUID ? utilsUUID::named({uuid}, partCount()) : Uuid();
    };
    Transaction transaction;
    if (hasRoundEnds && !roundSet->endsInSet) {
        if (round()->roundType->is3DRound()) numberStations(*roundSet);
        // Adds one end for each station without regard to ends already there, so the set should
        // still be empty. The other branch only fills up: a layout of 6 with 2 present adds 4, and
        // no layout gives at least one end.
        for (const auto& roundEnd : roundSet->roundEnds) insertEnd(roundEnd, identifier());
    } else {
        for (int missing = std::max(1, endsInSet.value_or(0)) - partCount(); missing > 0; --missing)
            insertEnd(nullptr, identifier());
    }
    // Once for all ends, and still inside the transaction; insertEnd() leaves both to its callers.
    updateScoreMetrics();
    transaction.commit();
}

Ptr<XLogicEnd> XLogicSet::addEnd() {
    demandUnlocked();
    Transaction transaction;
    const auto end = insertEnd();
    updateScoreMetrics();
    transaction.commit();
    return end;
}

Ptr<XLogicEnd> XLogicSet::insertEnd(Ptr<XLogicRoundEnd> roundEnd, const Uuid& identifier) {
    const auto end = std::make_shared<XLogicEnd>();
    end->uuid = identifier;
    end->setUUID = uuid;
    // Has to come before roundEnd is moved away below, or each station would look like a plain
    // end. Where stations are numbered as they are shot, the number comes later from
    // numberAsNextStation().
    end->endOfSet = roundEnd && Course::of(*this)->numbersAsShot() ? XLogicEnd::unnumbered : partCount() + 1;
    end->roundEnd = std::move(roundEnd);
    end->startTime = Clock::epoch();
    end->timerState = secondsPerEnd > 0 ? TimerState::INITIALIZED : TimerState::NA;
    return insertPart(end);
}

void XLogicSet::partWasErased() {
    auto numbered = ends();
    // Stations without a number must stay without one. The others close the gap: 1, 2, 4, 5 become
    // 1, 2, 3, 4.
    std::erase_if(numbered, [](auto& end) { return end->endOfSet == XLogicEnd::unnumbered; });
    std::ranges::stable_sort(numbered, {}, &XLogicEnd::endOfSet);
    for (int place = 0; const auto& end : numbered) renumber(*end, ++place);
    updateScoreMetrics();
    round()->event()->updateHasPicts();
}

// Numbers of stations that were opened but not shot become free again.
void XLogicSet::numberAsNextStation(XLogicEnd& station) {
    if (!station.roundEnd || endsInSet || !Course::of(*this)->numbersAsShot()) return;
    // Freeing comes before numbering. With stations 1 to 3 shot and 4 opened without an arrow, the
    // next station opened gets 4 again instead of 5.
    for (XLogicEnd& end : each<XLogicEnd>())
        if (&end != &station && !end.isComplete && end.shotsTakenCount() == 0)
            renumber(end, XLogicEnd::unnumbered);
    if (station.endOfSet == XLogicEnd::unnumbered) renumber(station, nextEndNumber());
}

int XLogicSet::nextEndNumber() const {
    int highest = 0;
    for (const XLogicEnd& end : each<XLogicEnd>())
        if (end.endOfSet < XLogicEnd::unnumbered) highest = std::max(highest, end.endOfSet);
    // Gaps are not filled: 1, 2 and 5 lead to 6, and a set without numbered ends starts at 1.
    return highest + 1;
}

std::vector<Ptr<XLogicEnd>> XLogicSet::ends() const {
    return parts<XLogicEnd>();
}

std::vector<Ptr<XLogicEnd>> XLogicSet::sortEnds(std::optional<SortOrder> order) const {
    const auto station = [is3D = round()->roundType->is3DRound()](const XLogicEnd& end) {
        return is3D ? end.stationNumber() : std::nullopt;
    };
    const auto place = [&](const XLogicEnd& end) {
        // The leading flag puts ends with a station number first, since an empty optional by
        // itself would sort before each number. Ends that are still equal, such as unnumbered
        // ones, are ordered by their names below.
        return std::tuple(!station(end), station(end), end.endOfSet);
    };
    auto sorted = ends();
    std::ranges::stable_sort(sorted, [&](auto& one, auto& other) {
        if (place(*one) != place(*other)) return place(*one) < place(*other);
        return withNumbersPadded(one->getDisplayString()) < withNumbersPadded(other->getDisplayString());
    });
    if (order.value_or(sharedSettings::endSortOrder.get()) == SortOrder::Decreasing) {
        std::ranges::reverse(sorted);
        // Reversing has also brought the ends without a station to the front. Stations 1, 2 and
        // one without become "without, 2, 1" and then "2, 1, without".
        std::ranges::stable_partition(sorted, [&](auto& end) { return station(*end).has_value(); });
    }
    return sorted;
}

Ptr<XLogicEnd> XLogicSet::endNumbered(int number) const {
    return firstPart<XLogicEnd>([number](auto& end) { return end.endOfSet == number; });
}

Ptr<XLogicEnd> XLogicSet::findEndWithUUID(const Uuid& id) const {
    return firstPart<XLogicEnd>([&id](auto& end) { return end.uuid == id; });
}

bool XLogicSet::hasShotWithUUID(const Uuid& shot) const {
    return std::ranges::any_of(each<XLogicEnd>(), [&shot](auto& end) { return end.hasShotWithUUID(shot); });
}

int XLogicSet::indexOfEnd(const XLogicEnd& end) const {
    if (!end.roundEnd) return end.endOfSet;
    // Always counts in increasing order, so the index does not change with the archer's choice of
    // sorting.
    const auto all = sortEnds(SortOrder::Increasing);
    const auto found = std::ranges::find(all, end.uuid, &XLogicEnd::uuid);
    if (found == all.end()) throw Error("Not ideal ... we could not locate the end");
    return int(found - all.begin()) + 1;
}

Ptr<XLogicEnd> XLogicSet::nextEnd(const XLogicEnd& end) const {
    return Course::of(*this)->next(end);
}

Ptr<XLogicEnd> XLogicSet::lastEnd(const XLogicEnd& end) const {
    return Course::of(*this)->before(end);
}

Ptr<XLogicEnd> XLogicSet::currentEnd() const {
    // A locked set has no end to go on with, so the last one with arrows is shown, or nullptr if
    // there is none.
    return isLocked() ? fetchHighestEndWithShots() : Course::of(*this)->current();
}

Ptr<XLogicEnd> XLogicSet::comingEnd() const {
    const auto current = currentEnd();
    return current && current->haveArrowsBeenShot() ? nextEnd(*current) : current;
}

Ptr<XLogicEnd> XLogicSet::fetchFirstEnd() const {
    return firstOf(sortEnds(SortOrder::Increasing));
}

Ptr<XLogicEnd> XLogicSet::fetchFirstIncompleteEnd() const {
    for (const auto& end : sortEnds(SortOrder::Increasing))
        if (!end->isComplete) return end;
    return nullptr;
}

Ptr<XLogicEnd> XLogicSet::fetchHighestEndWithShots() const {
    Ptr<XLogicEnd> highest;
    // Follows the order of shooting, so the result is the last end shot, which need not have the
    // highest number.
    for (const auto& end : Course::of(*this)->asShot())
        if (end->shotsTakenCount() > 0) highest = end;
    return highest;
}

// "+" adds an end before its first arrow. That may never come, or come from another device, so the end stays.
int XLogicSet::lastEndOfResult() const {
    const auto last = round()->roundType->isPracticeSession() ? fetchHighestEndWithShots() : nullptr;
    // The value unnumbered stands above the real numbers and so means "no limit" to isComplete().
    return last ? last->endOfSet : XLogicEnd::unnumbered;
}
