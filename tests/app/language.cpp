#include "app/language.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "data/settings/appLocalPersistence.h"
#include "support/PlainRun.h"

TEST(Language, IsTheArchersThenThePhonesThenEnglish) {
    struct Case {
        Json choice;
        std::string ui, locale, expected;
    };
    const Case cases[] = {
        {"fr", "es", "es", "fr"},    {"en", "es", "es", "en"},    {"DEFAULT", "es", "fr", "es"},
        {nullptr, "es", "fr", "es"}, {nullptr, "de", "fr", "fr"}, {nullptr, "", "es", "es"},
        {nullptr, "de", "de", "en"}, {nullptr, "", "", "en"},     {"zh", "zh", "fr", "fr"},
    };
    for (const Case& c : cases) {
        PlainRun run;
        run.machine->facts = {.uiLanguage = c.ui, .localeLanguage = c.locale};
        appLocalPersistence::setGlobalPreferenceValue("languageType", c.choice);
        EXPECT_EQ(languageOfChoice(), c.expected) << c.choice << ' ' << c.ui << ' ' << c.locale;
    }
}
