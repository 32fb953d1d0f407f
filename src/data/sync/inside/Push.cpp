/*
 * Takes one entry of the change log to the service. `ofNextEntry` chooses it, `send` marks it SENT
 * and hands the row or the deletion to `server`, and the answer deletes the entry or makes it
 * PENDING again. Handlers and timers share ownership of the push, so it lives until its last step.
 * Answers and delayed steps do nothing if the file was closed or the log restarted in the
 * meantime.
 */
#include "data/sync/inside/Push.h"

#include <nlohmann/json.hpp>
#include <set>

#include "base/Notices.h"
#include "base/log.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "data/inside/OpenFile.h"
#include "data/inside/switches.h"
#include "data/sql/DatabaseError.h"
#include "data/sync/serverTime.h"
#include "data/sync/syncedTables.h"
#include "data/sync/uploadRow.h"

namespace data {

namespace {

constexpr double busyRetryMs = 1000, pendingRetryMs = 200;
constexpr int pendingTries = 5;

bool unlessBusy(const std::function<void()>& write) {  // false: another program is writing to the file
    try {
        const NotWaiting notWaiting;
        write();
        return true;
    } catch (const FileIsBusy&) {
        return false;
    }
}

void logIfPossible(const DatabaseError& error) {
    try {
        XLogicSyslog::error(error.what());
    } catch (const DatabaseError&) {  // most likely for the same reason
        logAlways(error.what());
    }
}

}  // namespace

// Entries that were put off come last, and not before their time.
std::shared_ptr<Push> Push::ofNextEntry(Pushed handlers) {
    const auto& putOff = changeLog().putOff_;
    // Inserts and updates come first, as `isDeletion` is 0 for them, and the minus reverses the
    // order of deletions: places 1 and 3 are saved as 1, 3 and deleted as 3, 1. If nothing is put
    // off, one row is enough; otherwise -1 lifts the limit, as the loop may skip entries.
    Query entry(R"(SELECT rowid, tablename, recordUUID, action='delete' AS isDeletion FROM changeLog
                   WHERE state='PENDING' AND recordUUID LIKE '________-____-____-____-____________'
                   ORDER BY isDeletion, iif(isDeletion, -precidence, precidence), time_of, rowid LIMIT :most)",
                {{"most", putOff.empty() ? 1 : -1}});
    std::set<Uuid> unknown;  // records that the service does not have yet; their parts must wait
    std::shared_ptr<Push> retry;
    while (entry.next()) {
        if (putOff.empty()) return std::make_shared<Push>(entry, std::move(handlers));
        const auto table = entry[1].as<std::string>();
        const auto uuid = entry[2].as<Uuid>();
        const Json row = db().row(table, uuid);
        const char* const parent = parentColumn(table);
        const auto whole = parent ? uuidIn(row, parent) : std::nullopt;
        const bool isPart = whole && unknown.contains(*whole);
        const auto delay = putOff.find(uuid);
        if (!isPart && delay == putOff.end()) return std::make_shared<Push>(entry, std::move(handlers));
        // Only a reserve, since a later entry that was not put off goes first. The handlers are
        // copied because that one may still need them.
        if (!isPart && !retry && delay->second.until <= Clock::ms())
            retry = std::make_shared<Push>(entry, handlers);
        // Relies on parents coming before their parts. A skipped part that the service does not
        // know is added too, so its own parts wait as well.
        if (!row.contains("serverUpdateSeconds")) unknown.insert(uuid);
    }
    return retry;
}

Push::Push(const Query& entry, Pushed handlers)
    : rowid_(entry[0].as<std::int64_t>()),
      table_(entry[1].as<std::string>()),
      uuid_(entry[2].as<Uuid>()),
      isDeletion_(entry[3].as<bool>()),
      handlers_(std::move(handlers)),
      file_(db().file().weak_from_this()),
      restarts_(changeLog().restarts_) {}

PushResult Push::send() {
    if (isDeletion_ && handlers_.beforeDeletion && topOf(table_) == "event") {
        handlers_.beforeDeletion();
        return PushResult::UnderWay;
    }
    // Marked before the row is read, so that a change during the upload makes a new entry and is
    // not lost when the answer deletes this one.
    const bool isMarked = unlessBusy([this] {
        db().run("UPDATE changeLog SET state='SENT' WHERE rowid=:rowid", {{"rowid", rowid_}},
                 "Unable to update state of changeLog entry to 'sent': {code} reason: {message}");
    });
    bool isUnderWay = true;
    if (!isMarked)
        after(busyRetryMs, handlers_.done);  // the caller then asks for the next entry again
    else if (isDeletion_)
        isUnderWay = server().masterDeleteRowFromServer(table_, uuid_, replies());
    else if (const Json row = uploadRow(table_, uuid_, WithFiles::FirstTime); !row.is_null())
        isUnderWay = server().masterPushRowToServer(table_, uuid_, row, replies());
    else
        dropAsMissing();
    // An entry that was not sent stays SENT until `restartCommunications`.
    return isUnderWay ? PushResult::UnderWay : PushResult::NotSent;
}

