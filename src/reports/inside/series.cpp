/*
 * Gathers the shots for a report's plot or bars from the `analysis` table in several steps.
 * `ShotReading` builds its SQL once; then each `goOn` reads a limited part of the rows, asks
 * `wants` for each series and hands accepted shots to `take`. In an analysis by rounds, shots are
 * first summed in `rounds_` and reach `take` only with the last part, so results are complete only
 * once `goOn` has returned false. `NewestShots` bounds the memory of a plot by dropping the oldest
 * shots now and then.
 */
#include "reports/inside/series.h"

#include <algorithm>
#include <functional>
#include <span>

#include "base/Error.h"
#include "data/XLogicSyslog.h"
#include "reports/inside/ShotConditions.h"

namespace reports {

namespace {

// Neighbouring rows mostly have the same identifiers, which need not be parsed again.
class LastUuid {
public:
    // The next call may overwrite the referenced value, so it has to be copied. Columns that
    // shared one `LastUuid` would keep replacing each other's value.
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
    // Reads by position, so the order here has to match `shotColumns`, the metric and
    // `placeColumns`. Starting at column 3, the metric is column 11, and a row of 12 columns ends
    // there.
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

// The first shot of a round becomes its sum, and later ones change only score, date and count: 9,
// 10 and 8 give a score of 27 and a `shotCount` of 3, as that starts at 1.
void addTo(Rounds& rounds, const Uuid& uuid, const ReportShot& shot) {
    const auto [round, isNew] = rounds.try_emplace(uuid, shot);
    if (isNew) return;
    ReportShot& sum = round->second;
    *sum.score += *shot.score;
    sum.date = std::max(sum.date, shot.date);
    ++sum.shotCount;
}

}  // namespace

// Reads both series at once, as most rows have to be looked at anyway.
ShotReading::ShotReading(const Uuid& archer, const XLogicReport& of)
    : report(std::static_pointer_cast<const XLogicReport>(of.shared_from_this())),
      conditions(of),
      archer_(archer),
      areRounds_(of.getAnalysisType().needs.isRoundCentric) {
    using enum ShotConditions::Series;
    const AnalysisNeeds& needs = of.getAnalysisType().needs;
    const bool hasMetric = needs.metricTypeRequired.has_value();
    // `goOn` relies on this order: 0 and 1 tell the series, 2 the round, and 3 is the date, the
    // first of `shotColumns`.
    sql_ = "SELECT " + conditions.in(First) + ", " + conditions.in(Second) + ", roundUUID, ";
    // NULL holds the place of an unneeded metric, so that the place columns still begin at 12.
    sql_.append(shotColumns).append(hasMetric ? ", metric" : ", NULL");
    if (needs.requiresFacePlot) sql_.append(placeColumns);  // reading unneeded columns takes time
    sql_.append(" FROM analysis");
    if (hasMetric) sql_.append(withMetrics);
    sql_ += " WHERE archerUUID=:archer AND " + conditions.possible() + " AND " + conditions.chosen() +
            " AND " + ShotConditions::Part::condition;
}

bool ShotReading::goOn() {
    ShotReader reader;
    const auto takeRow = [&](const Query& row) {
        const auto isIn = [&](int series) {
            return row[series].integer != 0 && wants(series, row[3].integer);
        };
        const std::array belongs{isIn(0), isIn(1)};
        if (!belongs[0] && !belongs[1]) return;
        try {
            ReportShot shot;
            reader.read(row, 3, shot);
            for (const int which : {0, 1})
                if (belongs[which])
                    areRounds_ ? addTo(rounds_[which], row[2].as<Uuid>(), shot) : take(which, shot);
        } catch (const Error&) {
            XLogicSyslog::warnOnce("Unable to read a shot for a report");
        }
    };
    const ShotConditions::Part part = conditions.lastOf(unread_);
    conditions.read(sql_, archer_, takeRow, part);
    unread_.last = part.after;
    if (part.rows == part.most) return true;
    // The shots of a round may be spread over several parts, so its sum is final only after the
    // last one.
    for (const int which : {0, 1})
        for (const auto& [uuid, round] : rounds_[which]) take(which, round);
    return false;
}

// Sorts pointers, because shots are large.
std::vector<ReportShot> NewestShots::inOrder() const {
    std::vector<const ReportShot*> order;
    for (const ReportShot& shot : shots_) order.push_back(&shot);
    std::ranges::stable_sort(order, {}, &ReportShot::date);
    std::vector<ReportShot> newest;
    // With 23,000 shots, the 3,000 oldest are skipped. `std::min` keeps the unsigned difference
    // from wrapping when there are fewer than 20,000.
    const std::size_t extra = order.size() - std::min<std::size_t>(order.size(), mostShotsInSeries);
    newest.reserve(order.size() - extra);
    for (const ReportShot* shot : std::span(order).subspan(extra)) newest.push_back(*shot);
    return newest;
}

void NewestShots::add(const ReportShot& shot) {
    // Cutting at 25,000 instead of after each shot beyond 20,000 spreads the cost over 5,000
    // additions.
    if (shots_.size() == mostShotsInSeries + mostShotsInSeries / 4) cut();
    shots_.push_back(shot);
}

void NewestShots::cut() {
    std::vector<std::int64_t> dates;
    for (const ReportShot& shot : shots_) dates.push_back(shot.date);
    // The 20,000th newest date; `add` ensures that there are so many. `takes` then refuses this
    // date and older ones, as enough shots are at least that new.
    const auto limit = dates.begin() + mostShotsInSeries - 1;
    std::ranges::nth_element(dates, limit, std::greater());
    limit_ = *limit;
    // If 3 were the most, dates 9, 8, 8, 8, 7 would give a limit of 8 with room for 2, so one 8
    // and the 7 are erased.
    auto room = std::count(dates.begin(), limit + 1, limit_);  // for shots of exactly that date
    std::erase_if(shots_, [&](const ReportShot& shot) {
        return shot.date < limit_ || (shot.date == limit_ && room-- <= 0);
    });
}

ReportShots PlotReading::shots() const {
    ReportShots shots{series_[0].inOrder(), {}};
    if (conditions.comparesSeries()) shots.series2 = series_[1].inOrder();
    return shots;
}

}  // namespace reports
