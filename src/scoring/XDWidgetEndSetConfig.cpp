#include "scoring/XDWidgetEndSetConfig.h"

#include "XDCommon/rows/XDLaunchPoint.h"
#include "base/tr.h"
#include "model/scoring/XLogicSet.h"

XDWidgetEndSetConfig::XDWidgetEndSetConfig(const Route& route, ui::Size room)
    : XD({.maxWidth = room.w, .maxHeight = room.h}), endSet_(*route.endSet) {
    const auto set = XLogicSet::fetchSetIfExists(endSet_);
    if (!set) return;
    const double width = room.w - 8;
    const auto column = appendItem<XDLayoutVertical>({.maxWidth = width, .yItemGap = 2}, {.y = 12});

    if (set->shotMetrics) {
        column->appendItem<XDLaunchPoint>({.maxWidth = width,
                                           .description = tr("xdSlidePanelEndSet_shotMetricsEnabled"),
                                           .data2Text = tr("xdSlidePanelEndSet_shotMetricsEnabledDesc")});
        return;
    }
    const auto addSwitch = [&](const std::string& title, const std::string& explanation, const char* button,
                               const std::function<void()>& change) {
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
    updateValues();
}

// The button for the way back comes up under the finger, where the second half of a double tap would hit it.
void XDWidgetEndSetConfig::switchBy(const std::function<void()>& change) {
    if (std::exchange(hasJustSwitched_, true)) return;
    scope_.after(400, [this] { hasJustSwitched_ = false; });
    change();
    updateValues();
}

void XDWidgetEndSetConfig::updateValues() {
    const auto set = XLogicSet::fetchSetIfExists(endSet_);
    if (!set) return;
    toScoreCardLaunchPoint_->visible(set->entryTypeEnum == XEnumEntryType::TARGET);
    toTargetLaunchPoint_->visible(set->entryTypeEnum != XEnumEntryType::TARGET);
}
