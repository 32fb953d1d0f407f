#pragma once

#include <cstdint>
#include <string>

#include "support/TemporaryFolder.h"

// The folder of an archer who has shot so many events, of 85 arrows on average, one every 35 hours: 2,500
// take ten years. Notes, pictures and six reports belong to it. It is made once, by the app's own model, and
// kept beside the program; each object is a copy to work on.
class Past {
public:
    explicit Past(int events);
    std::string folder() const { return copy_.path; }
    void leaveMemory() const;  // so that the next reading takes it from the disk

    static constexpr std::int64_t end = 1'700'000'000;  // the moment when its last event was over

private:
    TemporaryFolder copy_;
};
