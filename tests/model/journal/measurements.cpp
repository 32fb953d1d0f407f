/*
 * Feeds whole-number bow measurements through convertedTo(), looked up by name with
 * findMeasurement(), and checks scaling, sign and the limits of the target unit system.
 */
#include "model/journal/measurements.h"

#include <gtest/gtest.h>

TEST(Measurements, ConvertWithinTheLimitsOfTheOtherSystem) {
    using enum UnitType;
    struct Case {
        const char* type;
        int from;
        UnitType into;
        int expected;
    };
    // Negative values mirror positive ones. The last two cases stop at a limit: at the rate of 200
    // to 441, a DRAWWEIGHT of 500 would give about 1102, but 1000 comes back.
    for (const Case& c : {Case{"RECURVE_BRACE", 256, METRIC, 203},
                          {"RECURVE_BRACE", 200, ENGLISH, 252},
                          {"DRAWWEIGHT", 400, METRIC, 181},
                          {"DRAWWEIGHT", 200, ENGLISH, 441},
                          {"RECURVE_TILLER", -12, METRIC, -10},
                          {"RECURVE_TILLER", 0, METRIC, 0},
                          {"RECURVE_BRACE", 80, METRIC, 63},  // 63.5001
                          {"RECURVE_TILLER", -80, METRIC, -63},
                          {"NOCKHEIGHT", 30, ENGLISH, 32},
                          {"NOCKHEIGHT", -30, ENGLISH, -32},
                          {"RECURVE_BRACE", 768, METRIC, 600},
                          {"DRAWWEIGHT", 500, ENGLISH, 1000}})
        EXPECT_EQ(convertedTo(c.into, *findMeasurement(c.type), c.from), c.expected)
            << c.type << ' ' << c.from;
}
