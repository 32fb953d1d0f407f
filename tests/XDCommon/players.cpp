/*
 * Photo and video players are shown with the same callbacks, driven by taps, drags and holds, and
 * judged by what they tell their owner, what they draw and what they log. Each callback puts a
 * word into the list that Heard keeps, and news() gives what was added since it was last asked.
 * The answer to a swipe can be changed through onSwipe, so a test can act as an owner that
 * refuses, accepts or removes the player in the middle of the call.
 */
#include "XDCommon/media/XDPlayerPhoto.h"
#include "XDCommon/media/XDPlayerVideo.h"
#include "support/Heard.h"
#include "support/OnScreen.h"
#include "support/samples/storedMedia.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

namespace {

struct Players : Heard, OnScreen {
    template <class Player>
    Ptr<Player> player() {
        return show<Player>(
            {.maxWidth = 304,
             .maxHeight = 236,  // 200 above the buttons
             .fullScreenCallback = says("full screen"),
             .swipeCallback =
                 [this](MediaSwipe swipe) {
                     heard.push_back(swipe == MediaSwipe::Left ? "left" : "right");
                     return onSwipe();
                 },
             .tagMediaCallback = says("tag"),
             .shareCallback = [this](const ui::Touch& touch) { heard.push_back(touch.target->name); },
             .deleteCallback = says("delete")});
    }
    static Ptr<XLogicMedia> film() { return storedMedia(160, 90, XEnumMediaType::VIDEO); }
    // At rest this is 152, half of the 304 that the player is wide. value() throws if no picture
    // is shown.
    double middleOfPicture() const { return find("#PICTURE").value().x + find("#PICTURE")->w / 2; }
    // The films have no file to play, so each attempt to open one leaves such a line in the log;
    // counting the lines counts the attempts.
    int filmsOpened() const {
        return int(std::ranges::count_if(logged("log"), [](const Json& line) {
            return line["text"].get<std::string>().starts_with("video not found");
        }));
    }

    // False refuses the swipe, and the picture springs back. True means that the owner takes care
    // of what comes next.
    std::function<bool()> onSwipe = [] { return false; };
};

TEST_F(Players, APictureIsFittedAndItsHintComesEachTime) {
    struct Case {
        int width, height;
        ui::Size drawn;
    };
    const auto photo = player<XDPlayerPhoto>();
    // The room for a picture is 300 by 196. At 100 by 50 the width decides and gives 300 by 150,
    // so small pictures are enlarged; at 500 by 1000 the height decides and gives 98 by 196.
    for (const Case& c : {Case{100, 50, {300, 150}}, Case{500, 1000, {98, 196}}}) {
        photo->setMedia(storedMedia(c.width, c.height));
        advance(400);
        EXPECT_NEAR(find("#PICTURE").value().w, c.drawn.w, .01);
        EXPECT_NEAR(find("#PICTURE").value().h, c.drawn.h, .01);
        EXPECT_TRUE(find("Tap Image to View Full Screen"));
        // The hint is up after 400 ms and gone after 1300; the second round shows that new media
        // brings it back.
        advance(900);
        EXPECT_THAT(texts(), IsEmpty());
    }
    for (const char* button : {"#TAG", "#SHARE", "#DELETE"}) tap(button);
    EXPECT_THAT(heard, ElementsAre("tag", "SHARE", "delete"));
}

TEST_F(Players, TapsAndQuickSwipesAreToldApartAndThePictureSpringsBack) {
    struct Case {
        double way, ms;
        std::vector<std::string> told;
    };
    player<XDPlayerPhoto>()->setMedia(storedMedia(100, 50));
    advance(400);
    // A way of 3 still counts as a tap. 40 in 400 ms is a swipe, but 40 in 600 is too slow. 20 in
    // 200 is just as fast as the swipe and yet tells nothing, so the distance counts as well as
    // the speed.
    for (const Case& c : {Case{3, 100, {"full screen"}}, Case{40, 400, {"right"}}, Case{-40, 100, {"left"}},
                          Case{40, 600, {}}, Case{20, 200, {}}}) {
        drag({150, 100}, {150 + c.way, 100}, c.ms);
        advance(400);
        EXPECT_EQ(news(), c.told) << c.way << " in " << c.ms;
        EXPECT_NEAR(middleOfPicture(), 152, .01);
    }
    // A finger that stays in place is a tap however long it rests, here for 800 ms.
    hold({150, 100}, 800);
    advance(100);
    EXPECT_THAT(news(), ElementsAre("full screen"));
}

TEST_F(Players, TheOwnerMayAnswerASwipeLaterOrAtOnceOrEndThePlayer) {
    const auto photo = player<XDPlayerPhoto>();
    const auto swipe = [this](std::function<bool()> answer) {
        onSwipe = std::move(answer);
        advance(400);
        drag({150, 100}, {100, 100});
        advance(400);
    };
    photo->setMedia(storedMedia(50, 100));
    swipe([] { return true; });
    // Accepted, but no new media yet: the picture waits where the finger left it, 50 to the left
    // of 152.
    EXPECT_NEAR(middleOfPicture(), 102, .01);
    // New media set from inside the callback must appear in the middle, not at the offset left by
    // the drag.
    swipe([&] { return photo->setMedia(storedMedia(50, 100)), true; });
    EXPECT_NEAR(middleOfPicture(), 152, .01);
    // The player is removed while it is still handling the swipe and must cope with that on
    // return. There is nothing to check but that the test gets to its end.
    swipe([&] { return photo->remove(), false; });
}

TEST_F(Players, OnlyTheLastFilmIsOpenedAndNoneOnAClosedOrSuspendedPlayer) {
    const auto video = player<XDPlayerVideo>();
    const auto last = film();
    video->setMedia(film());
    advance(50);
    // Opening is put off for a while, longer than these 50 ms, so a film replaced in time is never
    // opened.
    video->setMedia(last);
    advance(200);
    EXPECT_EQ(filmsOpened(), 1);
    EXPECT_THAT(log().dump(), HasSubstr(last->getPath().path));

    video->setMedia(last);
    // Suspending within the delay holds the film back; resuming opens it at once, with no time run
    // in between.
    video->suspendVideoPlay();
    advance(200);
    EXPECT_EQ(filmsOpened(), 1);
    video->resumeVideoPlay();
    EXPECT_EQ(filmsOpened(), 2);

    video->setMedia(last);
    video->remove();
    advance(200);
    EXPECT_EQ(filmsOpened(), 2);
}

TEST_F(Players, PlayAndPauseTakeTurns) {
    player<XDPlayerVideo>();
    tap("#play");
    EXPECT_FALSE(find("#play"));
    tap("#pause");
    tap("#CONTROL_TOEND");
    EXPECT_TRUE(find("#play"));
    // With no film set, each of the three taps sounds badMove, though the buttons still change
    // places.
    EXPECT_EQ(std::ranges::count(sounds(), "badMove"), 3);
}

}  // namespace
