#pragma once

#include <array>
#include <deque>
#include <limits>
#include <map>

#include "reports/graphs/digestOf.h"
#include "reports/inside/ShotConditions.h"
#include "reports/inside/Steps.h"

namespace reports {

// Reads the shots of a report, the newest rows first. In an analysis by rounds, each `ReportShot` is a whole
// round with its total score.
class ShotReading : public Steps {
public:
    bool goOn() override;

protected:
    ShotReading(const Uuid& archer, const XLogicReport&);

    const Ptr<const XLogicReport> report;  // `conditions` refers to it
    const ShotConditions conditions;

private:
    virtual bool wants(int series, std::int64_t date) const = 0;  // 0 or 1
    virtual void take(int series, const ReportShot&) = 0;

    const Uuid archer_;
    const bool areRounds_;
    std::string sql_;
    ShotConditions::Part unread_;
    std::array<std::map<Uuid, ReportShot>, 2> rounds_;
};

// Keeps the newest shots, at most `mostShotsInSeries`.
class NewestShots {
public:
    bool takes(std::int64_t date) const { return date > limit_; }
    void add(const ReportShot&);
    std::vector<ReportShot> inOrder() const;

private:
    void cut();

    std::deque<ReportShot> shots_;  // shots are large, and a deque never moves them
    std::int64_t limit_ = std::numeric_limits<std::int64_t>::min();
};

class PlotReading final : public ShotReading {
public:
    PlotReading(const Uuid& archer, const XLogicReport& report) : ShotReading(archer, report) {}
    ReportShots shots() const;

private:
    bool wants(int series, std::int64_t date) const override { return series_[series].takes(date); }
    void take(int series, const ReportShot& shot) override { series_[series].add(shot); }

    std::array<NewestShots, 2> series_;
};

class BarReading final : public ShotReading {
public:
    BarReading(const Uuid& archer, const XLogicReport& report)
        : ShotReading(archer, report), sums_(report.getAnalysisType(), conditions.comparesSeries()) {}
    ReportDigest digest() const { return sums_.digest(); }

private:
    bool wants(int, std::int64_t) const override { return true; }
    void take(int series, const ReportShot& shot) override { sums_.add(series, shot); }

    BarSums sums_;
};

}  // namespace reports
