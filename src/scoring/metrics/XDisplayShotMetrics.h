#pragma once

#include "display/XDisplayItem.h"

class XLogicShot;

// A small box with the measurements of a shot.
class XDisplayShotMetrics final : public XDisplayItem {
public:
    XDisplayShotMetrics(const XLogicShot&, double maxWidth);

    ui::Size measure() const override { return size_; }

private:
    ui::Size size_;
};
