/*
 * Words a count of shots in singular or plural, alone or in brackets with the numbered ones.
 */
#include "model/scoring/shots/shownShots.h"

#include "base/text/shownNumber.h"
#include "base/tr.h"

std::string shownShots(int count) {
    return shownCount(count, tr("singleShot"), tr("shots"));
}

std::string shownShots(int count, int numbered) {
    return '(' + shownShots(count) + ", " +
           shownCount(numbered, tr("singleNumberedShot"), tr("numberedshots")) + ')';
}
