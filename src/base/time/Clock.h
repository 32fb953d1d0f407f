#pragma once

#include <cstdint>

struct Clock {
    static double ms();           // since the start, for differences
    static std::int64_t epoch();  // whole seconds, UTC
};
