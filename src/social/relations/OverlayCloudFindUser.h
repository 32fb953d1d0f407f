#pragma once

#include "app/routes/social.h"
#include "base/json.h"
#include "display/overlays/FramedOverlay.h"

class TextEntry;

// Finds a person by e-mail address, and asks them to become a friend, coach or archer of the user.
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
