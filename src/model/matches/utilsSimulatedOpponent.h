#pragma once

#include <optional>

#include "data/enums.h"

// The opponent of an archer who practises matches alone. Each call is a new draw.
namespace utilsSimulatedOpponent {

int fetchSimulatedScore(XEnumMatchOpponentType, XEnumMatchType, int maxEndScore);  // 0 for a real opponent
std::optional<bool> isCloserValue(XEnumMatchOpponentType);  // the archer's arrow; none for a real opponent

}  // namespace utilsSimulatedOpponent
