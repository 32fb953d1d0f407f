#pragma once

#include "menu/experiments/XDExWidget.h"

// What developers can try in a debug run.
class XDExWidgetRoot final : public XDExWidget {
public:
    explicit XDExWidgetRoot(const Options&);
};

void gotoExperiments(Scope& owner);
