#pragma once

#include <cmath>

#include "base/time/Clock.h"
#include "support/Heard.h"
#include "support/PlainRun.h"

struct Timed : Heard {
    PlainRun run;

    std::function<void()> note(const std::string& what) {  // "paint at 17"
        return [this, what] { heard.push_back(what + " at " + std::to_string(std::lround(Clock::ms()))); };
    }
};
