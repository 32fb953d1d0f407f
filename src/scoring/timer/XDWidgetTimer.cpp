/*
 * Builds the form for the settings of a shooting clock, with the steppers and line modes on the
 * left and the start button and toggles in a narrow column on the right. The controls change the
 * copy in `timerOptions_` and then call `save`, which passes the whole copy to the setting at once
 * and to the disk a little later. The clock is started with the same setting and may change the
 * line in it, so the copy is read again when the clock closes.
 */
#include "scoring/timer/XDWidgetTimer.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/buttons/XDToggleButton.h"
#include "XDCommon/rows/RadioGrid.h"
#include "XDCommon/rows/XDLaunchPointStepperAndButton.h"
#include "app/Navigation.h"
#include "base/tr.h"
#include "scoring/timer/XDBlockingTimer.h"

using scoring::LineMode, scoring::TimerOptions;

namespace {

// The column of buttons starts 60 from the right and is 50 wide, which leaves 10 at the edge. A
// width of 320 gives the settings 260.
constexpr double buttonsWidth = 50, buttonsFromRight = 60, gap = 6;

// One stepper: its name, the text that shows the value, the option it changes and the range of
// that option. The pointer to the member lets one loop serve all of them.
struct Duration {
    const char *name, *textKey;
    int TimerOptions::*field;
    int least, most;
};
// The callbacks keep references to these rows, so the table has to live as long as the program.
// Only the time to shoot cannot be 0.
constexpr Duration durations[] = {
    {"TO_THE_LINE", "setupSeconds", &TimerOptions::toTheLineSeconds, 0, TimerOptions::mostToTheLine},
    {"DURATION", "timerDuration", &TimerOptions::totalSeconds, 1, TimerOptions::longestPhase},
    {"WARNING", "warningCountDown", &TimerOptions::warningCountdown, 0, TimerOptions::mostWarning},
    {"REST", "pauseBetweenCycles", &TimerOptions::pauseBetweenCycles, 0, TimerOptions::longestPhase},
};

// What a toggle shows in one of its two states. `helpKey` may be null, and the help text is then
// empty.
struct Side {
    const char *image, *captionKey, *helpKey;

    XDToggleButton::State state(bool value) const {
        return {value, "btns/toggles/" + std::string(image) + ".png", tr(captionKey),
                helpKey ? tr(helpKey) : ""};
    }
};
// An option that is on or off, with a look for each. The name of the `on` image also becomes the
// name of the button.
struct Toggle {
    bool TimerOptions::*field;
    Side on, off;
};
// clang-format off
constexpr Toggle toggles[] = {
    {&TimerOptions::autoRepeat,   {"autoRepeat", "autoRepeat",   "useAutoRepeat"}, {"autoRepeatNot", "autoRepeatNot", "useAutoRepeatNot"}},
    {&TimerOptions::autoCounting, {"counting",   "autoCount",    "useAutoCount"},  {"countingNot",   "autoCountNot",  "useAutoCountNot"}},
    {&TimerOptions::soundEnabled, {"sound",      "soundEnabled", nullptr},         {"soundNot",      "soundDisabled", nullptr}},
};
// clang-format on

}  // namespace

XDWidgetTimer::XDWidgetTimer(const Options& options)
    : XD({.maxWidth = *options.maxWidth}), options_(options), timerOptions_(options.timerOptions->get()) {
    // An option without a toggle is forced off, even if it was stored as on, since the archer
    // could not switch it off here. The `save` at the end of the constructor passes this on to the
    // setting.
    timerOptions_.autoRepeat &= options.showAutoRepeat;
    timerOptions_.autoCounting &= options.showAutoCount;
    const double width = *options.maxWidth;
    settings_ =
        appendItem<XDLayoutVertical>({.maxWidth = width - buttonsFromRight, .yItemGap = gap}, {.x = 4});
    buttons_ = appendItem<XDLayoutVertical>(
        {.maxWidth = buttonsWidth, .yItemGap = gap, .alignmentHorizontally = XDLayoutVertical::center},
        {.x = width - buttonsFromRight});
    // The steppers come before the toggles, because a toggle shows or hides `rest_`, which is set
    // here.
    addSteppers();
    if (options.showModes) addModes();
    if (options.showStartTimer) addStartButton();  // the first, since on a small phone the others scroll away
    addToggles();
    save();
}

void XDWidgetTimer::addSteppers() {
    for (const Duration& duration : durations) {
        const auto step = [this, &duration](int delta) {
            int& seconds = timerOptions_.*duration.field;
            // The range is kept here whatever step arrives: 29 seconds of warning and a step of 5
            // give 30, not 34.
            seconds = std::clamp(seconds + delta, duration.least, duration.most);
            save();
        };
        const auto row = settings_->appendItem<XDLaunchPointStepperAndButton>(
            {.maxWidth = *options_.maxWidth * 3 / 4,
             .minValue = duration.least,
             .maxValue = duration.most,
             .initialValue = timerOptions_.*duration.field,
             .stepSize = 1,
             .onStep = step,
             .fetchStepperText = [this,
                                  &duration] { return tr(duration.textKey, timerOptions_.*duration.field); },
             .descriptionFontSize = 15});
        row->name = duration.name;
        // This row is remembered because it is of use only while shooting repeats by itself.
        if (duration.field == &TimerOptions::pauseBetweenCycles) rest_ = row;
    }
    rest_->visible(timerOptions_.autoRepeat);
}

