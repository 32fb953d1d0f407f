#pragma once

#include <string>

#include "base/Present.h"

// The addresses and keys of this build, read from "buildSettings.json" among the resources. The repository
// holds placeholders; a release names its own file in the CMake variable BUILD_SETTINGS.
//
// An address whose host ends in ".invalid" is not set, and is empty here. Nothing is sent to it or opened; a
// mail still opens, without a recipient.
struct BuildSettings : Present<BuildSettings> {
    // The keys of the file `services` are laid over them. Throws when one is missing or unknown.
    explicit BuildSettings(const std::string& services = {});

    std::string gExceptionEmailAddress, gSupportEmailAddress, pellwrightWebsiteLink;
    std::string itunesID, androidID, rateItLinkApple, rateItLinkAndroid;
    std::string cloudURL, appIconURL, animalsZipURL, videoHost;
    std::string facebookAppId, twitterCustomerKey, twitterCustomerSecret, fileHostingKey, fileHostingSecret;
};

inline const BuildSettings& buildSettings() {
    return BuildSettings::get();
}
