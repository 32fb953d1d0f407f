#include "reports/inside/series.h"

#include <algorithm>
#include <limits>
#include <map>

#include "reports/inside/ShotConditions.h"

namespace reports {

namespace {

// The oldest so many, by date.
class Oldest {
public:
    bool takes(std::int64_t date) const { return date < limit_; }
    void add(const ReportShot& shot) {
        if (shots_.size() == 2 * most) cut();
        shots_.push_back(shot);
    }
    std::vector<ReportShot> inOrder() && {
        cut();
        std::ranges::stable_sort(shots_, {}, &ReportShot::date);
        return std::move(shots_);
    }

private:
    static constexpr std::size_t most = 20'000;

    void cut() {
        if (shots_.size() <= most) return;
        std::ranges::nth_element(shots_, shots_.begin() + most, {}, &ReportShot::date);
        limit_ = shots_[most].date;
        shots_.resize(most);
    }

    std::vector<ReportShot> shots_;
    std::int64_t limit_ = std::numeric_limits<std::int64_t>::max();
};

// Neighbouring rows mostly have the same identifiers.
class LastUuid {
public:
    const Uuid& of(const SqlValue& value) {
        if (uuid_.text() != value.text) value.to(uuid_);
        return uuid_;
    }

private:
    Uuid uuid_;
};

constexpr std::string_view shotColumns =
    "date, score, scoringStyleUUID, roundTypeUUID, distanceUUID, faceUUID, angle, distance, scoringSpot, "
    "arrowNumber, endOfSet, shaftDiameter, faceCmDiameter, faceGroupScaleFactor, faceAspect";
constexpr std::string_view withMetrics =
    " LEFT JOIN (SELECT shotUUID, COALESCE(floatMetric, intMetric) AS metric FROM shotMetric "
    "WHERE metricType=:metric) ON shotUUID=uuid";

class ShotReader {
public:
    ReportShot read(const Query& row, int column) {
        const auto take = [&](auto& field) { row[column++].to(field); };
        ReportShot shot;
        take(shot.date);
        take(shot.score);
        shot.scoringStyleUUID = style_.of(row[column++]);
        shot.roundTypeUUID = roundType_.of(row[column++]);
        shot.distanceUUID = distance_.of(row[column++]);
        shot.faceUUID = face_.of(row[column++]);
        take(shot.angle);
        take(shot.distance);
        take(shot.scoringSpot);
        take(shot.arrowNumber);
        take(shot.endOfSet);
        take(shot.shaftDiameter);
        take(shot.faceCmDiameter);
        take(shot.faceGroupScaleFactor);
        shot.faceAspect = findEnum<Aspect>(row[column++].text);
        take(shot.metric);
        return shot;
    }

private:
    LastUuid style_, roundType_, distance_, face_;
};

using Rounds = std::map<Uuid, ReportShot>;

void addTo(Rounds& rounds, const Uuid& uuid, const ReportShot& shot) {
    const auto [round, isNew] = rounds.try_emplace(uuid, shot);
    if (isNew) return;
    ReportShot& sum = round->second;
    *sum.score += *shot.score;
    sum.date = std::max(sum.date, shot.date);
    ++sum.shotCount;
}

}  // namespace

// Both series in one reading: the rows are wide, and most have to be looked at.
ReportShots shotsOf(const Uuid& archer, const XLogicReport& report) {
    using enum ShotConditions::Series;
    const ShotConditions conditions(report);
    const AnalysisNeeds& needs = report.getAnalysisType().needs;
    const bool hasMetric = needs.metricTypeRequired.has_value();

    std::string sql = "SELECT " + conditions.in(First) + ", " + conditions.in(Second) + ", roundUUID, ";
    sql.append(shotColumns).append(hasMetric ? ", metric" : ", NULL").append(" FROM analysis");
    if (hasMetric) sql.append(withMetrics);
    sql += " WHERE archerUUID=:archer AND " + conditions.possible() + " AND " + conditions.chosen();

    std::array<Oldest, 2> series;
    std::array<Rounds, 2> rounds;
    ShotReader reader;
    conditions.read(sql, archer, [&](const Query& row) {
        const std::int64_t date = row[3].integer;
        const auto isIn = [&](int which) { return row[which].integer != 0 && series[which].takes(date); };
        const bool isInFirst = isIn(0), isInSecond = isIn(1);
        if (!isInFirst && !isInSecond) return;
        const ReportShot shot = reader.read(row, 3);
        for (const int which : {0, 1}) {
            if (!(which == 0 ? isInFirst : isInSecond)) continue;
            if (needs.isRoundCentric)
                addTo(rounds[which], row[2].as<Uuid>(), shot);
            else
                series[which].add(shot);
        }
    });
    for (const int which : {0, 1})
        for (const auto& [uuid, round] : rounds[which]) series[which].add(round);

    ReportShots shots{std::move(series[0]).inOrder(), {}};
    if (conditions.comparesSeries()) shots.series2 = std::move(series[1]).inOrder();
    return shots;
}

}  // namespace reports
