/*
 * Keeps the outbox in the table `changeLog`. Saving or deleting a record leaves a PENDING entry,
 * `Push` marks the one that it sends as SENT, and the answer deletes it or makes it PENDING again.
 * What adds or removes entries passes the difference to `countChangedBy`, so that the number
 * remembered with the open file stays right and is announced. The delays of failed entries and the
 * wake-up call are kept in memory only.
 */
#include "data/sync/XLogicChangeLog.h"

#include <algorithm>

#include "base/Error.h"
#include "base/time/Clock.h"
#include "data/XLogicDatabase.h"
#include "data/inside/OpenFile.h"
#include "data/inside/Sync.h"
#include "data/settings/keys.h"
#include "data/signals.h"
#include "data/sql/Transaction.h"
#include "data/sync/inside/Push.h"
#include "data/sync/syncedTables.h"
#include "data/sync/utilsCloudState.h"

using data::OpenFile;
using data::PushResult;

namespace {

constexpr double wakeUpMs = 5000;
constexpr double firstDelayMs = 10'000, longestDelayMs = 600'000;  // each try may send a whole picture
constexpr double delayGrowth = 4;
constexpr std::string_view removalFailure =
    "Unable to remove the changeLog record for a delete item {code} reason: {message}";

OpenFile::Remembered& remembered() {
    return db().file().remembered;
}

}  // namespace

XLogicChangeLog& changeLog() {
    return db().sync().changeLog;
}

bool XLogicChangeLog::getStoreToLogEnabled() const {
    auto& isOn = remembered().storeToLogEnabled;
    if (!isOn.has_value()) isOn = keys::changeLoggingEnabled.get();
    return *isOn;
}

void XLogicChangeLog::enableStoreToLog() {
    keys::changeLoggingEnabled.set(true);
    // A false that was read before would otherwise keep the log off.
    remembered().storeToLogEnabled = true;
}

void XLogicChangeLog::saveTableRecord(std::string_view table, const Uuid& uuid, bool isNew) {
    if (!getStoreToLogEnabled()) return;
    const std::string_view action = isNew ? "insert" : "update";
    // Only the action changes, so a record that is saved repeatedly keeps its place in the queue,
    // and a waiting deletion turns into an insert or update. An entry that is SENT does not match,
    // so a new one is made.
    const int rewritten = db().run(
        "UPDATE changeLog SET action=:action WHERE recordUUID=:uuid AND tablename=:table AND state='PENDING'",
        {{"action", action}, {"uuid", uuid}, {"table", table}}, "unable to update change log: {code}");
    if (rewritten == 0) createLogEntry(table, uuid, action);
    changed(uuid);
}

void XLogicChangeLog::deleteTableRecord(std::string_view table, const Uuid& uuid) {
    if (!getStoreToLogEnabled() || utilsCloudState::hasLeftAccount()) return;
    // Without the transaction, an error in `createLogEntry` would lose the waiting change and
    // leave no deletion in its place.
    Transaction transaction;
    countChangedBy(
        -db().run("DELETE FROM changeLog WHERE recordUUID=:uuid AND tablename=:table AND state='PENDING'",
                  {{"uuid", uuid}, {"table", table}}, removalFailure));
    createLogEntry(table, uuid, "delete");
    changed(uuid);
    transaction.commit();
}

int XLogicChangeLog::getPendingRecordCount() const {
    auto& count = remembered().pendingRecordCount;
    if (!count) count = db().first<int>("SELECT count(*) FROM changeLog");
    return *count;
}

int XLogicChangeLog::countUnsentChanges() const {
    return *db().first<int>("SELECT count(*) FROM changeLog WHERE tablename<>'syslog'");
}

bool XLogicChangeLog::isSending() const {
    return db().first<int>("SELECT 1 FROM changeLog WHERE state='SENT' LIMIT 1").has_value();
}

std::string XLogicChangeLog::waitingAction(std::string_view table, const Uuid& uuid) const {
    if (getPendingRecordCount() == 0) return "";
    // The newest entry decides: with an insert that is SENT and a later deletion that is PENDING,
    // the answer is "delete".
    return db()
        .first<std::string>(
            "SELECT action FROM changeLog WHERE recordUUID=:uuid AND tablename=:table ORDER BY rowid DESC "
            "LIMIT 1",
            {{"uuid", uuid}, {"table", table}})
        .value_or("");
}

void XLogicChangeLog::forgetRecord(std::string_view table, const Uuid& uuid) {
    countChangedBy(-db().run("DELETE FROM changeLog WHERE recordUUID=:uuid AND tablename=:table",
                             {{"uuid", uuid}, {"table", table}}, removalFailure));
}

void XLogicChangeLog::forgetNewRecords() {
    int forgotten = 0;
    for (const data::SyncedTable& table : data::tablesOfService()) {
        // For tables marked `Both`, only rows with a `serverUpdateSeconds` count as known; for
        // others, each row that exists. Entries of other records are dropped, except deletions.
        const std::string known =
            "SELECT uuid FROM " + quotedName(table.tableName) +
            (table.way == data::SyncedTable::Both ? " WHERE serverUpdateSeconds IS NOT NULL" : "");
        forgotten += db().run(
            "DELETE FROM changeLog WHERE tablename=:table AND action<>'delete' AND recordUUID NOT IN (" +
                known + ")",
            {{"table", table.tableName}}, removalFailure);
    }
    countChangedBy(-forgotten);
}

