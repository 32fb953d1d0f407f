#pragma once

#include <optional>

#include "data/enums.h"

// An opponent for archers who practise matches alone. Each call draws random numbers.
namespace utilsSimulatedOpponent {

int fetchSimulatedScore(XEnumMatchOpponentType, XEnumMatchType, int maxEndScore);  // 0 for a real opponent
// Whether the archer's arrow is closer; none for a real opponent.
std::optional<bool> isCloserValue(XEnumMatchOpponentType);

}  // namespace utilsSimulatedOpponent
