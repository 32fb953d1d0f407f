/*
 * Counts the shots of a report in steps, and sums up the complete rounds of a round type in one
 * go. Constructing a `ShotCounting` takes over the stored parts that still hold; `goOn` then reads
 * the gaps between them until it returns false, and only then does `result` give the full sums.
 * `result` also packs the parts into the counts, where a later `ShotCounting` finds them.
 * `statisticsOf` shares no state with this: it runs one ordered query and groups its rows.
 */
#include "reports/inside/counting.h"

#include <algorithm>
#include <span>

#include "base/appConstants.h"
#include "base/time/Clock.h"
#include "data/XLogicDatabase.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/inside/CountedParts.h"

namespace reports {

namespace {

// Setups and round types that are not on this device cannot be chosen.
void dropUnknown(std::vector<ItemCount>& items, const std::string& table) {
    std::erase_if(items, [&](const ItemCount& item) {
        return !db().first<int>("SELECT 1 FROM " + table + " WHERE uuid=:uuid", {{"uuid", item.uuid}});
    });
}

// Items with no shots of the asked kind are left out: one with 12 offered and 0 in scope appears
// in the constraint space but not in the counts.
std::vector<ItemCount> counted(const ShotSums::Items& items, ShotSums::OfItem shots,
                               ShotSums::OfItem numbered) {
    std::vector<ItemCount> counts;
    for (const auto& [uuid, item] : items)
        if (item[shots] > 0) counts.push_back({Uuid::parse(uuid), item[shots], item[numbered]});
    return counts;
}

}  // namespace

struct ShotCounting::Inside {
    // The report must be owned by a shared pointer; `report` keeps it alive for `conditions`,
    // which holds only a reference.
    explicit Inside(const XLogicReport& of)
        : report(std::static_pointer_cast<const XLogicReport>(of.shared_from_this())), conditions(of) {
        const auto faceGroup = report->faceGroup();
        isPossible =  // the zones of a 3D target are not spots
            !report->getAnalysisType().needs.requiresFacesWithSpots || !faceGroup ||
            !faceGroup->hasFaceAspects;
        // `chosen` stands among the columns and not after WHERE, so that shots outside the filters
        // are still read and counted as offered. `count` reads the columns by position: 0 to 4
        // here, then the dimensions from 5 on.
        sql = "SELECT " + conditions.chosen() + " AND " + conditions.in(ShotConditions::Series::Either) +
              ", arrowNumber IS NOT NULL, eventType='COMPETITION', angle IS NOT NULL, CAST(date AS INTEGER)";
        for (const Dimension each : dimensions) sql.append(", ").append(rowOf(each).column);
        sql += " FROM analysis WHERE " + conditions.possible() + " AND " + ShotConditions::Part::condition;
        recall();
    }

    // Reuses the last counts, except for the parts that have changed since.
    void recall() {
        const auto earlier = report->counts() ? CountedParts::from(report->counts()->parts) : std::nullopt;
        // If the clock was set back, the stored `since` lies ahead and changes made before it
        // would go unnoticed, so nothing is reused.
        const bool isSame = earlier && earlier->question == now.question && earlier->since <= now.since;
        if (!isSame || !report->faceGroupUUID || conditions.asksForMetrics()) return;
        const auto added =
            db().first<int>("SELECT count(*) FROM analysis WHERE rowid>:last", {{"last", earlier->lastRow}});
        // With 1000 rows then, 1030 now and 30 beyond the old `lastRow`, no old row is missing.
        // With 1028 now, two are gone, and `countRows` has to find the parts concerned.
        const bool areAllThere = now.tableRows - *added == earlier->tableRows;
        const auto changed = changedSince(*earlier);
        // A full list may have been cut off by LIMIT, so it cannot show which parts are unchanged.
        if (changed.size() == mostChanges) return;
        // A moved window changes the choice only of shots dated between its two beginnings. For
        // 100 and 160, a part dated 20 to 90 is outside both times and one dated 161 to 300 inside
        // both, so their sums hold; one dated 150 to 300 is counted again.
        const auto window = std::minmax(earlier->windowBegin, now.windowBegin);
        for (const auto& [place, sums] : earlier->parts) {
            const auto isIn = [&place](std::int64_t row) { return row > place.after && row <= place.last; };
            if ((areAllThere || conditions.countRows(place) == place.rows) &&
                (sums.latest <= window.first || sums.earliest > window.second) &&
                std::ranges::none_of(changed, isIn))
                now.parts.push_back({place, sums});
        }
    }

