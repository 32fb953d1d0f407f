#pragma once

#include <memory>
#include <utility>

#include "reports/XLogicReport.h"

namespace reports {

// Counts the shots of a report, some thousands at a time: a touch can be answered in between.
class ShotCounting {
public:
    explicit ShotCounting(const XLogicReport&);  // as it is now
    ~ShotCounting();

    bool goOn();  // false: that was the last part
    // The second: what the report's filters can offer; none: as before.
    std::pair<ReportCounts, std::optional<ConstraintSpace>> result() const;

private:
    struct Inside;
    const std::unique_ptr<Inside> inside_;
};

RoundTypeStatistics statisticsOf(const Uuid& archer, const XLogicReport&);

}  // namespace reports
