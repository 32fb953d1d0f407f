/*
 * Puts a shooting clock over the whole screen and moves it on once a second. The `ShootingClock`
 * decides on phases, lines and signals. Most button handlers, and the tick, call it and pass the
 * cues it returns to `follow`, which plays the sounds, stores a changed line and redraws. A tick
 * is a single timer that arms the next one, so whatever may set the clock running has to call
 * `startTimer` afterwards. The options are a copy taken at the start, and go back to the setting
 * only when the line changes.
 */
#include "scoring/timer/XDBlockingTimer.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/texts/squeeze.h"
#include "app/LifeCycle.h"
#include "app/XLogicSound.h"
#include "app/look/covers.h"
#include "base/Notices.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "platform/screen.h"
#include "platform/sys.h"

using scoring::ShootingClock;

namespace {

constexpr double frameWidth = 6,
                 capitals = .72;  // the height of digits and capitals, as a part of the font size
constexpr double secondMs = 1000;

struct PhaseLook {
    const char *running, *waiting;  // keys of what is shown while the clock runs, and while it does not
};
// `update` picks a row by the number of the phase, so a new phase needs its row at the same place
// as in the enum.
constexpr PhaseLook phaseLooks[] = {
    // in the order of `Phase`
    {"toTheLine", "holdTheLine"},
    {"shoot", "holdTheLine"},
    {"restPrepare", "holdTheLine"},
    {"pullArrows", "pullArrows"},
};

// In the order of `Signal`.
const std::vector<SoundName> signals[] = {
    {"timeWarning"},
    {"timeOver"},
    {"timeOver", "clearChime", "clearChime"},
    {"timeOver", "clearChime", "clearChime"},
    {"timeOver", "clearChime"},
    {"clearChime"},
    {"clearChime"},
    {"clearChime", "clearChime"},
    {"clearChime", "clearChime", "clearChime"},
    {"timeOver", "timeOver", "timeOver", "timeOver", "timeOver"},
};

// Minutes are not folded into hours. 125 gives 2 and a rest of "5", which is a single digit and
// gets a zero in front: "2:05". 960 gives "16:00".
std::string shownTime(int seconds) {
    const std::string rest = std::to_string(seconds % 60);
    return std::to_string(seconds / 60) + (rest.size() < 2 ? ":0" : ":") + rest;
}

// From ten metres away a colour is seen sooner than a word is read, but only on the large digits.
ui::Color colorOf(const ShootingClock& clock) {
    // Paused and stopped look alike here. While the clock runs, green is left for shooting before
    // the warning; walking, resting and the warning seconds are all yellow.
    if (clock.state() != ShootingClock::State::Running) return "RED_MEDIUM";
    const bool isShooting = clock.phase() == ShootingClock::Phase::Shoot;
    return isShooting && !clock.isWarning() ? "GREEN_MEDIUM" : ui::Color("YELLOW_BURNT");
}

}  // namespace

// `clock_` is built from `timerOptions_`, so that member has to stay declared before it. The panel
// comes before the texts are set, and the buttons before `showControls`, because those calls write
// to what has been added.
XDBlockingTimer::XDBlockingTimer(const Options& options)
    : XDBlocking({.color = "ORANGE_LIGHT",
                  .alpha = 1,  // remains of another screen would look like a part of the clock
                  .exitOnBackgroundTouch = false,
                  .exitCallback = options.exitCallback}),
      options_(options),
      timerOptions_(options.timerOptions->get()),
      clock_(timerOptions_) {
    scope_.keep(lifeCycle().gDontExitOnMenuSuspend());  // a whole line of archers follows it
    addPanel();
    addControls();
    setShootingFirstText();
    showControls();
    update();
}

