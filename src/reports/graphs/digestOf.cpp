/*
 * Turns shots into the bars of a graph without keeping the shots. BarSums::add reduces each shot
 * to a BarKey and adds its score to the Tally of that key, apart for each series. BarSums::digest
 * then lets the analysis name its bars as Categories, and barsOf gathers the tallies of the keys
 * that fall on the same bar and fills a ReportDigest. The table `bars` joins the two halves: the
 * function that makes the keys and the one that reads them must agree on what the number means.
 */
#include "reports/graphs/digestOf.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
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

// What a bar stands for: a number, a time or a distance.
struct BarKey {
    std::int64_t number = 0;
    std::optional<Uuid> distance{};
    auto operator<=>(const BarKey&) const = default;
};

struct Tally {
    int count = 0;
    double sum = 0;
    // No mean without shots, so an empty bar gets no value instead of a division by zero.
    std::optional<double> mean() const { return count > 0 ? std::optional(sum / count) : std::nullopt; }
};

struct Series {
    int shotCount = 0;
    std::map<BarKey, Tally> byKey;
};

struct SummedShots {
    Series first;
    std::optional<Series> second;
    std::map<std::pair<Uuid, std::optional<Uuid>>, int> highest;  // score, by scoring style and round type
};

void forEachKey(const SummedShots& shots, auto action) {
    for (const Series* series : {&shots.first, shots.second ? &*shots.second : nullptr})
        if (series)
            for (const auto& [key, tally] : series->byKey) action(key);
}

// The names of the bars, and the index of the bar for each shot. One beyond the last bar means none.
struct Categories {
    std::vector<std::string> names;
    std::function<std::size_t(const BarKey&)> of;
};

std::vector<Tally> tallied(const Series& series, const Categories& categories) {
    std::vector<Tally> tallies(categories.names.size());
    for (const auto& [key, tally] : series.byKey) {
        const std::size_t category = categories.of(key);
        if (category >= tallies.size()) continue;
        tallies[category].count += tally.count;
        tallies[category].sum += tally.sum;
    }
    return tallies;
}

using ValueOf = std::function<std::optional<double>(const Tally&, const Series&)>;

std::optional<double> meanScore(const Tally& tally, const Series&) {
    return tally.mean();
}

std::optional<double> share(const Tally& tally, const Series& series) {
    // A share of all shots in the series, also those without a bar: 5 of 40 is 12.5. An empty
    // series has no share, which avoids 0 / 0.
    return series.shotCount == 0 ? std::nullopt : std::optional(100. * tally.count / series.shotCount);
}

