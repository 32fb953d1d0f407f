#pragma once

#include <memory>

#include "reports/AnalysisType.h"
#include "reports/results.h"

namespace reports {

// Sums up the bars of an analysis, so that the shots need not all be in memory.
class BarSums {
public:
    BarSums(const AnalysisType&, bool isComparison);  // throws for one that this device cannot compute
    ~BarSums();

    void add(int series, const ReportShot&);  // 0 or 1
    ReportDigest digest() const;

private:
    struct Inside;
    const std::unique_ptr<Inside> inside_;
};

ReportDigest digestOf(const AnalysisType&, const ReportShots&);

// Scores by the duration of the shots. `maxScore` is that of one arrow.
ReportDigest durationDigest(const ReportShots&, int maxScore);

}  // namespace reports
