#pragma once

#include "menu/experiments/XDExWidget.h"

// What the makers of the app can try in a debug run.
class XDExWidgetRoot final : public XDExWidget {
public:
    explicit XDExWidgetRoot(const Options&);
};

void gotoExperiments(Scope& owner);
