/*
 * Lets one first synchronisation run at a time and starts it either anew or where it stopped. The
 * last one is kept after its end, so its own isOver() tells whether another may begin.
 */
#include "cloud/sync/UtilsCloudSyncMaster.h"

#include "cloud/sync/inside/FirstSync.h"

using cloud::FirstSync;

UtilsCloudSyncMaster::UtilsCloudSyncMaster() = default;
UtilsCloudSyncMaster::~UtilsCloudSyncMaster() = default;

bool UtilsCloudSyncMaster::isRunning() const {
    return last_ && !last_->isOver();
}

void UtilsCloudSyncMaster::startDeviceSync(std::function<void()> finished, Failed failed) {
    begin(std::move(finished), std::move(failed), &FirstSync::start);
}

void UtilsCloudSyncMaster::startSyncMasterWithCloud(std::function<void()> finished, Failed failed) {
    begin(std::move(finished), std::move(failed), &FirstSync::resume);
}

void UtilsCloudSyncMaster::begin(std::function<void()> finished, Failed failed, void (FirstSync::*start)()) {
    // The callbacks of this second caller are dropped, and neither will be called.
    if (isRunning()) return;
    // Owned by a shared pointer before it starts, because the exchange calls shared_from_this()
    // while it handles replies.
    last_ = std::make_shared<FirstSync>(std::move(finished), std::move(failed));
    (last_.get()->*start)();
}
