/*
 * Runs the program without a display, on a clock that moves only when told to, and plays its user.
 * The constructor switches on a Platform with a TestWorld as its surroundings; start() then runs
 * the program that test::program has set, which must come first. A gesture checks that a user
 * could make it now, delivers it through the loop and advances the clock, so that its effects have
 * happened when the call returns. What the program logs gathers in one list, which outlasts
 * restart() and kill().
 */
#include "platform/test/Device.h"

#include <QImage>
#include <QKeyEvent>
#include <QTemporaryDir>
#include <QTimeZone>
#include <QTimer>
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/Loop.h"
#include "base/Run.h"
#include "base/text/numbers.h"
#include "base/time/Clock.h"
#include "platform/inside/Application.h"
#include "platform/inside/Finger.h"
#include "platform/inside/Hint.h"
#include "platform/inside/Platform.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/sys/Outside.h"
#include "platform/test/Sight.h"
#include "platform/test/TestWorld.h"
#include "platform/test/flaws.h"
#include "platform/test/inside/Survey.h"

using platform::Application;
using platform::Platform;
using platform::Program;

namespace test {

namespace {

constexpr double tapMs = 50, betweenTapsMs = 50;
constexpr int dragSteps = 10;
constexpr int patienceMs = 10'000;  // with each request to the network, in real time
constexpr double longestMs = 1e11;  // three years; much later a clock would lose its milliseconds

// Made at its first use, so test::program may be called even while the static objects of other
// files are still being built.
Program& programToStart() {
    static Program program;
    return program;
}

// Fills what was not given with fixed values, so that two runs see the same time, seed, language
// and scale. The temporary folder is left in the caller's variable, because it is deleted together
// with that object.
StartOptions complete(StartOptions options, std::optional<QTemporaryDir>& folder) {
    if (options.folder.empty()) {
        if (!folder.emplace().isValid())  // never the folders of a real user
            throw Error("no temporary folder: " + folder->errorString().toStdString());
        options.folder = folder->path().toStdString();
    }
    if (!options.language) options.language = "en";
    if (!options.scale) options.scale = 2;
    if (!options.epoch) options.epoch = 1'700'000'000;
    if (!options.seed) options.seed = 1;
    return options;
}

void enterZone(const std::string& zone) {
    // The C library takes an unknown name for UTC, without a word.
    if (zone != "UTC" && !QTimeZone(QByteArray::fromStdString(zone)).isValid())
        throw Error("there is no time zone \"" + zone + '"');
    setenv("TZ", zone.c_str(), 1);
    // The C library may keep the former zone until it is told to read TZ again. The setting holds
    // for the whole process, not for one device.
    tzset();
}

RunOptions stepped(std::function<void(Json)> log) {
    RunOptions run;
    run.steppedClock = true;
    run.log = [log](std::string_view line) { log({{"kind", "log"}, {"text", line}}); };
    return run;
}

struct Key {
    std::string_view name;
    int code;
    QString text;
};
const Key keys[] = {
    {"back", Qt::Key_Back, ""},       {"escape", Qt::Key_Escape, ""},
    {"return", Qt::Key_Return, "\r"}, {"delete", Qt::Key_Backspace, "\b"},
    {"tab", Qt::Key_Tab, "\t"},       {"space", Qt::Key_Space, " "},
    {"up", Qt::Key_Up, ""},           {"down", Qt::Key_Down, ""},
    {"left", Qt::Key_Left, ""},       {"right", Qt::Key_Right, ""},
    {"pageUp", Qt::Key_PageUp, ""},   {"pageDown", Qt::Key_PageDown, ""},
    {"home", Qt::Key_Home, ""},       {"end", Qt::Key_End, ""},
};

void expectTime(double ms) {
    // Written as a negation so that NaN, which fails every comparison, is refused too.
    if (!(ms >= 0 && ms <= longestMs)) throw Error("time cannot advance by " + textOf(ms) + " ms");
}

// A code of 0 stands for a key that is known only by the text it types.
void press(int code, const QString& text) {
    for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
        QKeyEvent event(type, code, Qt::NoModifier, text);
        loop().attempt([&] { ui::KeyFocus::get().deliver(event); });
    }
}

}  // namespace

void program(Program program) {
    programToStart() = std::move(program);
}

struct Device::Inside {
    Inside(const StartOptions& given, Server server)
        : options(complete(given, folder)), server(std::move(server)) {
        switchOn();
    }

    void switchOn();
    void switchOff();
    void expectAwake() const;  // throws when a user could not do anything now
    void expectInput() const;  // throws also when a user could do nothing but answer an alert
    void touch(ui::Point, double ms);
    bool awaitsNetwork();
    void advance(double ms);

