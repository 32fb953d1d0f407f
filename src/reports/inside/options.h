#pragma once

#include <array>
#include <nlohmann/json.hpp>
#include <optional>
#include <string_view>
#include <vector>

#include "reports/XLogicReport.h"

// The names under which a report keeps its choices. Stored reports and the service know them.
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

// How a dimension is called in the tables, the options, the answers and the texts.
struct DimensionRow {
    std::string_view column;    // of the shots, and the name of an item in a constraint space
    std::string_view record;    // there, in place of the identifier: the service's own record
    std::string_view list;      // of the answers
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

// The choices as they are stored, whether or not what they name is still there.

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
