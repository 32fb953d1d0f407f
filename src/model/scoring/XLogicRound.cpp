/*
 * Derives what a round reports, such as arrows shot, completion and dates, from the end-sets
 * beneath it, and looks up its type, face group and scoring style when it is attached. A stored
 * round is reached through its event, which finds it among its own rounds; read-only rounds are
 * built from a record and have no event. `minDate` and `maxDate` are copies of the dates of the
 * sets, so a change of those dates must pass through `updateFromParts` or `updateMinMaxDates` to
 * show in them.
 */
#include "model/scoring/XLogicRound.h"

#include <nlohmann/json.hpp>

#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "data/XLogicSyslog.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/matches/matchRules.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/RoundOptions.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/inside/Tree.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

namespace {

// The unknown type keeps the identifier that was asked for, so the round still refers to the same
// type. Because of it `roundType` is set after `attached`, and other methods use it without
// testing for nullptr.
Ptr<XLogicRoundType> roundTypeOrUnknown(const Uuid& uuid) {
    if (auto known = XLogicRoundType::fetchRoundTypeIfExists(uuid)) return known;
    const auto unknown = std::make_shared<XLogicRoundType>();
    unknown->uuid = uuid;
    unknown->name = tr("unknown");
    unknown->isReadOnly = true;
    return unknown;
}

}  // namespace

Ptr<XLogicRound> XLogicRound::fetchRound(const Uuid& id) {
    if (auto round = fetchRoundIfExists(id)) return round;
    throw Error("Unable to locate the round with uuid: " + std::string(id.text()));
}

// The table only tells which event to load; the round itself comes from that event. `*id` is read
// only if an event was found, which an empty identifier does not lead to.
Ptr<XLogicRound> XLogicRound::fetchRoundIfExists(const std::optional<Uuid>& id) {
    const auto event = XLogicEvent::fetchEventIfExists(
        db().first<Uuid>("SELECT eventUUID FROM round WHERE uuid=:uuid", {{"uuid", id}}));
    return event ? event->findRoundWithUUID(*id) : nullptr;
}

// The handler covers the whole body, but only for `Error`; other exceptions go on to the caller.
Ptr<XLogicRound> XLogicRound::populateFauxRound(const Json& serverRecord) try {
    return model::Tree::fillRound(serverRecord);
} catch (const Error& misfit) {
    XLogicSyslog::warning(std::string("A round from the service is refused: ") + misfit.what());
    return nullptr;
}

std::vector<Ptr<XLogicRound>> XLogicRound::fetchMostRecentInstancesOfRoundTypes(const Uuid& archerUUID,
                                                                                int limit,
                                                                                XEnumCategoryType category) {
    // Events of coaches who shoot themselves have no archer.
    const std::string ofArcher =
        " FROM round JOIN event ON event.uuid=eventUUID WHERE ifnull(archerUUID, event.ownerUUID)=:archer "
        "AND ";
    std::vector<Ptr<XLogicRound>> rounds;
    // Grouping yields each type once, ranked by its latest round, with the row id deciding between
    // equal times. If type A has rounds updated at 10 and 30 and type B one at 20, a limit of 1
    // gives A. Types that are not in `roundType` are filtered here, so they do not use up the
    // limit.
    for (const Uuid& type :
         db().all<Uuid>("SELECT roundTypeUUID" + ofArcher +
                            "categoryType=:category AND roundTypeUUID IN (SELECT uuid FROM roundType) GROUP "
                            "BY roundTypeUUID "
                            "ORDER BY max(round.updated_at) DESC, max(round.rowid) DESC LIMIT :limit",
                        {{"archer", archerUUID}, {"category", category}, {"limit", limit}})) {
        // The type came from a round of this same archer, so there is a row and `*newest` has a
        // value.
        const auto newest =
            db().first<Uuid>("SELECT round.uuid" + ofArcher +
                                 "roundTypeUUID=:type ORDER BY round.updated_at DESC, round.rowid DESC",
                             {{"archer", archerUUID}, {"type", type}});
        // A refused record is left out, so the result can be shorter than `limit`.
        if (auto round = populateFauxRound(db().row("round", *newest))) rounds.push_back(std::move(round));
    }
    return rounds;
}

void XLogicRound::columns(Columns& column) {
    // The database assigns this number; `written` reads it back after an insert.
    column("rowid", rowid, Never);
    column("eventUUID", eventUUID, Once);
    column("roundTypeUUID", roundTypeUUID, Once);
    column("faceGroupUUID", faceGroupUUID, Once);
    column("scoringStyleUUID", scoringStyleUUID, Once);
    column("matchUUID", matchUUID, Once);
    column("matchOpponentType", matchOpponentTypeEnum, Once);
    column("hasPicts", hasPictsColumn_, Once);
    column("useInsideOut", useInsideOut);
    column("minDate", minDate);
    column("maxDate", maxDate);
}

