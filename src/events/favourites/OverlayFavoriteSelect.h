#pragma once

#include "app/routes/events.h"
#include "display/overlays/FramedOverlay.h"
#include "events/favourites/XDPickerItemFavorite.h"

class AddRow;

class XDPicker;

// An archer's favourites, for one to be chosen.
class OverlayFavoriteSelect final : public FramedOverlay<route::OverlayFavoriteSelect> {
public:
    void open(const Route&) override;

private:
    double addHead();  // gives the place where the list begins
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
