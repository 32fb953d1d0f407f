/*
 * Keeps at most one pull going and remembers whether the service had anything left for this
 * device. hasAll_ is set by a count of 0 or by a completed pull, and cleared when a new pull
 * begins.
 */
#include "cloud/sync/UtilsCloudSyncMirror.h"

#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/tr.h"
#include "cloud/sync/inside/Pull.h"

using cloud::Pull;
using cloud::Pulled;

UtilsCloudSyncMirror::UtilsCloudSyncMirror() = default;
UtilsCloudSyncMirror::~UtilsCloudSyncMirror() = default;

void UtilsCloudSyncMirror::countRecordsToSyncAsMirror(std::function<void(int)> counted,
                                                      std::function<void()> failed) {
    if (const char* why = cloud::whyNoPull("utilsCloud_notAvailable"))
        return notices().transientWarning(tr(why), 3000, true);
    const auto take = [this, counted = std::move(counted), failed](const Json& reply) {
        const auto waiting = member<int>(reply, "recordsToSync");
        // A reply without a number counts as a failure and leaves hasAll_ as it was.
        if (!waiting) return failed();
        hasAll_ = *waiting == 0;
        counted(*waiting);
    };
    const auto refused = [failed](const Json*) {
        failed();
        return false;
    };
    cloud::send(cloud::countRecordsToPull, {}, {scope_, {.ok = take, .failed = refused}});
}

bool UtilsCloudSyncMirror::isPulling() const {
    return last_ && !last_->isOver();
}

bool UtilsCloudSyncMirror::isInStep() const {
    return hasAll_ && !isPulling();
}

void UtilsCloudSyncMirror::syncMirrorWithCloud(Pulled caller) {
    // Noted before a new pull is made, because isPulling() may answer differently afterwards.
    const bool isUnderWay = isPulling();
    if (!isUnderWay) {
        last_ = std::make_shared<Pull>();
        hasAll_ = false;
        // Both `changes` and `noChanges` mean that all has been fetched. After an error hasAll_
        // stays false.
        const auto complete = scope_.guard([this] { hasAll_ = true; });
        last_->add({.changes = complete, .noChanges = complete});
    }
    last_->add(std::move(caller));
    // Started after the caller has been added, so that even a pull that ends at once can tell the
    // caller.
    if (!isUnderWay) last_->start();
}
