#pragma once

#include <utility>

#include "reports/XLogicReport.h"

namespace reports {

// Of a face group's or a round type's report, and what its filters can offer.
std::pair<ReportCounts, ConstraintSpace> countsOf(const XLogicReport&);

RoundTypeStatistics statisticsOf(const Uuid& archer, const XLogicReport&);

}  // namespace reports
