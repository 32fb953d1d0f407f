#pragma once

#include <string>

#include "data/constants/journalSubtypes.h"

ENUMERATION(UnitType, "", ENGLISH, METRIC);

const Measurement::Scale& scaleOf(const Measurement&, UnitType);

// A count of fractions with its unit: 265 of an English length are "8 9/32 in", and -5 are "-0 5/32 in".
std::string amountString(const Measurement&, UnitType, int fractions);
