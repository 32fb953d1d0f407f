/*
 * Stands between the program and `World`, and remembers what is under way: waiting alerts, the
 * busy indicator, open calls and sounds. Alerts and calls are kept under running numbers and tied
 * to the `Scope` of their owner, whose end withdraws or cancels them. Replies, progress and the
 * answers to alerts are posted to the loop, so that handlers do not run inside the call that
 * caused them. The indicator and the wake light are shared: each lasts until its last holder lets
 * go, and this class refers to them weakly.
 */
#include "platform/inside/sys/Outside.h"

#include <algorithm>
#include <deque>
#include <map>

#include "base/Loop.h"
#include "base/Scope.h"
#include "base/log.h"
#include "base/text/letters.h"
#include "base/time/Clock.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Stage.h"
#include "platform/inside/sys/World.h"
#include "platform/inside/sys/alertBox.h"
#include "platform/widgets.h"

namespace sys {
namespace {

// Each channel holds one sound at a time, so a seventeenth at the same moment is not played.
constexpr std::size_t channels = 16;

// Why a request must not go out; none: it may.
std::optional<std::string> fault(const Request& request) {
    const auto breaksLine = [](const std::string& text) {
        // The length is given because the text contains a NUL, at which a plain literal would end.
        // A line break in a header could start another header.
        return text.find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos;
    };
    const std::string scheme = schemeOf(request.url);
    if (scheme != "http" && scheme != "https") return "not an address of the web";
    for (const auto& [name, value] : request.headers)
        if (breaksLine(name) || breaksLine(value)) return "a line break in the header " + name;
    return {};
}

}  // namespace

std::string schemeOf(std::string address) {
    // Without a colon `find` gives the greatest number, so the whole address stays and counts as
    // the scheme.
    address.resize(std::min(address.find(':'), address.size()));
    std::ranges::transform(address, address.begin(), letters::lower);
    return address;
}

struct Outside::Inside {
    struct OpenCall {
        std::function<void(const Reply&)> answer;
        double seconds, movedAt;  // movedAt: by `Clock::ms`
        std::pair<std::int64_t, std::int64_t> progress{};
        Hold withOwner{};
    };
    // The number finds an alert again after the queue has moved.
    struct Waiting : Alert {
        std::uint64_t number;
        Hold withOwner;
    };
    struct Indicator {
        std::shared_ptr<ui::Group> view;
        ~Indicator() {
            if (view) view->remove();
        }
    };

    struct Light {
        Light() { World::get().keepAwake(true); }
        ~Light() {  // the holder may outlive this run
            if (World* const world = World::orNone()) world->keepAwake(false);
        }
    };

    std::deque<Waiting> alerts;
    std::shared_ptr<ui::Group> box;
    std::weak_ptr<Indicator> busy;
    std::weak_ptr<Light> light;
    std::map<Call, OpenCall> calls;
    std::array<int, channels> sounds{};  // the handle of the last sound on each channel
    int lastSound = 0;
    std::uint64_t lastCall = 0, lastAlert = 0;
    Scope scope;

    // Puts the first alert on the screen, unless a box is already there. The touch in progress is
    // cancelled first, so that it does not go on beneath the box.
    void showFirst() {
        ui::Finger::get().cancel();
        if (box || alerts.empty()) return;  // a handler of the cancelled touch may have changed the queue
        box = ui::Stage::get().top().add(alertBox(alerts.front(), [this](int button) { answer(button); }));
    }

    // The queue must not be empty. The handler is copied into the loop before `withdraw` destroys
    // the alert; when it runs, the alert is gone and it can show another.
    void answer(int button) {
        loop().post([answer = alerts.front().answer, button] { answer(button); });
        withdraw(alerts.front().number);
    }

    // Takes an alert out of the queue, whether answered or abandoned by its owner; an unknown
    // number does nothing. If it was the first, its box goes and the next alert is shown. A later
    // one leaves the screen as it is.
    void withdraw(std::uint64_t number) {
        const auto waiting = std::ranges::find(alerts, number, &Waiting::number);
        if (waiting == alerts.end()) return;
        const bool isShown = waiting == alerts.begin();
        const Waiting gone = std::move(*waiting);  // destroyed last, with what its handler holds
        alerts.erase(waiting);
        if (!isShown) return;
        if (box) std::exchange(box, nullptr)->remove();
        if (!alerts.empty()) showFirst();
    }

    void reply(Call call, const Reply& reply) {
        // Taken out before the handler runs, so a call is answered at most once and the handler
        // may start or cancel calls. A reply after a cancel or a time-out finds nothing here.
        const auto open = calls.extract(call);
        if (open && open.mapped().answer) open.mapped().answer(reply);
    }

