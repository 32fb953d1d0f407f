#include "reports/inside/counting.h"

#include <algorithm>
#include <span>

#include "base/appConstants.h"
#include "data/XLogicDatabase.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/inside/ShotConditions.h"

namespace reports {

namespace {

// Counts the shots of each item of one dimension. Neighbouring rows mostly have the same one.
class Tally {
public:
    struct Counts {
        int shotCount = 0, numberedCount = 0;
        void add(bool isNumbered) { ++shotCount, numberedCount += isNumbered; }
    };
    struct Entry {
        std::optional<Uuid> uuid;
        std::string text;
        Counts offered{}, inScope{};
    };

    Entry& of(std::string_view uuid) {  // empty: none
        if (last_ < entries_.size() && entries_[last_].text == uuid) return entries_[last_];
        last_ = std::ranges::find(entries_, uuid, &Entry::text) - entries_.begin();
        if (last_ == entries_.size()) entries_.push_back({Uuid::parse(uuid), std::string(uuid)});
        return entries_[last_];
    }

    std::vector<ItemCount> counted(Counts Entry::*which) const {
        std::vector<ItemCount> items;
        for (const Entry& each : entries_)
            if (const auto& [shots, numbered] = each.*which; shots > 0)
                items.push_back({each.uuid, shots, numbered});
        return items;
    }

private:
    std::vector<Entry> entries_;
    std::size_t last_ = 0;
};

// Shots whose setup or round type is not on this device cannot be chosen.
void dropUnknown(std::vector<ItemCount>& items, const std::string& table) {
    std::erase_if(items, [&](const ItemCount& item) {
        return !db().first<int>("SELECT 1 FROM " + table + " WHERE uuid=:uuid", {{"uuid", item.uuid}});
    });
}

}  // namespace

struct ShotCounting::Inside {
    explicit Inside(const XLogicReport& of)
        : report(std::static_pointer_cast<const XLogicReport>(of.shared_from_this())), conditions(of) {
        const auto faceGroup = report->faceGroup();
        isPossible =  // the zones of a 3D target are no spots
            !report->getAnalysisType().needs.requiresFacesWithSpots || !faceGroup ||
            !faceGroup->hasFaceAspects;
        sql = "SELECT " + conditions.chosen() + " AND " + conditions.in(ShotConditions::Series::Either) +
              ", arrowNumber IS NOT NULL, eventType='COMPETITION', angle IS NOT NULL";
        for (const Dimension each : dimensions) sql.append(", ").append(rowOf(each).column);
        sql += " FROM analysis WHERE " + conditions.possible() + " AND " + ShotConditions::Part::condition;
    }

    void count(const Query& row) {
        const auto isSo = [&row](int column) { return row[column].integer != 0; };
        const bool isNumbered = isSo(1), isCompetition = isSo(2);
        const bool isInScope = isPossible && isSo(0);
        if (isPossible) {
            ++counts.maxShots.totalShots;
            counts.maxShots.competitionShots += isCompetition;
        }
        if (isInScope) {
            ++counts.shotCount.totalShots;
            counts.shotCount.numberedShots += isNumbered;
            counts.shotCount.competitionShots += isCompetition;
            counts.shotCount.targetFaceShots += isSo(3);
        }
        for (const Dimension each : dimensions) {
            Tally::Entry& entry = tallies[each].of(row[4 + int(each)].text);
            entry.offered.add(isNumbered);
            if (isInScope) entry.inScope.add(isNumbered);
        }
    }

