#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Present.h"

// The addresses and keys of this build, read from "buildSettings.json" among the resources. The repository
// holds placeholders; a release names its own file in the CMake variable BUILD_SETTINGS.
//
// An address is empty here, and nothing is sent to it, if its host ends in ".invalid" or if it would get
// passwords without encryption. A mail to an empty address still opens, without a recipient.
struct BuildSettings : Present<BuildSettings> {
    // Values in the file `services` replace those of the resources. Throws when one is missing or unknown.
    explicit BuildSettings(const std::string& services = {});

    std::string gExceptionEmailAddress, gSupportEmailAddress, helpDeskURL, pellwrightWebsiteLink;
    std::string itunesID, androidID, rateItLinkApple, rateItLinkAndroid;
    std::string cloudURL, appIconURL, animalsZipURL, videoHost;
    std::string trustedCertificate;  // PEM text, trusted in addition to those of the system; "": none
    std::string facebookAppId, twitterCustomerKey, twitterCustomerSecret;
    std::string twitterAccount;  // "@archer"

    // The service for backups: its login page, its requests about files, and the files themselves.
    std::string fileHostingWebURL, fileHostingApiURL, fileHostingContentURL;
    std::string fileHostingKey, fileHostingSecret;

    // Who and what the pages about the app show. An empty list is not shown.
    struct Words {  // in the file one text for all languages, or {"en": …, "es": …, "fr": …}
        std::map<std::string, std::string> inLanguage;
        std::string shown() const;  // in the archer's language, else in English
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
