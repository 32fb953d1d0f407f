#include "base/storage/BuildSettings.h"

#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/json.h"
#include "base/storage/files.h"

BuildSettings::BuildSettings() {
    const File file{"buildSettings.json"};
    const Json values = Json::parse(utilsFile::readFile(file).value_or(""), nullptr, false);
    const auto read = [&](const std::string& name) {
        const auto value = member<std::string>(values, name);
        if (!value) throw Error("The build setting " + name + " is missing in " + file.path);
        return *value;
    };
    gExceptionEmailAddress = read("gExceptionEmailAddress");
    gSupportEmailAddress = read("gSupportEmailAddress");
    pellwrightWebsiteLink = read("pellwrightWebsiteLink");
    itunesID = read("itunesID");
    androidID = read("androidID");
    rateItLinkApple = read("rateItLinkApple");
    rateItLinkAndroid = read("rateItLinkAndroid");
    cloudURL = read("cloudURL");
    appIconURL = read("appIconURL");
    animalsZipURL = read("animalsZipURL");
    videoHost = read("videoHost");
    facebookAppId = read("facebookAppId");
    twitterCustomerKey = read("twitterCustomerKey");
    twitterCustomerSecret = read("twitterCustomerSecret");
    fileHostingKey = read("fileHostingKey");
    fileHostingSecret = read("fileHostingSecret");
}
