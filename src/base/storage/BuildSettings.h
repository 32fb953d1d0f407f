#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Present.h"

// The addresses and keys of this build, read from "buildSettings.json" among the resources. The repository
// holds placeholders; a release names its own file in the CMake variable BUILD_SETTINGS.
//
// An address whose host ends in ".invalid" is not set, and is empty here. Nothing is sent to it or opened; a
// mail still opens, without a recipient. Nor is `cloudURL` set if it leaves this computer without encryption.
struct BuildSettings : Present<BuildSettings> {
    // The keys of the file `services` are laid over them. Throws when one is missing or unknown.
    explicit BuildSettings(const std::string& services = {});

    std::string gExceptionEmailAddress, gSupportEmailAddress, helpDeskURL, pellwrightWebsiteLink;
    std::string itunesID, androidID, rateItLinkApple, rateItLinkAndroid;
    std::string cloudURL, appIconURL, animalsZipURL, videoHost;
    std::string trustedCertificate;  // as PEM text, beside those that the system trusts; "": none
    std::string facebookAppId, twitterCustomerKey, twitterCustomerSecret;
    std::string twitterAccount;  // "@archer"

    // Of the service for backups: its login page, what it knows of files, and the files themselves.
    std::string fileHostingWebURL, fileHostingApiURL, fileHostingContentURL;
    std::string fileHostingKey, fileHostingSecret;

    // Who and what this build presents. An empty list shows nowhere.
    struct Words {  // in the file either one text for all languages, or {"en": …, "es": …, "fr": …}
        std::map<std::string, std::string> inLanguage;
        std::string shown() const;  // in the language of this run, else in English
    };
    struct Sponsor {
        std::string name;
        std::string logo;                    // a picture of 128 by 64 in the resource folder "sponsor", or ""
        std::vector<std::string> addresses;  // of web pages, two at most
        Words description;
    };
    struct Video {
        std::string id;  // the video's identifier on `videoHost`
        Words title, description;
        std::string length;  // "9:01"
    };
    struct Translator {
        std::string name, language;  // "es"
    };
    std::vector<Sponsor> sponsors;  // the first has the fixed place on the menu
    std::vector<Video> videos;
    std::vector<Translator> translators;
};

inline const BuildSettings& buildSettings() {
    return BuildSettings::get();
}
