#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"
#include "app/routes/scoring.h"

class XLogicFace;

// The quick tab in which a team's end-set gets another face of the same kind.
class XDWidgetTeamScoringConfig final : public XD {
public:
    using Route = route::XDWidgetTeamScoringConfig;
    XDWidgetTeamScoringConfig(const Route&, ui::Size room);

private:
    void handleUpdateFace();
    void changeFace(const Ptr<XLogicFace>&);
    void updateTextFields();

    const Route route_;
    Ptr<XDLaunchPoint> launchPoint_;
    ui::NodeRef faceImage_;
};
