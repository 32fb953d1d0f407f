#pragma once

#include "XDCommon/XD.h"
#include "app/routes/scoring.h"

// The quick tab that switches an end-set between the face and the score card. The scoring screen does the
// switching, and may refuse.
class XDWidgetEndSetConfig final : public XD {
public:
    using Route = route::XDWidgetEndSetConfig;
    XDWidgetEndSetConfig(const Route&, ui::Size room);

private:
    void switchBy(const std::function<void()>&);
    void updateValues();

    Uuid endSet_;
    Ptr<XD> toScoreCardLaunchPoint_, toTargetLaunchPoint_;
    bool hasJustSwitched_ = false;
};
