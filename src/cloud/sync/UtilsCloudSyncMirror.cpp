#include "cloud/sync/UtilsCloudSyncMirror.h"

void UtilsCloudSyncMirror::countRecordsToSyncAsMirror(std::function<void(int)>) {}

void UtilsCloudSyncMirror::syncMirrorWithCloud(bool, cloud::Pulled) {}
