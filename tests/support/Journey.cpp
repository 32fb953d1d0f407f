#include "support/Journey.h"

#include <algorithm>
#include <iostream>

#include "program/start.h"
#include "support/flawsFail.h"

Journey::Journey(StartOptions options, test::Server server) : InHand(std::move(options), std::move(server)) {
    test::program(startArcher);
    start();
    settle();
}

void Journey::cameToRest(const std::string& after) {
    for (const std::string& flaw : flaws()) {
        if (std::ranges::count(known_, flaw) > 0) continue;
        known_.push_back(flaw);
        const std::string told = "flaw in " + where().scene + ", after " + after + ": " + flaw;
        if (flawsFail)
            ADD_FAILURE() << told;
        else
            std::cout << told << '\n';
    }
}
