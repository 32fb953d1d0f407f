#include "data/settings/appLocalPersistence.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "support/PlainRun.h"

using namespace appLocalPersistence;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class Preferences : public testing::Test {
protected:
    void restart() {
        const auto folder = run_->folder;
        run_.emplace(RunOptions{}, folder);
    }

private:
    std::optional<PlainRun> run_{std::in_place};
};

TEST_F(Preferences, EachBinOfEachStoreKeepsItsOwnOverARestart) {
    const Json state = {{"uuid", "round"}, {"isOpen", true}};
    binPreferences("ann").set("selected", state);
    binPreferences("ann").set("isShown", true);
    binPreferences("bob").set("selected", 2);
    reportPreferences("ann").set("selected", 3);
    archerPreferences("ann").set("selected", 4);
    setGlobalPreferenceValue("selected", 5);
    restart();

    EXPECT_EQ(binPreferences("ann").get("selected"), state);
    EXPECT_EQ(binPreferences("bob").get("selected"), 2);
    EXPECT_EQ(reportPreferences("ann").get("selected"), 3);
    EXPECT_EQ(archerPreferences("ann").get("selected"), 4);
    EXPECT_EQ(getGlobalPreferenceValue("selected"), 5);

    binPreferences("ann").set("selected", nullptr);
    restart();
    EXPECT_EQ(binPreferences("ann").all(), Json({{"isShown", true}}));
}

TEST_F(Preferences, ReadingAKeyMakesItsBinButReadingAllDoesNot) {
    EXPECT_EQ(binPreferences("ann").get("selected"), nullptr);
    EXPECT_EQ(binPreferences("bob").all(), Json::object());
    restart();
    EXPECT_EQ(Store::open("binnedPreferences").get("ann"), Json::object());
    EXPECT_EQ(Store::open("binnedPreferences").get("bob"), nullptr);
}

TEST_F(Preferences, FiltersShowEverythingUntilAChoiceIsMade) {
    using enum XEnumLogEntryType;
    EXPECT_THAT(getMediaFilterSetting(), SizeIs(6));
    EXPECT_THAT(getJournalFilterSetting(), SizeIs(13));

    setMediaFilterSetting({});
    setJournalFilterSetting({SHOTS, TEXT});
    restart();
    EXPECT_THAT(getMediaFilterSetting(), IsEmpty());
    EXPECT_THAT(getJournalFilterSetting(), ElementsAre(SHOTS, TEXT));

    setGlobalPreferenceValue("journalTypesInView", {"TEXT", "POEM"});
    EXPECT_THROW(getJournalFilterSetting(), Error);
}

TEST_F(Preferences, TheLanguageIsThePhonesUntilOneIsChosen) {
    EXPECT_EQ(getLanguageType(), XEnumLanguageType::DEFAULT);
    setLanguageType(XEnumLanguageType::fr);
    restart();
    EXPECT_EQ(getLanguageType(), XEnumLanguageType::fr);
    setGlobalPreferenceValue("languageType", "zh");
    EXPECT_EQ(getLanguageType(), XEnumLanguageType::DEFAULT);
}

}  // namespace
