/*
 * Keeps the callback from its route until a category is chosen; going back runs no code here, so
 * the caller hears nothing.
 */
#pragma once

#include "app/routes/events.h"
#include "display/overlays/FramedOverlay.h"

// Asks whether to shoot target, field or 3D.
class OverlayCategorySelect final : public FramedOverlay<route::OverlayCategorySelect> {
public:
    OverlayCategorySelect();
    void open(const Route& route) override { chosen_ = route.chosen; }

private:
    void choose(XEnumCategoryType);
    void wentBack() override {}

    std::function<void(XEnumCategoryType)> chosen_;
};
