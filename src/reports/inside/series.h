#pragma once

#include "reports/XLogicReport.h"

namespace reports {

ReportShots shotsOf(const Uuid& archer, const XLogicReport&);

}  // namespace reports
