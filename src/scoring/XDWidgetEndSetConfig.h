#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "app/routes/scoring.h"
#include "base/time/SecondTap.h"

class XLogicSet;

// The quick tab that switches an end-set between face and score card, and its timer on and off. The scoring
// screen may refuse the first. It reads the timer's settings when the tab closes.
class XDWidgetEndSetConfig final : public XD {
public:
    using Route = route::XDWidgetEndSetConfig;
    XDWidgetEndSetConfig(const Route&, ui::Size room);

private:
    void switchBy(const std::function<void()>&);
    void updateValues();
    void addTimer(XDLayoutVertical& column, const XLogicSet&);
    void enableTimer(bool);

    Uuid endSet_;
    Ptr<XD> toScoreCardLaunchPoint_, toTargetLaunchPoint_;
    Ptr<XD> timerSettings_;
    SecondTap secondTap_;
};