// The digits fill the width. A tall phone has height to spare, which goes to the name of the phase.
void XDBlockingTimer::addPanel() {
    // The panel grows upwards from just above the centre, and the controls lie below it. From the
    // top down it holds the name of the phase and the digits, with a margin above, between and
    // below.
    const double top = ui::screen().top, x = screenCentre().x;
    constexpr double firstHeight = 44, mostHeight = 290, gap = 5, margin = 8, digits = 122;
    constexpr double leastPhase = 38, largestPhase = 110;
    if (linesOf(timerOptions_.modeId).size() > 1)
        shootingFirst_ = add(ui::text({.at = {x, top + firstHeight / 2},
                                       .font = ItalicFontName,
                                       .fontSize = 30,
                                       .color = "VERY_DARK_ORANGE"}));

    // With the top at 0 and the centre at 320, the bottom is 315 and the height 315 - 44 = 271,
    // which is under the limit of 290.
    const double bottom = screenCentre().y - gap, height = std::min(bottom - top - firstHeight, mostHeight);
    panel_ = add(ui::box({.at = {x, bottom, ui::Bottom},
                          .size = {screenSize().w - 2 * gap, height},
                          .corner = 5,
                          .fill = "BLACK",
                          .line = "RED_MEDIUM",
                          .lineWidth = frameWidth}));
    const double room = height - 2 * frameWidth - 3 * margin;
    // The name is sure of 38, and the digits take the rest up to 122. A height of 271 leaves a
    // room of 271 - 12 - 24 = 235, so the digits get 122 and the name 113. A height of 191 leaves
    // 155, so the digits shrink to 117 and the name keeps 38.
    const double timeHeight = std::min(room - leastPhase, digits);
    const double phaseRoom = room - timeHeight;
    // A single letter is enough to measure the height of the font. The first `update` puts the
    // name of the phase in its place.
    const ui::TextOptions phase{.text = "X",
                                .at = {x, bottom - height + frameWidth + margin + phaseRoom / 2},
                                .font = BoldFontName,
                                .fontSize = std::min(phaseRoom / capitals, largestPhase),
                                .align = ui::Align::Centre,
                                .color = "WHITE"};
    phaseText_ = add(ui::text(phase));
    // The name may use the margins, too, but its lowest letters never reach the digits.
    phaseHeight_ = std::clamp(ui::measure(phase).h, phaseRoom, phaseRoom + 2 * margin);
    // Dividing by `capitals` turns the wanted height of the digits into a font size: 122 / .72 is
    // about 169.
    timeText_ = add(ui::text({.at = {x, bottom - frameWidth - margin - timeHeight / 2},
                              .font = BoldFontName,
                              .fontSize = timeHeight / capitals,
                              .embossed = true}));
    statusText_ = add(ui::text(
        {.at = {x, screenCentre().y + 98}, .font = ItalicFontName, .fontSize = 22, .color = "DARK_ORANGE"}));
}

void XDBlockingTimer::addControls() {
    addControl(restartButton_, "CONTROL_TOSTART", 0, &XDBlockingTimer::onRestart);
    addControl(pauseButton_, "CONTROL_PAUSE", 1, &XDBlockingTimer::onPause);
    addControl(playButton_, "CONTROL_PLAY", 1, &XDBlockingTimer::onPlay);
    addControl(toEndButton_, "CONTROL_TOEND", 2, &XDBlockingTimer::onToEnd);

    const double bottom = ui::screen().top + ui::screen().height, middle = screenCentre().y + 40;
    constexpr ui::Color green = "BUTTON_BGCOLOR_DGREEN";
    // The clock of a single end gets one button to finish it. Otherwise two buttons share a place,
    // and `showControls` shows one of them at a time while the clock is stopped. The controls that
    // are not made here keep an empty button, which `showControls` passes over.
    if (options_.shootingCompleteCallback) {
        addMenuButton(completeButton_, "shotsComplete", green, bottom - 100, &XDBlockingTimer::onStop);
        // Hidden by hand, because `showControls` only ever shows this button: it appears with the
        // first shooting phase and then stays.
        completeButton_.button->visible(false);
    } else {
        addMenuButton(pullArrowsButton_, "pullArrows", green, middle, &XDBlockingTimer::pullArrows);
        addMenuButton(nextCycle_, "nextTimerCycle", green, middle, &XDBlockingTimer::initNextCycle);
    }
    addMenuButton(cancelButton_, "cancel", "BUTTON_BGCOLOR_RED", bottom - 50, &XDBlockingTimer::onCancel);
}

