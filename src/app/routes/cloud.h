#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace route {

// Its page is the first that is given.
struct OverlayHTMLView {
    static constexpr std::string_view name = "overlayHTMLView";
    std::string title{}, titleImage{};  // the image in place of the title
    std::string tlatorKey{};            // of a text that is HTML
    std::string url{};                  // http or https
    std::string securePath{};           // of a page that the cloud service makes for this account
    bool hideSubmitButton = false;
    std::function<void()> callback{}, dismissCallback{};  // after it has closed
    // Each adds its button, which does this and nothing else.
    std::function<void()> approveCallback{}, declineCallback{}, okCallback{};
};

struct OverlayCloudAccount {
    static constexpr std::string_view name = "overlayCloudAccount";
    // The device belongs to the account now; again once all is synchronised.
    std::function<void()> successCallback{};
};

}  // namespace route
