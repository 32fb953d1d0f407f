/*
 * Turns the options of a report into SQL conditions on `analysis`, and runs statements made of
 * them. The constructor reads the options once; `possible`, `chosen` and `in` then return text
 * with named placeholders, which callers join with AND. `read` binds the whole set of names,
 * whichever of them a statement uses. `firstOf`, `lastOf` and `countRows` work on ranges of row
 * numbers, and `question` yields the text by which stored counts are recognised.
 */
#include "reports/inside/ShotConditions.h"

#include "base/Error.h"
#include "data/constants/databaseConstants.h"

namespace reports {

namespace {

using Comparison = XLogicReport::Comparison;
using Restriction = XLogicReport::Restriction;

// `maxShots>0` keeps out rounds of 0 shots, where 0 of 0 would pass as complete. The placeholders
// must match the keys bound in `read`.
constexpr std::string_view
    inWholeRound =
        "roundTypeUUID<>:practiceSession AND "
        "roundUUID IN (SELECT uuid FROM round WHERE shotsTaken=maxShots AND maxShots>0)",
    withMetric = "uuid IN (SELECT shotUUID FROM shotMetric WHERE metricType=:metric)",
    onFace = "angle IS NOT NULL", onSpot = "scoringSpot IS NOT NULL", numbered = "arrowNumber IS NOT NULL";

// Without a condition the text is "1", which is true in SQL, so a caller can put AND beside it in
// any case. No parentheses are added: a condition that contains OR must bring its own.
class All {  // joins conditions with AND
public:
    All& when(bool isAsked, std::string_view condition) {
        if (isAsked) text_.append(text_.empty() ? "" : " AND ").append(condition);
        return *this;
    }
    operator std::string() const { return text_.empty() ? "1" : text_; }

private:
    std::string text_;
};

std::optional<Uuid> confinedTo(const Json& options, const char* which) {
    const auto stored = member<Json>(options, which);
    const auto id = stored ? member<std::string>(*stored, "uuid") : std::nullopt;
    return id ? Uuid::parse(*id) : std::nullopt;
}

}  // namespace

// `report_` is a reference, so the report must outlive this object, while limits, setups and
// filters are copies from this moment.
ShotConditions::ShotConditions(const XLogicReport& report)
    : report_(report),
      needs_(report.getAnalysisType().needs),
      comparison_(report.getComparisonSelected()),
      limits_(utilsLimits::fetchLimits(report.getLimitData())),
      setups_(comparedSetupsIn(report.options())),
      change_(comparedChangeIn(report.options())),
      round_(confinedTo(report.options(), option::selectedRound)),
      endSet_(confinedTo(report.options(), option::selectedEndSet)) {
    for (const Dimension each : dimensions) filters_[each] = report.filter(each);
    if (!report.faceGroupUUID && !report.roundTypeUUID) throw Error("Unsupported report type");
}

std::string ShotConditions::subject() const {
    return report_.faceGroupUUID ? "faceGroupUUID=:faceGroup" : "roundTypeUUID=:roundType";
}

// A selected round makes a selected end set irrelevant, and reports on a round type take whole
// rounds only, whatever the analysis needs.
std::string ShotConditions::possible() const {
    return All()
        .when(true, subject())
        .when(round_.has_value(), "roundUUID=:round")
        .when(!round_ && endSet_, "setUUID=:endSet")
        .when(needs_.requiresFacePlot, onFace)
        .when(needs_.requiresFacesWithSpots, onSpot)
        .when(needs_.requiresNumberedArrows, numbered)
        .when(needs_.requiresCompleteRounds || report_.roundTypeUUID, inWholeRound)
        .when(needs_.metricTypeRequired.has_value(), withMetric);
}

bool ShotConditions::asksForRounds() const {
    return report_.roundTypeUUID || report_.isRestricted(Restriction::OnlyCompleteRounds);
}

bool ShotConditions::asksForMetrics() const {
    return report_.isRestricted(Restriction::OnlyMetrics);
}

std::string ShotConditions::question() const {
    const auto text = [](const std::optional<Uuid>& id) { return Json(id ? std::string(id->text()) : ""); };
    // The lower time bound shows only as `date>:lowerBound` in the text of `chosen`, so moving it
    // keeps the question, while adding or dropping it makes another one.
    Json asked{possible(),       chosen(),         in(Series::Either),
               text(round_),     text(endSet_),    limits_.timeUpperBound.value_or(0),
               text(setups_[0]), text(setups_[1]), db().dbVersion};
    if (change_) asked.push_back({change_->date, change_->daysBefore, change_->daysAfter});
    // A missing filter becomes null and an empty one [], as the first lets all shots pass and the
    // second none.
    for (const auto& filter : filters_) asked.push_back(filter ? listOf(*filter) : Json());
    return jsonText(asked);
}

// The inner query takes up to `most` rows of the subject from one end of `within`; the outer one
// reduces them to a range. Since `after` is exclusive, 1 is taken off the lowest row: rows 11, 15
// and 20 give `after` 10, `last` 20 and `rows` 3. Without a match there is still one result row,
// with a count of 0, so `rows` tells whether anything was found.
ShotConditions::Part ShotConditions::part(const Part& within, const char* order) const {
    Part part;
    read(
        "SELECT min(row) - 1, max(row), count(*) FROM (SELECT rowid AS row FROM analysis WHERE " + subject() +
            " AND " + Part::condition + " ORDER BY rowid " + order + " LIMIT " + std::to_string(Part::most) +
            ")",
        {},
        [&part](const Query& row) {
            part = {row[0].as<std::int64_t>(), row[1].as<std::int64_t>(), row[2].as<int>()};
        },
        within);
    return part;
}

ShotConditions::Part ShotConditions::firstOf(const Part& within) const {
    return part(within, "ASC");
}

ShotConditions::Part ShotConditions::lastOf(const Part& within) const {
    return part(within, "DESC");
}

// Uses the same condition as `part`, so a result other than `Part::rows` shows that the range has
// gained or lost rows.
int ShotConditions::countRows(const Part& part) const {
    int count = 0;
    read(
        "SELECT count(*) FROM analysis WHERE " + subject() + " AND " + Part::condition, {},
        [&count](const Query& row) { count = row[0].as<int>(); }, part);
    return count;
}

bool ShotConditions::comparesSeries() const {
    return comparison_ != Comparison::NONE && (comparison_ != Comparison::CHANGE_BEFORE_AFTER || change_);
}

std::string ShotConditions::chosen() const {
    All all;
    all.when(limits_.timeLowerBound.has_value(), "date>:lowerBound")
        .when(limits_.timeUpperBound.has_value(), "date<:upperBound")
        .when(!report_.isIncludeSampleData(), "isSample IS NOT 1")  // NULL in old shots
        .when(report_.isRestricted(Restriction::OnlyNumbers), numbered)
        .when(report_.isRestricted(Restriction::OnlyCompleteRounds), inWholeRound)
        .when(report_.isRestricted(Restriction::OnlyMetrics), withMetric);
    for (const Dimension each : dimensions) {
        // The placeholder bears the name of the column, as in `faceUUID IN (SELECT value FROM
        // json_each(:faceUUID))`.
        const std::string column(rowOf(each).column);
        all.when(filters_[each].has_value(), column + " IN (SELECT value FROM json_each(:" + column + "))");
    }
    return all;
}

std::string ShotConditions::in(Series series) const {
    const bool isFirst = series == Series::First, isSecond = series == Series::Second;
    if (!comparesSeries()) return isSecond ? "0" : "1";
    // `First` runs from `:before` to `:change`, `Second` from `:change` to `:after`; `Either`
    // leaves out both conditions on `:change` and spans the whole time.
    if (comparison_ == Comparison::CHANGE_BEFORE_AFTER)
        return All()
            .when(!isSecond, "date>:before")
            .when(isFirst, "date<:change")
            .when(isSecond, "date>:change")
            .when(!isFirst, "date<:after");
    if (comparison_ == Comparison::EQUIPCONFIG)
        return All()
            .when(isFirst && setups_[0], "equipConfigUUID=:setup1")
            .when(isSecond && setups_[1], "equipConfigUUID=:setup2")
            .when(!isFirst && !isSecond && (setups_[0] || setups_[1]),
                  "equipConfigUUID IN (:setup1, :setup2)");
    return isFirst ? "eventType='PRACTICE'" : isSecond ? "eventType='COMPETITION'" : "1";
}

void ShotConditions::read(const std::string& sql, const Uuid& archer,
                          const std::function<void(const Query&)>& row, const Part& part) const {
    constexpr std::int64_t day = 86'400;
    const ComparedChange change = change_.value_or(ComparedChange());
    // The fallback matters when a report is restricted to metrics but its analysis requires none.
    const XEnumMetricType metric = needs_.metricTypeRequired.value_or(XEnumMetricType::SEQUENCE_OF_SHOT);
    const auto listed = [this](Dimension which) {
        return jsonText(listOf(filters_[which].value_or(std::vector<Uuid>())));
    };
    const std::string roundTypes = listed(Dimension::RoundType), faces = listed(Dimension::Face),
                      styles = listed(Dimension::ScoringStyle), distances = listed(Dimension::Distance),
                      setups = listed(Dimension::EquipConfig);
    // The key of a dimension must equal its `column`, or its filter in `chosen` finds no value.
    // With a change at 1,000,000 and 2 days before it, `before` is 1,000,000 - 172,800 = 827,200.
    Query rows(sql, {{"archer", archer},
                     {"faceGroup", report_.faceGroupUUID},
                     {"roundType", report_.roundTypeUUID},
                     {"round", round_},
                     {"endSet", endSet_},
                     {"practiceSession", databaseConstants::genericRoundTypeUUID},
                     {"metric", metric},
                     {"lowerBound", limits_.timeLowerBound},
                     {"upperBound", limits_.timeUpperBound},
                     {"before", change.date - day * change.daysBefore},
                     {"change", change.date},
                     {"after", change.date + day * change.daysAfter},
                     {"setup1", setups_[0]},
                     {"setup2", setups_[1]},
                     {"roundTypeUUID", roundTypes},
                     {"faceUUID", faces},
                     {"scoringStyleUUID", styles},
                     {"distanceUUID", distances},
                     {"equipConfigUUID", setups},
                     {"afterRow", part.after},
                     {"lastRow", part.last}});
    while (rows.next()) row(rows);
}

}  // namespace reports
