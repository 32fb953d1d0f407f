/*
 * Checks that stored preferences are kept apart by store, record and name, and that filters and
 * language have sensible values before anything is chosen. Values are written through the same
 * functions that read them, with restart in between to drop what was only in memory.
 */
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
        // Copied first, because emplace destroys the old run before building the new one on the
        // same folder.
        const auto folder = run_->folder;
        run_.emplace(RunOptions{}, folder);
    }

private:
    std::optional<PlainRun> run_{std::in_place};
};

TEST_F(Preferences, EachRecordAndEachStoreKeepsItsOwnOverARestart) {
    const Uuid ann = utilsUUID::getUUID(), bob = utilsUUID::getUUID();
    const std::string nameOfAnn(ann.text());
    const data::SettingPlace places[] = {
        binPreference(ann, "selected"), binPreference(ann, "latest"), binPreference(bob, "selected"),
        reportPreference(nameOfAnn, "selected"), globalPreference("selected")};
    int number = 0;
    // The numbers run from 1 to 5 in the order of places, so a value landing in the wrong place is
    // recognised below.
    for (const auto& place : places) place.write(++number);
    for (const auto& place : places) place.save();
    restart();

    number = 0;
    for (const auto& place : places) EXPECT_EQ(place.read<int>(), ++number);
    EXPECT_EQ(Store::open("binnedPreferences").get(nameOfAnn), Json({{"selected", 1}, {"latest", 2}}));
    EXPECT_EQ(Store::open("reportPreferences").get(nameOfAnn), Json({{"selected", 4}}));
    EXPECT_EQ(getGlobalPreferenceValue("selected"), 5);
}

TEST_F(Preferences, FiltersShowEverythingUntilAChoiceIsMade) {
    using enum XEnumLogEntryType;
    EXPECT_THAT(getMediaFilterSetting(), SizeIs(6));
    EXPECT_THAT(getJournalFilterSetting(), SizeIs(13));

    // An empty choice is still a choice: it has to stay empty and not turn back into all six
    // types.
    setMediaFilterSetting({});
    setJournalFilterSetting({SHOTS, TEXT});
    restart();
    EXPECT_THAT(getMediaFilterSetting(), IsEmpty());
    EXPECT_THAT(getJournalFilterSetting(), ElementsAre(SHOTS, TEXT));

    setGlobalPreferenceValue("journalTypesInView", {"TEXT", "POEM", 7});  // of a later version
    // The unknown word and the number are dropped, and the readable entry is kept.
    EXPECT_THAT(getJournalFilterSetting(), ElementsAre(TEXT));
}

TEST_F(Preferences, TheLanguageIsThePhonesUntilOneIsChosen) {
    EXPECT_EQ(getLanguageType(), XEnumLanguageType::DEFAULT);
    setLanguageType(XEnumLanguageType::fr);
    restart();
    EXPECT_EQ(getLanguageType(), XEnumLanguageType::fr);
    setGlobalPreferenceValue("languageType", "zh");
    // A stored language that is not recognised counts as no choice.
    EXPECT_EQ(getLanguageType(), XEnumLanguageType::DEFAULT);
}

}  // namespace
