/*
 * Stores one measurement of a shot and words it for display. The type decides which of the two
 * values is read: the decimal one for a duration, the whole number for stars and for the rest.
 */
#include "model/scoring/shots/XLogicShotMetric.h"

#include "base/log.h"
#include "base/text/shownNumber.h"

namespace {

constexpr int mostStars = 5;

}  // namespace

void XLogicShotMetric::columns(Columns& column) {
    column("shotUUID", shotUUID, Once);
    column("metricType", metricTypeEnum, Once);
    column("floatMetric", floatMetric);
    column("intMetric", intMetric);
}

void XLogicShotMetric::save() {
    if (!db().isOpen()) return logit("Attempting to save shotMetric on a closed Database ... returning");
    ScoredRecord::save();
}

std::string XLogicShotMetric::getValueString() const {
    using enum XEnumMetricType;
    // An absent value is shown as 0, here and below.
    if (metricTypeEnum == DURATION_WHOLE_SHOT)
        return shownNumber(floatMetric.value_or(0)) + " " + tr("seconds");
    if (metricTypeEnum == SHOT_QUALITY_ARCHER)
        return tr("xlShotMetric_xofy", intMetric.value_or(0), mostStars);
    return std::to_string(intMetric.value_or(0));
}
