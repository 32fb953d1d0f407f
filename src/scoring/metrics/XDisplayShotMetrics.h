#pragma once

#include "display/XDisplayItem.h"

class XLogicShot;

// What was measured of a shot, in a small box.
class XDisplayShotMetrics final : public XDisplayItem {
public:
    XDisplayShotMetrics(const XLogicShot&, double maxWidth);

    ui::Size measure() const override { return size_; }

private:
    ui::Size size_;
};
