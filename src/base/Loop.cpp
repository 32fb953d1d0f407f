/*
 * Runs posted jobs, frame callbacks, painting and timers in turns. `Loop::run` makes a `Step`,
 * which fixes the time and the newest timer that it may run, and then does posted jobs, the frame
 * and the due timers in that order. Tasks are found by handle, by owner and by due moment, so
 * whatever adds, takes or pauses one must keep these indexes in agreement. Jobs, frames, timers
 * and painting run through `attempt`, so one that throws does not stop the turn.
 */
#include "base/Loop.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/Error.h"
#include "base/Notices.h"
#include "base/inside/LoopInside.h"
#include "base/inside/RunInside.h"
#include "base/log.h"
#include "base/time/Clock.h"

namespace {

constexpr double never = std::numeric_limits<double>::infinity();
constexpr double framesPerMs = 60 / 1000.0;
// In milliseconds: moments that are closer than this are the same, apart from rounding.
constexpr double hair = 1e-6;

Timer newTimer() {
    // Never starts again, not even for a new run, so that an old handle cannot stand for a new timer.
    static std::uint64_t last = 0;
    return Timer{++last};
}

}  // namespace

Timer Loop::Inside::add(Task task) {
    const Timer timer = newTimer();
    // Lets `runTimers` see whether something changed before this timer began and is still
    // unpainted.
    task.seenChanges = changes;
    const auto held = std::make_shared<Task>(std::move(task));
    owned.emplace(held->owner, timer);
    enqueue(timer, *held);
    tasks.emplace(timer, held);
    return timer;
}

void Loop::Inside::enqueue(Timer timer, const Task& task) {
    if (task.eachFrame) {
        planFrame();
        frames.insert(timer);
    } else {
        (task.isGated ? gatedTimers : timers).emplace(task.due, timer);
    }
}

// `task.due` must still be what it was in `enqueue`, since it is part of the key. For a paused
// task there is nothing left to erase.
void Loop::Inside::dequeue(Timer timer, const Task& task) {
    if (task.eachFrame)
        frames.erase(timer);
    else
        (task.isGated ? gatedTimers : timers).erase({task.due, timer});
}

Loop::Inside::Task* Loop::Inside::find(Timer timer, const Scope& owner) const {
    const auto known = tasks.find(timer);
    return known != tasks.end() && known->second->owner == &owner ? known->second.get() : nullptr;
}

bool Loop::Inside::isForeign(Timer timer, const Scope& owner) const {
    return tasks.contains(timer) && !find(timer, owner);
}

// The caller gets the task itself, so its callbacks outlive the removal and can still be called.
Loop::Inside::Held Loop::Inside::take(Timer timer) {
    const auto known = tasks.find(timer);
    if (known == tasks.end()) return {};
    Held task = std::move(known->second);
    tasks.erase(known);
    owned.erase({task->owner, timer});
    dequeue(timer, *task);
    return task;
}

Loop::Inside::Held Loop::Inside::end(Timer timer, const Scope& owner) {
    return find(timer, owner) ? take(timer) : nullptr;
}

std::vector<Loop::Inside::Held> Loop::Inside::endAll(const Scope& owner) {
    std::vector<Held> ended;
    // Searches afresh each time because `take` erases the entry from `owned`. Handles begin at 1,
    // so `None` sorts before the owner's first timer.
    for (auto next = owned.lower_bound({&owner, Timer::None}); next != owned.end() && next->first == &owner;
         next = owned.lower_bound({&owner, Timer::None}))
        ended.push_back(take(next->second));
    return ended;
}

void Loop::Inside::pause(Timer timer, const Scope& owner) {
    Task* task = find(timer, owner);
    if (!task || task->isPaused) return;
    dequeue(timer, *task);
    task->isPaused = true;
    task->pausedAt = Clock::ms();
}

void Loop::Inside::resume(Timer timer, const Scope& owner) {
    Task* task = find(timer, owner);
    if (!task || !task->isPaused) return;
    // Shifts the task by the length of the pause: due at 1000, paused at 400 and resumed at 900,
    // it is due at 1500, with 600 ms left as before.
    const double pause = Clock::ms() - task->pausedAt;
    task->isPaused = false;
    task->due += pause;
    task->since += pause;
    enqueue(timer, *task);
}

void Loop::Inside::planFrame() {
    // Frames are numbered at 60 a second, so 100 ms is frame 6, or 7 if 6 has already run. Without
    // `hair`, a rounding error just above 6 would give 7. A frame that is already wanted keeps its
    // number.
    if (!wantsFrame()) nextFrame = std::max(lastFrame + 1, std::ceil(Clock::ms() * framesPerMs - hair));
}

namespace {

// One turn of the loop. Timers that are started during a turn wait for the next one.
class Step {
public:
    explicit Step(Loop& loop) : loop_(loop), in_(loop.inside()) {}

    void runPosted();
    void runFrame();
    void runTimers();

private:
    void showFrame(Timer);
    void paint();
    Timer dueTimer() const;