void XDWidgetTimer::addModes() {
    const double width = *options_.maxWidth - buttonsFromRight;
    const auto modes = valuesInOrder<LineMode>();
    std::vector<std::string> titles;
    for (const LineMode mode : modes) titles.push_back(titleOf(mode));
    // The list of modes is captured by value, since the callback is used after this method has
    // returned.
    const auto choose = [this, modes](int place) {
        timerOptions_.modeId = modes[place];
        timerOptions_.currentLineIndex = 1;
        showLines();
        save();
    };
    const auto row = settings_->appendItem<XDLaunchPoint>(
        {.maxWidth = width, .description = tr("timer_selectMode"), .descriptionFontSize = 15});
    // `chosen` takes the number of the mode as its place in the list, so the enum has to number
    // its values from 0 in the order of `valuesInOrder`.
    row->appendItem<RadioGrid>({.maxWidth = width - 15,
                                .titles = titles,
                                .columns = 1,
                                .chosen = int(timerOptions_.modeId),
                                .onChange = choose},
                               {.x = 15});
    // An empty holder that `showLines` fills anew each time the mode or the line changes from
    // outside.
    lines_ = row->appendItem<XD>({}, {.x = 15});
    showLines();
}

void XDWidgetTimer::showLines() {
    // Without the modes there is no holder, yet `startTimer` calls this whenever the clock has
    // closed.
    if (!lines_) return;
    const auto names = linesOf(timerOptions_.modeId);
    // The old choice is removed first, or each call would add another one on top. A mode with a
    // single line leaves the holder empty and hidden.
    lines_->purgeContainedItems();
    lines_->visible(names.size() > 1);
    if (names.size() < 2) return;
    constexpr double captionWidth = 80;
    const auto choose = [this](int place) {
        // Places count from 0 and lines from 1, so the second button stores 2.
        timerOptions_.currentLineIndex = place + 1;
        save();
    };
    lines_->appendItem<XDText>({.text = tr("timer_firstLine"),
                                .y = 8,
                                .font = ItalicFontName,
                                .color = "DARKER_ORANGE",
                                .scalingToWidthX = captionWidth - 4});
    lines_->appendItem<RadioGrid>({.maxWidth = *options_.maxWidth - buttonsFromRight - 15 - captionWidth,
                                   .titles = {names.begin(), names.end()},
                                   .chosen = timerOptions_.currentLineIndex - 1,
                                   .onChange = choose},
                                  {.x = captionWidth});
}

void XDWidgetTimer::addToggles() {
    for (const Toggle& toggle : toggles) {
        // The constructor has already switched off what is skipped here.
        if (toggle.field == &TimerOptions::autoRepeat && !options_.showAutoRepeat) continue;
        if (toggle.field == &TimerOptions::autoCounting && !options_.showAutoCount) continue;
        const auto toggled = [this, &toggle](const XDToggleButton::State& state) {
            timerOptions_.*toggle.field = state.isOn();
            // Runs for every toggle, but changes something only when it was the one for repeating.
            rest_->visible(timerOptions_.autoRepeat);
            save();
        };
        buttons_
            ->appendItem<XDToggleButton>({.states = {toggle.on.state(true), toggle.off.state(false)},
                                          .initialValue = timerOptions_.*toggle.field,
                                          .callback = toggled,
                                          .size = 40})
            ->name = toggle.on.image;
    }
}

void XDWidgetTimer::addStartButton() {
    buttons_->appendItem(
        XDButton::getButton("CONTROL_PLAY", [this] { startTimer(); },
                            {.size = buttonsWidth, .color = "QEL_GREEN", .showCaption = true}));
}

void XDWidgetTimer::startTimer() {
    // The disk is brought up to date now, without waiting for the delayed write.
    options_.timerOptions->save();
    const auto closed = [this] {
        // Without this, the next change in the form would write the old line over the one that the
        // clock has stored.
        timerOptions_ = options_.timerOptions->get();  // the next line may have its turn now
        showLines();
    };
    nav().popup<XDBlockingTimer>(scope_, {.timerOptions = options_.timerOptions,
                                          .endOfCycleCallback = options_.endOfCycleCallback,
                                          .exitCallback = closed});
}

// Written to disk a second after the last change, or when the settings close.
void XDWidgetTimer::save() {
    // The setting has the new values from here on, so a clock that is started right away uses
    // them. Cancelling the pending write turns a quick run of steps into a single one.
    options_.timerOptions->change(timerOptions_);
    scope_.cancel(saveTimer_);
    saveTimer_ = scope_.after(1000, [this] { options_.timerOptions->save(); });
}

void XDWidgetTimer::removed() {
    // Writes at once what may still be waiting for the delay.
    options_.timerOptions->save();
}