ReportDigest barsOf(const SummedShots& shots, const Categories& categories, const ValueOf& valueOf,
                    bool showsCounts) {
    ReportDigest digest;
    digest.shotCount1 = shots.first.shotCount;
    digest.shotCount2 = shots.second ? shots.second->shotCount : 0;
    const auto first = tallied(shots.first, categories);
    const auto second = shots.second ? tallied(*shots.second, categories) : std::vector<Tally>();
    digest.histoData1.emplace();
    if (shots.second) digest.histoData2.emplace();
    for (std::size_t bar = 0; bar < categories.names.size(); ++bar) {
        // Both series get the same label at the same index, so their bars belong together. For a
        // bar named A with 12 and 9 shots it is "A (12, 9)".
        std::string label = categories.names[bar];
        if (showsCounts) {
            label += " (" + std::to_string(first[bar].count);
            if (shots.second) label += ", " + std::to_string(second[bar].count);
            label += ')';
        }
        digest.histoData1->push_back({valueOf(first[bar], shots.first), label});
        if (shots.second) digest.histoData2->push_back({valueOf(second[bar], *shots.second), label});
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
    // Starts one below the maximum, so the axis has some height even when there are no values.
    // With maxScore 10, room 1 and means 8.4 and 9.2, the lowest becomes 8 and the axis runs from
    // 7 to 10.
    double lowest = maxScore - 1;
    forEachValue(digest, [&](double value) { lowest = std::min(lowest, std::floor(value)); });
    digest.minValue = std::max(0., lowest - room);
    digest.maxValue = maxScore;
    digest.yAxisSuffix = " pts";
}

// The highest possible score of one arrow.
int maxArrowScore(const SummedShots& shots) {
    int highest = 0;
    for (const auto& [kind, score] : shots.highest)
        if (const auto style = XLogicScoringStyle::fetchScoringStyleIfExists(kind.first))
            highest = std::max(highest, style->fetchMaxPerArrow());
    return highest;
}

int maxRoundScore(const SummedShots& rounds) {
    int highest = 0;
    for (const auto& [kind, score] : rounds.highest) {
        const auto type = XLogicRoundType::fetchRoundTypeIfExists(kind.second);
        const auto style = XLogicScoringStyle::fetchScoringStyleIfExists(kind.first);
        // Without the type or the style the possible score is unknown, so the highest score
        // reached in that pair takes its place and the axis still covers it.
        highest = std::max(highest, type && style ? type->getMaxRoundScore(*style) : score);
    }
    return highest;
}

// Ends, arrows and the like, from 1 to the highest.
struct Numbered {
    int atLeast;  // bars, also when nothing was shot
    std::string (*nameOf)(int);
};

constexpr Numbered ends{0, [](int end) { return tr("numberedName", tr("endstring"), end); }};
constexpr Numbered arrows{
    1, [](int arrow) { return tr("numberedName", utilsString::capitalized(tr("arrow")), arrow) + ' '; }};
constexpr Numbered spots{0, [](int spot) { return tr("numberedName", tr("spot"), spot) + ' '; }};
constexpr Numbered durations{
    1, [](int seconds) {
        return std::to_string(seconds) + ' ' +
               (seconds == 1 ? tr("second") : utilsString::capitalized(tr("seconds")));
    }};

Categories categoriesOf(const Numbered& things, const SummedShots& shots) {
    // Number 1 has index 0. A missing number arrives as 0 and wraps round to the largest
    // std::size_t, which tallied takes as no bar.
    Categories categories{{}, [](const BarKey& key) { return std::size_t(key.number) - 1; }};
    std::int64_t last = things.atLeast;
    forEachKey(shots, [&](const BarKey& key) { last = std::max(last, key.number); });
    // Numbers that nobody shot get a bar, too: keys 1 and 4 give four names, which keeps the index
    // equal to the number less one.
    for (int number = 1; number <= last; ++number) categories.names.push_back(things.nameOf(number));
    return categories;
}

Categories distancesOf(const SummedShots& shots) {
    std::set<Uuid> uuids;
    forEachKey(shots, [&](const BarKey& key) {
        if (key.distance) uuids.insert(*key.distance);
    });
    std::vector<Ptr<XLogicDistance>> distances;
    for (const Uuid& uuid : uuids)
        if (const auto distance = XLogicDistance::fetchDistanceIfExists(uuid)) distances.push_back(distance);
    std::ranges::stable_sort(distances, XLogicDistance::sortDistancesIncreasing);

    // An old database may hold the same distance twice: it gets one bar.
    Categories categories;
    std::map<std::optional<Uuid>, std::size_t> places;
    for (const auto& distance : distances) {
        const std::string name = distance->getDisplayString();
        const auto known = std::ranges::find(categories.names, name);
        // For a new name this is the index it is about to get, so the place must be taken before
        // the name is added.
        places[distance->uuid] = known - categories.names.begin();
        if (known == categories.names.end()) categories.names.push_back(name);
    }
    // Copies `places`, which is gone once this function returns. Every name has at least one entry
    // in it, so places.size() is never below the number of bars and means none.
    categories.of = [places](const BarKey& key) {
        const auto place = places.find(key.distance);
        return place == places.end() ? places.size() : place->second;
    };
    return categories;
}

ReportDigest scoresBy(const Categories& categories, const SummedShots& shots, int maxScore) {
    ReportDigest digest = barsOf(shots, categories, meanScore, true);
    setPointsAxis(digest, maxScore, 1);
    return digest;
}

ReportDigest sharesByScore(const SummedShots& shots) {
    // Here the number is the index itself, as score 0 has a bar of its own.
    Categories scores{{}, [](const BarKey& key) { return std::size_t(key.number); }};
    for (int score = 0, last = maxArrowScore(shots); score <= last; ++score)
        scores.names.push_back(tr("score") + ' ' + std::to_string(score));
    ReportDigest digest = barsOf(shots, scores, share, true);
    digest.maxValue = 10;
    // Raises the top in steps of ten: a share of 34.2 gives an axis up to 40, while small shares
    // keep the 10 from above.
    forEachValue(digest, [&](double value) {
        digest.maxValue = std::max(digest.maxValue, std::ceil(value / 10) * 10);
    });
    digest.yAxisSuffix = "%";
    return digest;
}

ReportDigest scoresByTime(const SummedShots& shots, bool areRounds) {
    std::optional<std::int64_t> earliest, latest;
    forEachKey(shots, [&](const BarKey& key) {
        earliest = std::min(earliest.value_or(key.number), key.number);
        latest = std::max(latest.value_or(key.number), key.number);
    });
    ReportDigest digest;
    digest.yAxisSuffix = " pts";
    // No shots, no span of time: the digest stays without bars, and the empty optionals are not
    // dereferenced.
    if (!earliest) return digest;
    const Periods periods = periodsFrom(*earliest, *latest);
    digest = barsOf(shots, {periods.names, [&](const BarKey& key) { return periods.of(key.number); }},
                    meanScore, false);
    digest.periodKey = periods.key;
    const int maxScore = areRounds ? maxRoundScore(shots) : maxArrowScore(shots);
    // A round gets more room below its lowest bar than an arrow: a tenth of the maximum, rounded
    // up, so 72 gives 8.
    setPointsAxis(digest, maxScore, areRounds ? std::ceil(maxScore * .1) : 1);
    return digest;
}

// `things` is a template parameter, so that each kind of number yields a plain function that fits
// the pointer in Bars.
template <const Numbered& things>
ReportDigest scoresByNumber(const SummedShots& shots) {
    return scoresBy(categoriesOf(things, shots), shots, maxArrowScore(shots));
}

// The result lies from 1 to 3600. A missing duration becomes 1 second, and the upper limit also
// bounds the bars, since categoriesOf makes one for each second up to the longest. 2.5 gives 2 and
// 2.51 gives 3.
int wholeSeconds(const ReportShot& shot) {
    constexpr double hour = 3600;  // nobody aims longer: the clock was left on
    // Rounds up from .51. As a `double`, 2.51 + .49 can be a little less than 3.
    return int(std::floor(std::clamp(shot.metric.value_or(0), 1., hour) + .49 + 1e-9));
}

struct Bars {
    std::string_view analysis;
    BarKey (*keyOf)(const ReportShot&);
    ReportDigest (*digestOf)(const SummedShots&);
};
// clang-format off
constexpr Bars bars[] = {
    {"shotScoreVsEnd",          [](const ReportShot& shot) { return BarKey{shot.endOfSet}; },                   scoresByNumber<ends>},
    {"shotScoreVsArrowNumber",  [](const ReportShot& shot) { return BarKey{shot.arrowNumber.value_or(0)}; },    scoresByNumber<arrows>},
    {"shotScoreVsSpotNumber",   [](const ReportShot& shot) { return BarKey{shot.scoringSpot.value_or(0)}; },    scoresByNumber<spots>},
    {"shotScoreVsShotDuration", [](const ReportShot& shot) { return BarKey{wholeSeconds(shot)}; },              scoresByNumber<durations>},
    {"shotScoreVsDistance",     [](const ReportShot& shot) { return BarKey{.distance = shot.distanceUUID}; },   [](const SummedShots& shots) { return scoresBy(distancesOf(shots), shots, maxArrowScore(shots)); }},
    {"percentByShotScore",      [](const ReportShot& shot) { return BarKey{shot.score.value_or(0)}; },          sharesByScore},
    {"shotScoreVsTime",         [](const ReportShot& shot) { return BarKey{shot.date}; },                       [](const SummedShots& shots) { return scoresByTime(shots, false); }},
    {"roundScoreByTime",        [](const ReportShot& round) { return BarKey{round.date}; },                     [](const SummedShots& rounds) { return scoresByTime(rounds, true); }},
};
// clang-format on

}  // namespace

