/*
 * Builds a column of rows from the stored end-set: a notice alone if it has shot metrics,
 * otherwise two switches and, where it is offered, a timer. Both switches are always made
 * together, and updateValues() shows the one that fits the stored entry type. The widget keeps
 * only the end-set's uuid, and each later action fetches the record again.
 */
#include "scoring/XDWidgetEndSetConfig.h"

#include "XDCommon/rows/XDLaunchPoint.h"
#include "base/tr.h"
#include "model/scoring/XLogicSet.h"
#include "scoring/timer/EndTimer.h"
#include "scoring/timer/XDWidgetTimer.h"

XDWidgetEndSetConfig::XDWidgetEndSetConfig(const Route& route, ui::Size room)
    : XD({.maxWidth = room.w, .maxHeight = room.h}), endSet_(*route.endSet) {
    const auto set = XLogicSet::fetchSetIfExists(endSet_);
    // A missing end-set leaves the tab empty.
    if (!set) return;
    const double width = room.w - 8;
    const auto column = appendItem<XDLayoutVertical>({.maxWidth = width, .yItemGap = 2}, {.y = 12});

    if (set->shotMetrics) {
        column->appendItem<XDLaunchPoint>({.maxWidth = width,
                                           .description = tr("xdSlidePanelEndSet_shotMetricsEnabled"),
                                           .data2Text = tr("xdSlidePanelEndSet_shotMetricsEnabledDesc")});
        // Neither switches nor timer are made here, so their pointers stay null. That is harmless
        // because only the switch and timer rows lead to the methods that use them.
        return;
    }
    const auto addSwitch = [&](const std::string& title, const std::string& explanation, const char* button,
                               const std::function<void()>& change) {
        // The action is captured by value, because the row outlives both the constructor and the
        // route it came from.
        return column->appendItem<XDLaunchPoint>({.box = {.neverAnimate = true},
                                                  .maxWidth = width,
                                                  .data1Text = title,
                                                  .data2Text = explanation,
                                                  .buttonName = button,
                                                  .releaseAction = [this, change] { switchBy(change); },
                                                  .showLock = set->isLocked()});
    };
    toScoreCardLaunchPoint_ = addSwitch(tr("xdEndSetSliderPanel_switchToScoreCard"),
                                        tr("xdEndSetSliderPanel_switchToScoreCardDescription"),
                                        "SWITCH_TARGET_TO_SCORECARD", route.toCard);
    toTargetLaunchPoint_ = addSwitch(tr("xdEndSetSliderPanel_switchToTarget"),
                                     tr("xdEndSetSliderPanel_switchToTargetDescription"),
                                     "SWITCH_SCORECARD_TO_TARGET", route.toFace);
    if (scoring::EndTimer::isOfferedIn(*set)) addTimer(*column, *set);
    // Until this call both switches are visible.
    updateValues();
}

void XDWidgetEndSetConfig::addTimer(XDLayoutVertical& column, const XLogicSet& set) {
    constexpr double indent = 20;
    // The settings below are indented by 20 and narrowed by the same amount, so they end flush
    // with the rows. In a room of 308 the column is 300 wide, and the settings run from 20 to 300.
    const double width = *column.box().maxWidth;
    const auto state = [](bool isOn, const char* image, const char* key) {
        return XDToggleButton::State{isOn, std::string("btns/toggles/") + image + ".png", tr(key), tr(key)};
    };
    column.appendItem<XDLaunchPoint>(
        {.box = {.padTop = 10},
         .maxWidth = width,
         .description = tr("timer"),
         .showLock = set.isLocked(),
         .buttonSize = 50,
         .toggleStates = {state(true, "timer", "timerOn"), state(false, "timerNot", "timerOff")},
         .initialState = set.timerEnabled,
         .toggleAction = [this](const XDToggleButton::State& chosen) { enableTimer(chosen.isOn()); }});
    if (set.isLocked()) return;
    scoring::EndTimer::takeSecondsOf(set);
    timerSettings_ = column.appendItem<XDWidgetTimer>(
        {.maxWidth = width - indent, .timerOptions = scoring::endScoringTimerOptions, .showAutoRepeat = true},
        {.x = indent});
    // The settings are made even while the timer is off and are merely hidden, so enableTimer()
    // only has to change their visibility.
    timerSettings_->visible(set.timerEnabled);
}

void XDWidgetEndSetConfig::enableTimer(bool isOn) {
    const auto set = XLogicSet::fetchSetIfExists(endSet_);
    // The end-set may have been deleted while the tab was open, and then the toggle has nothing to
    // store.
    if (!set) return;
    set->timerEnabled = isOn;
    set->save();
    timerSettings_->visible(isOn);
}

// The button that switches back appears under the finger, and a double tap must not press it.
void XDWidgetEndSetConfig::switchBy(const std::function<void()>& change) {
    // The first tap passes this test and arms the guard, so a second tap that follows too soon
    // returns before it can run the opposite switch.
    if (secondTap_.isExpected()) return;
    secondTap_.expect();
    change();
    // Reads the stored entry type after the change instead of assuming it. If the scoring screen
    // has refused, the type is as before and the same switch stays visible.
    updateValues();
}

void XDWidgetEndSetConfig::updateValues() {
    const auto set = XLogicSet::fetchSetIfExists(endSet_);
    if (!set) return;
    // The two conditions are exact opposites, so one switch shows at a time. Every entry type
    // other than TARGET offers the way to the face.
    toScoreCardLaunchPoint_->visible(set->entryTypeEnum == XEnumEntryType::TARGET);
    toTargetLaunchPoint_->visible(set->entryTypeEnum != XEnumEntryType::TARGET);
}