Replies Push::replies() {
    // Pushes on their way share one token, so `isPushUnderWay` is true until the last has let go
    // of it.
    underWay_ = changeLog().underWay_.lock();
    if (!underWay_) changeLog().underWay_ = underWay_ = std::make_shared<int>();
    const auto self = shared_from_this();
    return {db().file().scope,
            {.ok = [self](const Json& reply) { self->accepted(reply); },
             .failed = [self](const Json* reply) { return self->refused(reply); },
             .unauthorized = [self] { self->refused(nullptr); }}};
}

void Push::accepted(const Json& reply) {
    // Before the check, since an answer from before a restart ends the request, too.
    underWay_.reset();
    if (!isCurrent()) return;
    if (isDeletion_) return finish();
    if (const auto time = serverTimeOf(member<Json>(reply, "obj").value_or(Json()))) return finish(time);
    // Without a time the row cannot be marked as uploaded, so the entry has to be sent again.
    failed(true);
    XLogicSyslog::error("No readable updatedAt in the reply to the push of " + table_ + ' ' +
                        std::string(uuid_.text()));
}

bool Push::refused(const Json* reply) {
    underWay_.reset();
    if (!isCurrent()) return false;
    const bool isOutOfSync = !isDeletion_ && reply && member<std::string>(*reply, "reason") == "OUT_OF_SYNC";
    if (isOutOfSync && handlers_.behind) {
        backToPending(pendingTries);
        handlers_.behind();
    } else if (isOutOfSync) {  // another device was first: its change will be fetched, and ours is dropped
        notices().transientWarning(tr("xlChangeLog_outOfSyncWarning"), 4000, true);
        finish();
    } else {
        failed(reply);
    }
    return isOutOfSync;
}

void Push::failed(bool isAnswered) {
    backToPending(pendingTries);
    // The exchange stands first so that it runs each time. The first failure of an entry is only
    // noted; a second in a row, or one after it was put off, makes `isAgain` true. If another
    // entry fails in between, the first one starts over.
    const bool isAgain =
        std::exchange(changeLog().lastFailed_, rowid_) == rowid_ || changeLog().putOff_.contains(uuid_);
    if (isAgain) changeLog().putOff(uuid_);
    if (isAgain && isAnswered)
        after(busyRetryMs, handlers_.done);  // the service answers, so it may accept the next entry
    else if (handlers_.failed)
        handlers_.failed();
}

void Push::dropAsMissing() {
    const std::string text =
        "Not able to find the next log row in the database. Possible that item was deleted on another "
        "device. "
        "uuid: " +
        std::string(uuid_.text());
    notices().transientWarning(text, 3000, true);
    Transaction transaction;
    XLogicSyslog::error(text);
    deleteLogEntry();
    transaction.commit();
    after(0, handlers_.done);  // not at once: a deleted event can leave hundreds of such entries
}

void Push::finish(std::optional<std::int64_t> serverTime) {
    changeLog().putOff_.erase(uuid_);
    // If the file is busy, only this write is repeated after a second, not the upload.
    const bool isFinished = unlessBusy([&] {
        Transaction transaction;
        deleteLogEntry();
        try {
            if (serverTime) markAsUploaded(table_, uuid_, *serverTime);
        } catch (const DatabaseError&) {
            transaction.commit();  // the service has the record anyway
            throw;
        }
        transaction.commit();
    });
    // `done` runs outside `unlessBusy`: a busy file in what it starts must not count as a failure
    // of this write, which would then be repeated.
    if (isFinished)
        handlers_.done();
    else
        after(busyRetryMs, [this, serverTime] { finish(serverTime); });
}

// After a rollback the entry may be PENDING again, or its `rowid` may belong to another one.
void Push::deleteLogEntry() {
    changeLog().countChangedBy(
        -db().run("DELETE FROM changeLog WHERE rowid=:rowid AND recordUUID=:uuid AND state='SENT'",
                  {{"rowid", rowid_}, {"uuid", uuid_}},
                  "Unable to remove the changeLog record for a delete item {code} reason: {message}"));
}

void Push::backToPending(int triesLeft) {
    // With five tries the attempts come at about 0, 200, 400, 600 and 800 ms, and the last error
    // is thrown. Until one succeeds the entry stays SENT, while the caller goes on after the
    // first.
    const auto again = [this, triesLeft] { backToPending(triesLeft - 1); };
    try {
        const NotWaiting notWaiting;
        changeLog().backToPending(
            rowid_, "Unable to reset changeLog entry to state pending: {code} reason: {message}");
    } catch (const FileIsBusy&) {
        if (triesLeft > 1) return after(pendingRetryMs, again);
        throw;
    } catch (const DatabaseError& error) {
        if (triesLeft > 1) return after(pendingRetryMs, again);
        logIfPossible(error);
        throw;
    }
}

bool Push::isCurrent() const {
    const auto file = file_.lock();
    return file && file->handle() && restarts_ == changeLog().restarts_;
}

void Push::after(double ms, std::function<void()> step) {
    // `self` keeps the push alive, so a step may capture plain `this`.
    db().file().scope.after(ms, [self = shared_from_this(), step = std::move(step)] {
        if (self->isCurrent()) step();
    });
}

}  // namespace data
