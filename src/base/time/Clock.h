#pragma once

#include <cstdint>

struct Clock {
    static double ms();           // since the start of the run
    static std::int64_t epoch();  // whole seconds, UTC
};
