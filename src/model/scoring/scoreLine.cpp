/*
 * Builds the one-line texts for a score and for the result of a match.
 */
#include "model/scoring/scoreLine.h"

#include "base/tr.h"

std::string scoreLine(const Totals& totals, bool showHits) {
    std::string line = std::to_string(totals.score) + " / " + std::to_string(totals.maxScore);
    // An X count of 0 is shown as "0X"; an absent one is left out.
    if (totals.xCount) line += " :: " + std::to_string(*totals.xCount) + "X";
    if (showHits) line += " :: " + tr("hitsAbbreviation", totals.hitCount);
    return tr("labelAndValue", tr("score"), line);
}

std::string resultOf(const Verdict& verdict) {
    return std::to_string(verdict.forUs) + " / " + std::to_string(verdict.against) +
           " :: " + getDisplayString(verdict.state);
}
