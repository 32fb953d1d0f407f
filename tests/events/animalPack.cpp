#include <gmock/gmock.h>

#include "app/routes/events.h"
#include "base/tr.h"
#include "support/OnScreen.h"
#include "support/shooting.h"
#include "support/zipped.h"

namespace {

TEST(Event3D, OpensOnceThePicturesOfItsAnimalsAreThere) {
    const auto server = [](const sys::Request& request) -> sys::Reply {
        if (!request.url.ends_with("/animals_v1.zip")) return {.status = 404};
        return {.status = 200, .body = zipped({{"animals_v1/unknown_icon.jpg", ""}})};
    };
    OnScreen device({.services = allServices}, server);
    const auto event = shooting::newEvent(XEnumCategoryType::THREE_D);
    event->name = "Woods";
    event->save();
    shooting::saveCourse(2);
    shooting::newRound("Woods", {}, event);
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    device.settle();

    const auto tapAndAnswer = [&](const std::string& answer) {
        ASSERT_EQ(device.alert()->text, tr("utilsAnimalImages_load3DAnimals"));
        device.answer(answer);
        device.settle();
    };
    device.press({"Woods", "Woods"});
    tapAndAnswer("No");
    EXPECT_FALSE(device.shows("#SCORE_TARGET"));
    device.press("Woods");
    tapAndAnswer("Yes");
    EXPECT_TRUE(device.shows("#SCORE_TARGET"));
}

}  // namespace
