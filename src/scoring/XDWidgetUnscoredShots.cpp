/*
 * Shows one of two tallies, with its count and comment, and lets buttons, typed digits, the text
 * box and the clock change it. Steps, typed keys, clock cycles and comment edits call
 * turnToToday() before they change the tally, so that nothing is added to an earlier day. Changes
 * then go through savinator(), whose delayed saveNow() writes both tallies and the step size.
 * Because both tallies stay loaded, choosing the other kind only redraws the page.
 */
#include "scoring/XDWidgetUnscoredShots.h"

#include <algorithm>
#include <utility>

#include "XDCommon/buttons/XDToggleButton.h"
#include "XDCommon/rows/RadioGrid.h"
#include "XDCommon/rows/XDLaunchPointStepperAndButton.h"
#include "XDCommon/styles.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "app/LifeCycle.h"
#include "base/text/utilsString.h"
#include "base/text/validate.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "display/dialogs/text/TextEntry.h"
#include "platform/transitions.h"
#include "platform/typing.h"
#include "scoring/timer/XDWidgetTimer.h"

namespace {

const Setting<LogEntryShotType> lastUnscoredShotType{"lastUnscoredShotType", LogEntryShotType::blankBale};
const Setting<int> shotsPerStep{"shotsPerStep", 1};
const Setting<bool> unscoredTimerEnabled{"unscoredTimerEnabled", false};

constexpr int mostShotsPerStep = 36;
constexpr ui::Rect countBox{5, 48, 140, 116};
constexpr double countMiddle = countBox.x + countBox.w / 2, countTop = countBox.y + 4;
constexpr const char* saveActionKey = "XDWidgetUnscoredShots_saveTimer";

}  // namespace

// The stored step size is brought into the range of its stepper: 0 becomes 1, and 50 becomes 36.
// The tallies must stand in the order of the enum's values, because tally() uses the value as an
// index.
XDWidgetUnscoredShots::XDWidgetUnscoredShots(const Options& options)
    : width_(options.maxWidth),
      height_(options.maxHeight),
      tallies_{{{options.currentUserUUID, options.setupUUID, LogEntryShotType::blankBale},
                {options.currentUserUUID, options.setupUUID, LogEntryShotType::target}}},
      currentSubType_(lastUnscoredShotType.get()),
      shotsPerStep_(std::clamp(shotsPerStep.get(), 1, mostShotsPerStep)) {
    // Covers the whole page and is added before the controls, so a tap that reaches it has missed
    // them and ends the typing.
    add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {width_, height_}, .fill = {"WHITE", .01}}))
        ->onTap([](const ui::Tap&) {
            ui::clearFocus();
            return true;
        });
    addShotTypes();
    addCountBox();
    addShotsPerStep();
    addComment();
    addTimer();
    // Needs the count text and the comment box, which it fills without a check, so it comes after
    // the methods that make them.
    updateValues();
    popCount();
    scope_.keep(ui::onTyping(
        *this, [this](const ui::Key& key) { return type(key); },
        [this] {
            takeBackTyped();
            return true;
        }));
    awaitSuspend();
}

void XDWidgetUnscoredShots::addShotTypes() {
    const auto choose = [this](int place) {
        ui::clearFocus();  // a word that is still being typed belongs to the other comment
        // The place in the grid is cast straight to the enum, so the titles below must keep the
        // order of its values.
        currentSubType_ = LogEntryShotType(place);
        updateValues();
        lastUnscoredShotType.set(currentSubType_);
    };
    appendItem<RadioGrid>({.maxWidth = width_ - 10,
                           .titles = {getDisplayString(LogEntryShotType::blankBale),
                                      getDisplayString(LogEntryShotType::target)},
                           .fontSize = 16,
                           .chosen = int(currentSubType_),
                           .onChange = choose},
                          {.x = 5, .y = 8});
}

void XDWidgetUnscoredShots::addCountBox() {
    const auto frame = add(styles::buttonBoxStyle.box({countBox.w, countBox.h}));
    frame->set(ui::Prop::X, countBox.x);
    frame->set(ui::Prop::Y, countBox.y);
    count_ = add<XDText>({.font = BoldFontName,
                          .fontSize = 60,
                          .align = ui::Align::Centre,
                          .color = "DARKER_ORANGE",
                          .scalingToWidthX = countBox.w - 10},
                         ui::Point{countMiddle, countTop});
}

