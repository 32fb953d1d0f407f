/*
 * Builds one run of the program and leads it through start, suspension, resumption and end. The
 * constructor completes the run options and makes the parts in a fixed order; `start` then sets up
 * the program and posts its first event. Events reach the program through `call`, which skips
 * handlers that are not set. `hasEnded` is final: after it, neither `suspend` nor `resume` does
 * anything.
 */
#include "platform/inside/Platform.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QStandardPaths>
#include <filesystem>

#include "base/Loop.h"
#include "base/Run.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Hint.h"
#include "platform/inside/SceneSwitch.h"
#include "platform/inside/Stage.h"
#include "platform/inside/Transitions.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/sys/Outside.h"

namespace platform {

namespace {

std::string resources() {
    const QString beside = QCoreApplication::applicationDirPath();
    const QString own = beside + "/resources", installed = beside + "/../lib/archer/resources";
    return (QFileInfo::exists(own) ? own : installed).toStdString();
}

// Overwrites the fields that follow from the machine and the start options, and passes on the
// others as the caller set them.
RunOptions complete(RunOptions run, const StartOptions& start, sys::World& world) {
    run.machine = world.machine();
    run.resources = resources();
    if (start.folder.empty()) {
        // The editions are two apps, which keep apart here as they do on a phone.
        const auto own = [&start](QStandardPaths::StandardLocation location) {
            return QStandardPaths::writableLocation(location).toStdString() + '/' + start.edition;
        };
        run.documents = own(QStandardPaths::AppDataLocation);
        run.temporary = own(QStandardPaths::CacheLocation);
        run.settings = own(QStandardPaths::AppConfigLocation);
    } else {
        const std::filesystem::path folder = std::filesystem::absolute(start.folder);  // for other programs
        run.documents = folder / "documents";
        run.temporary = folder / "temporary";
        run.settings = folder / "settings";
    }
    run.epoch = start.epoch;
    run.seed = start.seed;
    // Any name but "coach" runs as the archer edition, though the folders above carry the name as
    // given.
    run.edition = start.edition == "coach" ? Edition::Coach : Edition::Archer;
    run.debug = start.debug;
    return run;
}

void call(std::function<void()> handler) {  // by value: a handler may replace itself
    if (handler) loop().attempt(handler);
}

}  // namespace

// In this order, because each uses those above it.
struct Platform::Inside {
    // `run` reads `*given` before `world` takes it over. Members are set up in the order of their
    // declaration, so with `world` declared above `run` this would read through an empty pointer.
    Inside(const StartOptions& start, RunOptions run, std::unique_ptr<sys::World> given)
        : options(start),
          run(complete(std::move(run), start, *given)),
          world(std::move(given)),
          stage(start.window, start.scale) {}

    StartOptions options;
    Run run;
    std::unique_ptr<sys::World> world;
    ui::Stage stage;
    ui::Transitions transitions;
    ui::Finger finger;
    ui::KeyFocus keys;
    ui::Hint hint;
    ui::SceneSwitch scenes;
    sys::Outside outside;
    ui::Events events;
    // Whatever the program returned, kept alive for the run. Being declared after the parts, it is
    // destroyed before them.
    std::shared_ptr<void> program;
    bool isSuspended = false, isLeaving = false, hasEnded = false;
};

Platform::Platform(const StartOptions& start, RunOptions run, std::unique_ptr<sys::World> world)
    : inside_(std::make_unique<Inside>(start, std::move(run), std::move(world))) {}

Platform::~Platform() = default;

void Platform::start(const Program& program) {
    inside_->program = program(inside_->options);
    // The handler is looked up when the loop gets here, so one that is set after this call still
    // counts.
    loop().post([this] { call(inside_->events.start); });
}

void Platform::suspend() {
    if (!isAwake()) return;
    inside_->finger.cancel();
    call(inside_->events.suspend);
    // Set after the handler, which therefore still finds the platform awake.
    inside_->isSuspended = true;
    loop().suspend();
    // A `leave` that is still pending is carried out now. The call it has posted later finds
    // `hasEnded` set and returns.
    if (inside_->isLeaving) end();
}

void Platform::resume() {
    if (!inside_->isSuspended || inside_->hasEnded) return;
    inside_->isSuspended = false;
    call(inside_->events.resume);
    loop().resume();
}

void Platform::leave() {
    if (std::exchange(inside_->isLeaving, true)) return;
    loop().post([this] { end(); });
}

void Platform::end() {
    // Set before the handler runs, so an `exit` handler that calls `end` or `leave` does not start
    // it again.
    if (std::exchange(inside_->hasEnded, true)) return;
    inside_->finger.cancel();
    call(inside_->events.exit);
    // Lets go of all that the handlers hold, and turns a posted `start` that comes too late into
    // nothing.
    inside_->events = {};
    loop().suspend();
}

bool Platform::isAwake() const {
    return !inside_->isSuspended && !inside_->hasEnded;
}
bool Platform::hasEnded() const {
    return inside_->hasEnded;
}
void Platform::advance(double ms) {
    inside_->run.advance(ms);
}
ui::Events& Platform::events() {
    return inside_->events;
}

}  // namespace platform
