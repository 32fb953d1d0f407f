#include "reports/graphs/digestOf.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <set>

#include "base/Error.h"
#include "base/text/utilsString.h"
#include "base/tr.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicScoringStyle.h"
#include "reports/graphs/inside/periods.h"

namespace reports {

namespace {

using Series = std::vector<ReportShot>;

void forEachShot(const ReportShots& shots, auto action) {
    for (const ReportShot& shot : shots.series1) action(shot);
    if (shots.series2)
        for (const ReportShot& shot : *shots.series2) action(shot);
}

int highest(const ReportShots& shots, int atLeast, const auto& numberOf) {
    forEachShot(shots, [&](const ReportShot& shot) { atLeast = std::max(atLeast, numberOf(shot)); });
    return atLeast;
}

// What the bars stand for, and into which of them a shot falls; one beyond them is in none.
struct Categories {
    std::vector<std::string> names;
    std::function<std::size_t(const ReportShot&)> of;
};

struct Tally {
    int count = 0;
    double sum = 0;
    std::optional<double> mean() const { return count > 0 ? std::optional(sum / count) : std::nullopt; }
};

std::vector<Tally> tallied(const Series& series, const Categories& categories) {
    std::vector<Tally> tallies(categories.names.size());
    for (const ReportShot& shot : series) {
        const std::size_t category = categories.of(shot);
        if (category >= tallies.size()) continue;
        ++tallies[category].count;
        tallies[category].sum += shot.score.value_or(0);
    }
    return tallies;
}

using ValueOf = std::function<std::optional<double>(const Tally&, const Series&)>;

std::optional<double> meanScore(const Tally& tally, const Series&) {
    return tally.mean();
}

std::optional<double> share(const Tally& tally, const Series& series) {
    return series.empty() ? std::nullopt : std::optional(100. * tally.count / double(series.size()));
}

ReportDigest barsOf(const ReportShots& shots, const Categories& categories, const ValueOf& valueOf,
                    bool showsCounts) {
    ReportDigest digest;
    digest.shotCount1 = int(shots.series1.size());
    digest.shotCount2 = shots.series2 ? int(shots.series2->size()) : 0;
    const auto first = tallied(shots.series1, categories);
    const auto second = shots.series2 ? tallied(*shots.series2, categories) : std::vector<Tally>();
    digest.histoData1.emplace();
    if (shots.series2) digest.histoData2.emplace();
    for (std::size_t bar = 0; bar < categories.names.size(); ++bar) {
        std::string label = categories.names[bar];
        if (showsCounts) {
            label += " (" + std::to_string(first[bar].count);
            if (shots.series2) label += ", " + std::to_string(second[bar].count);
            label += ')';
        }
        digest.histoData1->push_back({valueOf(first[bar], shots.series1), label});
        if (shots.series2) digest.histoData2->push_back({valueOf(second[bar], *shots.series2), label});
    }
    return digest;
}

void forEachValue(const ReportDigest& digest, const auto& action) {
    for (const auto* bars : {&digest.histoData1, &digest.histoData2})
        if (*bars)
            for (const ReportDigest::Bar& bar : **bars)
                if (bar.value) action(*bar.value);
}

void setPointsAxis(ReportDigest& digest, int maxScore, double room) {
    double lowest = maxScore - 1;
    forEachValue(digest, [&](double value) { lowest = std::min(lowest, std::floor(value)); });
    digest.minValue = std::max(0., lowest - room);
    digest.maxValue = maxScore;
    digest.yAxisSuffix = " pts";
}

// Of one arrow, in any of the styles in which they were scored.
int maxArrowScore(const ReportShots& shots) {
    std::set<Uuid> styles;
    forEachShot(shots, [&, last = static_cast<const Uuid*>(nullptr)](const ReportShot& shot) mutable {
        if (!last || *last != shot.scoringStyleUUID) last = &*styles.insert(shot.scoringStyleUUID).first;
    });
    int highest = 0;
    for (const Uuid& uuid : styles)
        if (const auto style = XLogicScoringStyle::fetchScoringStyleIfExists(uuid))
            highest = std::max(highest, style->fetchMaxPerArrow());
    return highest;
}

int maxRoundScore(const ReportShots& rounds) {
    return highest(rounds, 0, [](const ReportShot& round) {
        const auto type = XLogicRoundType::fetchRoundTypeIfExists(round.roundTypeUUID);
        const auto style = XLogicScoringStyle::fetchScoringStyleIfExists(round.scoringStyleUUID);
        return type && style ? type->getMaxRoundScore(*style) : round.score.value_or(0);
    });
}

int wholeSeconds(const ReportShot& shot) {
    constexpr double hour = 3600;  // nobody aims longer: the clock was left on
    // Up from .51: and 2.51 + .49 can be a little less than 3.
    return int(std::floor(std::clamp(shot.metric.value_or(0), 1., hour) + .49 + 1e-9));
}

// Ends, arrows and the like, from 1 to the highest.
struct Numbered {
    int atLeast;  // bars, also when nothing was shot
    int (*numberOf)(const ReportShot&);
    std::string (*nameOf)(int);
};

constexpr Numbered ends{0, [](const ReportShot& shot) { return shot.endOfSet; },
                        [](int end) { return tr("numberedName", tr("endstring"), end); }};
constexpr Numbered arrows{
    1, [](const ReportShot& shot) { return shot.arrowNumber.value_or(0); },
    [](int arrow) { return tr("numberedName", utilsString::capitalized(tr("arrow")), arrow) + ' '; }};
constexpr Numbered spots{0, [](const ReportShot& shot) { return shot.scoringSpot.value_or(0); },
                         [](int spot) { return tr("numberedName", tr("spot"), spot) + ' '; }};
constexpr Numbered durations{
    1, wholeSeconds, [](int seconds) {
        return std::to_string(seconds) + ' ' +
               (seconds == 1 ? tr("second") : utilsString::capitalized(tr("seconds")));
    }};

Categories categoriesOf(const Numbered& things, const ReportShots& shots) {
    Categories categories{
        {}, [numberOf = things.numberOf](const ReportShot& shot) { return std::size_t(numberOf(shot)) - 1; }};
    const int last = highest(shots, things.atLeast, things.numberOf);
    for (int number = 1; number <= last; ++number) categories.names.push_back(things.nameOf(number));
    return categories;
}

Categories distancesOf(const ReportShots& shots) {
    std::set<Uuid> uuids;
    forEachShot(shots, [&](const ReportShot& shot) {
        if (shot.distanceUUID) uuids.insert(*shot.distanceUUID);
    });
    std::vector<Ptr<XLogicDistance>> distances;
    for (const Uuid& uuid : uuids)
        if (const auto distance = XLogicDistance::fetchDistanceIfExists(uuid)) distances.push_back(distance);
    std::ranges::stable_sort(distances, XLogicDistance::sortDistancesIncreasing);

    // An old database may hold the same distance twice: it gets one bar.
    Categories categories;
    std::vector<std::pair<Uuid, std::size_t>> places;
    for (const auto& distance : distances) {
        const std::string name = distance->getDisplayString();
        const auto known = std::ranges::find(categories.names, name);
        places.emplace_back(distance->uuid, known - categories.names.begin());
        if (known == categories.names.end()) categories.names.push_back(name);
    }
    categories.of = [places](const ReportShot& shot) {
        const auto place = std::ranges::find(places, shot.distanceUUID, &std::pair<Uuid, std::size_t>::first);
        return place == places.end() ? places.size() : place->second;
    };
    return categories;
}

ReportDigest scoresBy(const Categories& categories, const ReportShots& shots, int maxScore) {
    ReportDigest digest = barsOf(shots, categories, meanScore, true);
    setPointsAxis(digest, maxScore, 1);
    return digest;
}

ReportDigest sharesByScore(const ReportShots& shots) {
    Categories scores{{}, [](const ReportShot& shot) { return std::size_t(shot.score.value_or(0)); }};
    for (int score = 0, last = maxArrowScore(shots); score <= last; ++score)
        scores.names.push_back(tr("score") + ' ' + std::to_string(score));
    ReportDigest digest = barsOf(shots, scores, share, true);
    digest.maxValue = 10;
    forEachValue(digest, [&](double value) {
        digest.maxValue = std::max(digest.maxValue, std::ceil(value / 10) * 10);
    });
    digest.yAxisSuffix = "%";
    return digest;
}

ReportDigest scoresByTime(const ReportShots& shots, bool areRounds) {
    std::optional<std::int64_t> earliest, latest;
    forEachShot(shots, [&](const ReportShot& shot) {
        earliest = std::min(earliest.value_or(shot.date), shot.date);
        latest = std::max(latest.value_or(shot.date), shot.date);
    });
    ReportDigest digest;
    digest.yAxisSuffix = " pts";
    if (!earliest) return digest;
    const Periods periods = periodsFrom(*earliest, *latest);
    digest = barsOf(shots, {periods.names, [&](const ReportShot& shot) { return periods.of(shot.date); }},
                    meanScore, false);
    digest.periodKey = periods.key;
    const int maxScore = areRounds ? maxRoundScore(shots) : maxArrowScore(shots);
    setPointsAxis(digest, maxScore, areRounds ? std::ceil(maxScore * .1) : 1);
    return digest;
}

template <const Numbered& things>
ReportDigest scoresByNumber(const ReportShots& shots) {
    return scoresBy(categoriesOf(things, shots), shots, maxArrowScore(shots));
}

struct Bars {
    std::string_view analysis;
    ReportDigest (*digestOf)(const ReportShots&);
};
// clang-format off
constexpr Bars bars[] = {
    {"shotScoreVsEnd",          scoresByNumber<ends>},
    {"shotScoreVsArrowNumber",  scoresByNumber<arrows>},
    {"shotScoreVsSpotNumber",   scoresByNumber<spots>},
    {"shotScoreVsShotDuration", scoresByNumber<durations>},
    {"shotScoreVsDistance",     [](const ReportShots& shots) { return scoresBy(distancesOf(shots), shots, maxArrowScore(shots)); }},
    {"percentByShotScore",      sharesByScore},
    {"shotScoreVsTime",         [](const ReportShots& shots) { return scoresByTime(shots, false); }},
    {"roundScoreByTime",        [](const ReportShots& rounds) { return scoresByTime(rounds, true); }},
};
// clang-format on

}  // namespace

ReportDigest durationDigest(const ReportShots& shots, int maxScore) {
    return scoresBy(categoriesOf(durations, shots), shots, maxScore);
}

ReportDigest digestOf(const AnalysisType& type, const ReportShots& shots) {
    const auto known = std::ranges::find(bars, type.id, &Bars::analysis);
    if (known == std::end(bars)) throw Error("unsupported analysis.id: " + std::string(type.id));
    return known->digestOf(shots);
}

}  // namespace reports
