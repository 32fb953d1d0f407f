/*
 * Keeps tournaments with their matches, and passes changes of a coach's tournament on to its
 * events. The setters change the field, save the tournament and then update the event rows, all in
 * one transaction. A tournament from the service is built in memory instead, with its own matches
 * and location, which matches() and location() prefer to the database. Saving also stores the
 * choices that createTournament() takes as defaults for the next one.
 */
#include "model/matches/XLogicTournament.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/text/validate.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "data/XLogicSyslog.h"
#include "data/settings/keys.h"
#include "data/signals.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/matches/XLogicMatch.h"
#include "model/people/XLogicLocation.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/serverRecordOf.h"

namespace {

// Writes rows, not records, since events may be locked to other devices. An event that is being scored keeps
// its object.
template <class T>
void giveToEvents(const XLogicTournament& tournament, const std::string& column, T XLogicEvent::*field,
                  const T& value) {
    if (!tournament.isCoachEvent()) return;
    // The column name becomes part of the SQL text, so it must be a literal from the code, as in
    // the setters below. The value is bound.
    db().run("UPDATE event SET " + column + "=:value WHERE tournamentUUID=:tournament",
             {{"value", value}, {"tournament", tournament.uuid}});
    Query events("SELECT uuid, ownerUUID FROM event WHERE tournamentUUID=:tournament",
                 {{"tournament", tournament.uuid}});
    for (Uuid event, owner; events.next(event, owner);) {
        // The UPDATE goes past objects in memory, so a cached event gets the value here as well.
        // Otherwise it would still show the old one.
        if (const auto shared = db().cached("event", event))
            static_cast<XLogicEvent&>(*shared).*field = value;
        // Only events of the current user enter the change log. Those of other owners are changed
        // in this database alone.
        if (owner == db().currentUserUUID) changeLog().saveTableRecord("event", event, false);
        // The listeners hear of it after the commit, so the caller must have a transaction open
        // around this function.
        tellAfterCommit({RowAction::Update, "event", event, Origin::Ours});
    }
}

}  // namespace

Ptr<XLogicTournament> XLogicTournament::fetchTournamentIfExists(const std::optional<Uuid>& uuid) {
    return fetch<XLogicTournament>(uuid);
}

Ptr<XLogicTournament> XLogicTournament::fetchMostRecent() {
    // The condition is just true, because load() expects one before the ORDER BY.
    auto tournament = firstOf(
        load<XLogicTournament>("true ORDER BY updated_at DESC, rowid DESC LIMIT 1", {}, Sharing::Shared));
    if (!tournament) notices().infoMessage(tr("xlTournament_noneYet"));
    return tournament;
}

// Each round goes through its server record and back, so the caller gets separate objects and not
// the ones that are being scored. Rounds that cannot be built this way are left out. Rounds with
// the same date stay in the order in which they were loaded.
std::vector<Ptr<XLogicRound>> XLogicTournament::findArchersRoundsForTournament(const Uuid& tournament,
                                                                               const Uuid& archer) {
    std::vector<Ptr<XLogicRound>> rounds;
    for (const auto& event :
         load<XLogicEvent>("tournamentUUID=:tournament AND archerUUID=:archer",
                           {{"tournament", tournament}, {"archer", archer}}, Sharing::Shared))
        for (const auto& round : event->rounds())
            if (auto shown = XLogicRound::populateFauxRound(serverRecordOf(*round)))
                rounds.push_back(std::move(shown));
    std::ranges::stable_sort(rounds, std::greater(), &XLogicRound::minDate);
    return rounds;
}

std::string XLogicTournament::nextName(const std::string& prefix) {
    // Takes the highest rowid and not the number of rows: with rows 1, 2 and 7 the next number is
    // 8. An empty table gives 1. The number is not reserved, so two calls without a save between
    // them give the same name.
    const auto row = db().first<int>("SELECT ifnull(max(rowid), 0)+1 FROM tournament");
    return tr("numberedName", prefix.empty() ? tr("tournament") : prefix, *row);
}

Ptr<XLogicTournament> XLogicTournament::createTournament(const Options& options) {
    const auto tournament = create<XLogicTournament>();
    tournament->tournamentTypeEnum = options.type;
    tournament->participationPolicyEnum = options.policy.value_or(keys::lastParticipationPolicy.get());
    // A given location counts only if it can be fetched here. Otherwise the last one used takes
    // its place, as when none is given.
    tournament->locationUUID = options.locationUUID && fetch<XLogicLocation>(*options.locationUUID)
                                   ? *options.locationUUID
                                   : keys::getLastLocationUUID();
    tournament->startDate = tournament->endDate = Clock::epoch();
    // The name is made before save(), or the new row would raise its own number.
    tournament->name = nextName(options.namePrefix);
    tournament->save();
    return tournament;
}

