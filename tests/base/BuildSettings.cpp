#include "base/storage/BuildSettings.h"

#include <gmock/gmock.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "base/json.h"
#include "base/text/UtilsTranslation.h"
#include "support/PlainRun.h"

namespace {

struct Services : testing::Test, PlainRun {
    std::string fileWith(const std::string& text) {
        const std::string file = folder->path / "services.json";
        std::ofstream(file) << text;
        return file;
    }
};

TEST_F(Services, AnAddressIsNotSetWhenItsHostEndsInInvalid) {
    const std::pair<std::string, bool> cases[] = {{"https://cloud.example.invalid:8443/", false},
                                                  {"http://me:secret@A.INVALID./x", false},
                                                  {"https://a.invalid?to=me@localhost", false},
                                                  {"https://a.invalid.localhost/", true},
                                                  {"http://127.0.0.1:80/a.invalid", true},
                                                  {"support@example.invalid", false},
                                                  {"video.example.invalid", false},
                                                  {"first.invalid@mail.localhost", true}};
    for (const auto& [address, isSet] : cases)
        EXPECT_EQ(BuildSettings(fileWith(Json{{"helpDeskURL", address}}.dump())).helpDeskURL,
                  isSet ? address : "");
}

TEST_F(Services, TheCloudIsReachedWithoutEncryptionOnlyOnThisComputer) {
    const std::pair<const char*, bool> cases[] = {{"https://cloud.example:8443/", true},
                                                  {"http://127.0.0.1:8080/", true},
                                                  {"http://[::1]:80/", true},
                                                  {"http://localhost/", true},
                                                  {"http://cloud.example/", false},
                                                  {"http://127.example/", false},
                                                  {"http://localhost@10.0.0.1/", false},
                                                  {"ftp://localhost/", false}};
    for (const auto& [address, isSet] : cases)
        EXPECT_EQ(BuildSettings(fileWith(Json{{"cloudURL", address}}.dump())).cloudURL, isSet ? address : "");
}

TEST_F(Services, LeaveTheOtherSettingsAndTakeNoMisspeltOne) {
    const std::string plain = BuildSettings().itunesID;
    EXPECT_EQ(BuildSettings(fileWith(R"({"videoHost": "localhost"})")).itunesID, plain);
    for (const char* wrong : {R"({"cloudUrl": "http://localhost/"})", R"({"cloudURL": 3})", "[]", "{"})
        EXPECT_THROW(BuildSettings(fileWith(wrong)), Error) << wrong;
}

TEST_F(Services, NameSponsorsWithThePagesThatAreSet) {
    const UtilsTranslation spanish("es");
    const BuildSettings build(fileWith(R"({"sponsors": [
        {"name": "A", "logo": "", "addresses": ["https://a.invalid/", "https://a.localhost/"],
         "description": {"en": "Bows", "es": "Arcos"}},
        {"name": "B", "logo": "b.png", "addresses": [], "description": "Strings"}]})"));
    EXPECT_EQ(build.sponsors.at(0).addresses, std::vector<std::string>{"https://a.localhost/"});
    EXPECT_EQ(build.sponsors.at(0).description.shown(), "Arcos");
    EXPECT_EQ(build.sponsors.at(1).description.shown(), "Strings");
    for (const char* wrong :
         {R"({"sponsors": {}})", R"({"videos": [{"id": "a"}]})", R"({"translators": ["A"]})"})
        EXPECT_THROW(BuildSettings(fileWith(wrong)), Error) << wrong;
}

}  // namespace
