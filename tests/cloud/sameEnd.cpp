/*
 * Lets two devices of one archer work on the same end, online or offline, and checks which arrows
 * are left once both have exchanged their changes. share makes the round on the phone, copies the
 * folder to the tablet and joins both to the account, so event names the same row on both. score
 * then changes the first end of that event on one device, and scores brings both up to date and
 * compares them. Both need event, so it has to be set first.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "base/time/Clock.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/Cloud.h"
#include "support/TemporaryFolder.h"
#include "support/samples/gear.h"
#include "support/shooting.h"
#include "support/startSetUp.h"

using testing::AnyOf;
using testing::ElementsAre;

namespace {

struct SameEnd : testing::Test {
    struct Owned {
        const char* name;
        std::int64_t secondsLate = 0;  // its clock
        TemporaryFolder folder{};
    };

    // now is the true time, and the device starts behind it by secondsLate. isOnline holds for the
    // whole turn: offline, each request ends in a network error.
    void turnOn(const Owned& owned, bool isOnline, const std::function<void(Handset&)>& use) {
        test::program(startSetUp);
        Handset device(
            {.folder = owned.folder.path,
             .epoch = now - owned.secondsLate,
             .seed = ++seed,
             .services = allServices,
             .device = owned.name},
            [&](const sys::Request& request) -> test::Answer {
                return isOnline ? cloud.server()(request) : test::Answer{{.networkError = true}, 100};
            });
        // The service is told how late the device is, so that its own time does not fall back with
        // it.
        cloud.secondsAhead = owned.secondsLate;
        device.start();
        pass(device, 1000);
        use(device);
        // Clock::epoch() is the late time of the device, so the lateness is added again. For a
        // clock that is a year late this is 31'536'000 seconds.
        now = Clock::epoch() + owned.secondsLate + 10;
    }
    // An alert is looked for after each second and answered with its first button, so that none
    // stays open.
    static void pass(Handset& device, double ms) {
        for (; ms > 0 && !device.ended(); ms -= 1000) {
            device.advance(1000);
            if (const auto alert = device.alert()) device.answer(alert->buttons.front());
        }
    }
    void join(const Owned& owned) {
        turnOn(owned, true, [&](Handset& device) {
            cloud.join();
            pass(device, 120'000);
            ASSERT_TRUE(device.ended());
        });
    }

    void leave(const Owned& owned) {
        turnOn(owned, true, [&](Handset& device) {
            cloudClient().disconnect();
            // Ten minutes are the limit, not the duration, since pass returns once the app has
            // ended.
            pass(device, 600'000);
            ASSERT_TRUE(device.ended());
        });
    }

    // Both devices are in step, and have the event of the new round.
    void share(const std::function<Ptr<XLogicRound>()>& newRound) {
        // The round is made before the folder is copied. Made on each device, it would have two
        // different uuids, and the devices would not share an end.
        turnOn(phone, true, [&](Handset&) { event = newRound()->eventUUID; });
        std::filesystem::copy(
            phone.folder.path, tablet.folder.path,
            std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
        join(phone);
        join(tablet);
    }
    // The archer goes on with the event on this device.
    void score(const Owned& owned, bool isOnline, const std::function<void(XLogicEnd&)>& change) {
        turnOn(owned, isOnline, [&](Handset& device) {
            // Online, the device first hears what the other has done. Offline, it goes on with
            // what it had.
            if (isOnline) pass(device, 120'000);
            const auto own = XLogicEvent::fetchEvent(event);
            // The device takes the event over before it changes the end, even if the other one
            // held it until now.
            own->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
            change(*own->rounds().front()->endSets().front()->ends().front());
            pass(device, 10'000);
        });
    }
    static std::function<void(XLogicEnd&)> shot(const char* labels) {
        // Only the pointer is kept, so the text has to outlive the returned function, as a literal
        // does.
        return [labels](XLogicEnd& end) { shooting::shoot(end, labels); };
    }

    // Both get what they lack, and then hold the same.
    std::vector<int> scores() {
        // The phone goes first and cannot yet get what the tablet is about to send, hence the
        // second round of turns.
        for (const Owned* owned : {&phone, &tablet, &phone, &tablet})
            turnOn(*owned, true, [](Handset& device) { pass(device, 120'000); });
        std::vector<int> scores[2];
        for (int device = 0; const Owned* owned : {&phone, &tablet})
            turnOn(*owned, true, [&](Handset&) {
                // Places without an arrow have no score and are left out. The phone fills
                // scores[0] and the tablet scores[1].
                auto& here = scores[device++] =
                    db().all<int>("SELECT score FROM shot WHERE score IS NOT NULL ORDER BY shotInEnd");
                // The event stores its own total, which must agree with the arrows that have
                // arrived.
                EXPECT_EQ(XLogicEvent::fetchEvent(event)->totals.shotsTaken, std::ssize(here)) << owned->name;
            });
        EXPECT_EQ(scores[0], scores[1]);
        return scores[0];
    }

    Cloud cloud;
    Owned phone{"phone"}, tablet{"tablet"};
    Uuid event;
    std::int64_t now = 1'700'000'000;
    unsigned seed = 0;
};

Ptr<XLogicRound> vegas() {
    return shooting::newRound("Vegas 300");
}

// Both devices were offline, so neither could know of the other.
TEST_F(SameEnd, HoldsItsThreeArrowsAndTheSameOnBothDevices) {
    share(vegas);
    score(phone, false, shot("9 9 9"));
    score(tablet, false, shot("10 10 10"));
    // Either device may win, but the end must not mix the two or hold six arrows.
    EXPECT_THAT(scores(), AnyOf(ElementsAre(9, 9, 9), ElementsAre(10, 10, 10)));
}

// A device that comes back sends all that it has, also an event that it once held.
TEST_F(SameEnd, KeepsWhatWasShotLaterWhenADeviceComesBack) {
    share(vegas);
    // Changes no arrow but takes the event over, so the tablet has once held it when it leaves.
    score(tablet, true, [](XLogicEnd&) {});
    leave(tablet);
    score(tablet, true, shot("7 7 7"));
    // Makes the tens clearly the later arrows, although the sevens reach the service after them.
    now += 600;
    score(phone, true, shot("10 10 10"));
    join(tablet);
    EXPECT_THAT(scores(), ElementsAre(10, 10, 10));
}

TEST_F(SameEnd, KeepsItsArrowsWhenADeviceThatWasAwayHasOnlyLookedAtIt) {
    share(vegas);
    leave(tablet);
    score(phone, true, shot("10 10 10"));
    // The tablet touches its end after the phone has shot, but has no arrows in it. Its later
    // change must not empty the places of the phone's arrows.
    score(tablet, true, [](XLogicEnd& end) { end.beginScoring(); });
    join(tablet);
    EXPECT_THAT(scores(), ElementsAre(10, 10, 10));
}

TEST_F(SameEnd, LosesWhatIsTakenBackOnADeviceWhoseClockIsAYearLate) {
    tablet.secondsLate = 365 * 86'400;
    share(vegas);
    score(phone, true, shot("9 8"));
    // Takes back the 9, so the 8 remains. By the tablet's clock this happens a year before the
    // arrow was shot, so the bare times of the devices would bring the 9 back.
    score(tablet, true, [](XLogicEnd& end) { end.shots().front()->recallShot(); });
    EXPECT_THAT(scores(), ElementsAre(8));
}

// A finished end of a practice session gives up the places of arrows that were not shot.
TEST_F(SameEnd, KeepsArrowsThatAreUploadedWhileAnotherDeviceFinishesIt) {
    share([] { return shooting::newPractice(); });
    score(phone, true, shot("9"));
    score(tablet, true, [](XLogicEnd&) {});
    score(phone, true, shot("8 7"));
    // The tablet knows only of the 9 and gives up the other two places, where the 8 and the 7
    // already lie at the service.
    score(tablet, false, [](XLogicEnd& end) { end.setIsComplete(true); });
    EXPECT_THAT(scores(), ElementsAre(9, 8, 7));
}

// The tablet gets the archer's row before the setup that this names.
TEST_F(SameEnd, IsShotWithTheBowThatWasChosenOnThePhone) {
    share(vegas);
    std::string chosen;
    turnOn(phone, true, [&](Handset& device) {
        const auto field = gear::setup("Field");
        gear::use(field);
        chosen = field->uuid.text();
        // Set before time passes, or the setup would go up together with the archer's row that
        // names it.
        cloud.service.neverTaken = {chosen};
        pass(device, 30'000);
    });
    score(tablet, true, shot("9 8"));
    // Cleared before scores, so that the setup can still reach the tablet.
    cloud.service.neverTaken = {};
    EXPECT_THAT(scores(), ElementsAre(9, 8));
    for (const Owned* owned : {&phone, &tablet})
        turnOn(*owned, true, [&](Handset&) {
            EXPECT_EQ(gear::current()->getDisplayString(), "Field") << owned->name;
            // Two arrows, hence the setup twice. They were shot before the tablet had it and must
            // name it all the same.
            EXPECT_THAT(db().all<std::string>("SELECT equipConfigUUID FROM shot WHERE score IS NOT NULL"),
                        ElementsAre(chosen, chosen));
        });
}

// The copy has empty places where the account has arrows, and no other device of the archer has them.
TEST_F(SameEnd, KeepsWhatWasShotAfterACopyThatIsPutBack) {
    const std::filesystem::path documents = phone.folder.path / "documents";
    turnOn(phone, true, [&](Handset&) { event = vegas()->eventUUID; });
    join(phone);
    score(phone, true, shot("9"));
    // The copy holds the 9 but not the 8 and the 7, which are shot afterwards.
    turnOn(phone, true, [](Handset&) { db().copyToSend({"copy.db", Folder::Documents}); });
    score(phone, true, shot("8 7"));
    // Replaces the database while the phone is off, so the next start finds the older state.
    std::filesystem::copy_file(documents / "copy.db", documents / "archery.db",
                               std::filesystem::copy_options::overwrite_existing);
    turnOn(phone, true, [](Handset& device) {
        pass(device, 600'000);
        ASSERT_TRUE(device.ended()) << "it leaves the account";
    });
    // After the return to the account the 8 and the 7 can come only from the service, and the
    // empty places of the copy must not overwrite them.
    join(phone);
    turnOn(phone, true, [](Handset&) {
        EXPECT_THAT(db().all<int>("SELECT score FROM shot WHERE score IS NOT NULL ORDER BY shotInEnd"),
                    ElementsAre(9, 8, 7));
    });
}

}  // namespace
