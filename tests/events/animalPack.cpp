/*
 * Checks that missing animal pictures never keep an archer from opening or beginning a 3D event.
 * The app offers to load the pictures, and each test answers with No or Yes while a handler plays
 * the server, which fails or delivers a small zip. Whatever the answer, the app must go on to the
 * next step.
 */
#include <gmock/gmock.h>

#include "app/routes/events.h"
#include "base/tr.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "support/OnScreen.h"
#include "support/shooting.h"
#include "support/zipped.h"

namespace {

TEST(Event3D, OpensWithThePicturesOfItsAnimalsOrWithoutThem) {
    const ZippedFiles pack{{"animals_v1/unknown_icon.jpg", ""}};
    // Declared before the device, whose request handler refers to it and to the pack and must not
    // outlive them.
    bool isOnline = false;
    OnScreen device({.services = allServices}, [&](const sys::Request& request) -> sys::Reply {
        if (!isOnline) return {.networkError = true};
        if (!request.url.ends_with("/animals_v1.zip")) return {.status = 404};
        return {.status = 200, .body = zipped(pack)};
    });
    const auto event = shooting::newEvent(XEnumCategoryType::THREE_D);
    event->name = "Woods";
    event->save();
    shooting::saveCourse(2);
    shooting::newRound("Woods", {}, event);
    nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
    device.settle();
    device.press("Woods");

    // The first pass declines. The second accepts but is offline, so the load fails. The third
    // accepts and gets the pack. The question comes back each time until the pictures are there.
    for (const char* answer : {"No", "Yes", "Yes"}) {
        device.press("Woods");
        ASSERT_EQ(device.alert()->text, tr("utilsAnimalImages_load3DAnimals")) << answer;
        device.answer(answer);
        device.settle();
        EXPECT_TRUE(device.shows("#SCORE_TARGET")) << answer;
        // Set after the answer was handled, so it counts for the next pass: false after No, true
        // after the first Yes.
        isOnline = std::string(answer) == "Yes";
        // Closes the event again, because the next pass begins by opening it.
        device.press("Woods");
        EXPECT_FALSE(device.shows("#SCORE_TARGET"));
    }
    device.press("Woods");
    // The pictures are loaded now, so the event opens without a question.
    EXPECT_FALSE(device.alert());
    EXPECT_TRUE(device.shows("#SCORE_TARGET"));
}

TEST(Event3D, AFavoriteBeginsAlsoWithoutThePictures) {
    OnScreen device({.services = allServices}, [](const sys::Request&) { return sys::Reply{.status = 404}; });
    XLogicFavorite::createFavoriteFromRoundType(*shooting::saveCourse(2), {}, db().currentUserUUID,
                                                XEnumCategoryType::THREE_D);
    int rounds = 0;
    for (const char* answer : {"No", "Yes"}) {
        nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID, .once = {.favorite = true}});
        device.settle();
        device.press({"Woods", "#SUBMIT"});
        ASSERT_EQ(device.alert()->text, tr("utilsAnimalImages_load3DAnimals"));
        device.answer(answer);
        device.settle();
        // Each answer must begin exactly one round: the count is 1 after No and 2 after Yes. As
        // the server answers 404, the second pass is asked again.
        EXPECT_EQ(db().first<int>("SELECT count(*) FROM round"), ++rounds) << answer;
        EXPECT_TRUE(device.shows(tr("edit3dEnd"))) << "the first station asks for its animal";
        device.back();
    }
}

TEST(Event3D, ANewOneBeginsAlsoWithoutThePictures) {
    // Every request fails as if there were no network, so saying Yes can't bring the pictures
    // either.
    OnScreen device({.services = allServices},
                    [](const sys::Request&) { return sys::Reply{.networkError = true}; });
    for (const char* answer : {"No", "Yes"}) {
        nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID});
        device.settle();
        device.press({"New event", "3D"});
        device.answer(answer);
        device.settle();
        EXPECT_TRUE(device.shows("#CUSTOM")) << answer << ": the archer chooses a course";
        // Leaves the choice of a course, so that the second answer starts from the list again.
        device.back();
    }
}

}  // namespace
