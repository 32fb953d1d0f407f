#pragma once

#include <string>

#include "model/scoring/Totals.h"
#include "model/scoring/averageText.h"

std::string averageLine(const Totals&);   // "Avg/Arrow: 8.66"
std::string shotsLine(const Totals&);     // "36 of 72 shots"
std::string arrowsPerEndText(int count);  // "3 arrows per end"

std::string labelled(const std::string& label, const std::string& value);  // with the language's colon