void XDWidgetUnscoredShots::addShotsPerStep() {
    constexpr double left = countBox.x + countBox.w + 8;
    const auto change = [this](int delta) {
        // No check is needed here, because the stepper starts from the same value and has the
        // limits 1 and 36.
        shotsPerStep_ += delta;
        savinator();
    };
    appendItem<XDLaunchPointStepperAndButton>(
        {.maxWidth = width_ - left - 5,
         .minValue = 1,
         .maxValue = mostShotsPerStep,
         .initialValue = shotsPerStep_,
         .stepSize = 1,
         .onStep = change,
         .fetchStepperText = [this] { return tr("shotsPerStep", shotsPerStep_); },
         .descriptionFontSize = 15},
        {.x = left, .y = countBox.y + 62})
        ->name = "PER_STEP";
}

void XDWidgetUnscoredShots::addComment() {
    const auto change = [this](const std::string& text) {
        // Must be read before turnToToday(), which replaces the tally's comment with today's.
        const std::string before = tally().comment;
        if (turnToToday()) {  // the cursor has stood in the note of an earlier day since then
            // Only what was added to the old note moves to today. If yesterday's note was "windy"
            // and the box now holds "windy cold", yesterday keeps "windy" and today's comment
            // gains "cold". If the old beginning was edited, the whole text counts as new.
            const bool isAdded = text.starts_with(before);
            tally().comment += utilsString::trim(isAdded ? text.substr(before.size()) : text);
            // The box still lacks the part just added, since turnToToday() filled it with today's
            // stored comment alone.
            editBox_->setText(tally().comment);
        } else {
            tally().comment = text;
        }
        savinator();
    };
    editBox_ = appendItem<TextEntry>({.width = width_ - 10,
                                      .kind = TextEntry::lines,
                                      .purpose = tr("noteOnShots"),
                                      .maxLength = validate::maxLengthMessage,
                                      .onBegan = [this] { turnToToday(); },
                                      .onChange = change,
                                      .backing = "GRAY_DARK"},
                                     {.x = 5, .y = countBox.y + countBox.h + 8});
}

void XDWidgetUnscoredShots::addTimer() {
    // The top is 48 + 116 + 94 = 258. The comment box starts at 172, which leaves it 86, and the
    // timer scrolls in whatever height remains.
    constexpr double size = 50, top = countBox.y + countBox.h + 94;
    const auto area = appendItem<XDScrollView>({.maxWidth = width_, .maxHeight = height_ - top}, {.y = top});
    area->appendItem<XDWidgetTimer>({.maxWidth = area->availableContentWidth(),
                                     .timerOptions = scoring::unscoredShotsTimerSettings,
                                     .showAutoCount = true,
                                     .showAutoRepeat = true,
                                     .showStartTimer = true,
                                     .endOfCycleCallback = [this] { countCycle(); }});
    area->visible(unscoredTimerEnabled.get());

    const auto turn = [area](const XDToggleButton::State& state) {
        area->visible(state.isOn());
        unscoredTimerEnabled.set(state.isOn());
    };
    appendItem<XDToggleButton>({.states = {{true, "btns/toggles/timer.png", tr("timerOn")},
                                           {false, "btns/toggles/timerNot.png", tr("timerOff")}},
                                .initialValue = unscoredTimerEnabled.get(),
                                .callback = turn,
                                .size = size},
                               {.x = width_ - size - 8, .y = countBox.y - 2})
        ->name = "TIMER";
}

// Each change begins with this: the page may have been left open overnight, and a window gets no suspend.
bool XDWidgetUnscoredShots::turnToToday() {
    if (std::ranges::all_of(tallies_, &scoring::ShotTally::isOfToday)) return false;
    // Saving has to come first, because load() skips a tally with unsaved changes. If 30 shots
    // were counted before midnight and a step follows after it, the 30 are stored under the old
    // day, and the count then starts from today's entry, or from 0 if there is none.
    saveNow();
    for (scoring::ShotTally& each : tallies_) each.load();
    showValues();
    return true;
}

