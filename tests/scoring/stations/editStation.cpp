/*
 * Drives the station editor through the screen, as a user would with taps, keys and pauses. The
 * fixture saves a course, makes a round on it and opens the editor on the first end. Results are
 * then read back from storage by that end's UUID, from the settings, and from a counter that the
 * editor's callback raises.
 */
#include "scoring/stations/editStation.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

#include <gmock/gmock.h>

#include "base/storage/Store.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "support/OnScreen.h"
#include "support/samples/journalEntries.h"
#include "support/shooting.h"

using namespace databaseConstants;

namespace {

class StationEditor : public testing::Test, public OnScreen {
protected:
    void open(const Uuid& distance) {
        const auto station = end()->roundEnd;
        station->distanceUUID = distance;
        station->save();
        edit();
    }
    // Kept apart from open() so that a test can show the editor a second time without resetting
    // the distance that the first visit stored.
    void edit() {
        editStation(nav().showing(), db().currentUserUUID, uuid, [this] { ++stored; });
        settle();
    }
    // Fetches by UUID on each call, so that an expectation sees the end as the editor left it and
    // not a pointer taken earlier.
    Ptr<XLogicEnd> end() const { return XLogicEnd::fetchEndIfExists(uuid); }
    std::string distance() const { return end()->getDistance()->getDisplayString(); }

    // Must stay above uuid: members are initialised in the order of their declaration, and the
    // course has to be saved before the round is made.
    const Ptr<XLogicRoundType> woods = shooting::saveCourse(1);
    const Uuid uuid = shooting::newRound("Woods")->endSets()[0]->ends()[0]->uuid;
    int stored = 0;
};

TEST_F(StationEditor, AsksForTheDistanceOfAMarkedStationAndStartsWithTheLast) {
    open(distanceTBDUUID);
    EXPECT_TRUE(find("40 Yards"));
    tap("#SUBMIT");
    advance(200);
    EXPECT_TRUE(find(tr("pleaseMakeAChoice")));
    EXPECT_EQ(sounds().back(), "badMove");
    advance(5000);

    press("Meters");
    // The editor starts at 40, so stepping by -5 gives the 35 that is expected below, now in
    // meters.
    entries::step(*this, -5, "#DISTANCE");
    press("Bear");
    pause();
    press({"Rinehart", "#SUBMIT"});
    EXPECT_EQ(stored, 1);
    EXPECT_EQ(end()->getDisplayString(), "Bear");
    EXPECT_EQ(distance(), "35 Meters");

    edit();
    EXPECT_TRUE(find("35 Meters"));
    EXPECT_TRUE(find("Cougar")) << "the maker is remembered";
    // Leaving with back keeps the chosen unit as a setting for next time, while the end itself
    // stays at 35 Meters and the callback is not called again.
    press("Yards");
    back();
    EXPECT_EQ(distance(), "35 Meters");
    EXPECT_EQ(settings().get("sceneOverlayEditEnd_unitCount"), 35);
    EXPECT_EQ(settings().get("sceneOverlayEditEnd_unitType"), "Yards");
    EXPECT_EQ(stored, 1);
}

TEST_F(StationEditor, ReturnOnTheChosenAnimalIsOk) {
    open(distanceUNKNOWNUUID);
    press("Bear");
    key("return");
    settle();
    EXPECT_EQ(stored, 1);
    EXPECT_EQ(end()->getDisplayString(), "Bear");
}

TEST_F(StationEditor, HasOneAnimalWhateverItsMaker) {
    open(distanceUNKNOWNUUID);
    press({"Bear", "Rinehart", "Cougar", "Generic", "Bear", "#SUBMIT"});
    EXPECT_EQ(end()->getDisplayString(), "Bear");
}

TEST_F(StationEditor, LeavesAnUnknownDistanceAlone) {
    open(distanceUNKNOWNUUID);
    EXPECT_FALSE(find("#DISTANCE"));
    press({"Bear", "#SUBMIT"});
    EXPECT_EQ(end()->roundEnd->distanceUUID, distanceUNKNOWNUUID);
    EXPECT_FALSE(settings().get("sceneOverlayEditEnd_unitCount").is_number());
}

TEST_F(StationEditor, StoresNothingOnceTheEventIsLocked) {
    open(distanceTBDUUID);
    press("Bear");
    // An owner other than the current user locks the event, and the UUID of the course serves as
    // one. The UPDATE goes past the loaded objects, so the cache is emptied before the editor
    // submits.
    db().run("UPDATE event SET ownerUUID=:other", {{"other", woods->uuid}});
    db().uncacheAll();
    press("#SUBMIT");
    EXPECT_EQ(stored, 0);
    EXPECT_FALSE(end()->roundEnd->animalUUID);
}

}  // namespace
