#include "base/storage/Store.h"

#include <gmock/gmock.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "base/storage/utilsCounters.h"
#include "support/PlainRun.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(Store, KeepsWhatWasSavedForTheNextStart) {
    const auto folder = std::make_shared<TemporaryFolder>();
    const Json value = {{"list", Json::array()}, {"map", Json::object()}, {"whole", 2}, {"real", 2.0}};
    {
        const PlainRun run({}, folder);
        Json copy = value;
        settings().set("kept", copy);
        copy["whole"] = 3;
        settings().set("removed", 1);
        settings().set("removed", nullptr);
        settings().set("half a character", "\xC3");
        ASSERT_TRUE(Store::open("settings").save());
        settings().set("unsaved", true);
    }
    const PlainRun run({}, folder);
    EXPECT_EQ(settings().get("kept"), value);
    EXPECT_TRUE(settings().get("kept")["real"].is_number_float());
    EXPECT_EQ(settings().get("removed"), nullptr);
    EXPECT_EQ(settings().get("unsaved"), nullptr);
    EXPECT_THAT(run.log, IsEmpty());
}

TEST(Store, SetsADamagedFileAside) {
    for (const char* damaged : {"", "{\"half\": ", "[1, 2]"}) {
        const PlainRun run;
        const auto file = run.folder->path / "settings/preferences.json";
        std::ofstream(file) << damaged;
        Store& store = Store::open("preferences");
        EXPECT_EQ(store.get("half"), nullptr);
        EXPECT_THAT(run.log, ElementsAre(HasSubstr("preferences.json")));
        EXPECT_TRUE(std::filesystem::exists(file.string() + ".bad"));
        store.set("new", 1);
        EXPECT_TRUE(store.save());
    }
}

TEST(Json, ReadsMembersOfTheRightKindOnly) {
    const Json object = {{"null", nullptr},    {"whole", 3},          {"real", 2.5},
                         {"wholeReal", 25.},   {"realLimit", 0x1p31}, {"text", "3"},
                         {"large", 1LL << 40}, {"huge", UINT64_MAX},  {"hugeReal", 0x1p63}};
    EXPECT_EQ(member<int>(object, "null"), std::nullopt);
    EXPECT_EQ(member<Json>(object, "null"), std::nullopt);
    EXPECT_EQ(member<int>(object, "absent"), std::nullopt);
    EXPECT_EQ(member<int>(object, "text"), std::nullopt);
    EXPECT_EQ(member<int>(object, "real"), std::nullopt);
    EXPECT_EQ(member<int>(object, "wholeReal"), 25);
    EXPECT_EQ(member<int>(object, "realLimit"), std::nullopt);
    EXPECT_EQ(member<std::int64_t>(object, "realLimit"), 1LL << 31);
    EXPECT_EQ(member<std::int64_t>(object, "hugeReal"), std::nullopt);
    EXPECT_EQ(member<int>(object, "large"), std::nullopt);
    EXPECT_EQ(member<std::int64_t>(object, "large"), 1LL << 40);
    EXPECT_EQ(member<std::int64_t>(object, "huge"), std::nullopt);
    EXPECT_EQ(member<double>(object, "whole"), 3);
    EXPECT_EQ(member<std::string>(object, "text"), "3");
    EXPECT_EQ(member<int>(Json::array({1}), "whole"), std::nullopt);
}

TEST(Counters, GoOnAfterARestart) {
    using namespace utilsCounters;
    const auto folder = std::make_shared<TemporaryFolder>();
    {
        const PlainRun run({}, folder);
        EXPECT_EQ(getGlobalCounter("rounds"), 0);
        EXPECT_EQ(incrementGlobalCounter("rounds"), 1);
        EXPECT_EQ(decrementGlobalCounter("other", 0), 0);
        EXPECT_EQ(decrementGlobalCounter("other"), -1);
    }
    const PlainRun run({}, folder);
    EXPECT_EQ(incrementGlobalCounter("rounds"), 2);
    EXPECT_EQ(settings().get("globalCounters")["rounds"], "Mg==");
    settings().set("globalCounters", {{"rounds", "%%%"}});
    EXPECT_EQ(incrementGlobalCounter("rounds"), 1);
}