void XDWidgetUnscoredShots::showValues() {
    count_->setText(std::to_string(tally().count));
    editBox_->setText(tally().comment);
}

void XDWidgetUnscoredShots::updateValues() {
    showValues();
    // The stepper gets its repeat interval when it is made, so a change of kind needs a new one.
    // Holding it counts every 300 ms for the blank bale and every 100 ms for a target.
    if (stepper_) stepper_->remove();
    stepper_ = add(ui::stepper({.at = {countMiddle, countBox.y + countBox.h - 6, ui::Bottom},
                                .repeatMs = currentSubType_ == LogEntryShotType::blankBale ? 300. : 100.,
                                .onPress = [this](int direction) { step(direction); }}));
    stepper_->name = "COUNT";
}

void XDWidgetUnscoredShots::step(int direction) {
    ui::clearFocus();  // what is typed next is a count, not the end of the note
    turnToToday();
    // With 6 shots per step, a press on minus takes 10 to 4 and the next one stops at 0.
    tally().step(direction * shotsPerStep_);
    showCount();
}

// Exactly what is typed, whatever a step adds.
bool XDWidgetUnscoredShots::type(const ui::Key& key) {
    turnToToday();
    // The limit rises with the count, since countCycle() can carry it past 1000.
    const auto count =
        typed_.type(key, tally().count, {.max = std::max(tally().count, scoring::ShotTally::most)});
    // The key was not taken as part of a number, so it is reported as unhandled.
    if (!count) return false;
    ui::removeFrame();  // or a blank that follows would press what it is around
    // A key that leaves the number as it was neither animates it nor starts the save delay again.
    if (std::exchange(tally().count, *count) != *count) showCount();
    return true;
}

// The digits belong to the note.
void XDWidgetUnscoredShots::takeBackTyped() {
    tally().count = typed_.takeBack(tally().count);
    showCount();
}

void XDWidgetUnscoredShots::countCycle() {
    turnToToday();
    // Adds without the upper limit that step() and type() keep, so no shots of a finished cycle
    // are lost: 998 with 6 per step gives 1004.
    tally().count += shotsPerStep_;
    showCount();
}

void XDWidgetUnscoredShots::showCount() {
    // For a changed count only, because it also schedules a save. showValues() is for switching or
    // loading a tally, where there is nothing new to store.
    count_->setText(std::to_string(tally().count));
    popCount();
    savinator();
}

void XDWidgetUnscoredShots::popCount() {
    // The start of the animation is set at once: 30 above its place, at 22 instead of 52, and
    // enlarged. The transition then brings the number back to rest in half a second.
    count_->set(ui::Prop::Y, countTop - 30);
    count_->set(ui::Prop::XScale, 1.4);
    count_->set(ui::Prop::YScale, 1.5);
    ui::to(scope_, *count_, {.y = countTop, .xScale = 1, .yScale = 1, .ms = 500});
}

// Saves a second after the last change, so that a burst of presses is saved once.
void XDWidgetUnscoredShots::savinator() {
    // Each change starts the wait again. Presses at 0, 400 and 800 ms lead to one save at 1800 ms.
    scope_.cancel(saveTimer_);
    saveTimer_ = scope_.afterOpen(1000, [this] { saveNow(); });
}

void XDWidgetUnscoredShots::saveNow() {
    // A direct call, from the host or on suspend, makes the pending save needless.
    scope_.cancel(saveTimer_);
    // Both tallies are saved, not just the visible one, since the archer may have switched kinds
    // within the delay. The unchanged one writes nothing.
    for (scoring::ShotTally& each : tallies_) each.save();
    shotsPerStep.set(shotsPerStep_);
}

// The app may be resumed on another day, which has its own journal entries.
void XDWidgetUnscoredShots::awaitSuspend() {
    lifeCycle().assertSuspendAction(scope_, saveActionKey, [this] { saveNow(); });
    lifeCycle().assertResumeAction(scope_, saveActionKey, [this] {
        // The save on suspend has left no unsaved changes, so load() does read the entries of the
        // current day.
        for (scoring::ShotTally& each : tallies_) each.load();
        updateValues();
        // Registers both actions anew, ready for the next suspend.
        awaitSuspend();
    });
}
