/*
 * Provides the navigation with the module's three screens: the report lists, the results and the
 * round details.
 */
#include "analysis/install.h"

#include "analysis/details/SceneAnalysisRoundTypeDetails.h"
#include "analysis/lists/SceneAnalysis.h"
#include "analysis/results/SceneAnalysisResults.h"

void analysis::install() {
    nav().provide<SceneAnalysis>();
    nav().provide<SceneAnalysisResults>();
    nav().provide<SceneAnalysisRoundTypeDetails>();
}
