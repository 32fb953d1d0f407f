#pragma once

#include "app/routes/rounds.h"
#include "display/overlays/FramedOverlay.h"

class XDisplaySummaryRound;

// One round of a report, under its name and date. If it came from the cloud service, it can be fetched again.
class OverlayRoundSummary final : public FramedOverlay<route::OverlayRoundSummary> {
public:
    void open(const Route&) override;

private:
    void addHeader(const Uuid& archer);
    void addRefreshButton(const Route&);
    void showRound(const Uuid& archer, const Ptr<XLogicRound>&);
    void addLine(const std::string& text, double y, const char* font, double fontSize);
    void wentBack() override {}

    Ptr<XDisplaySummaryRound> body_;
};
