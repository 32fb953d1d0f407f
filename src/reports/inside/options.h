#pragma once

#include <array>
#include <nlohmann/json.hpp>
#include <optional>
#include <string_view>
#include <vector>

#include "reports/XLogicReport.h"

// The keys of a report's options, which stored reports and the service use.
namespace reports::option {

inline constexpr char analysisId[] = "ANALYSISID", onlyNumbers[] = "ONLY_NUMBERS",
                      onlyCompleteRounds[] = "ONLY_COMPLETE_ROUNDS", onlyMetrics[] = "ONLY_METRICS",
                      doClusterAnalysis[] = "DO_CLUSTER_ANALYSIS",
                      includeSampleData[] = "INCLUDE_SAMPLE_DATA",
                      comparisonSelected[] = "COMPARISON_SELECTED",
                      comparisonEquipConfigs[] = "COMPARISON_EQUIPCONFIGS",
                      comparisonChangeBeforeAfter[] = "COMPARISON_CHANGE_BEFORE_AFTER",
                      limitData[] = "LIMIT_DATA", selectedRound[] = "selectedRound",
                      selectedEndSet[] = "selectedEndSet";

}  // namespace reports::option

namespace reports {

// The names of a dimension in tables, options, answers and texts.
struct DimensionRow {
    std::string_view column;  // of `analysis`, and the key of an item in a constraint space
    // The key of an item for which the service sends a whole record.
    std::string_view record;
    std::string_view list;      // the key of the items in an answer
    std::string_view included;  // option
    std::string_view activeKey, inactiveKey, atLeastOneKey;
    bool isSavedAtOnce;
};

// clang-format off
inline constexpr DimensionRow dimensionRows[] = {
    {"roundTypeUUID",    "roundType",    "roundTypeData",    "ROUNDTYPES_INCLUDED",
     "xlReport_activeRoundTypes",    "xlReport_inactiveRoundTypes",    "xlReport_atLeastOneRoundType",    true},
    {"faceUUID",         "face",         "faceData",         "FACES_INCLUDED",
     "xlReport_activeFaces",         "xlReport_inactiveFaces",         "xlReport_atLeastOneFace",         false},
    {"scoringStyleUUID", "scoringStyle", "scoringStyleData", "SCORINGSTYLES_INCLUDED",
     "xlReport_activeScoringStyles", "xlReport_inactiveScoringStyles", "xlReport_atLeastOneScoringStyle", true},
    {"distanceUUID",     "distance",     "distanceData",     "DISTANCES_INCLUDED",
     "xlReport_activeDistances",     "xlReport_inactiveDistances",     "xlReport_atLeastOneDistance",     false},
    {"equipConfigUUID",  "equipConfig",  "equipConfigData",  "EQUIPCONFIGS_INCLUDED",
     "xlReport_activeEquipConfigs",  "xlReport_inactiveEquipConfigs",  "xlReport_atLeastOneEquipConfig",  true},
};
// clang-format on

constexpr const DimensionRow& rowOf(Dimension which) {
    return dimensionRows[std::size_t(which)];
}

// These read the stored options. The records that they name may be gone.

bool isOn(const Json& options, std::string_view key);
std::optional<std::vector<Uuid>> includedIn(const Json& options, Dimension);  // none: all are
std::array<std::optional<Uuid>, 2> comparedSetupsIn(const Json& options);
struct ComparedChange {
    std::optional<Uuid> uuid;
    std::int64_t date = 0;
    int daysBefore = 30, daysAfter = 30;
};
std::optional<ComparedChange> comparedChangeIn(const Json& options);
Json listOf(const std::vector<Uuid>&);

}  // namespace reports

struct XLogicReport::Stored {
    Json options = Json::object(), counts, constraintSpace;
};