    // Stands before options, whose initialiser fills it. Since members are destroyed in reverse
    // order, it also outlives the platform, which works in this folder.
    std::optional<QTemporaryDir> folder;
    StartOptions options;
    const Server server;
    std::optional<ui::Point> finger;  // between `down` and `up`
    int givenUp = 0;                  // requests that were not answered in time
    Json log = Json::array();
    const std::function<void(Json)> write = [this](Json entry) { log.push_back(std::move(entry)); };
    std::map<std::string, std::size_t> told;  // how many entries `newlyLogged` has looked through, by kind
    // The last member, hence the first destroyed: the TestWorld it holds was given write, which
    // puts its entries into log.
    std::optional<Platform> platform;
};

void Device::Inside::switchOn() {
    platform.emplace(options, stepped(write), std::make_unique<TestWorld>(options, server, write));
    // The picture itself is dropped; making it runs the paint code as a window would.
    loop().paint = [] { ui::Stage::get().picture(); };
}

void Device::Inside::switchOff() {
    platform->end();
    // Read while the platform still exists. The next run begins one second later than this one has
    // ended, so time never steps back between them: after 90 seconds from 1'700'000'000 it begins
    // at 1'700'000'091.
    options.epoch = Clock::epoch() + 1;
    ++*options.seed;  // or this run would make the same identifiers as the last
    finger.reset();
    platform.reset();
}

void Device::Inside::expectAwake() const {
    if (platform->hasEnded()) throw Error("the program has ended");
    if (!platform->isAwake()) throw Error("the program is suspended");
}

void Device::Inside::expectInput() const {
    expectAwake();
    if (const auto* alert = sys::Outside::get().alert())
        throw Error("an alert waits for its answer: \"" + alert->title + "\" \"" + alert->text + '"');
}

bool Device::Inside::awaitsNetwork() {
    const int open = sys::Outside::get().openCalls();
    // Requests that have ended no longer count as given up. With 2 given up and 1 of them ended,
    // givenUp falls to 1, so a new request makes 2 open ones and is waited for.
    givenUp = std::min(givenUp, open);
    return !server && platform->isAwake() && open > givenUp;
}

// Moves the clock from one due time to the next: with work due after 30 and 70 ms, an advance by
// 100 goes 30, 40 and 30. While a request to the real network is open the clock stands still and
// real time passes instead. Even an advance by 0 does all that is due now and waits for such
// requests.
void Device::Inside::advance(double ms) {
    expectTime(ms);
    const double end = Clock::ms() + ms;
    // Its timeout is an event itself, so it also wakes the wait below when the network stays
    // silent.
    QTimer patience;
    patience.setSingleShot(true);
    patience.start(patienceMs);
    for (std::size_t known = log.size();;) {
        platform->advance(0);
        // Something has happened since: the next request gets its full time.
        if (std::exchange(known, log.size()) != log.size()) patience.start(patienceMs);
        // All requests open at this moment are given up together, which lets the clock move on
        // without them.
        if (!patience.isActive()) givenUp = sys::Outside::get().openCalls();
        if (awaitsNetwork())
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        else if (Clock::ms() < end)
            platform->advance(std::min(loop().next(), end) - Clock::ms());
        else
            return;
    }
}

void Device::Inside::touch(ui::Point at, double ms) {
    expectTime(ms);  // checked first, so that an error leaves no finger on the screen
    loop().attempt([&] { ui::Finger::get().down(at); });
    advance(ms);
    loop().attempt([&] { ui::Finger::get().up(at); });
}

Device::Device(StartOptions options, Server server) {
    Application::withoutDisplay();
    // Comes before Inside, which switches the platform on, so that nothing there begins in another
    // zone.
    enterZone(options.zone);
    inside_ = std::make_unique<Inside>(options, std::move(server));
}

Device::~Device() {
    end();
}

void Device::end() {
    // There is no platform if a restart or a kill has failed halfway, and the destructor comes
    // through here as well.
    if (inside_->platform) inside_->platform->end();
}

void Device::restart() {
    inside_->switchOff();
    inside_->switchOn();
    start();
}

// Ends the program as if it had no chance to save. The folder is copied first and put back after
// the switch-off, so whatever is written while the platform ends is lost, and the next start finds
// the files as they were at the call.
void Device::kill() {
    const std::filesystem::path folder = inside_->options.folder;
    const QTemporaryDir safe;
    const std::filesystem::path asItIs = safe.filePath("folder").toStdString();
    std::filesystem::copy(folder, asItIs, std::filesystem::copy_options::recursive);
    inside_->switchOff();
    // Only the contents go; the folder stays, since the options name it and a temporary one is
    // still in use.
    for (const auto& written : std::filesystem::directory_iterator(folder))
        std::filesystem::remove_all(written);
    std::filesystem::copy(asItIs, folder, std::filesystem::copy_options::recursive);
    inside_->switchOn();
    start();
}

