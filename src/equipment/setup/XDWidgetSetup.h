#pragma once

#include "XDCommon/XD.h"
#include "app/routes/equipment.h"

class XDisplayLaunchPoint;

// The setup tab: a row each for the user's details, the preferences and the backup.
class XDWidgetSetup final : public XD {
public:
    using Route = route::XDWidgetSetup;
    XDWidgetSetup(const Route&, ui::Size room);

private:
    void updateText();
    void handleUpdateOperation(route::SetupOperation, const std::string& title);

    Ptr<XDisplayLaunchPoint> userLaunchpoint_;
};
