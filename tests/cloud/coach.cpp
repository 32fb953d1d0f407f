/*
 * Lets a coach and an archer take turns on two devices against one simulated service. Every turn
 * is a run of the program over that person's own folder, so records get from one to the other
 * through the service. The runs build on each other: request, agreement, scoring by the coach,
 * then the archer's look at the result. Identifiers needed in a later run are kept in locals of
 * the test.
 */
#include <gmock/gmock.h>

#include "base/time/Clock.h"
#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "model/matches/XLogicTournament.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/Cloud.h"
#include "support/TemporaryFolder.h"
#include "support/samples/gear.h"
#include "support/samples/storedMedia.h"
#include "support/shooting.h"
#include "support/startSetUp.h"

namespace {

struct CoachAndArcher : testing::Test {
    Cloud cloud;
    const TemporaryFolder coachs, archers;
    // Seconds since 1970 at which the next run starts, on either device; it also seeds that run.
    std::int64_t now = 1'700'000'000;

    // One run of the app. The first one connects the device.
    void turnOn(const TemporaryFolder& folder, const std::function<void(Handset&)>& use) {
        // Compares addresses, so a copy of the coach's folder would be taken for the archer's.
        const bool isCoach = &folder == &coachs;
        test::program(startSetUp);
        Handset device({.folder = folder.path,
                        .edition = isCoach ? "coach" : "archer",
                        .epoch = now,
                        .seed = unsigned(now),
                        .services = allServices,
                        .device = isCoach ? "coach's" : "archer's"},
                       cloud.server());
        device.start();
        device.settle();
        // The service is asked, not the device: it outlives the runs, so a later run finds its
        // account and doesn't connect again.
        if (!cloud.service.accounts.contains(text(db().currentUserUUID)))
            cloud.connect(device, isCoach ? "hall" : "robin");
        device.advance(70'000);  // it has all there is
        use(device);
        device.advance(30'000);  // and the service, too
        now = Clock::epoch() + 10;
    }
    static std::string text(const Uuid& uuid) { return std::string(uuid.text()); }

    static Replies anyReply() {
        return {appScope(), {.ok = [](const Json&) {}}};
    }
};

// Reads whichever database is open, so the same call answers for the device that is running.
int count(const char* table, const Uuid& archer) {
    return db()
        .first<int>("SELECT count(*) FROM " + std::string(table) + " WHERE ownerUUID=:archer",
                    {{"archer", archer}})
        .value();
}

}  // namespace

TEST_F(CoachAndArcher, SeeEquipmentAndPicturesOnceTheyAgreeAndWhatTheCoachScores) {
    Uuid robin, coach, event, setup;
    int quivers = 0;
    turnOn(archers, [&](Handset&) {
        robin = db().currentUserUUID;
        quivers = count("quiver", robin);
        setup = gear::current()->uuid;
        const auto picture = storedMedia(40, 30);
        picture->archerUUID = robin;
        picture->save();
    });
    turnOn(coachs, [&](Handset& device) {
        coach = db().currentUserUUID;
        utilsCloud::frindUserRequest(robin, anyReply());
        device.advance(70'000);
        EXPECT_EQ(count("quiver", robin), 0) << "robin has not agreed";
        // With another setup in use here, the scored arrows could name the wrong one; the archer's
        // next run checks that they don't.
        gear::use(gear::setup("Hall"));  // her own
    });
    turnOn(archers, [&](Handset&) { utilsCloud::friendUser(coach, anyReply()); });
    turnOn(coachs, [&](Handset&) {
        EXPECT_EQ(count("quiver", robin), quivers);
        EXPECT_EQ(XLogicMedia::fetchMediaForArcher(robin).size(), 1);

        const auto evening = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
        const auto scored = XLogicEvent::findCategoryEventForArcherAtTournament(coach, robin, evening->uuid,
                                                                                XEnumCategoryType::TARGET);
        event = scored->uuid;
        // 10 + 10 + 9 + 8 + 7 + 6 = 50, the total that the archer sees later.
        shooting::shoot(*shooting::newRound("Vegas 300", {}, scored), "X 10 9  8 7 6");
        EXPECT_TRUE(gear::current()) << "still her own";
    });
    turnOn(archers, [&](Handset& device) {
        const auto scored = XLogicEvent::fetchEventIfExists(event);
        ASSERT_TRUE(scored);
        EXPECT_EQ(scored->archerUUID, robin);
        // DISTINCT leaves a single row only if all scored arrows name the same setup, here
        // robin's.
        EXPECT_EQ(db().all<Uuid>("SELECT DISTINCT equipConfigUUID FROM shot WHERE score IS NOT NULL"),
                  std::vector{setup});
        device.press("#SHOOT");
        EXPECT_TRUE(device.find("50 / 300"));
        // The account stays at the service, so turnOn won't connect this device again in the next
        // run.
        cloudClient().disconnect();
        device.advance(10'000);
    });
    turnOn(archers, [&](Handset& device) {
        ASSERT_TRUE(utilsCloudState::isDeviceDisconnected());
        device.press("#SHOOT");
        EXPECT_TRUE(device.find("50 / 300")) << "this device keeps the archer's scores";
        device.press({"Tournament #1", "Tournament #1"});
        EXPECT_TRUE(device.find("6 of 30 shots"));
    });
}
