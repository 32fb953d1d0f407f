#include "app/gamePreferences.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "support/PlainRun.h"

namespace {

// The record as the next start finds it.
Json savedAfter(const char* before, const std::function<void()>& change) {
    const auto folder = std::make_shared<TemporaryFolder>();
    {
        PlainRun run({}, folder);
        settings().set("gamePreferences", Json::parse(before));
        settings().save();
        change();
    }
    PlainRun next({}, folder);
    return settings().get("gamePreferences");
}

}  // namespace

TEST(GamePreferences, DefaultsFillOnlyWhatIsMissing) {
    const std::pair<const char*, const char*> cases[] = {
        {"null", R"({"effectMode": "simple", "effectsVolume": 66})"},
        {"[1]", R"({"effectMode": "simple", "effectsVolume": 66})"},
        {R"({"effectsVolume": 0})", R"({"effectMode": "simple", "effectsVolume": 0})"},
        {R"({"effectMode": "loud"})", R"({"effectMode": "loud", "effectsVolume": 66})"},
    };
    for (const auto& [before, after] : cases)
        EXPECT_EQ(savedAfter(before, gamePreferences::storeMissingDefaults), Json::parse(after)) << before;
}

TEST(GamePreferences, AChangeIsSavedAndKeepsTheOtherMembers) {
    const Json saved = savedAfter(R"({"measurementUnits": "METRIC"})", [] {
        gamePreferences::setEffectMode(SoundStyle::Silent);
        gamePreferences::setEffectsVolume(20);
    });
    EXPECT_EQ(saved, Json({{"measurementUnits", "METRIC"}, {"effectMode", "silent"}, {"effectsVolume", 20}}));
}

TEST(GamePreferences, OddValuesAreReadAsUsableOnes) {
    struct Case {
        const char* stored;
        SoundStyle style;
        int volume;
    };
    PlainRun run;
    for (const Case& c : {Case{R"({"effectMode": "loud", "effectsVolume": "11"})", SoundStyle::Simple, 66},
                          Case{R"({"effectMode": 1, "effectsVolume": 1e30})", SoundStyle::Simple, 100},
                          Case{R"({"effectMode": "full", "effectsVolume": 40.6})", SoundStyle::Full, 41}}) {
        settings().set("gamePreferences", Json::parse(c.stored));
        EXPECT_EQ(gamePreferences::effectMode(), c.style) << c.stored;
        EXPECT_EQ(gamePreferences::effectsVolume(), c.volume) << c.stored;
    }
}
