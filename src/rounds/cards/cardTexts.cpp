#include "rounds/cards/cardTexts.h"

#include "base/tr.h"

std::string scoreLine(const Totals& totals, bool showHits) {
    std::string line = std::to_string(totals.score) + " / " + std::to_string(totals.maxScore);
    if (totals.xCount) line += " :: " + std::to_string(*totals.xCount) + "X";
    if (showHits) line += " :: " + tr("hitsAbbreviation", totals.hitCount);
    return labelled(tr("score"), line);
}

std::string averageLine(const Totals& totals) {
    return labelled(tr("avgperarrow"), averageText(totals.score, totals.shotsTaken));
}

std::string shotsLine(const Totals& totals) {
    if (totals.maxShots == 1) return tr("takenOfOneShot", totals.shotsTaken);
    return tr("takenOfShots", totals.shotsTaken, totals.maxShots);
}

std::string labelled(const std::string& label, const std::string& value) {
    return tr("labelAndValue", label, value);
}
