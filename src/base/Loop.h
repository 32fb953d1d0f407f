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

    // When `run` has something to do next, by `Clock::ms`; infinity: nothing waits. Each `run` may change it.
    double next() const;
    void run();  // does all that is due

    void post(std::function<void()>);                    // from any thread; runs in the next step
    bool attempt(const std::function<void()>& handler);  // false: it threw, which has been reported

    // Call it when something visible has changed: `paint` runs with the next frame, and before any timer that
    // is started after this call.
    void changed();

    void suspend();  // from now on nothing runs, and `next` is infinity
    void resume();   // what fell due meanwhile runs with the next `run`

    std::function<void()> paint;
    std::function<void()> wake;  // called after a `post` from another thread, on that thread
    std::function<bool(const std::string& message, const std::string& trace)> error;  // false: log it

    struct Inside;
    Inside& inside() { return *inside_; }

private:
    std::unique_ptr<Inside> inside_;
};

Loop& loop();
