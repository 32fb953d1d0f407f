#pragma once

#include "app/routes/cloud.h"
#include "display/overlays/FramedOverlay.h"

// Shows a page to read, perhaps with buttons to agree or decline.
class OverlayHTMLView final : public FramedOverlay<route::OverlayHTMLView> {
public:
    void open(const Route&) override;
    void willHide() override { busy_.reset(); }

private:
    void addHeader(const Route&);
    void addButtons(const Route&);
    void fetch(const std::string& securePath);
    void fetchLater(const std::string& securePath);
    void load(const std::string& url);
    void show(const std::string& fileName, const std::string& html);
    void submit();
    void wentBack() override;

    std::function<void()> callback_, dismissCallback_;
    Hold busy_;  // until the page is there, or the archer has left
    double pageHeight_ = 0;
};
