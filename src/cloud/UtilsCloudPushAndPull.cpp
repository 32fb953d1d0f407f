/*
 * Works as two loops that share the timers of `untilStopped_`. `pushNext` sends one row, and its
 * success calls it again until nothing is left, after which a new entry starts it anew.
 * `requestSyncRecordCount` asks how many records wait, pulls them if there are any, and plans the
 * next check. A push waits while a pull runs, and may call for one itself. After failures each
 * loop has a pause of its own, which grows until a success sets it to zero.
 */
#include <algorithm>

#include "base/Notices.h"
#include "base/log.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "cloud/XDisplayCloudStatus.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/utilsCloudState.h"

// The part of `UtilsCloud` that keeps a synchronised device in step: it sends changes as they are made, and
// regularly asks for those of other devices, while the service is available.

using namespace utilsCloudState;

namespace {

constexpr double pullCheckMs = 60'000, debugPullCheckMs = 20'000, fastPullCheckMs = 8000;
constexpr double firstPauseMs = 5000, longestPauseMs = 600'000;  // each try may send a whole picture
constexpr double untilFreeMs = 200;

struct Refusal {
    const char* langKey;
    int ms;
    bool isWarning;
};

std::optional<Refusal> whyNoPush() {
    if (!isActiveMaster()) return Refusal{"utilsCloud_notProperState", 500, false};
    if (const char* why = cloudClient().whyNoKeys()) return Refusal{why, 5000, true};
    if (!cloudClient().isCloudAvailable()) return Refusal{"utilsCloud_notAvailable", 3000, true};
    if (standing() != Standing::InStep) return Refusal{"utilsCloud_notAuthoring", 3000, true};
    return {};
}

double lengthen(double& pauseMs) {
    // From 0 this gives 5 s, then 10, 20, 40 and so on; 320 s doubles to 640, which is cut to 600.
    return pauseMs = std::clamp(2 * pauseMs, firstPauseMs, longestPauseMs);
}

}  // namespace

void UtilsCloud::startSyncLater(bool isBusy) {
    untilStopped_.cancel(startSyncTimer_);
    // Being busy does not count as a failure, so the pause does not grow then.
    startSyncTimer_ = untilStopped_.after(isBusy ? pullCheckFrequencyInMilliseconds_ : lengthen(pullPauseMs_),
                                          [this] { startSyncOperations(); });
}

void UtilsCloud::startExchange() {
    pushPauseMs_ = pullPauseMs_ = 0;
    hasFetched_ = false;
    changeLog().retryFailed();
    pushChangesToCloud();
    requestSyncRecordCount();
}

void UtilsCloud::exchangeNow() {
    if (!isCloudAvailable() || !isActiveMaster()) return;
    isAwaited_ = true;
    awaitedDirections_ = Up | Down;
    notices().transientWarning(tr("xdCloudStatus_forceSync"));
    startExchange();
}

void UtilsCloud::directionDone(Direction direction) {
    // The message comes with the last direction: from 3, Up leaves 2 and is silent, then Down
    // finds 2 and tells. Afterwards 0 matches neither.
    if (awaitedDirections_ == direction) notices().transientWarning(tr("sync_inSync"));
    awaitedDirections_ &= ~direction;
}

bool UtilsCloud::countOutcome(std::string_view path, bool isOk) {
    if (isOk) {
        failuresInARow_.erase(path);
        return true;
    }
    // The map holds only a view of the path, whose characters must outlive the entry.
    int& failures = failuresInARow_[path];
    // Counting from 1 makes this failure the second, so it is told at once. Only exactly 2 is
    // told; a longer row stays silent.
    if (std::exchange(isAwaited_, false)) failures = 1;
    return ++failures == 2;
}

void UtilsCloud::pushChangesToCloud() {
    pushNext(true);
}

void UtilsCloud::pushAll(std::function<void(int)> done) {
    pushedAll_.push_back(std::move(done));
    // If an earlier run of the app ended while it was sending, nothing is sent before the device is
    // validated.
    const bool isStuck = changeLog().isSending() && !changeLog().isPushUnderWay();
    if (isStuck || isDeviceDisconnected() || !server().isAvailable()) return finishPushAll();
    changeLog().retryFailed();
    pushChangesToCloud();
}

void UtilsCloud::finishPushAll() {
    // The list is emptied first, so a callback that calls `pushAll` again adds to a new one and
    // not to the one being walked.
    for (const auto& done : std::exchange(pushedAll_, {})) done(changeLog().countUnsentChanges());
}

