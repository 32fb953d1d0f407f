/*
 * Turns counts and totals into translated phrases for the cards.
 */
#include "rounds/cards/cardTexts.h"

#include "base/tr.h"

std::string averageLine(const Totals& totals) {
    return labelled(tr("avgperarrow"), averageText(totals.score, totals.shotsTaken));
}

std::string shotsLine(const Totals& totals) {
    // One possible shot has its own phrase, which takes only the shots taken; otherwise both
    // numbers go in, as 36 and 72.
    if (totals.maxShots == 1) return tr("takenOfOneShot", totals.shotsTaken);
    return tr("takenOfShots", totals.shotsTaken, totals.maxShots);
}

std::string arrowsPerEndText(int count) {
    return shownCount(count, tr("xdCustomRoundEndSet_ArrowPerEnd"), tr("xdCustomRoundEndSet_ArrowsPerEnd"));
}

std::string labelled(const std::string& label, const std::string& value) {
    return tr("labelAndValue", label, value);
}
