#pragma once

#include <optional>
#include <string>

#include "reports/results.h"

class XLogicScoringStyle;

// How the rounds of one scoring style are told of.
namespace statisticTexts {

std::string best(const reports::RoundTypeStatistics::Style&, const XLogicScoringStyle&, bool withHits);
std::string movingAverage(const reports::RoundTypeStatistics::Style&, const XLogicScoringStyle&,
                          bool withHits);
// With the hits, if they are shown.
std::string score(int score, int maxScore, std::optional<int> xCount, int hitCount);

}  // namespace statisticTexts
