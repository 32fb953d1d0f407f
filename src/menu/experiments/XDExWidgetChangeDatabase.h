#pragma once

#include "menu/experiments/XDExWidget.h"

// Another database for the next start, as of another archer on another device.
class XDExWidgetChangeDatabase final : public XDExWidget {
public:
    explicit XDExWidgetChangeDatabase(const Options&);
};
