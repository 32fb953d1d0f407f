#pragma once

#include <optional>
#include <string>

#include "reports/results.h"

class XLogicScoringStyle;

// Texts about the rounds of one scoring style.
namespace statisticTexts {

std::string best(const reports::RoundTypeStatistics::Style&, const XLogicScoringStyle&, bool withHits);
std::string movingAverage(const reports::RoundTypeStatistics::Style&, const XLogicScoringStyle&,
                          bool withHits);
// Includes the hits if the settings show them.
std::string score(int score, int maxScore, std::optional<int> xCount, int hitCount);

}  // namespace statisticTexts
