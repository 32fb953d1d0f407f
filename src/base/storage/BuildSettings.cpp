/*
 * Fills the settings of the build in one pass. The constructor parses the resource file, lays the
 * values of `services` over it if that is given, and then reads each field by name. Small readers
 * decide what becomes of a value: `read` takes it as it is, `address` empties placeholders,
 * `safeAddress` also empties what would travel unencrypted to another computer, and `list` builds
 * the entries. An error ends the construction, so no half-filled object remains.
 */
#include "base/storage/BuildSettings.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/json.h"
#include "base/storage/files.h"
#include "base/text/letters.h"
#include "base/tr.h"

namespace {

// The host of "https://me@host:80/path", of "me@host" or of "host".
std::string hostOf(std::string address) {
    if (const std::size_t scheme = address.find("://"); scheme != address.npos) address.erase(0, scheme + 3);
    address = address.substr(0, address.find_first_of("/?#"));
    if (const std::size_t user = address.rfind('@'); user != address.npos) address.erase(0, user + 1);
    // An address in brackets has colons of its own, so it is cut after the bracket: "[::1]:80"
    // gives "[::1]".
    address = address.substr(0, address.starts_with('[') ? address.find(']') + 1 : address.find(':'));
    // A host may be written with a dot at its end; without this step "x.invalid." would not count
    // as a placeholder.
    if (address.ends_with('.')) address.pop_back();
    for (char& letter : address) letter = letters::lower(letter);
    return address;
}

bool isPlaceholder(const std::string& address) {
    return hostOf(address).ends_with(".invalid");
}

bool isHere(const std::string& host) {
    // Digits and dots alone are required because a name such as "127.example.com" also starts with
    // "127." but can lead to another computer.
    const bool isNumber = host.find_first_not_of("0123456789.") == host.npos;
    return host == "localhost" || host.ends_with(".localhost") || host == "[::1]" ||
           (isNumber && host.starts_with("127."));
}

// Whether passwords may be sent to this address: only encrypted, or within this computer.
bool isSafe(const std::string& address) {
    return address.starts_with("https://") || (address.starts_with("http://") && isHere(hostOf(address)));
}

void layOver(Json& values, const std::string& services) {
    // With `false` the parser doesn't throw. A file that is absent or broken gives a value that is
    // no object, which the next line reports.
    const Json given = Json::parse(std::ifstream(services), nullptr, false);
    if (!given.is_object()) throw Error("No build settings can be read from " + services);
    for (const auto& [name, value] : given.items()) {
        // A misspelt name is reported here instead of leaving the resource's value in force
        // unnoticed.
        if (!values.contains(name)) throw Error("There is no build setting " + name + ", as in " + services);
        // Replaces the whole value: a list given here takes the place of the old one, with no
        // merging of entries.
        values[name] = value;
    }
}

// An entry of a list, whose members must all be there.
struct Entry {
    // Both references are borrowed, so an entry must not outlive the call that it is made for.
    const std::string& list;
    const Json& members;

    template <class T = std::string>
    T read(const std::string& name) const {
        const auto value = member<T>(members, name);
        if (!value) throw Error("An entry of the build setting " + list + " has no " + name);
        return *value;
    }
    BuildSettings::Words words(const std::string& name) const {
        // A single text is filed under "en", where `shown` looks last, so it serves every
        // language.
        if (const auto forAll = member<std::string>(members, name)) return {{{"en", *forAll}}};
        const Json each = read<Json>(name);
        BuildSettings::Words words;
        for (const auto& [language, text] : each.items())
            if (text.is_string()) words.inLanguage[language] = text;
        return words;
    }
};

BuildSettings::Sponsor sponsorOf(const Entry& entry) {
    BuildSettings::Sponsor sponsor{entry.read("name"), entry.read("logo"), {}, entry.words("description")};
    // Placeholders and values that are no strings are left out, so a sponsor may end up with no
    // address at all.
    for (const Json& address : entry.read<Json>("addresses"))
        if (address.is_string() && !isPlaceholder(address)) sponsor.addresses.push_back(address);
    return sponsor;
}

BuildSettings::Video videoOf(const Entry& entry) {
    return {entry.read("id"), entry.words("title"), entry.words("description"), entry.read("length")};
}

BuildSettings::Translator translatorOf(const Entry& entry) {
    return {entry.read("name"), entry.read("language")};
}

}  // namespace

std::string BuildSettings::Words::shown() const {
    // The archer's language is tried first. If English is absent too, the result is empty.
    for (const std::string& wanted : {language(), std::string("en")})
        if (const auto text = inLanguage.find(wanted); text != inLanguage.end()) return text->second;
    return {};
}

BuildSettings::BuildSettings(const std::string& services) {
    const File file{"buildSettings.json"};
    Json values = Json::parse(utilsFile::readFile(file).value_or(""), nullptr, false);
    // This has to come before the first read, because the readers below look into `values` when
    // they are called.
    if (!services.empty()) layOver(values, services);
    const auto read = [&](const std::string& name) {
        const auto value = member<std::string>(values, name);
        if (!value) throw Error("The build setting " + name + " is missing in " + file.path);
        return *value;
    };
    const auto address = [&](const std::string& name) {
        // A setting that is absent still throws; only a placeholder turns into an empty address.
        const std::string value = read(name);
        return isPlaceholder(value) ? "" : value;
    };
    const auto safeAddress = [&](const std::string& name) {
        const std::string value = address(name);
        return isSafe(value) ? value : "";
    };
    const auto list = [&](const std::string& name, auto made) {
        const auto entries = member<Json>(values, name);
        if (!entries || !entries->is_array()) throw Error("The build setting " + name + " is no list");
        // The call inside `decltype` is never run; it only yields the type of the elements.
        std::vector<decltype(made(Entry{name, *entries}))> all;
        // One entry that lacks a member throws and so fails the whole construction. An empty list
        // is accepted.
        for (const Json& entry : *entries) all.push_back(made(Entry{name, entry}));
        return all;
    };
    gExceptionEmailAddress = address("gExceptionEmailAddress");
    gSupportEmailAddress = address("gSupportEmailAddress");
    helpDeskURL = address("helpDeskURL");
    pellwrightWebsiteLink = address("pellwrightWebsiteLink");
    itunesID = read("itunesID");
    androidID = read("androidID");
    rateItLinkApple = address("rateItLinkApple");
    rateItLinkAndroid = address("rateItLinkAndroid");
    cloudURL = safeAddress("cloudURL");
    appIconURL = address("appIconURL");
    animalsZipURL = address("animalsZipURL");
    videoHost = address("videoHost");
    trustedCertificate = read("trustedCertificate");
    facebookAppId = read("facebookAppId");
    twitterAccount = address("twitterAccount");
    twitterCustomerKey = read("twitterCustomerKey");
    twitterCustomerSecret = read("twitterCustomerSecret");
    fileHostingWebURL = safeAddress("fileHostingWebURL");
    fileHostingApiURL = safeAddress("fileHostingApiURL");
    fileHostingContentURL = safeAddress("fileHostingContentURL");
    fileHostingKey = read("fileHostingKey");
    fileHostingSecret = read("fileHostingSecret");
    sponsors = list("sponsors", sponsorOf);
    videos = list("videos", videoOf);
    translators = list("translators", translatorOf);
}
