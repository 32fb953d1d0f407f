#pragma once

#include "reports/ReportManager.h"

// Lets the cloud service compute the answers, for a device that keeps no rows of its own shots.
class XLogicReportMgrCloud final : public reports::ReportManager {
public:
    bool isLocal() const override { return false; }
    const char* whyNot() const override;

    void fetchFaceGroupCounts(const Uuid& archer, reports::Answer<reports::FaceGroupCounts>) override;
    void fetchRoundTypeCounts(const Uuid& archer, reports::Answer<reports::RoundTypeCounts>) override;
    void fetchReportRoundTypeCounts(const Uuid& archer, const XLogicReport&,
                                    reports::Answer<reports::RoundTypeStatistics>) override;
    void updateReportCounts(
        const Uuid& archer, const XLogicReport&,
        reports::Answer<reports::ReportCounts, std::optional<reports::ConstraintSpace>>) override;
    void fetchShotData(const Uuid& archer, const XLogicReport&,
                       reports::Answer<Ptr<const reports::ReportShots>>) override;
    void fetchReportDigest(const Uuid& archer, const XLogicReport&,
                           reports::Answer<Ptr<const reports::ReportDigest>>) override;
    // If the service is unavailable, the archer is told, and no handler is called.
    void fetchRoundDetails(const Uuid& round, reports::Answer<Ptr<XLogicRound>>) override;
};

namespace reports {

Ptr<ReportManager> newReportManager();  // the one that fits the state of this device

}  // namespace reports