    Loop& loop_;
    Loop::Inside& in_;
    const double now_ = Clock::ms();
    // Taken from the same counter as the timers: a larger handle was started during this turn.
    const Timer firstOfNextStep_ = newTimer();
    // If the gate opens in the middle of a turn, the timers behind it wait for the next one.
    const bool wasOpen_ = in_.gatedTimers.empty() || in_.isOpen();
};

void Step::runPosted() {
    std::unique_lock lock(in_.mutex);
    // The count is fixed here, so a job that posts another does not prolong this turn.
    for (std::size_t count = in_.posted.size(); count && !in_.isSuspended; --count) {
        {
            // The job runs and is destroyed without the lock, as both may call `post`, which takes
            // the same mutex.
            const auto job = std::move(in_.posted.front());
            in_.posted.pop_front();
            lock.unlock();
            loop_.attempt(job);
        }
        lock.lock();
    }
}

void Step::runFrame() {
    if (in_.isSuspended || !in_.wantsFrame() || in_.nextFrame > now_ * framesPerMs + hair) return;
    // Missed frames are skipped, not made up for: if frame 3 was planned and it is 100 ms, frame 6
    // runs and 7 is next.
    in_.lastFrame = std::floor(now_ * framesPerMs + hair);
    in_.nextFrame = in_.lastFrame + 1;
    // Goes through a copy, because a handler may start or end frame timers. Those ended meanwhile
    // are skipped, and new ones wait.
    for (const Timer timer : std::vector(in_.frames.begin(), in_.frames.end()))
        if (!in_.isSuspended && in_.frames.contains(timer)) showFrame(timer);
    if (!in_.isSuspended && in_.painted != in_.changes) paint();
}

void Step::showFrame(Timer timer) {
    // Holds a share of the task, so that it survives a handler that cancels its own timer.
    const Loop::Inside::Held task = in_.tasks.at(timer);
    const double passed = now_ - task->since;
    if (!task->isRun) {
        task->since = now_;
        loop_.attempt([&] { task->eachFrame(passed); });
        return;
    }
    // A run of 200 ms gets 0.25 after 50 ms, and exactly 1 at the end. A length of 0 is over at
    // once, so nothing is divided by it.
    const bool isOver = passed + hair >= task->length;
    loop_.attempt([&] { task->eachFrame(isOver ? 1 : passed / task->length); });
    // If the last step has cancelled the run, `take` finds nothing and `call` is left out.
    if (isOver && in_.take(timer) && task->call) loop_.attempt(task->call);
}

void Step::paint() {
    // Set before painting, so that a change made while painting asks for another frame.
    in_.painted = in_.changes;
    if (loop_.paint) loop_.attempt(loop_.paint);
}

void Step::runTimers() {
    while (!in_.isSuspended) {
        const Timer timer = dueTimer();
        if (timer == Timer::None) return;
        // Paints first if the timer began after a change that is not yet shown. Then the loop
        // looks again, since painting may have cancelled the timer.
        if (in_.tasks.at(timer)->seenChanges > in_.painted)
            paint();
        else
            loop_.attempt(in_.take(timer)->call);
    }
}

Timer Step::dueTimer() const {
    const auto isDue = [this](const Loop::Inside::Queue& queue) {
        return !queue.empty() && queue.begin()->first <= now_ && queue.begin()->second < firstOfNextStep_;
    };
    const bool plain = isDue(in_.timers);
    const bool gated = isDue(in_.gatedTimers) && wasOpen_ && in_.isOpen();
    // Compares the due moment first and then the handle, so the two queues act as one and the
    // older timer wins a tie.
    if (plain && gated) return std::min(*in_.timers.begin(), *in_.gatedTimers.begin()).second;
    if (plain) return in_.timers.begin()->second;
    return gated ? in_.gatedTimers.begin()->second : Timer::None;
}

}  // namespace

Loop::Loop() : inside_(std::make_unique<Inside>()) {}
Loop::~Loop() = default;

double Loop::next() const {
    const Inside& in = *inside_;
    if (in.isSuspended) return never;
    {
        const std::scoped_lock lock(in.mutex);
        if (!in.posted.empty()) return Clock::ms();
    }
    double moment = in.wantsFrame() ? in.nextFrame / framesPerMs : never;
    if (!in.timers.empty()) moment = std::min(moment, in.timers.begin()->first);
    // Timers behind a closed gate do not count; otherwise an overdue one would keep asking for a
    // `run` that cannot serve it.
    if (!in.gatedTimers.empty() && in.isOpen()) moment = std::min(moment, in.gatedTimers.begin()->first);
    return moment;
}

void Loop::run() {
    Step step(*this);
    step.runPosted();
    step.runFrame();
    step.runTimers();
    if (inside_->turned) inside_->turned();
}

void Loop::post(std::function<void()> job) {
    {
        const std::scoped_lock lock(inside_->mutex);
        inside_->posted.push_back(std::move(job));
    }
    // Called after the lock is released. On the loop's own thread no wake is needed, because
    // `next` reports the posted job.
    if (wake && std::this_thread::get_id() != inside_->thread) wake();
}

void Loop::changed() {
    inside_->planFrame();
    ++inside_->changes;
}

// `Mishap` and `Error` must be caught before `std::exception`, their common base, or they would
// lose their special treatment.
bool Loop::attempt(const std::function<void()>& handler) {
    std::string message, trace;
    try {
        handler();
        return true;
    } catch (const Mishap& e) {
        // Showing the message may throw as well, so it gets an `attempt` of its own.
        attempt([&e] { notices().infoMessage(e.what()); });
        return false;
    } catch (const Error& e) {
        message = e.what();
        trace = e.trace;
    } catch (const std::exception& e) {
        message = e.what();
    } catch (...) {
        message = "an exception of unknown kind";
    }
    try {
        // Works on a copy, as the handler may replace `error` while it runs. If it returns false
        // or fails with a standard exception, the message goes to the log.
        if (const auto tell = error; tell && tell(message, trace)) return false;
    } catch (const std::exception& e) {
        logAlways(std::string("The error handler failed: ") + e.what());
    }
    logAlways("Error: " + message + '\n' + trace);
    return false;
}

void Loop::suspend() {
    inside_->isSuspended = true;
}
void Loop::resume() {
    inside_->isSuspended = false;
}

Loop& loop() {
    Run::Inside& run = Run::Inside::get();
    if (!run.loop) throw Error("The loop has ended with its run");
    return *run.loop;
}