void XLogicRound::attached() {
    // A type that was set beforehand is kept; only a missing one is looked up.
    if (!roundType) roundType = roundTypeOrUnknown(roundTypeUUID);
    faceGroup = XLogicFaceGroup::fetchFaceGroupIfExists(faceGroupUUID);
    scoringStyle = XLogicScoringStyle::fetchScoringStyleIfExists(scoringStyleUUID);
    // 0 means that no dates are known yet. Both get the same moment, from a single reading of the
    // clock.
    if (minDate == 0) minDate = maxDate = Clock::epoch();
}

void XLogicRound::written(RowAction action) {
    // SQLite reports the latest insert on the connection, so this must be read before anything
    // else can insert a row, and thus before the base class has its turn.
    if (action == RowAction::Insert) rowid = *db().first<std::int64_t>("SELECT last_insert_rowid()");
    TotalledRecord::written(action);
}

void XLogicRound::updateFromParts() {
    TotalledRecord::updateFromParts();
    takeDates();
}

// Both start at the earliest date, and only `maxDate` is then raised: sets dated 300, 100 and 200
// give 100 and 300. Without sets both are the current time.
void XLogicRound::takeDates() {
    minDate = maxDate = firstSetDate();
    for (const XLogicSet& set : each<XLogicSet>()) maxDate = std::max(maxDate, set.date);
}

// The sets are in the order of the round type, not by date, so all are searched. The test for none
// must come first, since there would be no minimum to dereference.
std::int64_t XLogicRound::firstSetDate() const {
    auto sets = each<XLogicSet>();
    return sets.empty() ? Clock::epoch() : (*std::ranges::min_element(sets, {}, &XLogicSet::date)).date;
}

// By date. An event that was prepared on an earlier day has come to that of its first arrow, but its other
// rounds have not yet, and stay in their places.
std::pair<std::int64_t, std::int64_t> XLogicRound::orderInEvent() const {
    // With a first set dated 300 and an event dated 500, the round sorts at 500 until an arrow is
    // shot and at 300 from then on. The row id separates rounds with equal dates, the earlier
    // stored one first.
    const std::int64_t first = firstSetDate();
    return {totals.shotsTaken > 0 ? first : std::max(first, event()->date), rowid};
}

// For when only dates of sets have changed. Unlike `updateFromParts` it demands that the round is
// unlocked, before any field changes, and saves the result itself.
void XLogicRound::updateMinMaxDates() {
    demandUnlocked();
    takeDates();
    save();
}

void XLogicRound::eraseAttachments() {
    XLogicLogEntry::deleteEntriesForObject(uuid);
}

Ptr<XLogicEvent> XLogicRound::event() const {
    return parent<XLogicEvent>();
}

std::vector<Ptr<XLogicSet>> XLogicRound::endSets() const {
    return parts<XLogicSet>();
}

std::vector<Ptr<XLogicSet>> XLogicRound::sortSets(SortOrder order) const {
    auto sorted = endSets();
    // Sets of one date follow their number in the round. Reversing afterwards turns these ties
    // round as well, so in decreasing order the higher number comes first.
    std::ranges::stable_sort(sorted, {}, [](auto& set) { return std::pair(set->date, set->setInRound); });
    if (order == SortOrder::Decreasing) std::ranges::reverse(sorted);
    return sorted;
}

Ptr<XLogicSet> XLogicRound::findEndSetWithUUID(const Uuid& id) const {
    return firstPart<XLogicSet>([&id](auto& set) { return set.uuid == id; });
}

// "Next" is by date, not by the order of the round type. Only the direct successor is considered:
// if it is complete, the result is nullptr even if a later set is open. A set of another round
// gives nullptr too.
Ptr<XLogicSet> XLogicRound::getNextUnshotEndSet(const XLogicSet& current) const {
    const auto sets = sortSets(SortOrder::Increasing);
    auto next = std::ranges::find(sets, current.uuid, &XLogicSet::uuid);
    if (next == sets.end() || ++next == sets.end()) return nullptr;
    return (*next)->isComplete() ? nullptr : *next;
}

// The number is taken before the insertion, while the count does not yet include the new set:
// after 2 sets it becomes 3, named "End-Set #3". All fields must be filled before `insertPart`
// stores the set.
Ptr<XLogicSet> XLogicRound::assertSet(Ptr<XLogicSet> set) {
    set->roundUUID = uuid;
    set->setInRound = fetchSetCount() + 1;
    set->name = "End-Set #" + std::to_string(set->setInRound);
    return insertPart(std::move(set));
}

