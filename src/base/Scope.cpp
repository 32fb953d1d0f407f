/*
 * Ties timers, connections and endings to the life of their owner. Each timer is handed to the
 * loop as a `Task` that names this scope, and `cancel`, `pause` and `resume` leave the timers of
 * other scopes alone. `clear` undoes everything, and the destructor relies on it; a scope that was
 * only cleared can be used again.
 */
#include "base/Scope.h"

#include <algorithm>
#include <utility>

#include "base/inside/LoopInside.h"
#include "base/inside/RunInside.h"
#include "base/time/Clock.h"

namespace {

Timer start(Loop::Inside::Task task) {
    return loop().inside().add(std::move(task));
}

// None: the scope has outlived its run.
Loop::Inside* loopOrNone() {
    const Run::Inside* run = Run::Inside::orNone();
    return run && run->loop ? &run->loop->inside() : nullptr;
}

}  // namespace

Scope::~Scope() {
    clear();
}

Timer Scope::after(double ms, std::function<void()> call) {
    return start({.owner = this, .call = std::move(call), .due = Clock::ms() + std::max(0., ms)});
}

Timer Scope::afterOpen(double ms, std::function<void()> call) {
    return start(
        {.owner = this, .call = std::move(call), .isGated = true, .due = Clock::ms() + std::max(0., ms)});
}

Timer Scope::run(double ms, std::function<void(double)> step, std::function<void()> done) {
    return start({.owner = this,
                  .call = std::move(done),
                  .eachFrame = std::move(step),
                  .isRun = true,
                  .since = Clock::ms(),
                  .length = ms});
}

Timer Scope::eachFrame(std::function<void(double)> step) {
    return start({.owner = this, .eachFrame = std::move(step), .since = Clock::ms()});
}

void Scope::keep(Hold connection) {
    connections_.push_back(std::move(connection));
}

Hold Scope::atEnd(std::function<void()> call) {
    // The scope keeps only a weak pointer, so letting go of the returned `Hold` withdraws the
    // call.
    const auto ending = std::make_shared<std::function<void()>>(std::move(call));
    std::erase_if(endings_, [](const auto& known) { return known.expired(); });
    endings_.push_back(ending);
    return ending;
}

std::weak_ptr<Scope> Scope::weak() {
    // Owns nothing, as its deleter is empty. It exists so that `clear` can make the weak pointers
    // expire while the scope lives on.
    if (!life_) life_ = {this, [](Scope*) {}};
    return life_;
}

void Scope::cancel(Timer& timer) {
    Loop::Inside* in = loopOrNone();
    if (in && in->isForeign(timer, *this)) return;
    // Kept until the handle is reset: destroying the callback may destroy the object that `timer`
    // is a member of.
    const Loop::Inside::Held ended = in ? in->end(timer, *this) : nullptr;
    timer = Timer::None;
}

void Scope::pause(Timer timer) {
    if (Loop::Inside* in = loopOrNone()) in->pause(timer, *this);
}

void Scope::resume(Timer timer) {
    if (Loop::Inside* in = loopOrNone()) in->resume(timer, *this);
}

void Scope::clear() {
    // Comes first, so that guarded handlers are already silent while the rest is taken down.
    life_.reset();
    // These may own the object that this scope is a member of, so they are destroyed last.
    const auto connections = std::exchange(connections_, {});
    std::vector<Loop::Inside::Held> ended;
    if (Loop::Inside* in = loopOrNone()) ended = in->endAll(*this);
    // Without a loop there is nothing to run the endings, so they are left out.
    if (!loopOrNone()) return;
    const auto endings = std::exchange(endings_, {});
    // The newest ending runs first. `attempt` keeps one that throws from stopping the others or
    // leaving the destructor.
    for (auto newest = endings.rbegin(); newest != endings.rend(); ++newest)
        if (const auto ending = newest->lock()) loop().attempt(*ending);
}

Scope& appScope() {
    return Run::Inside::get().scope;
}

void gate(std::function<bool()> isOpen) {
    loop().inside().gate = std::move(isOpen);
}
