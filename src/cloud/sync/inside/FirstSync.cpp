/*
 * Brings this device and the service to the same records in five phases, each of which visits the
 * tables in turn. start() asks for a new beginning and leads to resume(), which prepares the
 * tables and enters goOn(). From there askFor() sends a request, taken() stores the reply together
 * with the table's progress, and goOn() looks for the next step. The progress is kept in the
 * settings, so a later connection can continue from it. last_ carries the uuids of one reply into
 * the next request, and complete() and completed() close the work.
 */
#include "cloud/sync/inside/FirstSync.h"

#include <algorithm>
#include <climits>

#include "base/Notices.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "cloud/sync/inside/LostArrows.h"
#include "data/XLogicDatabase.h"
#include "data/purges.h"
#include "data/settings/keys.h"
#include "data/signals.h"
#include "data/sql/Transaction.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/serverTime.h"
#include "data/sync/uploadRow.h"
#include "data/sync/utilsCloudState.h"
#include "display/sliders/XDisplayProgress.h"
#include "model/journal/XLogicMedia.h"
#include "model/scoring/events/XLogicEvent.h"

namespace cloud {

// One row of the table that drives the work. `ask` makes the body of a request, or gives none if
// the table has nothing to send and can move to `next`. `take` handles the reply and returns true
// once the table is done with this phase; false brings another request for the same table.
struct FirstSync::Phase {
    const char *state, *next;    // a table's state before and after this phase
    const char *text, *notSent;  // keys
    Request request;
    std::optional<std::string> (FirstSync::*ask)(const Table&);
    bool (FirstSync::*take)(Table&, const Json& reply);
    const char* ofPictures = nullptr;  // the key of the text while they are sent or fetched
};

// clang-format off
const FirstSync::Phase FirstSync::phases[] = {
    {"PUSHING_STATE", "DIFFERENCE", "utilsCloud_masterSyncPhase1", "utilsCloudSyncMaster_unableToPushState",
     {.path = "secure/masterSyncPushTableState", .isPost = true}, &FirstSync::rowStates, &FirstSync::statesArrived},
    {"DIFFERENCE", "SYNC_DELETE", "utilsCloud_masterSyncPhase2", "utilsCloudSyncMaster_unableToCountSync",
     {.path = "secure/masterSyncDifference", .seconds = 120}, &FirstSync::nothing, &FirstSync::compared},
    {"SYNC_DELETE", "SYNC_UPLOAD", "utilsCloud_masterSyncPhase3", "utilsCloudSyncMaster_unableToDoDeletes",
     {.path = "secure/masterSyncDeletesRequestedByServer", .isPost = true}, &FirstSync::acknowledged, &FirstSync::deleteRows},
    {"SYNC_UPLOAD", "SYNC_DOWNLOAD", "utilsCloud_masterSyncPhase4", "utilsCloudSyncMaster_unableToSyncUp",
     {.path = "secure/masterSyncPushRecordsToServer", .isPost = true}, &FirstSync::wantedRows, &FirstSync::rowsArrived,
     "utilsCloud_sendingPictures"},
    {"SYNC_DOWNLOAD", "INSYNC", "utilsCloud_masterSyncPhase5", "utilsCloudSyncMaster_unableToSyncDown",
     {.path = "secure/masterSyncPullRecords", .isPost = true}, &FirstSync::acknowledged, &FirstSync::storeRows,
     "utilsCloud_fetchingPictures"},
};
// clang-format on

namespace {

// Phases 0 and 1 measure progress in row states sent, phases 2 to 4 in rows pulled, pushed and
// deleted.
constexpr std::size_t phasesOfStates = 2;  // the first phases compare rows, the others transfer them
constexpr int statesInARequest = 100;

// The counters in a table's status.
constexpr char states[] = "stateToPush", toPull[] = "pullCount", toPush[] = "pushCount",
               toDelete[] = "deleteCount", statesSent[] = "stateSoFar", pulled[] = "pullSoFar",
               pushed[] = "pushSoFar", deleted[] = "deleteSoFar";
constexpr char lostArrows[] = "lostArrows";  // there, too: what the archer is told of them at the end

const Json& listIn(const Json& reply, const char* name) {
    const auto list = reply.find(name);
    // A missing list must not pass for an empty one, since an empty list is what ends the deletes
    // and downloads of a table.
    if (list == reply.end() || !list->is_array())
        throw BadReply{"The reply to the synchronisation has no list " + std::string(name)};
    return *list;
}

std::string shown(std::optional<std::int64_t> time) {
    return time ? std::to_string(*time) : "?";
}

// For lists that the service may leave out: absent and null both mean empty. Anything else that is
// not a list still throws. The empty list is static because a reference to it is returned.
const Json& listOrNone(const Json& reply, const char* name) {
    static const Json none = Json::array();
    const auto list = reply.find(name);
    return list == reply.end() || list->is_null() ? none : listIn(reply, name);
}

}  // namespace

int FirstSync::Table::count(const char* what) const {
    // A counter that was not stored yet reads as 0.
    return member<int>(status, what).value_or(0);
}

void FirstSync::Table::count(const char* what, std::size_t more) {
    status[what] = count(what) + std::int64_t(more);
}

void FirstSync::Table::store() const {
    keys::setCloudMasterTableSyncStatus(std::string(synced.tableName), status);
}

// If the reply is lost, the service assumes that this device continues. So the progress of an earlier
// connection must go first.
void FirstSync::start() {
    keys::forgetCloudMasterTableSyncStatus();
    if (!ask({.path = "secure/startDeviceSync", .isBusy = true, .flashesDownload = false}, {},
             [this](const Json& reply) { begun(reply); }))
        end();
}

void FirstSync::failed(const Json* refusal) {
    // Ended before the callback, so that isRunning() is already false there and the callback may
    // start another synchronisation. Without a refusal, or without `isBusy` in it, the callback
    // gets false.
    end();
    if (failed_) failed_(refusal && member<bool>(*refusal, "isBusy") == true);
}

void FirstSync::begun(const Json& reply) {
    const Json device = member<Json>(reply, "device").value_or(Json());
    const auto role = member<std::string>(device, "role"), state = member<std::string>(device, "state");
    if (!role || !state) throw BadReply{"The reply to startDeviceSync names no role and state"};

    // Committed before resume(), which checks this very state.
    Transaction transaction;
    utilsCloudState::setCloudDeviceRole(*role);
    utilsCloudState::setCloudDeviceState(*state);
    transaction.commit();
    resume();
}

void FirstSync::resume() {
    if (isOver()) return;
    // A resumed synchronisation comes here without begun(), so the role and state are checked here
    // for both ways in.
    if (!utilsCloudState::isActiveMaster()) {
        notices().transientWarning(tr("utilsCloud_notProperState"));
        return end();
    }
    cover(tr("utilsCloud_masterSyncWarning"), "utilsCloud_syncMasterPushingLocalStatus", 0);
    changeLog().enableStoreToLog();
    uploadsWaiting(changeLog().getPendingRecordCount());
    countRows();
    goOn();
}

void FirstSync::countRows() {
    for (const data::SyncedTable& synced : tablesToSync())
        tables_.push_back({synced, keys::getCloudMasterTableSyncStatus(std::string(synced.tableName))});
    const auto isPending = [](const Table& table) {
        return member<std::string>(table.status, "syncState") == "PENDING";
    };
    Transaction transaction;
    // If no table has gone beyond PENDING, this is a fresh start, and the data is prepared once.
    // The loop below moves the pending tables on in the same transaction, so after a commit a
    // resume does not prepare them again, and after a failure both steps are repeated.
    if (std::ranges::all_of(tables_, isPending)) {
        if (utilsCloudState::isReturningToAccount()) {
            prepareReturnToAccount();
            XLogicMedia::awaitMissingPictures();
        } else {
            prepareNewAccount();
        }
    }
    for (Table& table : tables_) {
        const bool isForced = table.synced.forcePull;
        // Tables that have already started keep their progress. Those with forcePull are the
        // exception: they go back to DIFFERENCE on each run, even when they were INSYNC, and skip
        // the sending of row states, hence the count of 0.
        if (!isForced && !isPending(table)) continue;
        const auto rows =
            isForced ? 0
                     : db().first<int>("SELECT count(uuid) FROM " + quotedName(table.synced.tableName) +
                                           " WHERE " + std::string(table.synced.where),
                                       {{"user", db().currentUserUUID}});
        table.status["syncState"] = isForced ? "DIFFERENCE" : "PUSHING_STATE";
        table.status[states] = *rows;
        table.status[statesSent] = 0;
        table.store();
    }
    transaction.commit();
}

void FirstSync::goOn() {
    // phase_ and table_ are members, so this loop continues where the last request left it. It
    // returns as soon as a request is on its way, and taken() calls it again. The table index does
    // not move then, as the same table may need more requests.
    for (; phase_ < std::size(phases); ++phase_, table_ = 0) {
        for (; table_ < tables_.size(); ++table_) {
            Table& table = tables_[table_];
            showProgress();
            // A table in another state is passed over. One that was stopped at SYNC_UPLOAD, for
            // example, goes through the first three phases without a request.
            if (member<std::string>(table.status, "syncState") == phases[phase_].state && askFor(table))
                return;
        }
    }
    complete();
}

bool FirstSync::askFor(Table& table) {  // false: it needed no request
    const Phase& phase = phases[phase_];
    const auto toSend = (this->*phase.ask)(table);
    // Only rowStates() can end up here, when no row is left to report. An empty text is still a
    // request.
    if (!toSend) {
        table.status["syncState"] = phase.next;
        table.store();
        return false;
    }
    std::vector<std::string> segments{std::string(table.synced.tableName)};
    // The first phase also sends the present time of this device's clock in the path.
    if (phase_ == 0) segments.push_back(std::to_string(Clock::epoch()));
    say(pictures().all > 0 ? tr(phase.ofPictures) : tr(phase.text, int(table_) + 1, int(tables_.size())));
    // The reply handler keeps a reference to the table. That holds because tables_ is filled in
    // countRows(), before the first request; adding a table later could move them all.
    if (!ask(phase.request, {std::move(segments), *toSend},
             [this, &table](const Json& reply) { taken(table, reply); })) {
        end();
        notices().transientWarning(tr(phase.notSent));
    }
    return true;
}

// The rows and the progress of the table are stored together.
void FirstSync::taken(Table& table, const Json& reply) {
    const Phase& phase = phases[phase_];
    // If `take` throws, neither rows nor progress are committed, and the next connection repeats
    // this step.
    Transaction transaction;
    if ((this->*phase.take)(table, reply)) {
        table.status["syncState"] = phase.next;
        // Otherwise the next table would acknowledge uuids that belong to this one.
        last_ = Json::array();
    }
    table.store();
    transaction.commit();
    // After the commit, so the next request, which acknowledges these rows, goes out only when
    // they are stored.
    goOn();
}

// They go first and take the longest, so they are counted by themselves.
FirstSync::Progress FirstSync::pictures() const {
    const Phase& phase = phases[phase_];
    const Table& table = tables_[table_];
    // Applies only while the media table is the current one and is in the state of this phase. In
    // all other cases the result is 0 of 0, which the callers take as "no pictures now".
    if (!phase.ofPictures || table.synced.tableName != "media" ||
        member<std::string>(table.status, "syncState") != phase.state)
        return {};
    // The function that takes the reply tells the direction: rowsArrived() belongs to the upload,
    // so the pushed rows count, otherwise the pulled ones.
    if (phase.take == &FirstSync::rowsArrived) return {table.count(pushed), table.count(toPush)};
    return {table.count(pulled), table.count(toPull)};
}

FirstSync::Progress FirstSync::howFar() const {
    if (const Progress ofPictures = pictures(); ofPictures.all > 0) return ofPictures;
    // Summed in 64 bits and cut to the range of int at the end. Two tables with 30 of 100 and 50
    // of 200 states sent give 80 of 300.
    std::int64_t done = 0, all = 0;
    for (const Table& table : tables_) {
        const auto sum = [&](std::initializer_list<const char*> counts) {
            std::int64_t sum = 0;
            for (const char* what : counts) sum += table.count(what);
            return sum;
        };
        const bool isOfStates = phase_ < phasesOfStates;
        done += isOfStates ? table.count(statesSent) : sum({pulled, pushed, deleted});
        all += isOfStates ? table.count(states) : sum({toPull, toPush, toDelete});
    }
    return {int(std::min<std::int64_t>(done, INT_MAX)), int(std::min<std::int64_t>(all, INT_MAX))};
}

void FirstSync::showProgress() {
    const auto [done, all] = howFar();
    const bool isOfStates = phase_ < phasesOfStates;
    // The label and the maximum are set only when one of them changes. The kind of count is part
    // of the comparison, so the label changes even if the new total happens to equal the old one.
    if (const std::pair counted(isOfStates, all); std::exchange(counted_, counted) != counted) {
        progress()->setLangKey(isOfStates ? "utilsCloud_syncMasterPushingLocalStatus"
                                          : "utilsCloud_syncRecordsProgress");
        progress()->setMaxValue(all);
    }
    progress()->setCurrentValue(done);
}

// Reads the next 100 rows after the last rowid that the service has answered for. lastRowIdRead_
// moves while reading, but the stored `lastRowIdSent` moves only in statesArrived(), so after a
// lost reply the same rows are read again.
std::optional<std::string> FirstSync::rowStates(const Table& table) {
    const std::string name(table.synced.tableName);
    const char* const parent = parentColumn(name);
    // A table without a parent column selects NULL in its place, so the row has four columns in
    // either case.
    Query row("SELECT rowid, uuid, serverUpdateSeconds, " + (parent ? quotedName(parent) : "NULL") +
                  " FROM " + quotedName(name) + " WHERE rowid>:last AND " + std::string(table.synced.where) +
                  " ORDER BY rowid LIMIT :most",
              {{"last", member<std::int64_t>(table.status, "lastRowIdSent").value_or(0)},
               {"user", db().currentUserUUID},
               {"most", statesInARequest}});
    Json read = Json::array();
    std::string uuid;
    std::optional<std::int64_t> time;
    std::optional<std::string> above;
    while (row.next(lastRowIdRead_, uuid, time, above)) {
        Json state{{"recordUUID", uuid}};
        // Time and parent are left out when the row has none.
        if (time) state["serverUpdateSeconds"] = *time;
        if (above) state["parentUUID"] = *above;
        read.push_back(std::move(state));
    }
    statesRead_ = int(read.size());
    return read.empty() ? std::nullopt : std::optional(jsonText(read));
}

std::optional<std::string> FirstSync::nothing(const Table&) {
    // Empty but present: the comparison needs no body, yet the request must be sent.
    return "";
}

std::optional<std::string> FirstSync::acknowledged(const Table&) {
    // The first request for a table sends an empty list once the table before it is done. Each
    // later one names what the last reply brought, and the service answers with more or with an
    // empty list.
    return jsonText(last_);
}

std::optional<std::string> FirstSync::wantedRows(const Table& table) {
    std::set<Uuid> wanted;
    for (const Json& entry : last_)
        if (const auto uuid = uuidIn(entry, "uuid")) wanted.insert(*uuid);
    // uploadRows() gives the rows as JSON text, and what is still in `wanted` afterwards counts as
    // not found.
    const std::string rows = data::uploadRows(table.synced.tableName, wanted);
    Json missing = Json::array();
    // If the service wants A and B and only A is here, A goes into `arrayToSend` and B into
    // `uuidsNotFound`. An entry without a readable uuid goes there as well, so no wanted entry
    // stays without an answer.
    for (const Json& entry : last_)
        if (const auto uuid = uuidIn(entry, "uuid"); !uuid || wanted.contains(*uuid))
            missing.push_back(entry);
    return R"({"arrayToSend":[)" + rows + R"(],"uuidsNotFound":)" + jsonText(missing) + '}';
}

bool FirstSync::statesArrived(Table& table, const Json&) {
    table.status["lastRowIdSent"] = lastRowIdRead_;
    table.count(statesSent, statesRead_);
    // Does not end the phase itself; rowStates() does when it finds no more rows. With 250 rows
    // there are requests of 100, 100 and 50, and the fourth read is empty and moves the table to
    // DIFFERENCE.
    return false;
}

bool FirstSync::compared(Table& table, const Json& reply) {
    // A missing or negative count becomes 0, so it cannot spoil the sums of the progress bar.
    for (const auto& [count, name] : {std::pair(toPull, "recordsToPull"), std::pair(toPush, "recordsToPush"),
                                      std::pair(toDelete, "recordsToDelete")})
        table.status[count] = std::max(0, member<int>(reply, name).value_or(0));
    for (const char* count : {pulled, pushed, deleted}) table.status[count] = 0;
    return true;
}

bool FirstSync::deleteRows(Table& table, const Json& reply) {
    LostArrows lost;
    const bool isLast =
        takeEach(table, listIn(reply, "deleteUUIDs"), "recordUUID", deleted, [&](const Json& entry) {
            // Noted before the deletion is tried, so a row that cannot be deleted is acknowledged
            // as well.
            last_.push_back(entry["recordUUID"]);
            // Must come before the deletion, while the record can still be looked up.
            if (const auto uuid = uuidIn(entry, "recordUUID")) lost.note(table.synced.tableName, *uuid);
            return deleteRecord(table.synced.tableName, last_.back().get_ref<const std::string&>());
        });
    // Added to what earlier replies left, and stored with the table's status. So the text survives
    // a break in the connection until completed() shows it.
    if (const std::string text = lost.text(); !text.empty())
        table.status[lostArrows] = member<std::string>(table.status, lostArrows).value_or("") + text + "\n";
    return isLast;
}

bool FirstSync::rowsArrived(Table& table, const Json& reply) {
    std::vector<data::StoredAt> stored;
    for (const Json& entry : listOrNone(reply, "updateValues")) {
        const auto uuid = uuidIn(entry, "uuid");
        const auto time = serverTimeOf(entry), same = member<std::int64_t>(entry, "serverUpdateSeconds");
        // The time must be present, and the one that serverTimeOf() reads must equal the plain
        // number in the entry. The throw comes before any row of this reply is marked as uploaded.
        if (!uuid || !time || time != same)
            throw BadReply{"Time not the same on server and client ... " + shown(time) + " vs. " +
                           shown(same)};
        stored.push_back({*uuid, *time});
    }
    markAsUploaded(table.synced.tableName, stored);
    table.count(pushed, stored.size());
    // The rows that the service wants next, which wantedRows() will send. The first reply of a
    // table can bring such a list before any row was sent, and an empty one ends the upload.
    last_ = listOrNone(reply, "nextUUIDs");
    return last_.empty();
}

bool FirstSync::storeRows(Table& table, const Json& reply) {
    return takeEach(table, listIn(reply, "objList"), "uuid", pulled, [&](const Json& record) {
        // Acknowledged with its time, if it has one, even when the record is then refused.
        last_.push_back({{"uuid", record["uuid"]}});
        if (const auto time = serverTimeOf(record)) last_.back()["serverUpdateSeconds"] = *time;
        return storeUnlessOurs(table.synced.tableName, record);
    });
}

// Rows that the database refuses are acknowledged, too: otherwise they would come again forever. For the same
// reason a list without anything to acknowledge is an error.
bool FirstSync::takeEach(Table& table, const Json& list, const char* name, const char* counter,
                         const std::function<bool(const Json&)>& take) {
    last_ = Json::array();
    // `take` adds the entry to last_ itself. An entry without a name does not reach it: it counts
    // as refused and is not acknowledged. Of 100 entries with one nameless, 99 are acknowledged.
    for (const Json& entry : list)
        if (!member<std::string>(entry, name) || !take(entry)) countRefusals(1);
    if (last_.empty() && !list.empty())
        throw BadReply{"No " + std::string(name) + " in what came for " +
                       std::string(table.synced.tableName)};
    // Refused entries count, too, so that the progress can reach its total. Only an empty list
    // ends the phase: even a short one is followed by another request.
    table.count(counter, list.size());
    return list.empty();
}

// The answer to their upload was lost. Without a time of the service, they would replace newer versions when
// this device returns to its account another time.
void FirstSync::logWhatIsUnanswered() {
    Transaction transaction;
    // Looks for rows whose time is missing or equals the value for "older than any version", and
    // puts them into the change log, so they are sent again as ordinary changes.
    for (const auto& [synced, status] : tables_)
        for (const Uuid& uuid : db().all<Uuid>(
                 "SELECT uuid FROM " + quotedName(synced.tableName) +
                     " WHERE ifnull(serverUpdateSeconds, :older)=:older AND " + std::string(synced.where),
                 {{"user", db().currentUserUUID}, {"older", data::olderThanAnyVersion}}))
            changeLog().saveTableRecord(synced.tableName, uuid, false);
    transaction.commit();
}

void FirstSync::complete() {
    // The counters come from the stored status, so rows that came in an earlier connection count
    // as well.
    const auto hasBroughtScores = [](const Table& table) {
        return data::topOf(table.synced.tableName) == "event" &&
               table.count(pulled) + table.count(deleted) > 0;
    };
    // Totals are computed for all events, not only the changed ones, but only if a table below
    // `event` has received or lost rows.
    if (std::ranges::any_of(tables_, hasBroughtScores)) {
        const auto events = db().all<Uuid>("SELECT uuid FROM event");
        XLogicEvent::recomputeTotals({events.begin(), events.end()});
    }
    if (!reportRefusals()) notices().transientWarning(tr("utilsCloudSyncMaster_doneMasterSync"), 3000);
    say(tr("utilsCloud_masterSyncPhase6"));
    logWhatIsUnanswered();
    utilsCloudState::setReturningToAccount(false);
    // If this reply is lost, the finished tables stay INSYNC. A later resume passes over them and
    // comes here again.
    if (!ask({.path = "secure/masterSyncComplete"}, {}, [this](const Json& reply) { completed(reply); }))
        end();
}

void FirstSync::completed(const Json& reply) {
    const auto state = member<std::string>(member<Json>(reply, "obj").value_or(Json()), "state");
    // Thrown before anything is changed, so the device keeps its present state.
    if (!state) throw BadReply{"The reply to masterSyncComplete names no state"};
    Transaction transaction;
    purgeAnalysisData();  // the service computes the reports from now on
    utilsCloudState::setCloudDeviceState(*state);
    transaction.commit();
    // After the commit, so that nothing read before the purge is served again.
    db().clearCaches();
    db().vacuumAtNextOpening();

    std::string text;
    // Collects the notes on lost arrows of all tables, to show them once in front of the request
    // to restart.
    for (const Table& table : tables_) text += member<std::string>(table.status, lostArrows).value_or("");
    if (!text.empty()) text += '\n';
    // Ended before finished_(), so isRunning() is false in the callback and the cover is gone
    // before the question appears.
    end();
    finished_();
    // Bound to the app's scope, because end() has cleared the one of this exchange and the
    // question must outlast it.
    notices().ask(appScope(), tr("information"), text + tr("connectedRestartRequired"), {tr("ok")},
                  [](int) { notices().doExitApp(); });
}

}  // namespace cloud
