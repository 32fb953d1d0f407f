#include "cloud/sync/UtilsCloudSyncMaster.h"

#include "cloud/sync/inside/FirstSync.h"

using cloud::FirstSync;

UtilsCloudSyncMaster::UtilsCloudSyncMaster() = default;
UtilsCloudSyncMaster::~UtilsCloudSyncMaster() = default;

bool UtilsCloudSyncMaster::isRunning() const {
    return last_ && !last_->isOver();
}

void UtilsCloudSyncMaster::startDeviceSync(std::function<void()> finished, std::function<void()> busy) {
    if (isRunning()) return;
    last_ = std::make_shared<FirstSync>(std::move(finished));
    last_->start(std::move(busy));
}

void UtilsCloudSyncMaster::startSyncMasterWithCloud(std::function<void()> finished) {
    if (isRunning()) return;
    last_ = std::make_shared<FirstSync>(std::move(finished));
    last_->resume();
}
