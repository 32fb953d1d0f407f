/*
 * Checks two settings that are kept as keys of one JSON record, "gamePreferences". savedAfter()
 * writes a starting record, applies a change and reads the record back in a second run on the same
 * folder, so the first two tests compare what was stored, not what was in memory. The last test
 * stays within one run and checks what the typed getters make of odd values.
 */
#include "data/settings/sharedSettings.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "support/PlainRun.h"

namespace {

// What the settings contain after a restart.
Json savedAfter(const char* before, const std::function<void()>& change) {
    const auto folder = std::make_shared<TemporaryFolder>();
    {
        // The inner block ends this run before the next one opens the same folder.
        PlainRun run({}, folder);
        settings().set("gamePreferences", Json::parse(before));
        settings().save();
        change();
    }
    PlainRun next({}, folder);
    return settings().get("gamePreferences");
}

}  // namespace

TEST(SharedSettings, AreStoredAtTheStartOnlyWhereNothingIs) {
    // Unset is judged key by key: a volume of 0 and the unknown mode "loud" both count as set and
    // stay, while null or an array gives way to a record of both defaults.
    const std::pair<const char*, const char*> cases[] = {
        {"null", R"({"effectMode": "simple", "effectsVolume": 66})"},
        {"[1]", R"({"effectMode": "simple", "effectsVolume": 66})"},
        {R"({"effectsVolume": 0})", R"({"effectMode": "simple", "effectsVolume": 0})"},
        {R"({"effectMode": "loud"})", R"({"effectMode": "loud", "effectsVolume": 66})"},
    };
    for (const auto& [before, after] : cases) {
        const Json saved = savedAfter(before, [] {
            sharedSettings::effectMode.setIfUnset();
            sharedSettings::effectsVolume.setIfUnset();
        });
        EXPECT_EQ(saved, Json::parse(after)) << before;
    }
}

TEST(SharedSettings, OfTheSoundsLeaveTheOthersOfTheirRecordAlone) {
    const Json saved = savedAfter(R"({"measurementUnits": "METRIC"})", [] {
        sharedSettings::effectMode.set(SoundStyle::Silent);
        sharedSettings::effectsVolume.set(20);
    });
    EXPECT_EQ(saved, Json({{"measurementUnits", "METRIC"}, {"effectMode", "silent"}, {"effectsVolume", 20}}));
}

TEST(SharedSettings, ReadOddValuesAsUsableOnes) {
    struct Case {
        const char* stored;
        SoundStyle style;
        double volume;
    };
    PlainRun run;
    // The text "11" is not taken as a number, so the volume falls back to 66, whereas 40.6 comes
    // back unrounded.
    for (const Case& c : {Case{R"({"effectMode": "loud", "effectsVolume": "11"})", SoundStyle::Simple, 66},
                          Case{R"({"effectMode": "full", "effectsVolume": 40.6})", SoundStyle::Full, 40.6}}) {
        settings().set("gamePreferences", Json::parse(c.stored));
        EXPECT_EQ(sharedSettings::effectMode.get(), c.style) << c.stored;
        EXPECT_EQ(sharedSettings::effectsVolume.get(), c.volume) << c.stored;
    }
}
