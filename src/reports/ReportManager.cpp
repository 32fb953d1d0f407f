/*
 * Gets each face group's latest change by asking for the full counts and keeping `maxUpdate`;
 * owner, failure handler and waiting flag are passed on.
 */
#include "reports/ReportManager.h"

void reports::ReportManager::fetchFaceGroupChanges(const Uuid& archer, Answer<LatestChanges> answer) {
    const auto take = [answer](const FaceGroupCounts& counts) {
        LatestChanges changes;
        for (const auto& [group, count] : counts) changes[group] = count.maxUpdate;
        answer.ok(changes);
    };
    fetchFaceGroupCounts(
        archer, {*answer.owner, {.ok = take, .failed = answer.failed, .isAwaited = answer.isAwaited}});
}
