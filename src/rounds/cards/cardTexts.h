#pragma once

#include <string>

#include "model/scoring/Totals.h"
#include "model/scoring/averageText.h"

std::string scoreLine(const Totals&, bool showHits);  // "Score: 512 / 720 :: 12X :: 58H"
std::string averageLine(const Totals&);               // "Avg/Arrow: 8.66"
std::string shotsLine(const Totals&);                 // "36 of 72 shots"

std::string labelled(const std::string& label, const std::string& value);  // with the language's colon
