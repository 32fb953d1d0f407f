#include "cloud/sync/UtilsCloudSyncMaster.h"

#include "cloud/sync/inside/FirstSync.h"

using cloud::FirstSync;

UtilsCloudSyncMaster::UtilsCloudSyncMaster() = default;
UtilsCloudSyncMaster::~UtilsCloudSyncMaster() = default;

void UtilsCloudSyncMaster::startDeviceSync(std::function<void()> finished, std::function<void()> busy) {
    if (last_ && !last_->isOver()) return;
    last_ = std::make_shared<FirstSync>(std::move(finished));
    last_->start(std::move(busy));
}

void UtilsCloudSyncMaster::startSyncMasterWithCloud(std::function<void()> finished) {
    if (last_ && !last_->isOver()) return;
    last_ = std::make_shared<FirstSync>(std::move(finished));
    last_->resume();
}