// Play and pause share a place: only one of them ever shows.
void XDBlockingTimer::addControl(Control& control, std::string_view name, int column, Action action) {
    constexpr double size = 50, margin = 10;
    // Three columns of equal width, with the button in the middle of its column. On a width of 320
    // the pitch is 100, so column 1 has its centre at 10 + 150 = 160 and its button starts at 135.
    const double pitch = (screenSize().w - 2 * margin) / 3;
    const ui::Color color = name == "CONTROL_PLAY" ? ui::Color("QEL_GREEN") : ui::Color();
    control.button = XDButton::getButton(name, guarded(control, action),
                                         {.size = size, .color = color, .showCaption = true});
    appendItem(control.button, {.x = ui::screen().left + margin + (column + .5) * pitch - size / 2,
                                .y = screenCentre().y + 8});
}

void XDBlockingTimer::addMenuButton(Control& control, std::string_view titleKey, ui::Color color, double y,
                                    Action action) {
    const auto button = appendItem<XDMenuButton>(
        {.buttonTitle = tr(titleKey), .releaseAction = guarded(control, action), .backgroundColor = color});
    // The width depends on the translated title, so the button is measured first and then centred
    // on the given point.
    const ui::Size size = button->measure();
    button->moveTo(screenCentre().x - size.w / 2, y - size.h / 2);
    control.button = button;
}

// The second tap of a double tap would press the button that has just appeared, or end the next phase, too.
ReleaseAction XDBlockingTimer::guarded(Control& control, Action action) {
    // The control is captured by reference and so has to be a member of this object, not a local.
    // The tap is noted before the action runs, since the action may close the screen.
    return [this, &control, action] {
        if (control.secondTap.isExpected()) return;
        control.secondTap.expect();
        (this->*action)();
    };
}

// A second that was cut short by a pause begins again in full, because `startTimer` counts from
// now. The screen is kept awake until the pause, or until this object goes.
void XDBlockingTimer::onPlay() {
    follow(clock_.play());
    startTimer();
    awake_ = sys::keepAwake();
}

void XDBlockingTimer::onPause() {
    // The pending tick goes first, so that no second passes after the pause.
    scope_.cancel(countDownTimer_);
    follow(clock_.pause());
    awake_.reset();
}

void XDBlockingTimer::onRestart() {
    notices().playSound("click");
    follow(clock_.restart());
    startTimer();
}

// This can be pressed while the clock is paused, too. `startTimer` then drops the old tick, and
// sets a new one only if the clock runs after the step.
void XDBlockingTimer::onToEnd() {
    follow(clock_.advance());
    startTimer();
}

void XDBlockingTimer::onStop() {
    // When shooting is cut short, `follow` has not seen its end, so the shots are counted here.
    // After the shooting phase they have been counted already, and a second call would count them
    // twice.
    const bool isShot = clock_.phase() == ShootingClock::Phase::Shoot && !timerOptions_.autoRepeat;
    if (isShot && timerOptions_.autoCounting && options_.endOfCycleCallback) options_.endOfCycleCallback();
    // Called without a check, since the button that leads here is made only when this callback was
    // given.
    options_.shootingCompleteCallback(clock_.shootingTimeLeft());
    exit();
}

void XDBlockingTimer::pullArrows() {
    follow(clock_.pullArrows());
}

void XDBlockingTimer::initNextCycle() {
    // The clock may move to another line here, so the text about the first line is set afterwards.
    // Empty cues make `follow` store that line and redraw without a sound.
    clock_.initNextCycle();
    setShootingFirstText();
    follow({});
}

void XDBlockingTimer::startTimer() {
    due_ = Clock::ms();
    armTick();
}

// Each second begins when the last one was due, so that delays do not add up.
void XDBlockingTimer::armTick() {
    // This keeps at most one tick pending, however often a button starts the timer anew.
    scope_.cancel(countDownTimer_);
    if (clock_.state() != ShootingClock::State::Running) return;
    // If a tick due at 6000 comes at 6030, the next is due at 7000 and waits only 970 ms.
    due_ += secondMs;
    // Shots are counted into the database, so after a suspend this waits until it is open.
    countDownTimer_ = scope_.afterOpen(due_ - Clock::ms(), [this] { updateTimeRemaining(); });
}

