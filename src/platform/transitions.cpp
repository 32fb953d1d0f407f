/*
 * Moves the properties of a Movable to new values over time. `to` makes a Running, which its
 * timer's function keeps alive and the map `running` knows by target. A newer transition takes the
 * properties it shares with older ones, so two never pull at the same one. When a Movable dies,
 * `gone` clears the pointers to it, and a timer that fires later finds no target.
 */
#include "platform/transitions.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "platform/inside/Transitions.h"

namespace ui {

namespace {

// `to` and `from` see only what is listed here; a property of Move without a row would be ignored.
constexpr struct {
    Prop prop;
    std::optional<double> Move::*value;
} members[] = {
    {Prop::X, &Move::x},
    {Prop::Y, &Move::y},
    {Prop::XScale, &Move::xScale},
    {Prop::YScale, &Move::yScale},
    {Prop::Rotation, &Move::rotation},
    {Prop::Alpha, &Move::alpha},
    {Prop::Width, &Move::width},
    {Prop::Height, &Move::height},
};

}  // namespace

double eased(Ease ease, double part) {
    const double rest = 1 - part;
    switch (ease) {
        case Ease::Linear:
            return part;
        case Ease::OutQuad:
            return 1 - rest * rest;
        case Ease::InOutQuad:
            return part < .5 ? 2 * part * part : 1 - 2 * rest * rest;
    }
    return part;
}

struct Transitions::Inside {
    struct Way {
        Prop prop;
        double to;
        std::optional<double> from{};  // set when it starts
    };
    // Owned by its timer, so cancelling the timer ends it.
    struct Running {
        Movable* target;  // nullptr: the target is gone, or newer transitions have taken all its properties
        std::vector<Way> ways;
        Ease ease;

        void put(double part);
        void yield(const std::vector<Way>& newer);
    };
    std::unordered_map<const Movable*, std::vector<std::weak_ptr<Running>>> running;
};

void Transitions::Inside::Running::put(double part) {
    for (std::size_t i = 0; target && i < ways.size(); ++i) {  // `set` may clear the target
        // A copy, because `set` may lead to a newer transition, whose `yield` erases from `ways`.
        const Way way = ways[i];
        // The start is read at the first step, not when `to` is called, so a delayed transition
        // sets out from wherever the target is by then.
        const double from = way.from ? *way.from : target->get(way.prop);
        ways[i].from = from;
        target->set(way.prop, part == 1 ? way.to : from + (way.to - from) * eased(ease, part));
    }
}

void Transitions::Inside::Running::yield(const std::vector<Way>& newer) {
    // A transition that never had properties, a mere wait, isn't ended by newer ones.
    const bool hadSome = !ways.empty();
    std::erase_if(ways, [&newer](const Way& way) {
        return std::any_of(newer.begin(), newer.end(),
                           [&](const Way& other) { return other.prop == way.prop; });
    });
    if (hadSome && ways.empty()) target = nullptr;
}

Transitions::Transitions() : inside_(std::make_unique<Inside>()) {}
Transitions::~Transitions() = default;

void Transitions::gone(Movable& target) {
    const auto known = inside_->running.find(&target);
    if (known == inside_->running.end()) return;
    for (const auto& one : known->second)
        if (const auto running = one.lock()) running->target = nullptr;
    inside_->running.erase(known);
}

Movable::~Movable() {
    if (Transitions* transitions = Transitions::orNone()) transitions->gone(*this);
}

Timer to(Scope& scope, Movable& target, Move move) {
    using Running = Transitions::Inside::Running;
    const auto running = std::make_shared<Running>(Running{&target, {}, move.ease});
    for (const auto& [prop, value] : members)
        if (move.*value) running->ways.push_back({prop, *(move.*value)});

    auto& others = Transitions::get().inside_->running[&target];
    // The expired ones must go first, as the next line uses `lock` without a test. The new one
    // joins only afterwards, or it would yield to itself.
    std::erase_if(others, [](const auto& other) { return other.expired(); });
    for (const auto& other : others) other.lock()->yield(running->ways);
    others.push_back(running);

    const double delay = std::max(move.delay, 0.), ms = std::max(move.ms, 0.), whole = delay + ms;
    if (whole == 0) {
        running->put(1);
        // The values are set at once, but `done` runs later, and not if the target has gone or
        // lost all its properties by then.
        return scope.after(0, [running, done = std::move(move.done)] {
            if (running->target && done) done();
        });
    }
    const auto timer = std::make_shared<Timer>();
    *timer = scope.run(
        whole,
        [=, &scope](double part) {
            if (!running->target) return scope.cancel(*timer);
            // With a delay of 100 and 300 ms, nothing is set before part .25; part .625 gives 150
            // passed and so .5. If `ms` is 0, `passed >= ms` holds and nothing is divided by 0.
            const double passed = part * whole - delay;
            if (passed >= 0) running->put(part == 1 || passed >= ms ? 1 : passed / ms);
        },
        std::move(move.done));
    return *timer;
}

Timer from(Scope& scope, Movable& target, Move move) {
    for (const auto& [prop, value] : members)
        if (move.*value) {
            // The target jumps to the given value at once, even before a delay, and its present
            // value becomes the goal: x at 40 with a move of -100 runs from -100 to 40.
            const double present = target.get(prop);
            target.set(prop, *(move.*value));
            move.*value = present;
        }
    return to(scope, target, std::move(move));
}

}  // namespace ui
