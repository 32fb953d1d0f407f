#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/Uuid.h"
#include "base/json.h"
#include "data/enums.h"
#include "model/scoring/shots/PlottedShot.h"

// The answers of a report manager, computed by this device or by the service. Times are seconds since 1970.
namespace reports {

ENUMERATION(Comparison, "analyticsComparison_", NONE, EQUIPCONFIG, CHANGE_BEFORE_AFTER,
            PRACTICE_VS_COMPETITION);

// What the shots of a report can be filtered by.
enum class Dimension { RoundType, Face, ScoringStyle, Distance, EquipConfig };
inline constexpr std::array dimensions{Dimension::RoundType, Dimension::Face, Dimension::ScoringStyle,
                                       Dimension::Distance, Dimension::EquipConfig};
template <class T>
struct ByDimension : std::array<T, dimensions.size()> {
    T& operator[](Dimension which) { return this->at(std::size_t(which)); }
    const T& operator[](Dimension which) const { return this->at(std::size_t(which)); }
};

// All that an archer has shot on a face group, or in whole rounds of a round type.
struct FaceGroupCount {
    int shotCount = 0, numberedCount = 0;
    std::int64_t maxUpdate = 0;  // differs after each change
};
using FaceGroupCounts = std::map<Uuid, FaceGroupCount>;
using LatestChanges = std::map<Uuid, std::int64_t>;  // `maxUpdate`, by face group or round type

struct RoundTypeCount {
    struct Style {
        Uuid scoringStyleUUID;
        int roundCount;
    };
    std::vector<Style> byStyles;
    int roundCount = 0;
    std::int64_t maxUpdate = 0;
};
using RoundTypeCounts = std::map<Uuid, RoundTypeCount>;

struct ItemCount {
    std::optional<Uuid> uuid;  // none: shots without a setup
    int shotCount = 0, numberedCount = 0;
    std::string record{};  // JSON, of a setup or round type that only the service has
};

struct ReportCounts {
    struct Max {
        int totalShots = 0, competitionShots = 0, practiceShots = 0;
    } maxShots;  // without its filters
    struct InScope {
        int totalShots = 0, numberedShots = 0, competitionShots = 0, practiceShots = 0, targetFaceShots = 0,
            scoreCardShots = 0;
    } shotCount;  // that pass all of its options
    ByDimension<std::vector<ItemCount>> items{};
    // The `CountedParts` of this device, for the next count. The service sends none.
    std::string parts{};
};

// What the filters of a report offer.
struct ConstraintSpace {
    ByDimension<std::vector<ItemCount>> items;
    int totalShots = 0;
};

struct RoundTypeStatistics {
    struct SetScore {
        Uuid roundSetUUID;
        int score = 0, maxScore = 0, hitCount = 0;
        std::optional<int> xCount{};
    };
    struct RoundScore {
        Uuid uuid{};
        int score = 0, maxScore = 0, hitCount = 0;
        std::optional<int> xCount{};
        std::int64_t date = 0;
        XEnumEventType eventType = XEnumEventType::PRACTICE;
        std::vector<SetScore> endSets{};
    };
    struct Style {
        int count = 0, maxScore = 0;
        int totalScored = 0, totalXCount = 0, totalHitCount = 0;
        int bestScore = 0, bestHitCount = 0;
        std::optional<int> bestXCount;
        std::int64_t bestDate = 0;
        std::vector<RoundScore> roundScores;  // the latest first
        struct Average {
            int count = 0;
            double avgScore = 0, avgXCount = 0, avgHitCount = 0;
        } runningAverage;  // of the latest rounds
    };
    std::map<Uuid, Style> byStyles;
    int roundCount = 0;
    std::int64_t maxUpdate = 0;
};

// A shot; in an analysis by rounds, a whole round with its summed score.
struct ReportShot : PlottedShot {
    int shotCount = 1;
    std::int64_t date = 0;
    std::optional<Uuid> distanceUUID, roundTypeUUID;
    Uuid scoringStyleUUID;
    std::optional<double> metric;
};
// If there are more, this device keeps the newest and the service the oldest. Bars count all of them.
inline constexpr int mostShotsInSeries = 20'000;
struct ReportShots {
    std::vector<ReportShot> series1;                 // by date
    std::optional<std::vector<ReportShot>> series2;  // of a comparison
};
std::vector<PlottedShot> plotted(const std::vector<ReportShot>&);

// The bars of a graph.
struct ReportDigest {
    struct Bar {
        std::optional<double> value;  // none: nothing was shot
        std::string label;
    };
    std::optional<std::vector<Bar>> histoData1, histoData2;  // of equal length; none: there is no data
    int shotCount1 = 0, shotCount2 = 0;
    double minValue = 0, maxValue = 0;
    std::string yAxisSuffix;
    // The text that says how long the period of a bar is. The service sends none.
    std::string periodKey{};
};

// JSON with the names that the service uses. Missing or unreadable values keep their defaults.
Json toJson(const FaceGroupCounts&);
Json toJson(const RoundTypeCounts&);
Json toJson(const ReportCounts&);
Json toJson(const ConstraintSpace&);
Json toJson(const RoundTypeStatistics&);
Json toJson(const ReportShots&);
Json toJson(const ReportDigest&);
template <class Result>
Result fromJson(const Json&);

}  // namespace reports