    // Progress does not touch the timer; when it fires, the time left is counted from the last
    // movement. With a limit of 10 s and progress at 7 s, it fires at 10 s, waits 7 s more and
    // gives up at 17 s.
    void watch(Call call, double ms) {
        scope.after(ms, [this, call] {
            const auto open = calls.find(call);
            if (open == calls.end()) return;
            const double rest = open->second.movedAt + open->second.seconds * 1000 - Clock::ms();
            if (rest > 0) return watch(call, rest);
            World::get().cancel(call);
            reply(call, {.networkError = true});
        });
    }
};

Outside::Outside() : inside_(std::make_unique<Inside>()) {}
Outside::~Outside() {
    // Holders of the indicator may outlive this object. Then the owners' holds are released while
    // queue and calls are still whole, before these are destroyed with the handlers in them.
    dropBusy();
    for (auto& alert : inside_->alerts) alert.withOwner.reset();
    for (auto& [call, open] : inside_->calls) open.withOwner.reset();
}

void Outside::show(Scope& owner, Alert alert) {
    if (alert.buttons.empty()) alert.buttons = {"OK"};  // or it could not be closed
    const std::uint64_t number = ++inside_->lastAlert;
    inside_->alerts.push_back(
        {std::move(alert), number, owner.atEnd([this, number] { inside_->withdraw(number); })});
    // With others ahead it just waits; `withdraw` shows it when its turn comes.
    if (inside_->alerts.size() == 1) inside_->showFirst();
}

void Outside::answer(int button) {
    inside_->answer(button);
}

const Outside::Alert* Outside::alert() const {
    // The pointer is good until the queue next changes.
    return inside_->alerts.empty() ? nullptr : &inside_->alerts.front();
}

Hold Outside::busy() {
    if (!isBusy()) ui::Finger::get().cancel();
    if (isBusy()) return inside_->busy.lock();  // a handler of the cancelled touch may have made it
    const ui::Area screen = ui::screen();
    const auto indicator = std::make_shared<Inside::Indicator>();
    indicator->view = veil(ui::Rgba{1, 1, 1, .6});
    indicator->view->add(ui::spinner({screen.left + screen.width / 2, screen.top + screen.height / 2}));
    // Put at the front of the group, while alert boxes are appended to it.
    ui::Stage::get().top().insert(indicator->view, 0);
    inside_->busy = indicator;
    return indicator;
}

// Ends the indicator for all holders at once. The emptied `view` tells the destructor, which runs
// when the last holder lets go, that nothing is left to remove.
void Outside::dropBusy() {
    if (const auto indicator = std::exchange(inside_->busy, {}).lock())
        std::exchange(indicator->view, nullptr)->remove();
}

bool Outside::isBusy() const {
    return !inside_->busy.expired();
}

Hold Outside::keepAwake() {
    auto light = inside_->light.lock();
    // The local pointer keeps the new light alive, since the member is weak.
    if (!light) inside_->light = light = std::make_shared<Inside::Light>();
    return light;
}

Call Outside::http(Scope& owner, Request request, std::function<void(const Reply&)> answer) {
    const Call call{++inside_->lastCall};
    // Entered before the world is asked, because the world may answer inside the call. Even a
    // refused request is answered through the loop, so the caller has its `Call` first.
    inside_->calls[call] = {std::move(answer), request.seconds, Clock::ms()};
    inside_->calls[call].withOwner = owner.atEnd([this, call] { cancel(call); });
    const auto reply = [in = inside_.get(), call](const Reply& reply) {
        loop().post([in, call, reply] { in->reply(call, reply); });
    };
    if (const auto why = fault(request)) {
        logAlways("Request refused: " + *why);
        reply({.networkError = true});
        return call;
    }
    // Zero or less means no time-out.
    if (request.seconds > 0) inside_->watch(call, request.seconds * 1000);
    request.onProgress = [in = inside_.get(), call, tell = std::move(request.onProgress)](auto done,
                                                                                          auto total) {
        loop().post([=] {
            const auto open = in->calls.find(call);
            if (open == in->calls.end()) return;
            open->second.movedAt = Clock::ms();
            // Each report counts as movement for the time-out, but only changed numbers are told.
            const bool isNews = std::exchange(open->second.progress, {done, total}) != std::pair(done, total);
            if (tell && isNews) tell(done, total);
        });
    };
    World::get().http(call, request, reply);
    return call;
}

void Outside::cancel(Call call) {
    // Erased first, so the answer handler is not called. A call that is over does not reach the
    // world.
    if (inside_->calls.erase(call)) World::get().cancel(call);
}

int Outside::openCalls() const {
    return int(inside_->calls.size());
}

std::optional<int> Outside::play(const std::string& sound, double volume, bool loop) {
    World& world = World::get();
    for (std::size_t channel = 0; channel < channels; ++channel) {
        if (world.isPlaying(int(channel))) continue;
        if (!world.play(int(channel), sound, volume, loop)) return {};
        // The result is a running number, not the channel. If sound 1 has ended and sound 2 took
        // its channel, `stop(1)` finds nothing and leaves sound 2 playing.
        return inside_->sounds[channel] = ++inside_->lastSound;
    }
    return {};
}

void Outside::stop(int sound) {
    const auto channel = std::ranges::find(inside_->sounds, sound);
    // Zero marks a channel that has had no sound yet.
    if (sound > 0 && channel != inside_->sounds.end())
        World::get().stop(int(channel - inside_->sounds.begin()));
}

}  // namespace sys
