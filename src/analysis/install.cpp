#include "analysis/install.h"

#include "analysis/details/SceneAnalysisRoundTypeDetails.h"
#include "analysis/lists/SceneAnalysis.h"

void analysis::install() {
    nav().provide<SceneAnalysis>();
    nav().provide<SceneAnalysisRoundTypeDetails>();
}
