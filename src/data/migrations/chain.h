#pragma once

#include <cmath>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace data {

// One step on the way from an old schema version to the current one.
struct MigrationStep {
    // Runs within the step's transaction, while `db().dbVersion` is still the version that it starts from.
    struct Work {
        std::string_view name;  // for the log
        std::function<void()> run;
    };
    enum Before { Nothing, Question };
    enum Takes { Moments, Minutes, ManyMinutes, ManyMinutesApart };  // the second line on the splash screen
    enum After { Done, Vacuum };

    std::string splashText() const;
    void run() const;  // the work and the new version: both or neither

    std::vector<double> inputs;
    std::string_view label;
    Before before;
    Takes takes;
    double reaches;
    After after;
    std::vector<Work> work;
};

struct MigrationChain {
    // In their order. None for the current version, nor for one that no step knows.
    std::vector<MigrationStep> stepsFrom(double version) const;

    // Fills the open, empty file. It takes the steps that start beneath `version`; the last may end above it.
    void buildUpTo(double version = HUGE_VAL) const;

    MigrationStep fromNothing;  // makes version 1.0 in an empty file
    std::vector<MigrationStep> steps;
};

MigrationChain migrationChain();

}  // namespace data
