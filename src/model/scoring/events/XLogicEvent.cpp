/*
 * Creates, finds, stores and locks events, and answers questions about them from their rounds. New
 * events are filled in by `newEvent` and then named and written by `insert`. Everything that saves
 * an event passes through `writeRow`, which compares place and type with `analysed_` and corrects
 * the analysis rows if they differ. The bulk jobs at the end of a restore or sync go through the
 * cache, and drop what they alone have loaded.
 */
#include "model/scoring/events/XLogicEvent.h"

#include <set>

#include "base/Notices.h"
#include "base/edition.h"
#include "base/text/validate.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "data/queries.h"
#include "data/settings/keys.h"
#include "data/signals.h"
#include "data/sql/DatabaseError.h"
#include "data/sync/utilsCloudState.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/EventLock.h"
#include "model/scoring/inside/Tree.h"
#include "model/scoring/inside/analysisRows.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

using utilsCloudState::getCloudDeviceUUID;

namespace {

constexpr double sliceMs = 30;  // how long to work before the screen can react

// If several rows match, the one stored first wins. `where` becomes part of the statement, so
// callers pass fixed text and hand over values through `params`.
Ptr<XLogicEvent> firstEvent(const std::string& where, Params params) {
    return XLogicEvent::fetchEventIfExists(
        db().first<Uuid>("SELECT uuid FROM event WHERE " + where + " ORDER BY rowid", params));
}

// A job that carries its own remaining work. When a slice is used up, it hands itself with the
// rest of `waiting` to the scope to be continued, and `onComplete` runs only once the list is
// empty. The time is checked between events, so one event is never split and a slice can overrun:
// with events of 20 ms, the second still starts at 20 and the job pauses at 40.
struct AnalysisRebuild {
    void operator()() {
        for (const double start = Clock::ms(); !waiting.empty(); waiting.pop_back()) {
            // Returning here skips `pop_back`, so the event at the end of the list is still
            // waiting and comes first in the next slice.
            if (Clock::ms() - start > sliceMs) return void(scope.afterOpen(0, *this));
            rebuild(waiting.back());
        }
        onComplete();
    }

    void rebuild(const Uuid& uuid) const {
        // Must be asked before the fetch, which itself puts the event into the cache.
        const bool wasInUse = db().cached("event", uuid) != nullptr;
        const auto event = XLogicEvent::fetchEventIfExists(uuid);
        // The event may have been deleted between two slices. It is then passed over without a
        // progress report.
        if (!event) return;
        Transaction transaction;
        analysisRows::writeAll(*event);
        transaction.commit();
        // Drops only what this job has loaded, so that a long list doesn't pile up in memory,
        // while an event that others use remains the one object they share. `event` still holds it
        // for the count below.
        if (!wasInUse) db().uncache("event", uuid);

        int shots = 0;
        for (const auto& round : event->rounds()) shots += round->shotsTakenCount();
        progressUpdate(shots);
    }

    Scope& scope;
    std::vector<Uuid> waiting;  // the next one is last
    std::function<void(int)> progressUpdate;
    std::function<void()> onComplete;
};

std::int64_t startOf(const XLogicEvent& event) {
    const auto tournament = XLogicTournament::fetchTournamentIfExists(event.tournamentUUID);
    return tournament ? tournament->startDate : event.date;
}

}  // namespace

// Checks the options by edition, then stores a new event. The exception comes before anything is
// written.
Ptr<XLogicEvent> XLogicEvent::createEvent(const Options& options) {
    const bool isArchers = edition() == Edition::Archer;
    if (isArchers && !options.archerUUID)
        throw Error("archerUUID is a required option when creating a new XLogicEvent");
    const auto event = newEvent(options);
    if (!isArchers) event->archerUUID.reset();
    // Replaces the type given in the options, whatever it was.
    if (options.tournamentUUID) event->eventTypeEnum = XEnumEventType::COMPETITION;
    // For a tournament that starts tomorrow this lies before `date`; `writeRow` then raises it to
    // `date`.
    event->endDate = Clock::epoch();
    event->insert();
    eventCreated();
    return event;
}

