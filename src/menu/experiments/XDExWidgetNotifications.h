#pragma once

#include "menu/experiments/XDExWidget.h"

// Brings this device and the cloud in step at once.
class XDExWidgetNotifications final : public XDExWidget {
public:
    explicit XDExWidgetNotifications(const Options&);
};
