#pragma once

#include "menu/experiments/XDExWidget.h"

// Chooses another database for the next start, as if by another archer on another device.
class XDExWidgetChangeDatabase final : public XDExWidget {
public:
    explicit XDExWidgetChangeDatabase(const Options&);
};
