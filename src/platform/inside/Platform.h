#pragma once

#include <memory>

#include "base/Present.h"
#include "platform/StartOptions.h"
#include "platform/events.h"
#include "platform/inside/sys/World.h"

struct RunOptions;

namespace platform {

// One run of the program with all that it needs: the run of `base`, the stage, touches, transitions, scenes
// and the world outside. The window and the test device each hold one.
class Platform : public Present<Platform> {
public:
    // Folders, time and seed of the run follow from the start options; its other options are the caller's.
    Platform(const StartOptions&, RunOptions, std::unique_ptr<sys::World>);
    ~Platform();

    void start(const Program&);  // sets the program up; the `start` event follows from the loop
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
