#pragma once

#include "app/routes/social.h"
#include "base/json.h"
#include "display/overlays/FramedOverlay.h"

class TextEntry;

// Finds someone by e-mail address, shows who it is, and asks to be related.
class OverlayCloudFindUser final : public FramedOverlay<route::OverlayCloudFindUser> {
public:
    void open(const Route&) override;
    void didShow() override;

private:
    void search();
    void confirmFound(const Json& user);
    void request(const Json& user);
    void wentBack() override {}

    std::optional<Route> route_;
    Ptr<TextEntry> email_;
};
