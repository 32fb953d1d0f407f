#pragma once

#include <memory>

#include "base/Present.h"
#include "platform/StartOptions.h"
#include "platform/events.h"
#include "platform/inside/sys/World.h"

struct RunOptions;

namespace platform {

// One run of the program with all that it stands on: the run of `base`, the stage, touch, transitions, scenes
// and the world outside. The window and the test device each hold one.
class Platform : public Present<Platform> {
public:
    // The world is made before the run of `base`, which takes its machine, and ends before it. Folders, time
    // and seed follow from the start options, the rest of the run's is the caller's.
    Platform(const StartOptions&, RunOptions, std::unique_ptr<sys::World>);
    ~Platform();

    void start(const Program&);  // the program's set-up; the `start` event follows from the loop
    void suspend();
    void resume();
    void leave();          // `end`, as soon as the present handler is through
    void end();            // `exit` runs once, nothing after it
    bool isAwake() const;  // takes input: neither suspended nor ended
    bool hasEnded() const;

    void advance(double ms);  // for a stepped clock
    ui::Events& events();

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
};

}  // namespace platform
