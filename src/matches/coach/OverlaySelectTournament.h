#pragma once

#include "display/overlays/FramedOverlay.h"

class XDPicker;
class XDPickerItem;
class XLogicTournament;

namespace route {

struct OverlaySelectTournament {
    static constexpr std::string_view name = "overlaySelectTournament";
    // Called without one if the coach goes back.
    Required<std::function<void(const std::optional<Uuid>& tournament)>> callback;
    std::function<void(const Uuid& tournament)> onDeleteCallback{};
};

}  // namespace route

// Lists the events at which a coach scores archers, to choose one. They are also created, changed and deleted
// here.
class OverlaySelectTournament final : public FramedOverlay<route::OverlaySelectTournament> {
public:
    void open(const Route&) override;

private:
    Ptr<XDPickerItem> cardOf(const XLogicTournament&);
    void create();
    void submit();
    void askToDelete(XDPickerItem&, const Uuid&);
    void wentBack() override { route_->callback(std::nullopt); }

    std::optional<Route> route_;
    Ptr<XDSceneHeader> header_;
    Ptr<XDPicker> picker_;
};
