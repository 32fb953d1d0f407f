#pragma once

#include "menu/experiments/XDExWidget.h"

class XLogicFace;

// The outer rings of the 40 cm face, drawn as circles.
class XDExWidgetTargetFace final : public XDExWidget {
public:
    explicit XDExWidgetTargetFace(const Options&);

private:
    void render(const XLogicFace&, double diameter);
};
