#include <gmock/gmock.h>

#include <filesystem>

#include "base/time/Clock.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "support/Cloud.h"
#include "support/TemporaryFolder.h"
#include "support/shooting.h"
#include "support/startSetUp.h"

using testing::AnyOf;
using testing::ElementsAre;

namespace {

struct SameEnd : testing::Test {
    struct Owned {
        const char* name;
        TemporaryFolder folder{};
    };

    void turnOn(const Owned& owned, bool isOnline, const std::function<void(Handset&)>& use) {
        test::program(startSetUp);
        Handset device(
            {.folder = owned.folder.path,
             .epoch = now,
             .seed = ++seed,
             .services = allServices,
             .device = owned.name},
            [&](const sys::Request& request) -> test::Answer {
                return isOnline ? cloud.server()(request) : test::Answer{{.networkError = true}, 100};
            });
        device.start();
        pass(device, 1000);
        use(device);
        now = Clock::epoch() + 10;
    }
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

    Cloud cloud;
    Owned phone{"phone"}, tablet{"tablet"};
    std::int64_t now = 1'700'000'000;
    unsigned seed = 0;
};

// Both devices were offline, so neither could know of the other.
TEST_F(SameEnd, HoldsItsThreeArrowsAndTheSameOnBothDevices) {
    Uuid event;
    turnOn(phone, true, [&](Handset&) { event = shooting::newRound("Vegas 300")->eventUUID; });
    std::filesystem::copy(
        phone.folder.path, tablet.folder.path,
        std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
    join(phone);
    join(tablet);
    const auto shoot = [&](const char* labels) {
        return [&event, labels](Handset& device) {
            const auto own = XLogicEvent::fetchEvent(event);
            own->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
            shooting::shoot(*own->rounds().front(), labels);
            pass(device, 10'000);
        };
    };
    turnOn(phone, false, shoot("9 9 9"));
    turnOn(tablet, false, shoot("10 10 10"));
    for (const Owned* owned : {&phone, &tablet, &phone, &tablet})
        turnOn(*owned, true, [](Handset& device) { pass(device, 120'000); });

    std::vector<int> scores[2];
    for (int device = 0; const Owned* owned : {&phone, &tablet})
        turnOn(*owned, true, [&](Handset&) {
            scores[device++] = db().all<int>("SELECT score FROM shot ORDER BY shotInEnd");
            EXPECT_EQ(XLogicEvent::fetchEvent(event)->totals.shotsTaken, 3) << owned->name;
        });
    EXPECT_THAT(scores[0], AnyOf(ElementsAre(9, 9, 9), ElementsAre(10, 10, 10)));
    EXPECT_EQ(scores[0], scores[1]);
}

}  // namespace
