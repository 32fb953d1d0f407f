/*
 * Holds the fixed table of analyses, and finds and names its rows. A row joins an id, a kind of
 * graph, the keys of its texts and what it needs of the shots; needs that it does not mention keep
 * their defaults. Reports store the id alone and look the row up again, so a changed id leaves
 * stored reports with an analysis that is no longer found. The order of the rows matters too, as
 * the first one is the default.
 */
#include "reports/AnalysisType.h"

#include <algorithm>

#include "base/tr.h"

namespace reports {

namespace {

using enum AnalysisType::Graph;
using enum XEnumMetricType;

// clang-format off
constexpr AnalysisType types[] = {
    {"shotScoreVsEnd",            Bars,     "newAnalysis_shotScoreByEnd"},
    {"endScoreVsEnd",             Bars,     "newAnalysis_endScoreByEnd",         "", {.groupByEndUUID = true, .isCloudOnly = true}},
    {"shotScoreVsArrowNumber",    Bars,     "newAnalysis_shotScoreByArrowNumber", "xdAnalysisArrowPerformanceSplaination", {.requiresNumberedArrows = true}},
    {"percentByShotScore",        Bars,     "newAnalysis_percentByShotScore"},
    {"shotScoreVsDistance",       Bars,     "newAnalysis_shotScoreByDistance"},
    {"shotScoreVsSpotNumber",     Bars,     "newAnalysis_shotScoreBySpot",       "xdAnalysisArrowBySpotSplaination", {.requiresFacesWithSpots = true}},
    {"shotScoreVsTime",           Bars,     "newAnalysis_shotScoreByTime"},
    {"roundScoreByTime",          Bars,     "newAnalysis_RoundScoreByTime",      "", {.isRoundCentric = true, .requiresCompleteRounds = true}},
    {"shotScoreVsShotDuration",   Bars,     "newAnalysis_shotScoreByDuration",   "newAnalysis_shotDurationSplaination",     {.requiresNumberedArrows = true, .metricTypeRequired = DURATION_WHOLE_SHOT, .isCloudOnly = true}},
    {"shotScoreVsSequence",       Bars,     "newAnalysis_shotScoreVsSequence",   "newAnalysis_shotScoreVsSequenceSplaination", {.requiresNumberedArrows = true, .metricTypeRequired = SEQUENCE_OF_SHOT, .isCloudOnly = true}},
    {"shotScoreVsQuality",        Bars,     "newAnalysis_shotScoreVsQuality",    "newAnalysis_shotScoreVsQualitySplaination", {.requiresNumberedArrows = true, .metricTypeRequired = SHOT_QUALITY_ARCHER, .isCloudOnly = true}},
    {"shotScoreVsTiller",         Bars,     "newAnalysis_shotScoreVsTiller",      "newAnalysis_shotScoreVsTillerSplaination",      {.setupMeasurement = "RECURVE_TILLER", .isCloudOnly = true}},
    {"shotScoreVsBraceHeight",    Bars,     "newAnalysis_shotScoreVsBraceHeight", "newAnalysis_shotScoreVsBraceHeightSplaination", {.setupMeasurement = "RECURVE_BRACE", .isCloudOnly = true}},
    {"shotScoreVsNockHeight",     Bars,     "newAnalysis_shotScoreVsNockHeight",  "newAnalysis_shotScoreVsNockHeightSplaination",  {.setupMeasurement = "NOCKHEIGHT", .isCloudOnly = true}},
    {"shotScoreVsDrawWeight",     Bars,     "newAnalysis_shotScoreVsDrawWeight",  "newAnalysis_shotScoreVsDrawWeightSplaination",  {.setupMeasurement = "DRAWWEIGHT", .isCloudOnly = true}},
    {"shotFacePlot",              FacePlot, "newAnalysis_shotFacePlot",              "", {.requiresFacePlot = true, .allowClusterAnalysis = true}},
    {"shotByArrowNumberFacePlot", FacePlot, "newAnalysis_shotByArrowNumberFacePlot", "", {.requiresFacePlot = true, .requiresNumberedArrows = true}},
    {"shotByEndFacePlot",         FacePlot, "newAnalysis_shotByEndNumberFacePlot",   "", {.requiresFacePlot = true}},
};
// clang-format on

}  // namespace

// The table is constant and lasts as long as the program, so the span, and pointers to its rows,
// stay valid. Callers take `front()` without a check, so it must not become empty.
std::span<const AnalysisType> analysisTypes() {
    return types;
}

// Compares the whole id, with case: "shotFacePlot" finds its row, "shotfaceplot" gives nullptr. An
// empty id finds nothing, since no row has one; `XLogicReport` passes one when its options name no
// analysis.
const AnalysisType* findAnalysisType(std::string_view id) {
    const auto found = std::ranges::find(types, id, &AnalysisType::id);
    return found == std::end(types) ? nullptr : found;
}

// The key is built from the id: "shotScoreVsEnd" asks for "appConstants_shotScoreVsEnd". A new row
// therefore needs this text and the one for `description` besides the keys that it lists.
std::string AnalysisType::name() const {
    return trComputed("appConstants_" + std::string(id));
}

// The same key with "Desc" at its end, such as "appConstants_shotScoreVsEndDesc".
std::string AnalysisType::description() const {
    return trComputed("appConstants_" + std::string(id) + "Desc");
}

// Has a key of its own, which need not resemble the id: "shotScoreVsEnd" goes with
// "newAnalysis_shotScoreByEnd".
std::string AnalysisType::buttonText() const {
    return trComputed(std::string(buttonKey));
}

// Without a key, as for "percentByShotScore", no translation is looked up.
std::string AnalysisType::explanation() const {
    return explanationKey.empty() ? "" : trComputed(std::string(explanationKey));
}

}  // namespace reports