struct BarSums::Inside : SummedShots {
    const Bars* bars;
};

BarSums::BarSums(const AnalysisType& type, bool isComparison) : inside_(std::make_unique<Inside>()) {
    inside_->bars = std::ranges::find(bars, type.id, &Bars::analysis);
    if (inside_->bars == std::end(bars)) throw Error("unsupported analysis.id: " + std::string(type.id));
    // The second series exists from here on or not at all: this, not the shots added, decides
    // whether the digest has two.
    if (isComparison) inside_->second.emplace();
}
// Defined here because std::unique_ptr needs the complete Inside to delete it.
BarSums::~BarSums() = default;

void BarSums::add(int which, const ReportShot& shot) {
    // Any `which` other than 0 means the second series, so it may be passed only if isComparison
    // was true.
    Series& series = which == 0 ? inside_->first : *inside_->second;
    ++series.shotCount;
    Tally& tally = series.byKey[inside_->bars->keyOf(shot)];
    ++tally.count;
    // A missing score counts as 0 and lowers the mean.
    tally.sum += shot.score.value_or(0);
    // Starts at 0 for a new pair of style and round type. Both series share it, as they have one
    // axis.
    int& highest = inside_->highest[{shot.scoringStyleUUID, shot.roundTypeUUID}];
    highest = std::max(highest, shot.score.value_or(0));
}

ReportDigest BarSums::digest() const {
    return inside_->bars->digestOf(*inside_);
}

ReportDigest digestOf(const AnalysisType& type, const ReportShots& shots) {
    BarSums sums(type, shots.series2.has_value());
    for (const ReportShot& shot : shots.series1) sums.add(0, shot);
    if (shots.series2)
        for (const ReportShot& shot : *shots.series2) sums.add(1, shot);
    return sums.digest();
}

ReportDigest durationDigest(const ReportShots& shots, int maxScore) {
    ReportDigest digest = digestOf(*findAnalysisType("shotScoreVsShotDuration"), shots);
    // Sets the axis again, now from `maxScore` instead of the scoring styles that were looked up.
    // Only the bar values are read, so the first bounds have no effect.
    setPointsAxis(digest, maxScore, 1);
    return digest;
}

}  // namespace reports
