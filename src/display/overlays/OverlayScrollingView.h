#pragma once

#include "app/routes/display.h"
#include "display/overlays/FramedOverlay.h"

// A header, and under it one component that scrolls.
class OverlayScrollingView final : public FramedOverlay<route::OverlayScrollingView> {
public:
    void open(const Route&) override;

private:
    void addHeader();
    void confirm();
    void wentBack() override;

    std::optional<Route> route_;
};
