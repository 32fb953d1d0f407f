#pragma once

#include <string>

#include "data/constants/journalSubtypes.h"
#include "data/settings/Setting.h"

ENUMERATION(UnitType, "", ENGLISH, METRIC);

// What a new measurement starts in.
inline const Setting<UnitType> measurementUnits{{"gamePreferences", "measurementUnits"}, UnitType::ENGLISH};

std::string nameOf(const Measurement&);  // "Tiller"
const Measurement::Scale& scaleOf(const Measurement&, UnitType);

// A count of the other system's fractions as one of this system's, within its limits.
int convertedTo(UnitType, const Measurement&, int fractions);

// A count of fractions with its unit: 265 of an English length are "8 9/32 in", and -5 are "-0 5/32 in".
std::string amountString(const Measurement&, UnitType, int fractions);
