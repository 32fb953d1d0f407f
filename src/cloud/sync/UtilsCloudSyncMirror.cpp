#include "cloud/sync/UtilsCloudSyncMirror.h"

#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/tr.h"
#include "cloud/sync/inside/Pull.h"

using cloud::Pull;
using cloud::Pulled;

UtilsCloudSyncMirror::UtilsCloudSyncMirror() = default;
UtilsCloudSyncMirror::~UtilsCloudSyncMirror() = default;

void UtilsCloudSyncMirror::countRecordsToSyncAsMirror(std::function<void(int)> counted) {
    if (const char* why = cloud::whyNoPull("utilsCloud_notAvailable"))
        return notices().transientWarning(tr(why), 3000, true);
    cloud::send({.path = "secure/countRecordsToPull", .flashesDownload = false}, {},
                {scope_, {.ok = [counted = std::move(counted)](const Json& reply) {
                     if (const auto waiting = member<int>(reply, "recordsToSync")) counted(*waiting);
                 }}});
}

bool UtilsCloudSyncMirror::isPulling() const {
    return last_ && !last_->isOver();
}

void UtilsCloudSyncMirror::syncMirrorWithCloud(bool showSplash, Pulled caller) {
    const bool isUnderWay = isPulling();
    if (!isUnderWay) last_ = std::make_shared<Pull>(showSplash);
    last_->add(std::move(caller));
    if (!isUnderWay) last_->start();
}