// Looks for the coach's event with this archer, tournament and category, and stores a new one if
// there is none, so repeated calls lead to the same event. Unlike `createEvent` it keeps the
// archer in either edition.
Ptr<XLogicEvent> XLogicEvent::findCategoryEventForArcherAtTournament(const Uuid& coachUUID,
                                                                     const Uuid& archerUUID,
                                                                     const Uuid& tournamentUUID,
                                                                     XEnumCategoryType category) {
    auto event = firstEvent(
        "ownerUUID=:coach AND archerUUID=:archer AND tournamentUUID=:tournament AND categoryType=:category",
        {{"coach", coachUUID},
         {"archer", archerUUID},
         {"tournament", tournamentUUID},
         {"category", category}});
    if (event) return event;
    event =
        newEvent({.categoryTypeEnum = category, .archerUUID = archerUUID, .tournamentUUID = tournamentUUID});
    // Has to be set before the row is written, because the search above finds the event by its
    // owner.
    event->ownerUUID = coachUUID;
    event->insert();
    return event;
}

// Fills in an event in memory only; the caller can still change it before `insert`. Throws if a
// tournament is given that isn't on this device, since name, date and place are taken from it.
Ptr<XLogicEvent> XLogicEvent::newEvent(const Options& options) {
    const auto event = create<XLogicEvent>();
    event->uuid = options.uuid;
    event->categoryTypeEnum = options.categoryTypeEnum;
    event->archerUUID = options.archerUUID;
    event->teamUUID = options.teamUUID;
    event->tournamentUUID = options.tournamentUUID;
    event->eventTypeEnum = options.eventType;
    event->date = Clock::epoch();
    event->lockedToDeviceUUID = getCloudDeviceUUID();

    auto place = options.locationUUID;
    if (options.tournamentUUID) {
        const auto tournament = XLogicTournament::fetchTournamentIfExists(options.tournamentUUID);
        if (!tournament)
            throw Error("Unable to locate the tournament with uuid: " +
                        std::string(options.tournamentUUID->text()));
        event->name = tournament->name;
        event->date = tournament->startDate;
        // The place of the tournament replaces the one in the options even if the tournament has
        // none; then the last choice is used.
        place = tournament->locationUUID;
    }
    event->locationUUID = place.value_or(keys::getLastLocationUUID());
    // A place that isn't on this device is replaced in any case. A deleted one is replaced only if
    // it came from the last choice, and kept if the options or the tournament named it.
    if (const auto known = event->location(); !known || (known->isDeleted && !place))
        event->locationUUID = mostRecentLocationUUID();
    // A new event has no analysis rows that could be out of date, so its first `writeRow` should
    // see no difference here.
    event->analysed_ = {event->locationUUID, event->eventTypeEnum};
    return event;
}

void XLogicEvent::insert() {
    demandUnlocked();
    Transaction transaction;
    if (name.empty()) {
        // `seq` is the highest row number that the table has given out, deleted rows included, so
        // a number isn't used twice. With 41 the name gets 42; before the first event there is no
        // entry, and it gets 1.
        const auto last = db().first<std::int64_t>("SELECT seq FROM sqlite_sequence WHERE name='event'");
        name = tr("numberedName", tr("event"), last.value_or(0) + 1);  // which will be the number of its row
    }
    writeRow();
    transaction.commit();
}

Ptr<XLogicEvent> XLogicEvent::fetchEvent(const Uuid& id) {
    if (auto event = fetchEventIfExists(id)) return event;
    throw Error("Unable to locate the event with uuid: " + std::string(id.text()));
}

Ptr<XLogicEvent> XLogicEvent::fetchEventIfExists(const std::optional<Uuid>& id) {
    return fetch<XLogicEvent>(id);
}

Ptr<XLogicEvent> XLogicEvent::fetchArchersEventWithTournamentUUID(const Uuid& owner, const Uuid& tournament) {
    return firstEvent("ownerUUID=:owner AND tournamentUUID=:tournament",
                      {{"owner", owner}, {"tournament", tournament}});
}

// Goes by the archer and not by the owner, so it also finds an event that a coach owns.
Ptr<XLogicEvent> XLogicEvent::fetchArchersEventForCoachesTournament(const Uuid& archer,
                                                                    const Uuid& tournament) {
    return firstEvent("archerUUID=:archer AND tournamentUUID=:tournament",
                      {{"archer", archer}, {"tournament", tournament}});
}

// Goes from the match to its tournament and from there to the user's event. The result is nullptr
// if either step finds nothing.
Ptr<XLogicEvent> XLogicEvent::fetchEventContainingMatch(const Uuid& match) {
    const auto tournament =
        db().first<Uuid>(R"(SELECT tournamentUUID FROM "match" WHERE uuid=:match)", {{"match", match}});
    return tournament ? fetchArchersEventWithTournamentUUID(db().currentUserUUID, *tournament) : nullptr;
}

