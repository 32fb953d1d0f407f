#pragma once

#include "app/routes/events.h"
#include "display/overlays/FramedOverlay.h"
#include "events/favourites/XDPickerItemFavorite.h"

class AddRow;

class XDPicker;

// Lists an archer's favourite rounds, to choose one.
class OverlayFavoriteSelect final : public FramedOverlay<route::OverlayFavoriteSelect> {
public:
    void open(const Route&) override;

private:
    double addHead();  // returns where the list begins
    void addList(double top);
    void create();
    void submit();
    void erase(XDPickerItemFavorite&);
    void wentBack() override {}

    std::optional<Route> route_;
    Ptr<XDSceneHeader> header_;
    Ptr<AddRow> newFavorite_;
    Ptr<XDPicker> picker_;
};