    // The counted rows that have changed since. They include all rows of changed rounds, because one arrow
    // can complete a round whose other arrows were counted long ago.
    std::vector<std::int64_t> changedSince(const CountedParts& earlier) const {
        // `>=` repeats changes of the very moment `since` rather than miss them. A shot changed
        // along with its round may be listed twice, which only uses up the limit sooner.
        std::string sql = "SELECT rowid FROM analysis WHERE updated_at>=:since AND rowid<=:last";
        if (conditions.asksForRounds())
            sql += R"(
                UNION ALL SELECT analysis.rowid FROM round CROSS JOIN endSet ON endSet.roundUUID=round.uuid
                CROSS JOIN "end" ON "end".setUUID=endSet.uuid CROSS JOIN shot ON shot.endUUID="end".uuid
                CROSS JOIN analysis ON analysis.uuid=shot.uuid
                WHERE round.updated_at>=:since AND analysis.rowid<=:last)";
        return db().all<std::int64_t>(sql + " LIMIT " + std::to_string(mostChanges),
                                      {{"since", earlier.since}, {"last", earlier.lastRow}});
    }

    // Counts the next uncounted rows; false: there are none. Rows beyond `lastRow` were added meanwhile, and
    // are left to the next count.
    bool countMore() {
        // Looks at the gap before part `next`, or behind the last part up to `lastRow`; this needs
        // the parts in row order. With parts for rows 1 to 100 and 251 to 400 and a `lastRow` of
        // 500, the gaps are 101 to 250 and 401 to 500.
        for (;; ++next) {
            const auto end = now.parts.size();
            const auto place =
                conditions.firstOf({.after = next == 0 ? 0 : now.parts[next - 1].place.last,
                                    .last = next == end ? now.lastRow : now.parts[next].place.after});
            if (place.rows > 0) {
                // `next` moves past the new part but not past the gap, so the following call goes
                // on behind the rows just read.
                auto& part = *now.parts.insert(now.parts.begin() + next++, {place});
                conditions.read(
                    sql, {}, [&](const Query& row) { count(row, part.sums); }, place);
                rowsRead += place.rows;
                return true;
            }
            if (next == end) return false;
        }
    }

    void count(const Query& row, ShotSums& sums) {
        using enum ShotSums::Total;
        using enum ShotSums::OfItem;
        const auto isSo = [&row](int column) { return row[column].integer != 0; };
        const bool isNumbered = isSo(1), isCompetition = isSo(2);
        // For an impossible analysis the totals stay 0, while the items are still counted as
        // offered.
        const bool isInScope = isPossible && isSo(0);
        sums.totals[Possible] += isPossible;
        sums.totals[PossibleInCompetition] += isPossible && isCompetition;
        sums.totals[Chosen] += isInScope;
        sums.totals[ChosenNumbered] += isInScope && isNumbered;
        sums.totals[ChosenInCompetition] += isInScope && isCompetition;
        sums.totals[ChosenOnFace] += isInScope && isSo(3);
        // The dates cover shots outside the time window too, as `recall` must know whether a moved
        // window can reach them.
        sums.earliest = std::min(sums.earliest, row[4].integer);
        sums.latest = std::max(sums.latest, row[4].integer);
        for (const Dimension each : dimensions) {
            auto& item = sums.of(each, row[5 + int(each)].text);
            ++item[Offered];
            item[OfferedNumbered] += isNumbered;
            item[InScope] += isInScope;
            item[InScopeNumbered] += isInScope && isNumbered;
        }
    }

