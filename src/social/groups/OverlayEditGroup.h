/*
 * Declares a form whose grids write into optional members that the badge and the checks then read.
 */
#pragma once

#include "app/routes/social.h"
#include "display/overlays/FramedOverlay.h"

class TextEntry;

// Creates a group of archers, or changes its name and badge.
class OverlayEditGroup final : public FramedOverlay<route::OverlayEditGroup> {
public:
    void open(const Route&) override;
    bool handleBackKeyReleased() override;

private:
    void addHeader();
    template <class E>
    void addChoices(const char* titleKey, double x, std::optional<E>& chosen);
    void showBadge();
    bool isFilledIn() const;
    void submit();
    void wentBack() override;

    // Set at the start of open() and read without a test elsewhere, so open() must come first.
    std::optional<Route> route_;
    Ptr<TextEntry> name_;
    std::optional<XEnumGroupIconType> shape_;
    std::optional<XEnumGroupIconColor> color_;
    ui::NodeRef badge_;
};
