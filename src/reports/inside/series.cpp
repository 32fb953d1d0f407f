#include "reports/inside/series.h"

#include <algorithm>
#include <limits>
#include <map>

#include "base/Error.h"
#include "data/XLogicSyslog.h"
#include "reports/inside/ShotConditions.h"

namespace reports {

namespace {

// The oldest so many, by date. Shots are large: they stay where they are read until their order is known.
class Oldest {
public:
    bool takes(std::int64_t date) const { return date < limit_; }

    ReportShot& add(std::int64_t date) {
        if (places_.size() == room) cut();
        if (free_.empty()) {
            if (shots_.size() == few) shots_.reserve(room);  // growing step by step would copy them all
            free_.push_back(shots_.size());
            shots_.emplace_back();
        }
        places_.push_back({date, free_.back()});
        free_.pop_back();
        ReportShot& shot = shots_[places_.back().slot];
        shot.date = date;  // a row may lack one, and the place may have been another's
        return shot;
    }

    void takeBackLast() {
        free_.push_back(places_.back().slot);
        places_.pop_back();
    }

    std::vector<ReportShot> inOrder() && {
        cut();
        std::ranges::stable_sort(places_, {}, &Place::date);
        for (std::size_t i = 0; i < places_.size(); ++i) {
            std::size_t slot = places_[i].slot;
            while (slot < i) slot = places_[slot].slot;  // it had to give way
            if (slot != i) std::swap(shots_[i], shots_[slot]);
        }
        shots_.resize(places_.size());
        return std::move(shots_);
    }

private:
    struct Place {
        std::int64_t date;
        std::size_t slot;
    };
    static constexpr std::size_t most = mostShotsInSeries, room = most + most / 4, few = 2048;

    void cut() {
        if (places_.size() <= most) return;
        std::ranges::nth_element(places_, places_.begin() + most, {}, &Place::date);
        limit_ = places_[most].date;
        for (std::size_t i = most; i < places_.size(); ++i) free_.push_back(places_[i].slot);
        places_.resize(most);
    }

    std::vector<ReportShot> shots_;
    std::vector<Place> places_;
    std::vector<std::size_t> free_;
    std::int64_t limit_ = std::numeric_limits<std::int64_t>::max();
};

// Neighbouring rows mostly have the same identifiers.
class LastUuid {
public:
    const Uuid& of(const SqlValue& value) {
        if (uuid_.text() != value.text) uuid_ = value.as<Uuid>();
        return uuid_;
    }

private:
    Uuid uuid_;
};

constexpr std::string_view shotColumns =
                               "date, score, scoringStyleUUID, roundTypeUUID, distanceUUID, "
                               "scoringSpot, arrowNumber, endOfSet",
                           placeColumns =
                               ", faceUUID, angle, distance, shaftDiameter, faceCmDiameter, "
                               "faceGroupScaleFactor, faceAspect";
constexpr std::string_view withMetrics =
    " LEFT JOIN (SELECT shotUUID, COALESCE(floatMetric, intMetric) AS metric FROM shotMetric "
    "WHERE metricType=:metric) ON shotUUID=uuid";

class ShotReader {
public:
    void read(const Query& row, int column, ReportShot& shot) {
        const auto take = [&](auto& field) { row[column++].to(field); };
        take(shot.date);
        take(shot.score);
        shot.scoringStyleUUID = style_.of(row[column++]);
        shot.roundTypeUUID = roundType_.of(row[column++]);
        shot.distanceUUID = distance_.of(row[column++]);
        take(shot.scoringSpot);
        take(shot.arrowNumber);
        take(shot.endOfSet);
        take(shot.metric);
        if (column == row.columnCount()) return;
        shot.faceUUID = face_.of(row[column++]);
        take(shot.angle);
        take(shot.distance);
        take(shot.shaftDiameter);
        take(shot.faceCmDiameter);
        take(shot.faceGroupScaleFactor);
        shot.faceAspect = findEnum<Aspect>(row[column++].text);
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
    sql.append(shotColumns).append(hasMetric ? ", metric" : ", NULL");
    if (needs.requiresFacePlot) sql.append(placeColumns);  // each column takes its time, wanted or not
    sql.append(" FROM analysis");
    if (hasMetric) sql.append(withMetrics);
    sql += " WHERE archerUUID=:archer AND " + conditions.possible() + " AND " + conditions.chosen();

    std::array<Oldest, 2> series;
    std::array<Rounds, 2> rounds;
    ShotReader reader;
    conditions.read(sql, archer, [&](const Query& row) {
        const std::int64_t date = row[3].integer;
        for (const int which : {0, 1}) {
            if (row[which].integer == 0 || !series[which].takes(date)) continue;
            try {
                ReportShot& shot = series[which].add(date);
                reader.read(row, 3, shot);
                if (!needs.isRoundCentric) continue;
                addTo(rounds[which], row[2].as<Uuid>(), shot);
            } catch (const Error&) {
                XLogicSyslog::warnOnce("Unable to read a shot for a report");
            }
            series[which].takeBackLast();  // of a round the sum counts, and it comes last
        }
    });
    for (const int which : {0, 1})
        for (const auto& [uuid, round] : rounds[which]) series[which].add(round.date) = round;

    ReportShots shots{std::move(series[0]).inOrder(), {}};
    if (conditions.comparesSeries()) shots.series2 = std::move(series[1]).inOrder();
    return shots;
}

}  // namespace reports
