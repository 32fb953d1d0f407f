#pragma once

#include <string_view>

#include "data/enumeration.h"

// The values of the column `subType` of a journal entry.

// For SHOTS and EXERCISE entries. Each word is also the key of its text.
ENUMERATION(LogEntryShotType, "", blankBale, target);
ENUMERATION(LogEntryExerciseType, "", endurance, strength, flexibility, balance, spt, other);

// For EQUIP_CONFIG_METRIC entries: what can be measured on a bow.
struct Measurement {
    // Amounts are whole numbers of a fraction: millimetres, 32nds of an inch, tenths of a kilogram or pound.
    struct Unit {
        std::string_view langKeyMeasure;  // its text has markers for whole units and the remaining fractions
        int fractionalUnitsPerWhole;
    };
    struct Scale {
        Unit unit;
        int min, max, start;
    };

    std::string_view type;
    std::string_view langKey;         // plus "_name": the key of its name
    std::string_view displayLangKey;  // its text has a marker for the measure
    Scale metric, english;
    // Divisors, despite their names: metric = English / the first, English = metric / the second.
    double metricUnitsPerEnglish, englishUnitsPerMetric;
};

namespace databaseConstants {

// clang-format off
inline constexpr Measurement::Unit
    centimeters{"measure_centimeters", 10}, inches{"measure_inches", 32},
    kilograms  {"measure_kilograms",   10}, pounds{"measure_pounds", 10};

inline constexpr Measurement enumLogEntrySubTypes[] = {
    {"RECURVE_BRACE",  "bow_recurve_brace",  "bow_braceHeightDisplay",
     {centimeters,    0, 600, 200}, {inches,    0,  768, 256}, 1.25984, 0.79375},
    {"RECURVE_TILLER", "bow_recurve_tiller", "bow_tillerDisplay",
     {centimeters, -100, 100,   0}, {inches, -128,  128,   0}, 1.25984, 0.79375},
    {"NOCKHEIGHT",     "bow_nockHeight",     "bow_nockHeightDisplay",
     {centimeters,  -30,  30,   0}, {inches,  -32,   32,   0}, 1.25984, 0.79375},
    {"DRAWWEIGHT",     "bow_drawWeight",     "bow_drawWeightDisplay",
     {kilograms,      0, 500, 200}, {pounds,    0, 1000, 400}, 2.20462, 0.453592},
};
// clang-format on

}  // namespace databaseConstants

constexpr const Measurement* findMeasurement(std::string_view type) {  // nullptr: unknown
    for (const Measurement& measurement : databaseConstants::enumLogEntrySubTypes)
        if (measurement.type == type) return &measurement;
    return nullptr;
}