void Device::start() {
    if (!programToStart()) throw Error("no program to start: test::program comes first");
    inside_->platform->start(programToStart());
    // Wraps the handler that is in place after the start: an error is logged first and then passed
    // on. Without such a handler the answer is true.
    loop().error = [write = inside_->write, own = loop().error](const auto& message, const auto& trace) {
        write({{"kind", "error"}, {"message", message}, {"trace", trace}});
        return !own || own(message, trace);
    };
    advance(0);
}

void Device::suspend() {
    inside_->platform->suspend();
}
void Device::resume() {
    inside_->platform->resume();
    advance(0);
}
void Device::advance(double ms) {
    inside_->advance(ms);
}

// Advances in glances of 100 ms until the screen has looked the same for 5 in a row. If the last
// change shows at 300 ms, it returns at 800. A screen that never rests is left after 10 seconds,
// without an error.
void Device::settle() {
    constexpr double glanceMs = 100, stillMs = 500, mostMs = 10'000;
    std::size_t before = ui::Survey::posture();
    for (double passed = 0, still = 0; still < stillMs && passed < mostMs; passed += glanceMs) {
        advance(glanceMs);
        const std::size_t now = ui::Survey::posture();
        // An alert counts as rest even during work, as nothing more will come before it is
        // answered.
        const bool isAtWork = inside_->platform->isAwake() && isBusy() && !alert();
        still = std::exchange(before, now) == now && !isAtWork ? still + glanceMs : 0;
    }
}

void Device::tap(const std::string& what, int count) {
    // Asked before the search, so that a waiting alert is named as the reason and not a control
    // that cannot be reached.
    inside_->expectInput();
    tapAt(reach(what), count);
}

void Device::tapAt(ui::Point at, int count) {
    // Two taps take 150 ms: 50 down, 50 between and 50 down.
    inside_->expectInput();
    if (count < 1) throw Error("cannot tap " + std::to_string(count) + " times");
    for (int i = 0; i < count; ++i) {
        if (i > 0) advance(betweenTapsMs);
        inside_->touch(at, tapMs);
    }
    advance(0);
}

void Device::drag(ui::Point from, ui::Point to, double ms) {
    inside_->expectInput();
    // Checked before the finger goes down, as an error from a later advance would leave it there.
    expectTime(ms);
    ui::Finger& finger = ui::Finger::get();
    loop().attempt([&] { finger.down(from); });
    for (int step = 1; step <= dragSteps; ++step) {
        // Runs from 0.1 to exactly 1, so the last move ends at the target. A drag over 200 units
        // in 500 ms goes 20 units every 50 ms.
        const double part = double(step) / dragSteps;
        loop().attempt([&] { finger.move({std::lerp(from.x, to.x, part), std::lerp(from.y, to.y, part)}); });
        advance(ms / dragSteps);  // also before the finger lifts, as its speed depends on the time
    }
    loop().attempt([&] { finger.up(to); });
    advance(0);
}

void Device::hold(ui::Point at, double ms) {
    inside_->expectInput();
    inside_->touch(at, ms);
    advance(0);
}

void Device::down(ui::Point at) {
    inside_->expectInput();
    if (!ui::Finger::get().isDown()) inside_->finger = at;  // a second finger does not count
    loop().attempt([&] { ui::Finger::get().down(at); });
    advance(0);
}

void Device::move(ui::Point to) {
    if (!inside_->finger) throw Error("the finger is not down");
    // Kept up to date here because up() takes no place of its own and lifts the finger where it
    // was last.
    inside_->finger = to;
    loop().attempt([&] { ui::Finger::get().move(to); });
    advance(0);
}

// An alert or a suspend may have taken the touch, but the finger does not know.
void Device::up() {
    if (!inside_->finger) throw Error("the finger is not down");
    const ui::Point at = *std::exchange(inside_->finger, {});
    loop().attempt([&] { ui::Finger::get().up(at); });
    advance(0);
}

std::string Device::rest(const std::string& what) {
    constexpr double patience = 600;
    inside_->expectInput();
    ui::Hint& hint = ui::Hint::get();
    hint.mouseAt(reach(what));
    advance(patience);
    return hint.text();
}

void Device::wheel(ui::Point at, double units) {
    inside_->expectInput();
    loop().attempt([&] { ui::Finger::get().wheel(at, units); });
    advance(0);
}

