#pragma once

#include <memory>

#include "reports/AnalysisType.h"
#include "reports/results.h"

namespace reports {

// The bars of an analysis, summed up shot by shot: nobody needs to hold all shots at once.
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

// By how long each shot took; `maxScore` is that of one arrow.
ReportDigest durationDigest(const ReportShots&, int maxScore);

}  // namespace reports
