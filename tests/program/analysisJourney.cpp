#include <gmock/gmock.h>

#include "base/tr.h"
#include "support/Journey.h"
#include "support/Scoring.h"
#include "support/season.h"

namespace {

struct AnalysisJourney : Journey {
    AnalysisJourney() : Journey({.window = {390, 844}}) {}

    void lookAt(const std::string& type) {
        press("#analysisType");
        for (int tries = 0; tries < 20 && !isInReach(type); ++tries) {
            wheel({160, 250}, 100);
            settle();
        }
        press({type, "OK"});
    }
    bool isInReach(const std::string& name) const {
        return std::ranges::any_of(controls(), [&](const test::Control& control) {
            return control.name == name && control.at.h > 60;
        });
    }

    const Season season;
};

TEST_F(AnalysisJourney, WhatASeasonTellsItsArcherAndOneMoreArrow) {
    press({"#ANALYSIS", "Create", "#ANALYSIS"});
    EXPECT_TRUE(shows("End #1 (84)"));
    back();
    EXPECT_TRUE(shows("Shots: 396 / 396"));

    press({"#HOME", "#SHOOT", "New event", "Target", "OK", "#SCORE_TARGET"});
    thumb::place(*this, 1, {0, 0});
    press({"#HOME", "#ANALYSIS"});
    EXPECT_TRUE(shows("Shots: 397 / 397"));
    press("#ANALYSIS");
    EXPECT_TRUE(shows("End #1 (85)"));
    back();

    lookAt("Score by Arrow");
    press({"#TRAY", "#CONFIGURE", "Two setups", "OK", "#ANALYSIS"});
    EXPECT_TRUE(shows("Arrow #2  (49, 44)"));
    back();

    press({"#TRAY", "#CONFIGURE", "Before and after a change", "#DELTA", "Mon May", "OK", "OK", "#ANALYSIS"});
    EXPECT_TRUE(shows("Before: Switched equipment to New limbs"));
    back();

    lookAt("Face by Arrow");
    press({"#ANALYSIS", "#slot2"});
    back();

    press({"By Round", "Create", "#LISTING"});
    back();
    EXPECT_TRUE(shows("Half Metric I rounds"));
}

}  // namespace
