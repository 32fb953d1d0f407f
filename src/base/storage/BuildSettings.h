#pragma once

#include <string>

#include "base/Present.h"

// The addresses and keys of this build, read from "buildSettings.json" among the resources. The repository
// holds placeholders; a release names its own file in the CMake variable BUILD_SETTINGS.
struct BuildSettings : Present<BuildSettings> {
    BuildSettings();  // throws when one is missing

    std::string gExceptionEmailAddress, gSupportEmailAddress, pellwrightWebsiteLink;
    std::string itunesID, androidID, rateItLinkApple, rateItLinkAndroid;
    std::string cloudURL, appIconURL, animalsZipURL, videoHost;
    std::string facebookAppId, twitterCustomerKey, twitterCustomerSecret, fileHostingKey, fileHostingSecret;
};

inline const BuildSettings& buildSettings() {
    return BuildSettings::get();
}
