/*
 * Checks how the cards selected on several levels are remembered for one archer. The fixture
 * selects a card on the top, round and end levels, and the tests then select, close or damage
 * something and look at what is still known. What happens on one level decides what survives on
 * the levels below it.
 */
#include "rounds/cards/BrowserState.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "base/storage/Store.h"
#include "data/settings/appLocalPersistence.h"
#include "support/PlainRun.h"

namespace {

using enum BrowserLevel;
using Selection = BrowserState::Selection;

struct Remembering : testing::Test {
    // Selected from the top down, because choosing a different card higher up forgets what lies
    // below.
    Remembering() {
        state.select(Top, {event, true});
        state.select(Round, {round, true});
        state.select(End, {end});
    }

    PlainRun run;
    const Uuid archer = utilsUUID::getUUID(), event = utilsUUID::getUUID(), round = utilsUUID::getUUID(),
               end = utilsUUID::getUUID();
    BrowserState state{archer};
};

TEST_F(Remembering, KeepsWhatIsBelowAnOpenCardUntilThatCloses) {
    state.select(Top, {event, true});
    EXPECT_EQ(state.at(End), Selection{end});
    // Selecting the open card again keeps the levels below, yet it becomes the latest selection.
    EXPECT_EQ(state.latest(), event);

    state.close(Round);
    EXPECT_EQ(state.at(Round), (Selection{round, false}));
    EXPECT_EQ(state.at(End), std::nullopt);
}

TEST_F(Remembering, ForgetsWhatWasBelowAnotherCard) {
    state.select(Top, {utilsUUID::getUUID(), true});
    EXPECT_EQ(state.at(Round), std::nullopt);
    EXPECT_EQ(state.at(End), std::nullopt);
}

TEST_F(Remembering, KeepsTheFormThatEarlierVersionsReadAndWrite) {
    const auto stored = [](const Uuid& card, bool isOpen) {
        return Json{{"uuid", card.text()}, {"isOpen", isOpen}};
    };
    // No end set was selected, and that level is stored as an empty object.
    EXPECT_EQ(Store::open("binnedPreferences").get(std::string(archer.text())),
              Json({{"lastSelectedTopBrowserItemState", stored(event, true)},
                    {"lastSelectedRoundState", stored(round, true)},
                    {"lastSelectedEndSetState", Json::object()},
                    {"lastSelectedEndState", stored(end, false)},
                    {"latestUUIDSelected", end.text()}}));
}

TEST_F(Remembering, KnowsNothingOfAnotherArcherOrFromADamagedFile) {
    EXPECT_EQ(BrowserState(utilsUUID::getUUID()).at(Top), std::nullopt);
    // A number stands where an object or a text belongs; both must then read as nothing selected.
    for (const char* key : {"lastSelectedRoundState", "latestUUIDSelected"})
        appLocalPersistence::binPreference(archer, key).write(7);
    EXPECT_EQ(state.at(Round), std::nullopt);
    EXPECT_EQ(state.latest(), std::nullopt);
}

}  // namespace