std::vector<Ptr<XLogicTournament>> XLogicTournament::fetchCoachEvents() {
    return load<XLogicTournament>(
        "tournamentType=:type AND ownerUUID=:user ORDER BY startDate DESC, rowid DESC",
        {{"type", XEnumTournamentType::COACH_EVENT}, {"user", db().currentUserUUID}}, Sharing::Shared);
}

// The try covers the whole body, so an Error from the tournament or its location gives up the
// tournament. A match that cannot be shown comes back as nullptr and is skipped alone.
Ptr<XLogicTournament> XLogicTournament::populateFauxTournament(const Json& record) try {
    auto tournament = std::make_shared<XLogicTournament>();
    tournament->fill(record);
    // A location or list of matches that is absent or of another JSON type is passed over, and the
    // tournament is still built.
    if (const auto place = record.find("location"); place != record.end() && place->is_object()) {
        tournament->shownLocation_ = std::make_shared<XLogicLocation>();
        tournament->shownLocation_->fill(*place);
    }
    if (const auto matches = record.find("matches"); matches != record.end() && matches->is_array())
        for (const Json& each : *matches)
            if (auto match = XLogicMatch::populateFauxMatch(each))
                tournament->shown_.push_back(std::move(match));
    return tournament;
} catch (const Error& misfit) {
    XLogicSyslog::error("Left out tournament " + member<std::string>(record, "uuid").value_or("?") +
                        " of the service: " + misfit.what());
    return nullptr;
}

void XLogicTournament::columns(Columns& column) {
    column("name", name);
    column("description", description);
    column("startDate", startDate);
    column("endDate", endDate);
    column("locationUUID", locationUUID);
    column("participationPolicy", participationPolicyEnum);
    column("tournamentType", tournamentTypeEnum);
    column("maxArchers", maxArchers);
    column("isPublished", isPublished);
    column("isRegistrationOpen", isRegistrationOpen);
}

void XLogicTournament::save() {
    name = validate::trimName(name);
    if (description) description = validate::doTrim(*description, validate::maxLengthDescription);
    // The end cannot lie before the start: with start 200 and end 100, the end becomes 200. A
    // start that moves past the end therefore takes the end along, while an earlier start leaves
    // it where it is.
    endDate = std::max(endDate, startDate);
    Transaction transaction;
    // Only the first save remembers the place. A later change is remembered by setLocation(), so
    // saving an old tournament for another reason does not replace the last choice.
    if (isNew() && locationUUID) keys::setLastLocationUUID(*locationUUID);
    XLogicSyncable::save();
    // Every save makes this policy the default for the next tournament, even if only the name has
    // changed.
    keys::lastParticipationPolicy.set(participationPolicyEnum);
    transaction.commit();
}

void XLogicTournament::publish() {
    isPublished = true;
    save();
}

// The tournament itself must be published first if it has matches, or this throws. A match without
// a round type is found before anything is written, so false means that no match has changed.
// Without matches the result is true.
bool XLogicTournament::publishMatches() {
    const auto all = matches();
    if (std::ranges::any_of(all, [](const auto& match) { return !match->roundTypeUUID; })) return false;
    if (!isPublished && !all.empty()) throw Error("Should never call publish unless all is well to publish.");
    Transaction transaction;
    for (const auto& match : all) {
        match->isPublished = true;
        match->save();
    }
    transaction.commit();
    return true;
}

// A tournament without matches can be deleted as long as it is unpublished. A single match that
// refuses is enough to keep it.
bool XLogicTournament::canDelete() const {
    return !isPublished && std::ranges::all_of(matches(), &XLogicMatch::canDelete);
}

void XLogicTournament::erase() {
    Transaction transaction;
    // In the other editions canDelete() is not asked, and the matches are not erased here.
    if (edition() == Edition::Coach) {
        if (!canDelete()) throw Error("Cannot delete  tournament ... should never have gotten this far");
        eraseMatches();
    }
    // The matches go before their tournament, since they are found by its uuid.
    XLogicSyncable::erase();
    transaction.commit();
}

void XLogicTournament::setName(const std::string& newName) {
    Transaction transaction;
    name = newName;
    save();
    // Passes the member and not newName, because save() has trimmed it. The events then have
    // exactly the name of the tournament, so save() must come first.
    giveToEvents(*this, "name", &XLogicEvent::name, name);
    transaction.commit();
}

void XLogicTournament::setLocation(const Uuid& place) {
    // The same place again writes nothing and does not become the last choice.
    if (place == locationUUID) return;
    Transaction transaction;
    locationUUID = place;
    save();
    // save() remembers the place only for a new tournament, so a change must be remembered here.
    keys::setLastLocationUUID(place);
    giveToEvents(*this, "locationUUID", &XLogicEvent::locationUUID, place);
    transaction.commit();
}

void XLogicTournament::setStartDate(std::int64_t start) {
    Transaction transaction;
    startDate = start;
    // This may also move endDate, which is not passed on to the events.
    save();
    giveToEvents(*this, "date", &XLogicEvent::date, start);
    transaction.commit();
}