// Works from the bottom up: the end-sets of a round before the round, and all rounds before the
// event, so that no total is corrected from parts that are still wrong. One transaction covers all
// events, so a failure leaves none of the corrections in the database. Events that no longer exist
// are skipped.
void XLogicEvent::recomputeTotals(const std::set<Uuid>& events) {
    Transaction transaction;
    for (const Uuid& uuid : events) {
        const bool wasInUse = db().cached("event", uuid) != nullptr;
        const auto event = fetchEventIfExists(uuid);
        if (!event) continue;
        for (const auto& round : event->rounds()) {
            for (const auto& set : round->endSets()) set->correctTotals();
            round->correctTotals();
        }
        event->correctTotals();
        if (!wasInUse) db().uncache("event", uuid);
    }
    transaction.commit();
}

// The `try` encloses the whole body: a refusal by the database becomes a warning on the screen,
// and the caller goes on. Events of other owners keep their lock.
void XLogicEvent::setDeviceToThisDevice() try {
    db().run("UPDATE event SET lockedToDeviceUUID=:device WHERE ownerUUID=:user",
             {{"device", getCloudDeviceUUID()}, {"user", db().currentUserUUID}},
             "Unable to update the lockedToDeviceUUID field of all events ... result code: {code}");
} catch (const DatabaseError& refusal) {
    notices().warningMessage(refusal.what());
}

void XLogicEvent::restoreAnalysisData(Scope& scope, std::function<void(int)> progressUpdate,
                                      std::function<void()> onComplete) {
    // The newest event is first in this list, and the job takes from the end, so the oldest is
    // rebuilt first.
    AnalysisRebuild{scope, db().all<Uuid>("SELECT uuid FROM event ORDER BY rowid DESC"),
                    std::move(progressUpdate), std::move(onComplete)}();
}

void XLogicEvent::columns(Columns& column) {
    column("name", name);
    column("date", date);
    column("endDate", endDate);
    column("locationUUID", locationUUID);
    column("eventType", eventTypeEnum);
    column("hasPicts", hasPicts);
    column("isHistorical", isHistorical);
    column("categoryType", categoryTypeEnum, Once);
    column("archerUUID", archerUUID, Once);
    column("teamUUID", teamUUID, Once);
    column("tournamentUUID", tournamentUUID, Once);
    column("isSample", isSample, Once);
    column("lockedToDeviceUUID", lockedToDeviceUUID, Once);
}

// The order matters. `updateHasPicts` needs the rounds that the tree loads, and it may save the
// event. If `analysed_` weren't set by then, that save would take the place and type just read for
// a change and rewrite the analysis rows.
void XLogicEvent::loaded() {
    analysed_ = {locationUUID, eventTypeEnum};
    model::Tree::loadBeneath(*this);
    updateHasPicts();
}

void XLogicEvent::writeRow() {
    name = validate::trimName(name);
    // Keeps the end from lying before the start, for instance after the event was moved to a later
    // day.
    if (endDate) endDate = std::max(*endDate, date);
    // Settled before the row is written, because afterwards the event no longer counts as new.
    const bool hasNewPlace = isNew() || locationUUID != analysed_.first;
    TotalledRecord::writeRow();
    // Remembers the place for the next event, but only when it was chosen now; saving an old event
    // for another reason doesn't bring its place back. A deleted place isn't remembered, while one
    // that isn't on this device is.
    if (const auto place = location(); hasNewPlace && !(place && place->isDeleted))
        keys::setLastLocationUUID(locationUUID);
    if (const std::pair now(locationUUID, eventTypeEnum); now != analysed_) {
        analysisRows::updateLocationAndType(*this);
        // Set last, so that if the update throws, the difference remains and the next save tries
        // again.
        analysed_ = now;
    }
}

// Reasons of the base class come first; only without one are owner, archer and device looked at.
std::optional<std::string> XLogicEvent::whyLocked() const {
    if (auto reason = TotalledRecord::whyLocked()) return reason;
    return reasonOf(lockOfEvent(ownerUUID, archerUUID, lockedToDeviceUUID));
}

