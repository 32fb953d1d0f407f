#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "data/enums.h"

namespace reports {

// What an analysis looks at: its reports cannot switch off what it requires.
struct AnalysisNeeds {
    bool isRoundCentric = false;  // one value a round
    bool requiresCompleteRounds = false, requiresFacePlot = false, requiresNumberedArrows = false;
    bool requiresFacesWithSpots = false;
    std::optional<XEnumMetricType> metricTypeRequired{};
    std::string_view setupMeasurement{};  // that the scores are set against; a subtype of the journal
    bool groupByEndUUID = false;
    bool allowClusterAnalysis = false;
    bool isCloudOnly = false;
};

// One way to look at a report's shots.
struct AnalysisType {
    enum class Graph { Bars, FacePlot };

    std::string_view id;  // stored by reports, known to the service
    Graph graph;
    std::string_view buttonKey, explanationKey{};
    AnalysisNeeds needs{};

    std::string name() const;
    std::string description() const;
    std::string buttonText() const;
    std::string explanation() const;  // empty: the description says it all
};

std::span<const AnalysisType> analysisTypes();              // as they are offered; the first is the usual one
const AnalysisType* findAnalysisType(std::string_view id);  // nullptr: unknown

}  // namespace reports
