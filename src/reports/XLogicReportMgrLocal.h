#pragma once

#include "reports/ReportManager.h"

// Computes the answers on this device, from the table `analysis` with its row for each scored shot. It
// answers before the call returns, unless many thousand shots have to be read.
class XLogicReportMgrLocal final : public reports::ReportManager {
public:
    bool isLocal() const override { return true; }
    const char* whyNot() const override;

    // Also counts sample shots and those of other archers.
    void fetchFaceGroupCounts(const Uuid& archer, reports::Answer<reports::FaceGroupCounts>) override;
    void fetchFaceGroupChanges(const Uuid& archer, reports::Answer<reports::LatestChanges>) override;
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
    void fetchRoundDetails(const Uuid& round, reports::Answer<Ptr<XLogicRound>>) override;
};