void XLogicEvent::setDeviceLock(std::optional<std::string> deviceUUID) {
    // Asks only the base class. The full `whyLocked` would also report the lock to another device,
    // and then no event could be taken over from there.
    if (const auto reason = TotalledRecord::whyLocked()) throw Mishap(*reason);
    Transaction transaction;
    // Others are told of the change only if a row was really updated.
    if (db().run("UPDATE event SET lockedToDeviceUUID=:device WHERE uuid=:uuid",
                 {{"device", deviceUUID}, {"uuid", uuid}},
                 "Unable to execute the update of deviceLock ... result code: {code}  Reason: {message}") > 0)
        tellWritten(RowAction::Update);
    transaction.commit();
    // Follows the commit, so after a failure the object still has the lock that is stored.
    lockedToDeviceUUID = std::move(deviceUUID);
}

std::vector<Ptr<XLogicRound>> XLogicEvent::rounds() const {
    return parts<XLogicRound>();
}

std::vector<Ptr<XLogicRound>> XLogicEvent::sortRounds(SortOrder order) const {
    auto sorted = rounds();
    std::ranges::sort(sorted, {}, &XLogicRound::orderInEvent);
    if (order == SortOrder::Decreasing) std::ranges::reverse(sorted);
    return sorted;
}

Ptr<XLogicRound> XLogicEvent::findRoundWithUUID(const Uuid& id) const {
    return firstPart<XLogicRound>([&id](auto& round) { return round.uuid == id; });
}

Ptr<XLogicSet> XLogicEvent::fetchEndSetGivenUUID(const Uuid& id) const {
    for (const XLogicRound& round : each<XLogicRound>())
        if (auto set = round.findEndSetWithUUID(id)) return set;
    return nullptr;
}

Ptr<XLogicRound> XLogicEvent::assertNewRound(Ptr<XLogicRound> round) {
    // The round must know its event before `insertPart` stores it.
    round->eventUUID = uuid;
    return insertPart(std::move(round));
}

// Collects the face groups of all ends that have shots. Two faces of one group count once, and a
// round not yet begun doesn't count, so a second round with another group hides the face only from
// its first arrow on. Without any shots the set is empty and the answer is no.
bool XLogicEvent::canShowFace() const {
    std::set<Uuid> faceGroups;
    for (const auto& round : rounds())
        for (const auto& set : round->endSets())
            for (const auto& end : set->ends())
                if (const auto face = end->shotsTakenCount() > 0 ? end->getFace() : nullptr)
                    faceGroups.insert(face->faceGroup->uuid);
    return faceGroups.size() == 1 && TotalledRecord::canShowFace();
}

std::vector<PlottedShot> XLogicEvent::getShotArrows() const {
    std::vector<PlottedShot> placed;
    for (const XLogicRound& round : each<XLogicRound>())
        std::ranges::move(round.getShotArrows(), std::back_inserter(placed));
    return placed;
}

void XLogicEvent::updateHasPicts() {
    const bool hasAny = std::ranges::any_of(each<XLogicRound>(), &XLogicRound::hasPicts);
    // Runs at each load, so it writes only if the answer has changed, and leaves an event that is
    // erased or locked here as it is.
    if (hasAny == hasPicts || isErased() || isLocked()) return;
    hasPicts = hasAny;
    save();
}

Ptr<XLogicLocation> XLogicEvent::location() const {
    return fetch<XLogicLocation>(locationUUID);
}

const Uuid& XLogicEvent::shooter() const {
    return archerUUID ? *archerUUID : ownerUUID;
}

std::string XLogicEvent::getDisplayString() const {
    const auto tournament = XLogicTournament::fetchTournamentIfExists(tournamentUUID);
    // The tournament may have been renamed since its name was copied into the event, so its own
    // name comes first.
    return tournament ? tournament->name : name;
}

std::string XLogicEvent::getDateString() const {
    return utilsDate::formatted(startOf(*this), utilsDate::dayPattern);
}

std::string XLogicEvent::getTimeString() const {
    return utilsDate::formatted(startOf(*this), "%X");
}

std::string XLogicEvent::getLocationString() const {
    const auto tournament = XLogicTournament::fetchTournamentIfExists(tournamentUUID);
    // The event's own place is used only if the tournament is missing or names no place. If it
    // names one that isn't on this device, the text says so, and the event's place isn't shown
    // instead.
    const auto place = tournament && tournament->locationUUID
                           ? fetch<XLogicLocation>(*tournament->locationUUID)
                           : location();
    return place ? place->getDisplayString()
                 : tr("labelAndValue", tr("location"), tr("error_notPresentLocally"));
}