    static constexpr std::size_t mostChanges = 4000;  // if there are more, a new count is as quick
    const Ptr<const XLogicReport> report;
    const ShotConditions conditions;
    bool isPossible;
    std::string sql;
    // The clock is read before the table, so a change made in between is counted again next time
    // instead of lost. This member must stay below `conditions`, which its initializers use.
    CountedParts now{.question = conditions.question(),
                     .since = Clock::epoch(),
                     .lastRow = db().first<std::int64_t>("SELECT max(rowid) FROM analysis").value_or(0),
                     .tableRows = db().first<std::int64_t>("SELECT count(*) FROM analysis").value_or(0),
                     .windowBegin = conditions.windowBegin().value_or(0)};
    std::size_t next = 0;  // index of the part before which rows may be uncounted
    int rowsRead = 0;
};

ShotCounting::ShotCounting(const XLogicReport& report) : inside_(std::make_unique<Inside>(report)) {}
ShotCounting::~ShotCounting() = default;

bool ShotCounting::goOn() {
    inside_->rowsRead = 0;
    // A step ends once 2000 rows have been read, so gaps of 300 rows are taken seven at a time. As
    // one part has up to 4000 rows, a step reads at most 1999 + 4000 = 5999.
    while (inside_->rowsRead < ShotConditions::Part::most / 2)
        if (!inside_->countMore()) return false;
    return true;
}

std::pair<ReportCounts, std::optional<ConstraintSpace>> ShotCounting::result() {
    using enum ShotSums::Total;
    using enum ShotSums::OfItem;
    const ShotSums sums = inside_->now.sum();
    const auto& all = sums.totals;
    ReportCounts counts{
        .maxShots = {all[Possible], all[PossibleInCompetition], all[Possible] - all[PossibleInCompetition]},
        .shotCount = {all[Chosen], all[ChosenNumbered], all[ChosenInCompetition],
                      all[Chosen] - all[ChosenInCompetition], all[ChosenOnFace],
                      all[Chosen] - all[ChosenOnFace]}};
    ConstraintSpace space{.items = {}, .totalShots = all[Possible]};
    for (const Dimension each : dimensions) {
        const ShotSums::Items& items = sums.items[std::size_t(each)];
        counts.items[each] = counted(items, InScope, InScopeNumbered);
        space.items[each] = counted(items, Offered, OfferedNumbered);
    }
    // Only the offer loses these items; the counts keep them.
    dropUnknown(space.items[Dimension::RoundType], "roundType");
    dropUnknown(space.items[Dimension::EquipConfig], "equipConfig");
    inside_->now.join();
    counts.parts = inside_->now.text();
    return {std::move(counts), inside_->report->offers(space) ? std::nullopt : std::optional(space)};
}

namespace {

using Style = RoundTypeStatistics::Style;

// Rounds arrive newest first, so `maxScore` is that of the newest. The score decides which is
// best, then `xCount`: 280 with 9 beats 280 with 7, but not 281 with 0. On a tie the newer one
// stays.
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

// Adds up shares: 270 and 280 give 135 + 140 = 275. Without rounds the loop does not run, so
// nothing is divided by 0.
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
    // Gives one row for each end set, with the columns of its round repeated. The loop relies on
    // the order: `rowid` keeps rounds of equal date from mixing their rows, and the newest must
    // come first for `add` and the running average.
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
        // A new uuid marks the first row of a round; only there is the round added, so three end
        // sets do not count it three times.
        if (std::exchange(lastRound, round.uuid) != round.uuid) {
            round.eventType = eventType.value_or(XEnumEventType::PRACTICE);
            style = &statistics.byStyles[styleUUID];
            add(*style, round);
            ++statistics.roundCount;
            statistics.maxUpdate = std::max(statistics.maxUpdate, updated);
        }
        // The set goes to the copy in the style, so `round` itself holds no sets that the next
        // copy would inherit.
        style->roundScores.back().endSets.push_back(set);
    }
    // `first` takes the latest rounds; `min` is needed because a span must not be asked for more
    // than it has.
    for (auto& [uuid, each] : statistics.byStyles)
        each.runningAverage =
            averageOf(std::span(each.roundScores)
                          .first(std::min<std::size_t>(each.count, appConstants::movingAverageCount)));
    return statistics;
}

}  // namespace reports
