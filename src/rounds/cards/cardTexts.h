#pragma once

#include <string>

#include "model/scoring/Totals.h"

std::string scoreLine(const Totals&, bool showHits);  // "Score: 512 / 720 :: 12X :: 58H"
std::string averageText(int points, int shots);       // cut after two decimals: "8.66", "9.5", "9"
std::string averageLine(const Totals&);               // "Avg/Arrow: 8.66"
std::string shotsLine(const Totals&);                 // "36 of 72 shots"

std::string labelled(const std::string& label, const std::string& value);  // with the language's colon
