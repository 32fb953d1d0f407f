#include "model/journal/measurements.h"

#include <cstdint>
#include <cstdlib>

const Measurement::Scale& scaleOf(const Measurement& measurement, UnitType unitType) {
    return unitType == UnitType::ENGLISH ? measurement.english : measurement.metric;
}

std::string amountString(const Measurement& measurement, UnitType unitType, int fractions) {
    const auto& [key, perWhole] = scaleOf(measurement, unitType).unit;
    const std::int64_t amount = std::abs(std::int64_t(fractions));
    return tr(key, (fractions < 0 ? "-" : "") + std::to_string(amount / perWhole), amount % perWhole);
}
