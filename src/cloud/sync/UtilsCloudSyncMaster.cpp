#include "cloud/sync/UtilsCloudSyncMaster.h"

void UtilsCloudSyncMaster::startDeviceSync(std::function<void()>, std::function<void()>) {}

void UtilsCloudSyncMaster::startSyncMasterWithCloud(std::function<void()>) {}
