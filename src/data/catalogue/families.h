#pragma once

#include <vector>

#include "data/catalogue/rounds.h"

// The rounds of version 1.0. Later ones are in the migration steps that add them.
namespace catalogue {

std::vector<RoundRow> targetRounds();
std::vector<RoundRow> fieldRounds();
std::vector<RoundRow> animalRounds();
RoundRow sampleCustomRound();

enum Age { Adult, Youth, Cub };  // each shoots from its own pegs
inline constexpr int secondsAtAStation = 120;

}  // namespace catalogue
