/*
 * Words the totals of a score and the verdict of a match.
 */
#pragma once

#include <string>

#include "model/matches/matchRules.h"
#include "model/scoring/Totals.h"

std::string scoreLine(const Totals&, bool showHits);  // "Score: 512 / 720 :: 12X :: 58H"
std::string resultOf(const Verdict&);                 // "6 / 4 :: Win"
