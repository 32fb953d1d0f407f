#include "base/storage/BuildSettings.h"

#include <cctype>
#include <fstream>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/json.h"
#include "base/storage/files.h"

namespace {

// Of "https://me@host:80/path", of "me@host", or of "host".
std::string hostOf(std::string address) {
    if (const std::size_t scheme = address.find("://"); scheme != address.npos) address.erase(0, scheme + 3);
    address = address.substr(0, address.find_first_of("/?#"));
    if (const std::size_t user = address.rfind('@'); user != address.npos) address.erase(0, user + 1);
    address = address.substr(0, address.find(':'));
    if (address.ends_with('.')) address.pop_back();
    for (char& letter : address) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    return address;
}

void layOver(Json& values, const std::string& services) {
    const Json given = Json::parse(std::ifstream(services), nullptr, false);
    if (!given.is_object()) throw Error("No build settings can be read from " + services);
    for (const auto& [name, value] : given.items()) {
        if (!values.contains(name)) throw Error("There is no build setting " + name + ", as in " + services);
        values[name] = value;
    }
}

}  // namespace

BuildSettings::BuildSettings(const std::string& services) {
    const File file{"buildSettings.json"};
    Json values = Json::parse(utilsFile::readFile(file).value_or(""), nullptr, false);
    if (!services.empty()) layOver(values, services);
    const auto read = [&](const std::string& name) {
        const auto value = member<std::string>(values, name);
        if (!value) throw Error("The build setting " + name + " is missing in " + file.path);
        return *value;
    };
    const auto address = [&](const std::string& name) {
        const std::string value = read(name);
        return hostOf(value).ends_with(".invalid") ? "" : value;
    };
    gExceptionEmailAddress = address("gExceptionEmailAddress");
    gSupportEmailAddress = address("gSupportEmailAddress");
    pellwrightWebsiteLink = address("pellwrightWebsiteLink");
    itunesID = read("itunesID");
    androidID = read("androidID");
    rateItLinkApple = address("rateItLinkApple");
    rateItLinkAndroid = address("rateItLinkAndroid");
    cloudURL = address("cloudURL");
    appIconURL = address("appIconURL");
    animalsZipURL = address("animalsZipURL");
    videoHost = address("videoHost");
    facebookAppId = read("facebookAppId");
    twitterCustomerKey = read("twitterCustomerKey");
    twitterCustomerSecret = read("twitterCustomerSecret");
    fileHostingKey = read("fileHostingKey");
    fileHostingSecret = read("fileHostingSecret");
}
