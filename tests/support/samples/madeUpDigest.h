#pragma once

#include "reports/results.h"

// Bars as a report manager would answer them: means that rise and fall, and the seventh without a value.
inline Ptr<const reports::ReportDigest> madeUpDigest(int count, bool isCompared, const std::string& label) {
    const auto digest = std::make_shared<reports::ReportDigest>();
    const auto fill = [&](auto& series, double middle) {
        series.emplace();
        for (int i = 0; i < count; ++i)
            series->push_back({i == 6 ? std::nullopt : std::optional(middle + (i * 7 % 5 - 2) * .4),
                               label + std::to_string(i + 1) + (isCompared ? " (40, 38)" : " (40)")});
    };
    fill(digest->histoData1, 8.2);
    if (isCompared) fill(digest->histoData2, 9);
    digest->shotCount1 = 40 * count;
    digest->shotCount2 = isCompared ? 38 * count : 0;
    digest->minValue = 6;
    digest->maxValue = 10;
    digest->yAxisSuffix = " pts";
    return digest;
}