int XLogicRound::fetchEndCount() const {
    int count = 0;
    for (const XLogicSet& set : each<XLogicSet>()) count += int(set.ends().size());
    return count;
}

int XLogicRound::shotsTakenCount() const {
    int count = 0;
    for (const XLogicSet& set : each<XLogicSet>()) count += set.shotsTakenCount();
    return count;
}

// A round without end-sets counts as complete, because `all_of` is true for an empty range.
bool XLogicRound::isComplete() const {
    return std::ranges::all_of(each<XLogicSet>(), &XLogicSet::isComplete);
}

// One set with numbered arrows is enough here, whereas `extractOptionList` lets the last set speak
// for the round.
bool XLogicRound::isNumberedArrows() const {
    return std::ranges::any_of(each<XLogicSet>(), &XLogicSet::numberedArrows);
}

bool XLogicRound::isShotMetrics() const {
    return std::ranges::any_of(each<XLogicSet>(), &XLogicSet::shotMetrics);
}

// Asks the sets themselves and does not consult the stored `hasPictsColumn_`.
bool XLogicRound::hasPicts() const {
    return std::ranges::any_of(each<XLogicSet>(), &XLogicSet::hasPicts);
}

// If several sets are individual matches, the first one gives the verdict.
std::optional<Verdict> XLogicRound::fetchMatchSummary() const {
    const auto match = firstPart<XLogicSet>(&XLogicSet::isIndividualMatch);
    return match ? std::optional(match->fetchMatchSummary()) : std::nullopt;
}

// Ends that were shot after their match was decided are left out, so these arrows can be fewer
// than `shotsTakenCount` suggests.
std::vector<PlottedShot> XLogicRound::getShotArrows() const {
    std::vector<PlottedShot> placed;
    for (const XLogicSet& set : each<XLogicSet>())
        for (const auto& end : set.ends())
            if (end->counts()) std::ranges::move(end->getShotArrows(), std::back_inserter(placed));
    return placed;
}

// Works in two passes: the first settles the values for the whole round, the second records for
// each set only where it differs. They cannot be merged, because the differences depend on the
// last set.
RoundOptions XLogicRound::extractOptionList() const {
    RoundOptions options{.scoringStyleUUID = scoringStyleUUID,
                         .useInsideOut = useInsideOut,
                         .matchOpponentType = matchOpponentTypeEnum};
    for (const XLogicSet& set : each<XLogicSet>()) {  // the last one decides what the whole round has
        options.useTimer = set.timerEnabled;
        options.numberedArrows = set.numberedArrows;
        options.useShotMetrics = set.shotMetrics;
    }
    // Keeps a value only if it deviates from that of the round. With timers off in set 1 and on in
    // set 2, the round gets true, set 1 stores false and set 2 stores nothing.
    const auto unless = [](bool usual, bool ofSet) {
        return ofSet == usual ? std::nullopt : std::optional(ofSet);
    };
    for (const XLogicSet& set : each<XLogicSet>()) {
        // An empty optional is not greater than 0, so it is dereferenced only when it holds a
        // positive number. Both none and 0 give the usual time.
        const int seconds = set.secondsPerEnd > 0 ? *set.secondsPerEnd : RoundOptions::usualSecondsPerEnd;
        // A practice session has its face, distance and time for the round as a whole; with
        // several sets, the last one wins.
        if (roundType->isPracticeSession()) {
            options.faceUUID = set.faceUUID;
            options.distanceUUID = set.distanceUUID;
            options.secondsPerEnd = seconds;
        }
        // Options are keyed by the set of the round type, so a set without one has no entry. Its
        // practice values above are still taken.
        if (!set.roundSet) continue;
        options.endSetOptions[set.roundSet->uuid] = {
            .faceUUID = set.faceUUID,
            .secondsPerEnd = seconds,
            .shotsPerEnd = set.shotsPerEnd,
            .endsInSet = set.endsInSet,
            .timerEnabled = unless(options.useTimer, set.timerEnabled),
            .numberedArrows = unless(options.numberedArrows, set.numberedArrows),
            .shotMetrics = unless(options.useShotMetrics, set.shotMetrics)};
    }
    return options;
}

std::string XLogicRound::getDisplayString() const {
    return roundType->getDisplayString();
}

// A round that lasts several days shows only its first, since `maxDate` plays no part.
std::string XLogicRound::getDateString() const {
    return utilsDate::formatted(minDate, utilsDate::dayPattern);
}

std::string XLogicRound::getDateTimeString() const {
    return utilsDate::formatted(minDate, utilsDate::dayPattern) +
           " :: " + utilsDate::formatted(minDate, "%X");
}
