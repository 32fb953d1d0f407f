/*
 * Converts amounts between English and metric units and writes them as text, counting in the
 * fractions that each scale defines.
 */
#include "model/journal/measurements.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>

std::string nameOf(const Measurement& measurement) {
    return tr(std::string(measurement.langKey) + "_name");
}

const Measurement::Scale& scaleOf(const Measurement& measurement, UnitType unitType) {
    return unitType == UnitType::ENGLISH ? measurement.english : measurement.metric;
}

int convertedTo(UnitType unitType, const Measurement& measurement, int fractions) {
    const double exact = fractions / (unitType == UnitType::ENGLISH ? measurement.englishUnitsPerMetric
                                                                    : measurement.metricUnitsPerEnglish);
    // Adding .49 before cutting off makes 7.5 become 7 and 7.6 become 8, and likewise -7.6 become
    // -8.
    const double rounded = std::trunc(exact + std::copysign(.49, exact));  // a half goes towards zero
    const Measurement::Scale& scale = scaleOf(measurement, unitType);
    // Limited while still a double, as a large value might not fit an int.
    return int(std::clamp<double>(rounded, scale.min, scale.max));
}

std::string amountString(const Measurement& measurement, UnitType unitType, int fractions) {
    const auto& [key, perWhole] = scaleOf(measurement, unitType).unit;
    const std::int64_t amount = std::abs(std::int64_t(fractions));
    // Kept apart from the number, because a whole part of 0 would lose it.
    const std::string sign = fractions < 0 ? "-" : "";
    return tr(key, sign + std::to_string(amount / perWhole), amount % perWhole);
}
