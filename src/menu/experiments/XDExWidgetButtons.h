#pragma once

#include "menu/experiments/XDExWidget.h"

// Every button of the catalogue, once.
class XDExWidgetButtons final : public XDExWidget {
public:
    explicit XDExWidgetButtons(const Options&);

private:
    void buttonTest();
};