void XLogicTournament::deleteCascadeAll() {
    if (!isCoachEvent()) throw Error("Cannot delete tournament ... expecting a tournamentType_COACH_EVENT");
    // Keeps this object alive until the method returns, even if erasing the events drops the other
    // pointers to it. It requires that a shared pointer already owns the tournament.
    const auto self = shared_from_this();
    Transaction transaction;
    XLogicEvent::eraseEventsAt(uuid);
    // The tournament may already be erased once its events are gone, so this is asked after them
    // and not before.
    if (!isErased()) XLogicSyncable::erase();
    transaction.commit();
}

// Opens no transaction of its own. erase() calls it inside one; another caller who wants all
// matches or none must do the same.
void XLogicTournament::eraseMatches() {
    for (const auto& match : matches()) match->erase();
}

std::vector<Ptr<XLogicMatch>> XLogicTournament::matches() const {
    // A read-only tournament answers from the matches that came with its record, without asking
    // the database.
    if (isReadOnly) return shown_;
    return load<XLogicMatch>("tournamentUUID=:uuid ORDER BY rowid DESC", {{"uuid", uuid}}, Sharing::Shared);
}

std::vector<Ptr<XLogicMatch>> XLogicTournament::sortMatches(SortOrder order) const {
    auto sorted = matches();
    std::ranges::reverse(sorted);  // the oldest first
    std::ranges::stable_sort(sorted, {}, &XLogicMatch::startDate);
    // Reversing the finished list also turns round matches with equal dates, so the two orders
    // mirror each other. If rows 1 and 2 share a date, increasing gives 1, 2 and decreasing gives
    // 2, 1.
    if (order == SortOrder::Decreasing) std::ranges::reverse(sorted);
    return sorted;
}

int XLogicTournament::attachedRoundCount() const {
    return *db().first<int>(
        "SELECT count(*) FROM round JOIN event ON event.uuid=eventUUID WHERE tournamentUUID=:uuid",
        {{"uuid", uuid}});
}

// One event with a shot is enough. No row means no value, hence false.
bool XLogicTournament::isShot() const {
    return db()
        .first<int>("SELECT 1 FROM event WHERE tournamentUUID=:uuid AND shotsTaken>0", {{"uuid", uuid}})
        .has_value();
}

// The comparison with :round yields 1 or 0, so ends of this round come before all others, and the
// latest time decides within each group. If this round was shot at 100 and another at 500, the
// result is 100; if this round has no times, it is 500. Without any time in the tournament there
// is no value.
std::optional<std::int64_t> XLogicTournament::lastShotIn(const Uuid& round) const {
    // CROSS JOIN keeps the order of the tables: SQLite would begin with all ends.
    return db().first<std::int64_t>(R"(SELECT firstPlacementTime
                                       FROM event CROSS JOIN round ON eventUUID=event.uuid
                                       CROSS JOIN endSet ON roundUUID=round.uuid
                                       CROSS JOIN "end" ON setUUID=endSet.uuid
                                       WHERE tournamentUUID=:uuid AND firstPlacementTime IS NOT NULL
                                       ORDER BY round.uuid=:round DESC, firstPlacementTime DESC LIMIT 1)",
                                    {{"uuid", uuid}, {"round", round}});
}

std::vector<Ptr<XLogicMatch>> XLogicTournament::matchesToJoin() const {
    auto open = matches();
    std::erase_if(open, [](const auto& match) { return XLogicMatch::doesMatchHaveRound(match->uuid); });
    return open;
}

Ptr<XLogicLocation> XLogicTournament::location() const {
    // The location from the service comes first, as it need not be in this database.
    return shownLocation_ ? shownLocation_ : fetch<XLogicLocation>(locationUUID);
}

std::string XLogicTournament::getDescriptionString() const {
    // A missing description and an empty one give the same text.
    return description.value_or("").empty() ? tr("xlTournament_noDescription") : *description;
}

std::string XLogicTournament::getStartDateString() const {
    return utilsDate::formatted(startDate, utilsDate::dayPattern);
}

std::string XLogicTournament::getStartTimeString() const {
    return utilsDate::formatted(startDate, "%X");
}

std::string XLogicTournament::getEndDateString() const {
    return utilsDate::formatted(endDate, utilsDate::dayPattern);
}

std::string XLogicTournament::getEndTimeString() const {
    return utilsDate::formatted(endDate, "%X");
}

// Sorts its own copy, so the caller's list keeps its order.
std::vector<Ptr<XLogicTournament>> sortTournaments(std::vector<Ptr<XLogicTournament>> tournaments,
                                                   SortOrder order) {
    std::ranges::stable_sort(tournaments, [order](const auto& one, const auto& other) {
        const auto ofOne = std::tie(one->startDate, one->name),
                   ofOther = std::tie(other->startDate, other->name);
        // Decreasing turns round the names as well as the dates. It compares with > and not with a
        // negated <, which would be true for equal elements and break the ordering that the sort
        // requires.
        return order == SortOrder::Decreasing ? ofOne > ofOther : ofOne < ofOther;
    });
    return tournaments;
}
