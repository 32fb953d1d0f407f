#pragma once

#include "app/routes/cloud.h"
#include "display/overlays/FramedOverlay.h"

// One page to read, and perhaps to agree to.
class OverlayHTMLView final : public FramedOverlay<route::OverlayHTMLView> {
public:
    void open(const Route&) override;
    void willHide() override { busy_.reset(); }

private:
    void addHeader(const Route&);
    void addButtons(const Route&);
    void fetch(const std::string& securePath);
    void load(const std::string& url);
    void show(const std::string& fileName, const std::string& html);
    void submit();
    void wentBack() override;

    std::function<void()> callback_, dismissCallback_;
    Hold busy_;  // until the page is there, or the archer has left
    double pageHeight_ = 0;
};
