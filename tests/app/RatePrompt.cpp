/*
 * Checks when the app asks to be rated and what each answer leads to. The fixture starts a device
 * with all services and sends event-created signals until an alert comes up. Tests that restart
 * use the same folder for two devices, one after the other, so the count and the rated version
 * have to survive in storage.
 */
#include "app/RatePrompt.h"

#include <gmock/gmock.h>

#include "Shown.h"
#include "base/edition.h"
#include "base/storage/Store.h"
#include "data/signals.h"
#include "support/TemporaryFolder.h"

namespace {

struct Rated : Shown {
    // The comma sets the services before the options are handed to the base, so a test need only
    // name what it cares about.
    explicit Rated(StartOptions options) : Shown((options.services = allServices, options)) {}

    // How many it takes until the prompt comes; none: it does not.
    std::optional<int> createEvents(int most = 20) {
        for (int count = 1; count <= most; ++count) {
            eventCreated();
            if (alert()) return count;
        }
        return {};
    }
    RatePrompt prompt;
};

}  // namespace

TEST(RatePrompt, ComesWithEverySixthEventAlsoOverRestarts) {
    const TemporaryFolder folder;
    // This device is a temporary and is gone by the end of the statement. Its four events plus two
    // on the next make six, and after "Not yet" the count begins again at zero.
    EXPECT_FALSE(Rated({.folder = folder.path}).createEvents(4));
    Rated device({.folder = folder.path});
    ASSERT_EQ(device.createEvents(), 2);
    EXPECT_THAT(device.alert()->buttons, testing::ElementsAre("Yes", "Not yet", "Never"));
    EXPECT_THAT(device.alert()->text, testing::Not(testing::HasSubstr(std::string(gAppName()))));
    device.answer("Not yet");
    EXPECT_EQ(device.createEvents(), 6);
}

TEST(RatePrompt, YesOpensTheStoreOfThePhoneAndNeverOpensNone) {
    struct Case {
        std::string kind, button;
        std::string BuildSettings::*page;
    };
    for (const Case& c :
         {Case{"ios", "Yes", &BuildSettings::rateItLinkApple},
          Case{"android", "Yes", &BuildSettings::rateItLinkAndroid}, Case{"ios", "Never", nullptr}}) {
        SCOPED_TRACE(c.kind + ' ' + c.button);
        Rated device({.kind = c.kind});
        device.createEvents();
        device.answer(c.button);
        const std::vector<Json> opened = device.logged("address");
        // A case without a page expects that nothing is opened. Both answers end the asking, so
        // twenty more events bring no prompt.
        ASSERT_EQ(opened.size(), c.page ? 1u : 0u);
        if (c.page) {
            EXPECT_EQ(opened[0]["address"], buildSettings().*c.page);
        }
        EXPECT_FALSE(device.createEvents());
    }
}

TEST(RatePrompt, DoesNotAskWithoutAStore) {
    const Shown device;
    const RatePrompt prompt;
    // Twenty events would be enough for three prompts.
    for (int count = 0; count < 20; ++count) eventCreated();
    EXPECT_FALSE(device.alert());
}

TEST(RatePrompt, OnlyANewerVersionAsksAgain) {
    struct Case {
        Json versionRated, storedAfter;
        bool asksAgain;
    };
    // Only a lower number asks again, and it is replaced by the running version. A missing value
    // is filled in without asking, while 2 and the text "old" stay as they are.
    for (const Case& c : {Case{1.7, appVersion, true}, Case{appVersion, appVersion, false}, Case{2, 2, false},
                          Case{nullptr, appVersion, false}, Case{"old", "old", false}}) {
        SCOPED_TRACE(c.versionRated.dump());
        const TemporaryFolder folder;
        {
            // The block ends this device before the next one opens the folder. "Never" is answered
            // first, so a later prompt can come only from the version.
            Rated before({.folder = folder.path});
            before.createEvents();
            before.answer("Never");
            settings().set("versionRated", c.versionRated);
            settings().save();
        }
        Rated device({.folder = folder.path});
        EXPECT_EQ(settings().get("versionRated"), c.storedAfter);
        EXPECT_EQ(device.createEvents().has_value(), c.asksAgain);
    }
}
