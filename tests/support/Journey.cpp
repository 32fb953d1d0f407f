/*
 * Starts the whole app with the given program and searches the screen at each rest; a flaw is
 * known by its text alone, so the same text in another scene is not told again.
 */
#include "support/Journey.h"

#include <algorithm>

using platform::Program;

Journey::Journey(StartOptions options, test::Server server, Program program)
    : Handset(std::move(options), std::move(server)) {
    test::program(std::move(program));
    start();
    test::program(startSetUp);  // what the next test of this process counts on
    settle();
}

void Journey::cameToRest(const std::string& after) {
    for (const std::string& flaw : flaws()) {
        if (std::ranges::count(known_, flaw) > 0) continue;
        known_.push_back(flaw);
        ADD_FAILURE() << "flaw in " << where().scene << ", after " << after << ": " << flaw;
    }
}
