#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace route {

// Shows a page: the first that is given of the text, the address and the path.
struct OverlayHTMLView {
    static constexpr std::string_view name = "overlayHTMLView";
    std::string title{}, titleImage{};  // the image in place of the title
    std::string tlatorKey{};            // of a text that is HTML
    std::string url{};                  // http or https
    std::string securePath{};           // of a page that the cloud service makes for this account
    bool hideSubmitButton = false;
    std::function<void()> callback{}, dismissCallback{};  // called after it has closed
    // Each adds its button, which does this and nothing else.
    std::function<void()> approveCallback{}, declineCallback{}, okCallback{};
};

struct OverlayCloudAccount {
    static constexpr std::string_view name = "overlayCloudAccount";
    // Called when the device has joined the account, and again when all is synchronised.
    std::function<void()> successCallback{};
};

}  // namespace route
