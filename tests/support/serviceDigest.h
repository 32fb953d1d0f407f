/*
 * Computes a digest by rewriting the shots until digestOf can make the bars. Analyses by end first
 * add up the arrows of each end. Others put a number of their own, such as a measurement of the
 * bow, in the place of the end's number, and name the bars after it once they are made. Whole-shot
 * durations go to digestOf unchanged.
 */
#pragma once

#include <set>

#include "data/sql/Query.h"
#include "model/journal/measurements.h"
#include "reports/graphs/digestOf.h"

// The bars of the analyses that only the cloud service computes.
namespace serviceDigest {

using Shots = std::vector<reports::ReportShot>;

// The arrows of an end follow one another.
inline Shots endsOf(const Shots& shots) {
    // An end becomes a copy of its first shot with the other scores added: 10, 9 and 9 give one
    // entry of 28. Only the last entry is compared, and the scores are read unchecked, so arrows
    // that share an end all need one.
    Shots ends;
    for (const auto& shot : shots)
        if (!ends.empty() && ends.back().date == shot.date && ends.back().endOfSet == shot.endOfSet)
            *ends.back().score += *shot.score;
        else
            ends.push_back(shot);
    return ends;
}

// Its place in the end, its stars, or how much was last measured on its bow, in metric units.
inline std::optional<int> numberOf(const reports::AnalysisType& type, const reports::ReportShot& shot) {
    // A shot without the metric counts as 0 and stays in; fractions are cut off, so 4.7 gives 4.
    if (type.needs.metricTypeRequired) return int(shot.metric.value_or(0));
    Query entry(R"(
        SELECT unitType, intValue FROM logEntry
        WHERE recordUUID=(SELECT equipConfigUUID FROM analysis WHERE date=:date) AND subType=:what AND date<=:date
        ORDER BY date DESC LIMIT 1)",
                {{"date", shot.date}, {"what", type.needs.setupMeasurement}});
    std::string unit;
    int amount = 0;
    // Nothing measured up to the day of the shot: it has no number, and `of` drops it.
    if (!entry.next(unit, amount)) return {};
    return unit == stored(UnitType::METRIC)
               ? amount
               : convertedTo(UnitType::METRIC, *findMeasurement(type.needs.setupMeasurement), amount);
}

inline std::string nameOf(const reports::AnalysisType& type, int number) {
    if (const auto* const measurement = findMeasurement(type.needs.setupMeasurement))
        return amountString(*measurement, UnitType::METRIC, number);
    return (type.id == "shotScoreVsSequence" ? "Arrow #" : "") + std::to_string(number);
}

// Computed as those by end, with other ends, or with other numbers in their place.
inline reports::ReportDigest of(const reports::AnalysisType& type, reports::ReportShots shots) {
    if (type.needs.metricTypeRequired == XEnumMetricType::DURATION_WHOLE_SHOT) return digestOf(type, shots);
    const reports::AnalysisType& byEnd = *reports::findAnalysisType("shotScoreVsEnd");
    if (type.needs.groupByEndUUID) {
        shots.series1 = endsOf(shots.series1);
        if (shots.series2) shots.series2 = endsOf(*shots.series2);
        auto digest = digestOf(byEnd, shots);
        // Bars now hold sums of whole ends, so the axis starts at 0 and its top grows to the next
        // full ten: 27.4 needs 30. A bar without a value counts as 0.
        digest.minValue = 0;
        for (const auto* const bars : {&digest.histoData1, &digest.histoData2})
            for (const auto& bar : bars->value_or(std::vector<reports::ReportDigest::Bar>()))
                digest.maxValue = std::max(digest.maxValue, std::ceil(bar.value.value_or(0) / 10) * 10);
        return digest;
    }
    std::set<int> numbers;
    // `change` may alter a shot and tells whether to keep it.
    const auto forEachShot = [&](const auto& change) {
        for (Shots* const series : {&shots.series1, shots.series2 ? &*shots.series2 : nullptr})
            if (series) std::erase_if(*series, [&](auto& shot) { return !change(shot); });
    };
    // Collects the numbers of both series before any is ranked, since a rank depends on all of
    // them.
    forEachShot([&](auto& shot) {
        const auto number = numberOf(type, shot);
        if (number) numbers.insert(shot.endOfSet = *number);
        return number.has_value();
    });
    // Numbers 3, 5 and 9 become ends 1, 2 and 3. A rank is at least 1, which reads as true, so
    // nothing is erased here.
    forEachShot([&](auto& shot) {
        return shot.endOfSet = 1 + int(std::distance(numbers.begin(), numbers.find(shot.endOfSet)));
    });
    auto digest = digestOf(byEnd, shots);
    // Bars and sorted numbers advance together, which relies on one bar for each number, in rising
    // order. Only the text before " (" is replaced, so the count of shots stays: "2 (40)" becomes
    // "5 (40)" if 5 is the second number.
    for (auto number = numbers.begin(); auto& bar : *digest.histoData1)
        bar.label.replace(0, bar.label.find(" ("), nameOf(type, *number++));
    return digest;
}

}  // namespace serviceDigest
