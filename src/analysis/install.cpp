#include "analysis/install.h"

#include "analysis/results/SceneAnalysisResults.h"

void analysis::install() {
    nav().provide<SceneAnalysisResults>();
}
