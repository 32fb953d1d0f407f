#pragma once

#include "display/overlays/FramedOverlay.h"
#include "rounds/choice/options/optionRules.h"

class XDScrollView;
class XDisplayRoundTypeOptions;

namespace route {
struct OverlayRoundTypeOptions {
    static constexpr std::string_view name = "overlayRoundTypeOptions";
    Required<Uuid> roundType;
    std::optional<RoundOptions> roundOptions{};  // to start from
    RoundOptionLimits roundOptionLimits{};
    Required<std::function<void(const std::optional<RoundOptions>&)>> callback;  // none: the archer went back
};
}  // namespace route

std::optional<RoundOptions> rememberedOptions(const Uuid& roundType);  // as last confirmed here

// Where the archer confirms or adjusts how a round is shot, before it is built.
class OverlayRoundTypeOptions final : public FramedOverlay<route::OverlayRoundTypeOptions> {
public:
    OverlayRoundTypeOptions();
    void open(const Route&) override;

private:
    void switchMode();
    void showPage(RoundOptions earlier);
    void submit();
    void wentBack() override;

    std::optional<Route> route_;
    bool isAdvanced_;
    Ptr<XDScrollView> area_;
    Ptr<XDisplayRoundTypeOptions> page_;
};
