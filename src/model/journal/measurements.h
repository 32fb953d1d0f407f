#pragma once

#include <string>

#include "data/constants/journalSubtypes.h"

ENUMERATION(UnitType, "", ENGLISH, METRIC);

std::string nameOf(const Measurement&);  // "Tiller"
const Measurement::Scale& scaleOf(const Measurement&, UnitType);

// Converts an amount from the other system of units to this one, within its limits.
int convertedTo(UnitType, const Measurement&, int fractions);

// An amount as text. For an English length, 265 is "8 9/32 in", and -5 is "-0 5/32 in".
std::string amountString(const Measurement&, UnitType, int fractions);
