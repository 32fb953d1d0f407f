/*
 * Checks which recording is played for a sound's name, how loud, and on how many channels. The
 * device starts with the player as its program and writes each sound to a log. The tests change
 * the shared settings, ask for a sound, and read what was added to the log since they last looked.
 */
#include "app/XLogicSound.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "data/settings/sharedSettings.h"
#include "platform/test/Device.h"

using testing::ElementsAre, testing::IsEmpty, testing::Test;
using enum SoundStyle;

namespace {

struct Playing : Test {
    Playing() {
        test::program([](const StartOptions&) { return std::make_shared<XLogicSound>(); });
        device.emplace();
        device->start();
    }

    // Since the last question: "click 66%".
    std::vector<std::string> heard() {
        std::vector<std::string> all;
        for (const Json& entry : device->log())
            if (entry["kind"] == "sound")
                all.push_back(entry["name"].get<std::string>() + ' ' +
                              std::to_string(std::lround(entry["volume"].get<double>() * 100)) + '%');
        // The log keeps growing, so told remembers how many sounds were already handed out. After
        // two have been read, a third comes back alone, as the list starts at index 2.
        return {all.begin() + std::exchange(told, std::ssize(all)), all.end()};
    }

    std::optional<test::Device> device;
    std::ptrdiff_t told = 0;
};

}  // namespace

// Full and Simple choose between recordings of one name, and "click" serves where Simple has none
// of its own. A name that already ends in Full is played as it is in either style. newItemFull is
// softened, from 50 to 10, but the click in its place is not. Silence means no log entry at all,
// not one at 0%.
TEST_F(Playing, FollowTheArchersStyleAndVolume) {
    struct Case {
        SoundStyle style;
        int volume;
        SoundName name;
        std::vector<std::string> heard;
    };
    // clang-format off
    const Case cases[] = {
        {Full,   66,  "backButton",     {"backButtonFull 66%"}},
        {Simple, 66,  "backButton",     {"click 66%"}},
        {Simple, 66,  "backButtonFull", {"backButtonFull 66%"}},
        {Full,   100, "arrowRelease",   {"arrowReleaseFull 100%"}},
        {Simple, 1,   "arrowRelease",   {"arrowReleaseSimple 1%"}},
        {Full,   66,  "badMove",        {"badMove 66%"}},
        {Full,   50,  "newItem",        {"newItemFull 10%"}},
        {Simple, 50,  "newItem",        {"click 50%"}},
        {Full,   66,  "windowShrink",   {"openOverlaySceneFull 66%"}},
        {Silent, 66,  "badMove",        {}},
        {Full,   0,   "badMove",        {}},
    };
    // clang-format on
    for (const Case& c : cases) {
        sharedSettings::effectMode.set(c.style);
        sharedSettings::effectsVolume.set(c.volume);
        // The settings are changed while the player exists, so it has to follow them without a
        // restart.
        sounds().playSound(c.name);
        EXPECT_EQ(heard(), c.heard) << std::string_view(c.name);
    }
}

TEST_F(Playing, SignalsComeInStepAndInFullEvenWhenEffectsAreOff) {
    sharedSettings::effectMode.set(Silent);
    sharedSettings::effectsVolume.set(0);
    sounds().playSoundTimes({.sequence = {"timeOver", "timeOver", "clearChime"}, .delay = 300});
    // The first signal comes at once and the others 300 apart: still nothing after 299, and the
    // next one after one more.
    EXPECT_THAT(heard(), ElementsAre("timeOver 100%"));
    for (const char* next : {"timeOver 100%", "clearChime 100%"}) {
        device->advance(299);
        EXPECT_THAT(heard(), IsEmpty());
        device->advance(1);
        EXPECT_THAT(heard(), ElementsAre(next));
    }
    device->advance(1000);
    EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(Playing, ALoopHoldsItsChannelUntilItIsStopped) {
    std::optional<int> last;
    // Sixteen loops take every channel, and last keeps the one given to the sixteenth.
    for (int channel = 0; channel < 16; ++channel) last = sounds().forcePlaySound("timeWarning", true);
    // An empty channel stops nothing, so the click still finds no room until a real channel is
    // freed.
    sounds().stopSound({});
    EXPECT_FALSE(sounds().forcePlaySound("click"));
    sounds().stopSound(last);
    EXPECT_TRUE(sounds().forcePlaySound("click"));
}
