#pragma once

#include "XDCommon/XD.h"
#include "app/routes/equipment.h"

class XDisplayLaunchPoint;

// What the setup tab shows: a row for the user's details and one for the preferences.
class XDWidgetSetup final : public XD {
public:
    using Route = route::XDWidgetSetup;
    XDWidgetSetup(const Route&, ui::Size room);

private:
    void updateText();
    void handleUpdateOperation(route::SetupOperation, const std::string& title);

    Uuid currentUserUUID_;
    Ptr<XDisplayLaunchPoint> userLaunchpoint_;
};
