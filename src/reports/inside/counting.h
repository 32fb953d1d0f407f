#pragma once

#include <memory>
#include <utility>

#include "reports/XLogicReport.h"
#include "reports/inside/Steps.h"

namespace reports {

class ShotCounting final : public Steps {
public:
    explicit ShotCounting(const XLogicReport&);  // with its present options
    ~ShotCounting() override;

    bool goOn() override;
    // The second is what the filters can offer; none: as before.
    std::pair<ReportCounts, std::optional<ConstraintSpace>> result();

private:
    struct Inside;
    const std::unique_ptr<Inside> inside_;
};

RoundTypeStatistics statisticsOf(const Uuid& archer, const XLogicReport&);

}  // namespace reports