void XLogicChangeLog::purgeChangeLog() {
    countChangedBy(-db().run("DELETE FROM changeLog", {}, "Unable to purge change log: {message}"));
}

PushResult XLogicChangeLog::pushNextRowToCloud(data::Pushed handlers) {
    const auto push = data::Push::ofNextEntry(std::move(handlers));
    // Also the result when entries wait but none may be sent yet; `msToNextRetry` tells when to
    // ask again.
    return push ? push->send() : PushResult::NothingPending;
}

// Replies from before must not count: they could delete an entry that now stands for a later change, too.
void XLogicChangeLog::restartCommunications() {
    backToPending({},
                  "Unable to prepare for synchronization operations in changeLog: {code} reason: {message}");
    ++restarts_;
}

void XLogicChangeLog::retryFailed() {
    // `ms` stays, so an entry that fails once more continues from its last delay instead of
    // starting at ten seconds.
    for (auto& [uuid, delay] : putOff_) delay.until = 0;
}

std::optional<double> XLogicChangeLog::msToNextRetry() const {
    std::optional<double> next;
    // Delays that have run out are skipped, so an empty result can also mean that an entry is due
    // now.
    for (const auto& [uuid, delay] : putOff_)
        if (const double ms = delay.until - Clock::ms(); ms > 0) next = std::min(ms, next.value_or(ms));
    return next;
}

void XLogicChangeLog::putOff(const Uuid& record) {
    Delay& delay = putOff_[record];
    // A record new to the map starts with 0, which is raised to 10 s. Further failures give 40 s,
    // 160 s and then 600 s, since 640 s is over the limit.
    delay.ms = std::clamp(delayGrowth * delay.ms, firstDelayMs, longestDelayMs);
    delay.until = Clock::ms() + delay.ms;
}

void XLogicChangeLog::registerNewEntryCallback(std::function<void()> callback) {
    newEntryCallback_ = std::move(callback);
}

void XLogicChangeLog::stopSynchronization() {
    if (db().isOpen()) db().file().scope.cancel(wakeUp_);
    wakeUp_ = Timer::None;
    newEntryCallback_ = nullptr;
}

void XLogicChangeLog::createLogEntry(std::string_view table, const Uuid& uuid, std::string_view action) {
    const auto precedence = tablenameToPrecidence(table);
    if (!precedence) throw Error("precidence is nil for table: " + std::string(table));
    db().run(
        "INSERT INTO changeLog (tablename, recordUUID, action, time_of, precidence, state) "
        "VALUES (:table, :uuid, :action, :time, :place, 'PENDING')",
        {{"table", table},
         {"uuid", uuid},
         {"action", action},
         {"time", Clock::epoch()},
         {"place", precedence}},
        "unable to assert changeLog entry into the DB: {message}");
    countChangedBy(1);
}

void XLogicChangeLog::changed(const Uuid& uuid) {
    putOff_.erase(uuid);  // the service may accept the changed record
    // Later changes do not move a running timer: with one at 0 s and one at 4 s, the callback
    // still runs at 5 s.
    if (!newEntryCallback_ || wakeUp_ != Timer::None) return;
    wakeUp_ = db().file().scope.after(wakeUpMs, [this] {
        wakeUp_ = Timer::None;
        // Emptied before the call, so the callback can register itself again for the next change.
        if (const auto callback = std::exchange(newEntryCallback_, nullptr)) callback();
    });
}

// If the record has a later entry, the old one is deleted: it could otherwise be sent last, for example a
// deletion after the insert that followed it.
void XLogicChangeLog::backToPending(std::optional<std::int64_t> rowid, std::string_view error) {
    const std::string sent = rowid ? "state='SENT' AND rowid=:rowid" : "state='SENT'";
    // Comes before the update, which would otherwise leave two PENDING entries for one record. For
    // example, an insert with rowid 7 goes if a deletion with rowid 9 follows.
    countChangedBy(-db().run("DELETE FROM changeLog WHERE " + sent + R"( AND EXISTS (
                                  SELECT 1 FROM changeLog AS later WHERE later.recordUUID=changeLog.recordUUID
                                  AND later.tablename=changeLog.tablename AND later.rowid>changeLog.rowid))",
                             {{"rowid", rowid}}, error));
    db().run("UPDATE changeLog SET state='PENDING' WHERE " + sent, {{"rowid", rowid}}, error);
}

void XLogicChangeLog::countChangedBy(int entries) {
    if (entries == 0) return;
    // A number not counted yet is left alone: the count below reads the table, which already holds
    // the change.
    if (auto& count = remembered().pendingRecordCount) *count += entries;
    uploadsWaiting(getPendingRecordCount());
}
