#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/Scope.h"
#include "platform/Group.h"

namespace menu {

// Shows adverts in turn: a banner at the foot of the screen, or a full page that closes by itself. They show
// only while the switch `gShowAds` is on.
class XNetworkSponsorAds final {
public:
    struct Banner {
        std::string image, url;
        std::optional<double> width{};  // none: that of the others
    };
    struct Banners {
        ui::Size size;
        std::vector<Banner> list{};  // at least one
    };
    struct FullPage {
        std::string image;  // 320 by 480
        std::string url;
        ui::Color bgColor;
    };
    struct Options {
        Banners phone, tablet;
        std::vector<FullPage> fullPages{};
        std::function<void(const std::string&)> openUrlHandler{};  // none: outside the app
        double fullPageAutoHideDelay = 5000;
    };
    explicit XNetworkSponsorAds(Options);
    ~XNetworkSponsorAds();

    void showAds();  // the next banner, a moment later; likewise the page
    void hideAds();  // the page too
    void showFullPage();
    void hideFullPage();

    void suspendAds();  // until `resumeIfNecessary`, if there is a banner
    void resumeIfNecessary();

    bool areAdsShowing() const { return banner_ != nullptr; }
    double getBannerHeight() const { return banners_.size.h; }

private:
    void drawBanner();
    void drawFullPage();
    void openUrl(const std::string&);
    void openWhenGrown(ui::Node&, double from, const std::string& url);

    Options options_;
    const Banners& banners_;  // for this screen
    std::size_t nextBanner_, fullPage_;
    ui::NodeRef banner_, page_;
    bool isSuspended_ = false;
    Timer bannerDue_{}, pageDue_{}, autoHide_{};
    Scope scope_;
};

}  // namespace menu
