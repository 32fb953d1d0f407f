#pragma once

#include <memory>

#include "base/Present.h"
#include "platform/StartOptions.h"
#include "platform/inside/World.h"

struct RunOptions;

// One run of the program with all that it stands on: the run of `base`, the stage, touch, transitions, scenes
// and the world outside. The window and the test device each hold one.
class Platform : public Present<Platform> {
public:
    Platform(const StartOptions&, RunOptions, std::function<std::unique_ptr<sys::World>()>);
    ~Platform();

    void start(const Program&);  // the program's set-up; the `start` event follows from the loop
    void suspend();
    void resume();
    void end();  // `exit` runs once, nothing after it
    bool isSuspended() const;
    bool hasEnded() const;

private:
    struct Inside;
    std::unique_ptr<Inside> inside_;
};
