#pragma once

#include "app/routes/rounds.h"
#include "display/overlays/FramedOverlay.h"

// One round of a report, under its name and date.
class OverlayRoundSummary final : public FramedOverlay<route::OverlayRoundSummary> {
public:
    void open(const Route&) override;

private:
    void addHeader(const Uuid& archer);
    void addLine(const std::string& text, double y, const char* font, double fontSize);
    void wentBack() override {}
};
