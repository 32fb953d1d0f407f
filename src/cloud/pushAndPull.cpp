/*
 * Sends the rows of the change log one after another and polls on a timer for records that wait at
 * the service. Each sent row calls for the next one, and when none is pending a callback on the
 * change log starts the chain again. The polling side first counts what waits, pulls only if there
 * is something, and then sets the timer again. A push can also ask for a pull before it goes on,
 * through the same syncMirrorWithCloud() that the polling uses.
 */
#include "base/Notices.h"
#include "base/log.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "cloud/XDisplayCloudStatus.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/utilsCloudState.h"

// How a synchronised device keeps in step: it sends its own changes as they come, and asks now and then for
// those of the others. What fails ends here, until the service is available again.

using namespace utilsCloudState;

namespace {

constexpr double pullCheckMs = 60'000, debugPullCheckMs = 20'000, fastPullCheckMs = 8000;
constexpr int syncRecordCountToShowSplashScreen = 50;

struct Refusal {
    const char* langKey;
    int ms;
    bool isWarning;
};

// Empty means that a push may go ahead. The first reason found wins, so a device with another role
// gets the brief notice that is no warning, even if the service is unavailable too.
std::optional<Refusal> whyNoPush() {
    if (getCloudDeviceRole() != cloudDeviceRole_Master)
        return Refusal{"utilsCloud_notProperState", 500, false};
    if (!cloudClient().isCloudAvailable()) return Refusal{"utilsCloud_notAvailable", 3000, true};
    if (isDeviceDisconnected()) return Refusal{"utilsCloud_notConnected", 3000, true};
    if (getCloudDeviceState() != cloudDeviceState_Authoring)
        return Refusal{"utilsCloud_notAuthoring", 3000, true};
    return {};
}

}  // namespace

void UtilsCloud::pushChangesToCloud() {
    pushNext(true);
}

// With `mayCatchUp` false, `catchUp` stays empty. The attempt that follows a catch-up therefore
// cannot ask for another, which would let pull and push alternate without end. A row that gets
// through starts the next with true again.
void UtilsCloud::pushNext(bool mayCatchUp) {
    changeLog().stopSynchronization();
    if (badge_) badge_->setUploadRecordCount(changeLog().getPendingRecordCount());
    if (const auto refusal = whyNoPush())
        return notices().transientWarning(tr(refusal->langKey), refusal->ms, refusal->isWarning);
    if (changeLog().isSending()) return;  // the next one follows it
    std::function<void()> catchUp;
    if (mayCatchUp)
        catchUp = untilStopped_.guard([this] {
            // Both outcomes of the pull lead to a new attempt.
            const auto again = [this] { pushNext(false); };
            syncMirrorWithCloud(false, {.changes = again, .noChanges = again});
        });
    const auto result = changeLog().pushNextRowToCloud(untilStopped_.guard([this] { pushChangesToCloud(); }),
                                                       std::move(catchUp));
    if (result == data::PushResult::NothingPending)
        changeLog().registerNewEntryCallback([this] { pushChangesToCloud(); });
}

// Takes effect at the next checkAgainLater(); a timer that is already running keeps its delay.
void UtilsCloud::setPullCheckFrequencyFast() {
    pullCheckFrequencyInMilliseconds_ = fastPullCheckMs;
}
void UtilsCloud::setPullCheckFrequencyDefault() {
    pullCheckFrequencyInMilliseconds_ = debugEnabled() ? debugPullCheckMs : pullCheckMs;
}

void UtilsCloud::forceCloudPull() {
    if (isCloudAvailable() && isActiveMaster()) requestSyncRecordCount();
}

// Cancelling the timer first lets a forced pull replace the scheduled check instead of adding a
// second chain of checks.
void UtilsCloud::requestSyncRecordCount() {
    untilStopped_.cancel(syncRequestTimer_);
    if (!isActiveMaster() || !isCloudAvailable()) return;  // both begin with a new check
    mirror_.countRecordsToSyncAsMirror([this](int waiting) { handleRecordsToSync(waiting); });
}

void UtilsCloud::handleRecordsToSync(int waiting) {
    badge_->setDownloadRecordCount(waiting);
    if (waiting <= 0) return checkAgainLater();
    const auto finished = [this] {
        badge_->setDownloadRecordCount(0);
        checkAgainLater();
        notices().transientWarning(tr("sync_inSync"));
    };
    // 50 waiting records are pulled quietly, 51 bring up the splash screen.
    syncMirrorWithCloud(waiting > syncRecordCountToShowSplashScreen,
                        {.changes = finished, .noChanges = finished});
}

void UtilsCloud::checkAgainLater() {
    untilStopped_.cancel(syncRequestTimer_);
    syncRequestTimer_ =
        untilStopped_.after(pullCheckFrequencyInMilliseconds_, [this] { requestSyncRecordCount(); });
}

// In another state than Authoring neither handler of `pulled` runs, only the warning shows.
void UtilsCloud::syncMirrorWithCloud(bool showSplash, Pulled pulled) {
    if (getCloudDeviceState() == cloudDeviceState_Authoring)
        mirror_.syncMirrorWithCloud(showSplash, std::move(pulled));
    else
        notices().transientWarning(tr("cloud_notAuthoringPull"));
}
