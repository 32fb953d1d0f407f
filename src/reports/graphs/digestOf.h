#pragma once

#include "reports/AnalysisType.h"
#include "reports/results.h"

namespace reports {

// The bars of an analysis that this device can compute. Throws for any other.
ReportDigest digestOf(const AnalysisType&, const ReportShots&);

// By how long each shot took; `maxScore` is that of one arrow.
ReportDigest durationDigest(const ReportShots&, int maxScore);

}  // namespace reports
