#pragma once

#include <deque>
#include <mutex>
#include <set>
#include <thread>
#include <unordered_map>
#include <utility>

#include "base/Loop.h"
#include "base/Scope.h"

// The tasks that scopes have started, and when they are due.
struct Loop::Inside {
    struct Task {
        const Scope* owner;
        std::function<void()> call{};             // runs when the time is over
        std::function<void(double)> eachFrame{};  // its argument depends on `isRun`
        bool isRun = false;    // true: it gets the part of `length` that has passed, 0 to 1
        bool isGated = false;  // waits for `gate`
        double due = 0;        // when a timer runs out
        double since = 0;      // for `eachFrame`: the start of a run, else the last frame
        double length = 0;     // how long a run lasts
        // How many visible changes there had been when it was started; they are painted before the call.
        int seenChanges = 0;
        bool isPaused = false;
        double pausedAt = 0;
    };
    using Held = std::shared_ptr<Task>;  // so that a task may end inside its own call
    using Queue = std::set<std::pair<double, Timer>>;

    Timer add(Task);
    Held end(Timer, const Scope& owner);  // destroying it may end other scopes
    std::vector<Held> endAll(const Scope& owner);
    bool isForeign(Timer, const Scope& owner) const;
    void pause(Timer, const Scope& owner);
    void resume(Timer, const Scope& owner);

    Task* find(Timer, const Scope& owner) const;
    Held take(Timer);
    void enqueue(Timer, const Task&);
    void dequeue(Timer, const Task&);
    bool isOpen() const { return !gate || gate(); }

    bool wantsFrame() const { return painted != changes || !frames.empty(); }
    void planFrame();  // at the next of the regular moments, unless one is planned already

    std::unordered_map<Timer, Held> tasks;
    std::set<std::pair<const Scope*, Timer>> owned;
    Queue timers, gatedTimers;
    std::set<Timer> frames;
    std::function<bool()> gate;
    // Called after each turn of the loop, for benchmarks. Touches are answered between two turns.
    std::function<void()> turned;

    int changes = 0, painted = 0;
    double lastFrame = -1, nextFrame = 0;  // counted in frames since the start
    bool isSuspended = false;

    const std::thread::id thread = std::this_thread::get_id();
    mutable std::mutex mutex;  // for `posted`
    std::deque<std::function<void()>> posted;
};
