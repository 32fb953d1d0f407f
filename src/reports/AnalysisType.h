#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "data/enums.h"

namespace reports {

// What an analysis needs of the shots. Its reports cannot switch that off.
struct AnalysisNeeds {
    bool isRoundCentric = false;  // each value is a whole round
    bool requiresCompleteRounds = false, requiresFacePlot = false, requiresNumberedArrows = false;
    bool requiresFacesWithSpots = false;
    std::optional<XEnumMetricType> metricTypeRequired{};
    // The subtype of journal entries with which scores are compared.
    std::string_view setupMeasurement{};
    bool groupByEndUUID = false;
    bool allowClusterAnalysis = false;
    bool isCloudOnly = false;
};

// One way to look at a report's shots.
struct AnalysisType {
    enum class Graph { Bars, FacePlot };

    std::string_view id;  // stored in reports, and known to the service
    Graph graph;
    std::string_view buttonKey, explanationKey{};
    AnalysisNeeds needs{};

    std::string name() const;
    std::string description() const;
    std::string buttonText() const;
    std::string explanation() const;  // empty: the description is enough
};

// In the order of the list that the archer sees; the first is the default.
std::span<const AnalysisType> analysisTypes();
const AnalysisType* findAnalysisType(std::string_view id);  // nullptr: unknown

}  // namespace reports
