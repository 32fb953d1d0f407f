#include "base/Uuid.h"

#include <gmock/gmock.h>

#include <set>

#include "base/namedUuid.h"
#include "support/PlainRun.h"

using testing::MatchesRegex;

TEST(Uuid, ParsesItsFormAndNothingElse) {
    EXPECT_EQ(Uuid::parse("519A60A8-68BA-9F74-E54E-8C36C5B1CF43"),
              Uuid("519A60A8-68BA-9F74-E54E-8C36C5B1CF43"));
    for (const char* other :
         {"", "519A60A8", "519A60A8-68BA-9F74-E54E-8C36C5B1CF4", "519A60A868BA-9F74-E54E-8C36C5B1CF43-",
          "519A60A8-68BA-9F74-E54E-8C36C5B1CF4G", "519A60A8-68BA-9F74-E54E-8C36C5B1CF43 ",
          "../../A8-68BA-9F74-E54E-8C36C5B1CF43"})
        EXPECT_FALSE(Uuid::parse(other)) << other;
}

TEST(Uuid, KeepsItsLayoutWhateverIsDrawn) {
    const auto lowest = [](int low, int) { return low; };
    const auto highest = [](int, int high) { return high; };
    EXPECT_EQ(utilsUUID::getUUID(0x519A60A8, lowest).text(), "519A60A8-0000-0004-0100-800000000000");
    EXPECT_EQ(utilsUUID::getUUID(0x1F, highest).text(), "0000001F-FFFF-FFF4-FDFF-FFFFFFFFFFFF");
}

TEST(Uuid, FollowsFromItsNameOnEveryDevice) {
    constexpr Uuid one = "519A60A8-68BA-9F74-E54E-8C36C5B1CF43",
                   other = "519A60A8-68BA-9F74-E54E-8C36C5B1CF44";
    const Uuid named = utilsUUID::named({one, other});
    EXPECT_EQ(named, utilsUUID::named({one, other}));
    std::set<Uuid> different{named, utilsUUID::named({other, one}), utilsUUID::named({one})};
    for (int number = 1; number <= 1000; ++number) different.insert(utilsUUID::named({one, other}, number));
    EXPECT_EQ(different.size(), 1003u);
    for (const Uuid& each : different)
        EXPECT_THAT(
            std::string(each.text()),
            MatchesRegex("519A60A8-[0-9A-F]{4}-[0-9A-F]{3}4-[0-9A-F][159D][0-9A-F]{2}-[89A-F][0-9A-F]{11}"));
    EXPECT_EQ(utilsUUID::named({other, "01234567-68BA-9F74-E54E-8C36C5B1CF43"}).text().substr(0, 8),
              "01234567");
}

TEST(Uuid, DiffersFromRunToRunUnlessASeedIsGiven) {
    const auto first = [](std::optional<unsigned> seed) {
        const ::Run run({.epoch = 1'700'000'000, .seed = seed, .steppedClock = true});
        return utilsUUID::getUUID();
    };
    EXPECT_NE(first({}), first({}));
    EXPECT_EQ(first(7), first(7));
    EXPECT_NE(first(7), first(8));
}