    const Ptr<const XLogicReport> report;
    const ShotConditions conditions;
    bool isPossible;
    std::string sql;
    std::int64_t doneRow = 0;
    ReportCounts counts;
    ByDimension<Tally> tallies;
};

ShotCounting::ShotCounting(const XLogicReport& report) : inside_(std::make_unique<Inside>(report)) {}
ShotCounting::~ShotCounting() = default;

bool ShotCounting::goOn() {
    Inside& in = *inside_;
    const auto part = in.conditions.firstOf({.after = in.doneRow});
    in.conditions.read(
        in.sql, {}, [&in](const Query& row) { in.count(row); }, part);
    in.doneRow = part.last;
    return part.rows == part.most;
}

std::pair<ReportCounts, std::optional<ConstraintSpace>> ShotCounting::result() const {
    ReportCounts counts = inside_->counts;
    counts.maxShots.practiceShots = counts.maxShots.totalShots - counts.maxShots.competitionShots;
    counts.shotCount.practiceShots = counts.shotCount.totalShots - counts.shotCount.competitionShots;
    counts.shotCount.scoreCardShots = counts.shotCount.totalShots - counts.shotCount.targetFaceShots;

    ConstraintSpace space{.items = {}, .totalShots = counts.maxShots.totalShots};
    for (const Dimension each : dimensions) {
        counts.items[each] = inside_->tallies[each].counted(&Tally::Entry::inScope);
        space.items[each] = inside_->tallies[each].counted(&Tally::Entry::offered);
    }
    dropUnknown(space.items[Dimension::RoundType], "roundType");
    dropUnknown(space.items[Dimension::EquipConfig], "equipConfig");
    return {std::move(counts), inside_->report->offers(space) ? std::nullopt : std::optional(space)};
}

namespace {

using Style = RoundTypeStatistics::Style;

void add(Style& style, const RoundTypeStatistics::RoundScore& round) {
    if (style.count++ == 0) {
        style.maxScore = round.maxScore;
        style.bestXCount = 0;
    }
    style.totalScored += round.score;
    style.totalXCount += round.xCount.value_or(0);
    style.totalHitCount += round.hitCount;
    if (std::pair(round.score, round.xCount.value_or(0)) >
        std::pair(style.bestScore, style.bestXCount.value_or(0))) {
        style.bestScore = round.score;
        style.bestXCount = round.xCount;
        style.bestHitCount = round.hitCount;
        style.bestDate = round.date;
    }
    style.roundScores.push_back(round);
}

Style::Average averageOf(std::span<const RoundTypeStatistics::RoundScore> rounds) {
    Style::Average average{.count = int(rounds.size())};
    for (const auto& round : rounds) {
        average.avgScore += double(round.score) / average.count;
        average.avgXCount += double(round.xCount.value_or(0)) / average.count;
        average.avgHitCount += double(round.hitCount) / average.count;
    }
    return average;
}

}  // namespace

RoundTypeStatistics statisticsOf(const Uuid& archer, const XLogicReport& report) {
    RoundTypeStatistics statistics;
    Query row(R"(
        SELECT round.scoringStyleUUID, CAST(round.updated_at AS INTEGER),
            round.uuid, round.score, round.maxScore, round.hitCount, round.xCount, round.minDate, eventType,
            roundSetUUID, endSet.score, endSet.maxScore, endSet.hitCount, endSet.xCount
        FROM round JOIN event ON event.uuid=eventUUID JOIN endSet ON roundUUID=round.uuid
        WHERE event.archerUUID=:archer AND roundTypeUUID=:roundType AND round.maxShots=round.shotsTaken
            AND scoringStyleUUID IS NOT NULL
        ORDER BY round.scoringStyleUUID, round.minDate DESC, round.rowid DESC, setInRound)",
              {{"archer", archer}, {"roundType", report.roundTypeUUID}});
    Uuid styleUUID, lastRound;
    std::int64_t updated = 0;
    RoundTypeStatistics::RoundScore round;
    std::optional<XEnumEventType> eventType;
    RoundTypeStatistics::SetScore set;
    Style* style = nullptr;
    while (row.next(styleUUID, updated,  //
                    round.uuid, round.score, round.maxScore, round.hitCount, round.xCount, round.date,
                    eventType,  //
                    set.roundSetUUID, set.score, set.maxScore, set.hitCount, set.xCount)) {
        if (std::exchange(lastRound, round.uuid) != round.uuid) {
            round.eventType = eventType.value_or(XEnumEventType::PRACTICE);
            style = &statistics.byStyles[styleUUID];
            add(*style, round);
            ++statistics.roundCount;
            statistics.maxUpdate = std::max(statistics.maxUpdate, updated);
        }
        style->roundScores.back().endSets.push_back(set);
    }
    for (auto& [uuid, each] : statistics.byStyles)
        each.runningAverage =
            averageOf(std::span(each.roundScores)
                          .first(std::min<std::size_t>(each.count, appConstants::movingAverageCount)));
    return statistics;
}

}  // namespace reports
