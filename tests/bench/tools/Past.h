#pragma once

#include <cstdint>
#include <string>

#include "support/TemporaryFolder.h"

// The data of an archer who has shot this number of events, each with 85 arrows on average, every 35 hours:
// 2,500 events take ten years. There are also notes, pictures and six reports. The app's own model makes them
// once, next to the program; each object has a copy.
class Past {
public:
    explicit Past(int events);
    std::string folder() const { return copy_.path; }
    void leaveMemory() const;  // so that the next reading comes from the disk

    static constexpr std::int64_t end = 1'700'000'000;  // the end of the last event

private:
    TemporaryFolder copy_;
};
