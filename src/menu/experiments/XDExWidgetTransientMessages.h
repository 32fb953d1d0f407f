/*
 * Offers two launch points, each of which shows a transient message.
 */
#pragma once

#include "menu/experiments/XDExWidget.h"

class XDExWidgetTransientMessages final : public XDExWidget {
public:
    explicit XDExWidgetTransientMessages(const Options&);
};