void UtilsCloud::pushNext(bool mayCatchUp) {
    untilStopped_.cancel(pushToCloudTimer_);
    changeLog().stopSynchronization();
    if (badge_) badge_->setUploadRecordCount(changeLog().getPendingRecordCount());
    if (const auto refusal = whyNoPush()) {
        finishPushAll();
        return notices().transientWarning(tr(refusal->langKey), refusal->ms, refusal->isWarning);
    }
    if (changeLog().isSending()) return;  // the next push follows by itself
    // A push must not overtake an earlier one. It must not run during a pull either, which may bring records
    // that are older than what it sends.
    if (changeLog().isPushUnderWay() || mirror_.isPulling()) return pushIn(untilFreeMs, mayCatchUp);
    const auto failed = [this] { pushAgainLater(); };
    const auto goOn = [this] {
        pushPauseMs_ = 0;
        retriesPushOnAnswer_ = false;
        pushChangesToCloud();
    };
    data::Pushed handlers{.done = untilStopped_.guard(goOn), .failed = untilStopped_.guard(failed)};
    const auto afterPull = [this, failed](const std::function<void()>& again) {
        return untilStopped_.guard(
            [this, failed, again] { pull({.changes = again, .noChanges = again, .error = failed}); });
    };
    // The push after this pull runs with false and gets no `behind` handler, so it cannot lead to
    // pull after pull.
    if (mayCatchUp) handlers.behind = afterPull([this] { pushNext(false); });
    // Another device may have shot where this one knew of no arrow, and a deletion takes all with it.
    if (!hasFetched_)
        handlers.beforeDeletion = afterPull([this] {
            // The next try goes without this handler, and later deletions of the same run need no
            // further pull.
            hasFetched_ = true;
            pushChangesToCloud();
        });
    const auto result = changeLog().pushNextRowToCloud(std::move(handlers));
    if (result == data::PushResult::UnderWay) return;
    // The run is over; a deletion in the next one needs a fresh pull.
    hasFetched_ = false;
    finishPushAll();
    if (result == data::PushResult::NotSent) return;
    changeLog().registerNewEntryCallback([this] { pushChangesToCloud(); });
    if (changeLog().getPendingRecordCount() == 0) directionDone(Up);
    // What waits for a retry brings no new entry, so a timer must come back for it.
    if (const auto ms = changeLog().msToNextRetry()) pushIn(*ms);
}

void UtilsCloud::pushIn(double ms, bool mayCatchUp) {
    untilStopped_.cancel(pushToCloudTimer_);
    // Asked here first, since `pushNext` would show the refusal to the archer, who did not ask for
    // this push.
    pushToCloudTimer_ =
        untilStopped_.after(ms, [this, mayCatchUp] { whyNoPush() ? finishPushAll() : pushNext(mayCatchUp); });
}

void UtilsCloud::pushAgainLater() {
    hasFetched_ = false;
    // Must be read before `lengthen` changes it: zero marks the first failure in a row, the only
    // one that earns a retry at the next answer.
    retriesPushOnAnswer_ |= pushPauseMs_ == 0;
    pushIn(lengthen(pushPauseMs_));
    finishPushAll();
}

// Retries only once: if the push fails again, the connection was not the reason.
void UtilsCloud::serviceHasAnswered() {
    if (!retriesPushOnAnswer_ || changeLog().isSending()) return;
    retriesPushOnAnswer_ = false;
    changeLog().retryFailed();
    pushIn(0);
}

void UtilsCloud::setPullCheckFrequencyFast() {
    pullCheckFrequencyInMilliseconds_ = fastPullCheckMs;
}
void UtilsCloud::setPullCheckFrequencyDefault() {
    pullCheckFrequencyInMilliseconds_ = debugEnabled() ? debugPullCheckMs : pullCheckMs;
}

void UtilsCloud::forceCloudPull() {
    if (isCloudAvailable() && isActiveMaster()) requestSyncRecordCount();
}

void UtilsCloud::requestSyncRecordCount() {
    // A check asked for early replaces the planned one, so they do not pile up.
    untilStopped_.cancel(syncRequestTimer_);
    if (!isActiveMaster() || !isCloudAvailable()) return;  // when either changes, a new check follows
    mirror_.countRecordsToSyncAsMirror([this](int waiting) { handleRecordsToSync(waiting); },
                                       [this] { checkAgainLater(); });
}

void UtilsCloud::handleRecordsToSync(int waiting) {
    const auto checkInAWhile = [this] {
        pullPauseMs_ = 0;
        directionDone(Down);
        checkAgainIn(pullCheckFrequencyInMilliseconds_);
    };
    badge_->setDownloadRecordCount(waiting);
    if (waiting <= 0) return checkInAWhile();
    const auto finished = [this, checkInAWhile] {
        badge_->setDownloadRecordCount(0);
        checkInAWhile();
    };
    pull({.changes = finished, .noChanges = finished, .error = [this] { checkAgainLater(); }});
}

void UtilsCloud::checkAgainLater() {
    checkAgainIn(lengthen(pullPauseMs_));
}

void UtilsCloud::checkAgainIn(double ms) {
    untilStopped_.cancel(syncRequestTimer_);
    syncRequestTimer_ = untilStopped_.after(ms, [this] { requestSyncRecordCount(); });
}

void UtilsCloud::syncMirrorWithCloud(Pulled pulled) {
    // Someone waits for this pull, so already its first failure is told.
    isAwaited_ = true;
    pull(std::move(pulled));
}

void UtilsCloud::pull(Pulled pulled) {
    // Out of step nothing is fetched, and no callback of `pulled` runs.
    if (standing() == Standing::InStep)
        mirror_.syncMirrorWithCloud(std::move(pulled));
    else
        notices().transientWarning(tr("cloud_notAuthoringPull"));
}
