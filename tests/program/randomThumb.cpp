#include "support/RandomThumb.h"

#include <gtest/gtest.h>

#include <fstream>
#include <iostream>

#include "base/text/numbers.h"
#include "support/Cloud.h"
#include "support/OldArcher.h"
#include "support/samples/matchInvitation.h"
#include "support/startSetUp.h"

namespace {

unsigned setting(const char* name, unsigned otherwise) {
    const char* value = std::getenv(name);
    return value ? unsigned(wholeIn(value).value()) : otherwise;
}

// What an archer's own devices and friends have made of the service.
void meetPeople(Cloud& cloud) {
    standIn::Phone zoe = friends::befriend(cloud, "zoe");
    friends::invite(zoe, "Friday");
    zoe.push("message", {{"uuid", standIn::rowId(1)},
                         {"ownerUUID", zoe.user},
                         {"fromUUID", zoe.user},
                         {"toUUID", friends::myself()},
                         {"messageType", "TO_USER"},
                         {"content", "Six o'clock at the range?"}});
    cloud.phone("kim").get("frindUserRequest/" + friends::myself());
    cloud.phone("hall", "COACH").get("frindUserRequest/" + friends::myself());
}

enum class SetUp { New, Connected, Old, Maker };  // a maker sees the experiments
std::string nameOf(SetUp setUp) {
    return std::array{"New", "Connected", "Old", "Maker"}[int(setUp)];
}

struct ARandomThumb : testing::TestWithParam<SetUp> {
    void live(unsigned seed, int steps) {
        const char* const editions[] = {"archer", "coach"};
        const char* const languages[] = {"en", "es", "fr"};
        const char* const version = OldArcher::versions[seed % std::size(OldArcher::versions)];
        const auto folder =
            GetParam() == SetUp::Old
                ? OldArcher(version, {}, {.edition = seed % 2 ? Edition::Coach : Edition::Archer}).folder
                : std::make_shared<TemporaryFolder>();
        const StartOptions options{.folder = folder->path,
                                   .edition = editions[seed % 2],
                                   .language = languages[seed % 3],
                                   .seed = 100'000 * seed,
                                   .debug = GetParam() == SetUp::Maker,
                                   .services = everything(folder->path),
                                   .device = "phone"};
        std::cout << "SEED=" << seed << ": " << options.edition << ", " << *options.language << std::endl;

        test::program(GetParam() == SetUp::New ? startNew : startSetUp);
        Cloud cloud;
        InHand device(options, cloud.server());
        device.start();
        device.settle();
        if (GetParam() == SetUp::Connected || GetParam() == SetUp::Maker) {
            cloud.connect(device);
            meetPeople(cloud);
            shooting::shoot(*shooting::newRound("Vegas 300"), "X 10 9");
        }
        RandomThumb thumb(device, seed);
        thumb.play(steps);
        if (std::getenv("SIGHTS")) std::cout << thumb.sights();
    }

    static std::string everything(const std::filesystem::path& folder) {
        Json settings;
        for (const char* file : {allServices, examples}) settings.update(Json::parse(std::ifstream(file)));
        const auto together = folder / "services.json";
        std::ofstream(together) << settings;
        return together;
    }
};

// SEEDS=100 STEPS=1000 ./test -R RandomThumb; SEED=17 begins with that one, SIGHTS=1 tells what it has met
TEST_P(ARandomThumb, FindsNothingWrong) {
    const unsigned first = setting("SEED", 1);
    for (unsigned seed = first; seed < first + setting("SEEDS", 2) && !HasFailure(); ++seed)
        live(seed, int(setting("STEPS", 60)));
}
INSTANTIATE_TEST_SUITE_P(Of, ARandomThumb,
                         testing::Values(SetUp::New, SetUp::Connected, SetUp::Old, SetUp::Maker),
                         [](const auto& test) { return nameOf(test.param); });

}  // namespace
