#include "model/scoring/shots/shownShots.h"

#include "base/text/shownNumber.h"
#include "base/tr.h"

std::string shownShots(int count) {
    return count == 1 ? tr("oneShot") : shownCount(count) + ' ' + tr("shots");
}

std::string shownShots(int count, int numbered) {
    return '(' + shownShots(count) + ", " +
           (numbered == 1 ? tr("oneNumberedShot") : shownCount(numbered) + ' ' + tr("numberedshots")) + ')';
}
