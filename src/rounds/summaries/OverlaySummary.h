#pragma once

#include <variant>

#include "display/overlays/FramedOverlay.h"

namespace route {
struct OverlaySummary {
    static constexpr std::string_view name = "overlaySummary";
    Required<Uuid> archer;
    Required<std::variant<Ptr<XLogicRound>, Ptr<XLogicSet>>> of;
};
}  // namespace route

// The summary of a round or of an end-set, shown over the browser.
class OverlaySummary final : public FramedOverlay<route::OverlaySummary> {
public:
    void open(const Route&) override;

private:
    void wentBack() override {}
};
