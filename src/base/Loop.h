#pragma once

#include <functional>
#include <memory>
#include <string>

// The one loop of the program: posted work, painting, frames and timers, all on one thread.
class Loop {
public:
    Loop();
    Loop(const Loop&) = delete;
    ~Loop();

    // The next due moment by `Clock::ms`; infinity when nothing waits. Any handler may change it, also by
    // opening the gate: ask after each.
    double next() const;
    void run();  // does all that is due

    void post(std::function<void()>);                    // from any thread; runs in the next step
    bool attempt(const std::function<void()>& handler);  // false: it threw, and `error` has been told

    // Something visible has changed: `paint` comes with the next frame, and before any timer that is armed
    // from now on.
    void changed();

    void suspend();  // from now on nothing runs, and `next` is infinity
    void resume();   // what fell due meanwhile runs with the next `run`

    std::function<void()> paint;
    std::function<void()> wake;  // after a `post` from another thread; called there
    std::function<bool(const std::string& message, const std::string& trace)> error;  // true: dealt with

    struct Inside;
    Inside& inside() { return *inside_; }

private:
    std::unique_ptr<Inside> inside_;
};

Loop& loop();