void Device::type(const std::string& text) {
    // Goes by whole characters, since one beyond the first 65,536, such as an emoji, is two units
    // in a QString and would otherwise arrive as two broken keys.
    for (const char32_t letter : QString::fromStdString(text).toStdU32String()) {
        // Asked before each letter, as the one before may have ended the program.
        inside_->expectAwake();
        press(letter == '\n' ? Qt::Key_Return : 0, letter == '\n' ? "\r" : QString::fromUcs4(&letter, 1));
    }
    advance(0);
}

void Device::key(const std::string& name) {
    // A waiting alert is no hindrance here, because Return chooses its usual button.
    inside_->expectAwake();
    const auto* known = std::ranges::find(keys, name, &Key::name);
    if (known == std::end(keys)) throw Error("there is no key \"" + name + '"');
    press(known->code, known->text);
    advance(0);
}

void Device::photo(std::optional<std::string> path) {
    // The cast holds because switchOn() gives the platform no other world. It makes a new one each
    // time, so what is set here does not outlast a restart() or kill().
    static_cast<TestWorld&>(sys::World::get()).nextPhoto = std::move(path);
}
void Device::camera(bool isThere) {
    static_cast<TestWorld&>(sys::World::get()).hasCamera = isThere;
}
void Device::lose(const std::string& service) {
    static_cast<TestWorld&>(sys::World::get()).lose(service);
}
void Device::keyRing(KeyRing does) {
    static_cast<TestWorld&>(sys::World::get()).keyRing(does);
}
bool Device::web(const std::string& address) {
    inside_->expectInput();
    const auto mayLoad = static_cast<TestWorld&>(sys::World::get()).web().onRequest;  // it may close it
    // Without a handler every address loads. With one, the answer stays false if the handler fails
    // before it gives its own.
    bool isLoaded = !mayLoad;
    if (mayLoad) loop().attempt([&] { isLoaded = mayLoad(address); });
    advance(0);
    return isLoaded;
}

void Device::share(ShareEnd end) {
    static_cast<TestWorld&>(sys::World::get()).sharing = end;
}
void Device::social(sys::SocialReply::End end) {
    static_cast<TestWorld&>(sys::World::get()).social = end;
}

std::optional<Alert> Device::alert() const {
    const auto* alert = sys::Outside::get().alert();
    return alert ? std::optional(Alert{alert->title, alert->text, alert->buttons}) : std::nullopt;
}

void Device::answer(const std::string& button) {
    // Asks only for a program that is awake: expectInput() would refuse just the alert that is to
    // be answered.
    inside_->expectAwake();
    const std::optional<Alert> waiting = alert();
    if (!waiting) throw Error("no alert waits for an answer");
    if (std::ranges::find(waiting->buttons, button) == waiting->buttons.end())
        throw Error("the alert \"" + waiting->title + "\" has no button \"" + button + '"');
    // The button is pressed by the finger like any other, so the alert takes its usual way to
    // close and answer.
    inside_->touch(reachButton(button), tapMs);
    advance(0);
}

Where Device::where() const {
    return whereabouts();
}
std::vector<Control> Device::controls() const {
    return reachableControls();
}
std::vector<std::string> Device::flaws() const {
    return findFlaws();
}

std::vector<std::string> Device::texts() const {
    std::vector<std::string> texts;
    for (const ui::Written& text : ui::Stage::get().texts()) texts.push_back(text.text);
    return texts;
}

std::optional<ui::Rect> Device::find(const std::string& what) const {
    const std::optional<Seen> seen = see(what);
    return seen ? std::optional(seen->at) : std::nullopt;
}

void Device::picture(const std::string& pngFile) {
    if (!ui::Stage::get().picture().save(QString::fromStdString(pngFile), "PNG"))
        throw Error("the picture cannot be written to " + pngFile);
}

Json Device::log() const {
    return inside_->log;
}
std::vector<Json> Device::logged(const std::string& kind) const {
    std::vector<Json> found;
    for (const Json& entry : inside_->log)
        if (entry["kind"] == kind) found.push_back(entry);
    return found;
}
std::vector<Json> Device::newlyLogged(const std::string& kind) {
    const Json& log = inside_->log;
    std::vector<Json> found;
    // next refers to the number kept in told, so the loop itself moves the mark. With 5 entries
    // the first call looks at all and leaves 5; the next begins there and finds only what came
    // since. Each kind has its own mark, which starts at 0.
    for (std::size_t& next = inside_->told[kind]; next < log.size(); ++next)
        if (log[next]["kind"] == kind) found.push_back(log[next]);
    return found;
}
bool Device::ended() const {
    return inside_->platform->hasEnded();
}

}  // namespace test