void XDBlockingTimer::updateTimeRemaining() {
    // After a suspend, several seconds may be over at once. With a tick due at 6000 that comes at
    // 9400, 3 more were missed: `due_` becomes 9000, the clock passes 4 seconds, and the next tick
    // waits 600 ms. A tick that comes early counts as none missed.
    const int missed = int(std::max(0., Clock::ms() - due_) / secondMs);
    due_ += missed * secondMs;
    const auto cues = clock_.pass(1 + missed);
    armTick();
    follow(cues);
}

// The one place where a change of the clock reaches the sounds, the setting and the screen.
void XDBlockingTimer::follow(const ShootingClock::Cues& cues) {
    if (timerOptions_.soundEnabled)
        for (const auto signal : cues.heard)
            sounds().playSoundTimes({.sequence = signals[int(signal)], .delay = 300});
    // This has to come before `update`, which takes the name of the line from the options and not
    // from the clock. The comparison spares the setting a write on each tick.
    if (timerOptions_.currentLineIndex != clock_.currentLineIndex()) {
        timerOptions_.currentLineIndex = clock_.currentLineIndex();
        options_.timerOptions->set(timerOptions_);
    }
    showControls();
    update();
    // The callback comes last, when the screen already shows the new phase.
    if (cues.isShootingOver && timerOptions_.autoCounting && options_.endOfCycleCallback)
        options_.endOfCycleCallback();
}

void XDBlockingTimer::update() {
    const double width = screenSize().w - 20 - 2 * frameWidth;
    const auto lines = linesOf(timerOptions_.modeId);
    const PhaseLook& look = phaseLooks[int(clock_.phase())];
    const bool isRunning = clock_.state() == ShootingClock::State::Running;
    std::string phase = tr(isRunning ? look.running : look.waiting);
    // The index counts from 1 and the names from 0. With a single line its name would tell
    // nothing, so it is left out.
    if (lines.size() > 1) phase = tr("labelAndValue", lines[timerOptions_.currentLineIndex - 1], phase);
    const auto show = [width](ui::Text& label, const std::string& text, double height = 0) {
        // The name of a phase stays the same for many ticks, and fitting it to the width again
        // would be wasted work.
        if (label.text() == text) return;
        label.text(text);
        squeeze(label, width, {.height = height});
    };
    show(*phaseText_, phase, phaseHeight_);
    show(*timeText_, shownTime(clock_.timeRemaining()));
    show(*statusText_,
         clock_.phase() == ShootingClock::Phase::Pull
             ? ""
             : tr("timeOfStatus", shownTime(clock_.timeRemaining()), shownTime(clock_.phaseLength())));

    // Setting a colour repaints the object, so only a new one is set.
    const ui::Color color = colorOf(clock_);
    // `exchange` stores the new colour and returns the old one, so `color_` is right whether or
    // not it returns here.
    if (std::exchange(color_, color) == color) return;
    timeText_->fill(color);
    panel_->line(color);
}

void XDBlockingTimer::showControls() {
    using enum ShootingClock::State;
    using enum ShootingClock::Phase;
    const auto state = clock_.state();
    const bool isStopped = state == Stopped, isPulling = clock_.phase() == Pull;
    const auto show = [](Control& control, bool isShown) {
        if (!control.button || control.button->visible() == isShown) return;
        control.button->visible(isShown);
        // Only a button that has just appeared expects a second tap, because the first may have
        // been meant for the one that was there before.
        if (isShown) control.secondTap.expect();
    };
    show(restartButton_, !isStopped);
    show(toEndButton_, !isStopped);
    show(playButton_, state == Paused);
    show(pauseButton_, state == Running);
    // At a stop the archers first pull their arrows, and only then can the next cycle be prepared.
    show(pullArrowsButton_, isStopped && !isPulling);
    show(nextCycle_, isStopped && isPulling);
    if (clock_.phase() == Shoot) show(completeButton_, true);
}

void XDBlockingTimer::setShootingFirstText() {
    // There is no such text when the mode has a single line.
    if (!shootingFirst_) return;
    const auto line = linesOf(timerOptions_.modeId)[clock_.currentLineIndex() - 1];
    shootingFirst_->text(tr("shootingFirst", line));
    squeeze(*shootingFirst_, screenSize().w - 100);
}
