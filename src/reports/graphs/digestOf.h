#pragma once

#include "reports/AnalysisType.h"
#include "reports/results.h"

namespace reports {

// The bars of an analysis that this device can compute. Throws for any other.
ReportDigest digestOf(const AnalysisType&, const ReportShots&);

// Into which bar of an analysis by duration a shot falls: from 1.
int wholeSeconds(const ReportShot&);

}  // namespace reports
