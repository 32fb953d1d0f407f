#pragma once

#include <cmath>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace data {

// One step on the way from an old schema version to the current one.
struct MigrationStep {
    // Runs within the step's transaction, while `db().dbVersion` still has the old version.
    struct Work {
        std::string_view name;  // for the log
        std::function<void()> run;
    };
    enum Before { Nothing, Question };
    enum Takes { Moments, Minutes, ManyMinutes, ManyMinutesApart };  // the splash screen says so
    enum After { Done, Vacuum };

    std::string splashText() const;
    void run() const;  // does the work and stores the new version, or neither

    std::vector<double> inputs;
    std::string_view label;
    Before before;
    Takes takes;
    double reaches;
    After after;
    std::vector<Work> work;
};

struct MigrationChain {
    // The steps to take, in order; none for the current version or an unknown one.
    std::vector<MigrationStep> stepsFrom(double version) const;

    // Fills the open, empty file, with every step that starts below `version`; the last one may end above it.
    void buildUpTo(double version = HUGE_VAL) const;

    MigrationStep fromNothing;  // creates version 1.0 in an empty file
    std::vector<MigrationStep> steps;
};

MigrationChain migrationChain();

}  // namespace data
