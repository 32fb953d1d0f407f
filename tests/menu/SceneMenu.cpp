/*
 * Checks the main menu: where its buttons lead, how it counts shots, and when leaving or
 * suspending ends the app. The fixture puts a recording screen in place of the events browser,
 * goes to the menu and draws one frame, so a test starts with the menu in view. Shots are written
 * straight into the database, which the menu doesn't notice until it is shown again or a signal
 * tells it. A second fixture starts a debug run, where the title offers a reset.
 */
#include <gmock/gmock.h>

#include "app/Navigation.h"
#include "app/routes/events.h"
#include "app/routes/menu.h"
#include "base/time/utilsDate.h"
#include "data/XLogicDatabase.h"
#include "data/settings/sharedSettings.h"
#include "data/signals.h"
#include "support/OnScreen.h"
#include "support/firstPages.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Browser final : Screen<route::SceneBrowserEvent> {
    void open(const route::SceneBrowserEvent& route) override { openedFor.push_back(route.archer); }
    // Static because the navigation makes the screen itself and the tests have no instance to ask;
    // it therefore outlives a test and is cleared by the fixture.
    static inline std::vector<Uuid> openedFor;
};

struct Menu : testing::Test, OnScreen {
    explicit Menu(StartOptions options = {}) : OnScreen(options) {
        sharedSettings::effectMode.set(SoundStyle::Full);
        Browser::openedFor.clear();
        // Must come before a test presses #SHOOT, so that the route finds the recording screen.
        nav().provide<Browser>();
        nav().go(route::SceneMenu{});
        nextFrame();
    }

    void score(int shots, int daysAgo) {
        // The recursive query yields the numbers 1 to `shots`, one row for each. Its first row has
        // no condition, so even 0 would store one shot.
        db().run(R"(WITH n(i) AS (SELECT 1 UNION ALL SELECT i+1 FROM n WHERE i<:shots)
                    INSERT INTO shot (uuid, ownerUUID, archerUUID, endUUID, shaftUUID, shotInEnd, score, date)
                    SELECT hex(randomblob(16)), :me, :me, :me, :me, i, 9, :date FROM n)",
                 {{"shots", shots},
                  {"me", db().currentUserUUID},
                  {"date", utilsDate::localMoment({.days = daysAgo})}});
    }
};
struct MenuOfADebugRun : Menu {
    MenuOfADebugRun() : Menu({.debug = true}) {}
};

}  // namespace

TEST_F(Menu, ShootOpensTheArchersEventsOnceForTwoTaps) {
    EXPECT_TRUE(find("#TITLE"));
    const ui::Rect button = find("#SHOOT").value();
    // The second tap arrives while the first is still being carried out and must open no second
    // browser, nor play a second sound.
    tapAt({button.x + 25, button.y + 25}, 2);
    advance(1000);
    EXPECT_THAT(Browser::openedFor, ElementsAre(db().currentUserUUID));
    EXPECT_THAT(sounds(), ElementsAre(HasSubstr("startGame")));

    key("back");
    advance(1000);
    EXPECT_EQ(find("#SHOOT").value().w, button.w) << "it has sprung back";
    EXPECT_FALSE(ended());
}

TEST_F(Menu, OnlyTheBackKeyOfAPhoneEndsTheApp) {
    for (int pressed = 0; pressed < 3; ++pressed) {
        key("escape");
        advance(1000);
    }
    EXPECT_FALSE(ended()) << "whoever backs out of a window by it presses once too often";
    key("back");
    EXPECT_TRUE(ended());
}

TEST_F(Menu, CountsTheShotsAtEachShowingAndWhenTheJournalHasMore) {
    EXPECT_THAT(texts(), Contains("Shots: 0 in all, 0 in the last 7 days"));
    tap("#SHOOT");
    advance(1000);
    score(1227, 8);
    // 1227 shots from eight days ago lie outside the week and 7 from six days ago inside, hence
    // 1,234 in all and 7 recent.
    score(7, 6);
    key("back");
    nextFrame();
    EXPECT_THAT(texts(), Contains("Shots: 1,234 in all, 7 in the last 7 days"));
    score(1, 0);
    shotsTaken();
    EXPECT_THAT(texts(), Contains("Shots: 1,235 in all, 8 in the last 7 days"));
    score(2, 0);  // with another device
    recordChanged({RowAction::Insert, "shot", Uuid()});
    // A changed row is not counted at once as with `shotsTaken`, so time has to pass first. The
    // two new shots then make 1,237 and 7 + 1 + 2 = 10.
    advance(2100);
    EXPECT_THAT(texts(), Contains("Shots: 1,237 in all, 10 in the last 7 days"));
}

TEST_F(Menu, CountsNothingWhileItIsHidden) {
    press("#SHOOT");
    suspend();
    // The suspend has closed the database, so a hidden menu that still reacted to this signal
    // would leave an error.
    shotsTaken();
    EXPECT_THAT(takeErrors(), IsEmpty()) << "it has asked the closed database";
}

TEST_F(Menu, AloneHasTheSetupTab) {
    EXPECT_LT(find("#SETUP").value().y, find("#JOURNAL_TAB").value().y);
    press("#SHOOT");
    EXPECT_FALSE(shows("#SETUP"));
    EXPECT_TRUE(shows("#JOURNAL_TAB"));
    back();
    press("#SETUP");
    EXPECT_TRUE(shows("#PREFERENCES"));
    suspend();
    EXPECT_TRUE(ended()) << "its pop-up does not keep the app";
}

TEST_F(Menu, SuspendEndsTheAppUnlessTheClockIsUp) {
    press({"#STOPWATCH", "#CONTROL_PLAY", "#CONTROL_PLAY"});
    suspend();
    EXPECT_FALSE(ended());
    resume();
    advance(1000);
    // The pause button shows that the clock is still running after the suspend; once it is
    // cancelled, the next suspend ends the app.
    EXPECT_TRUE(shows("#CONTROL_PAUSE"));
    press("Cancel");
    suspend();
    EXPECT_TRUE(ended());
}

TEST_F(Menu, TheBackKeyLeavesTheApp) {
    key("back");
    EXPECT_TRUE(ended());
    EXPECT_THAT(sounds(), ElementsAre(HasSubstr("backButton")));
    EXPECT_FALSE(db().isOpen());
}

TEST_F(Menu, OffersArchersNoReset) {
    tapAt({160, 25}, 2);
    EXPECT_FALSE(alert());
}

TEST_F(MenuOfADebugRun, ResetsTheDatabaseOnlyAfterAYes) {
    score(3, 0);
    shotsTaken();
    // "No" has to come first, since "Yes" takes away the menu that the other answer is checked on.
    for (const std::string button : {"No", "Yes"}) {
        tap("#TITLE", 2);
        answer(button);
        advance(1000);
        for (const char* part : {"Shots: 3", "#SHOOT", "#SETUP", "#JOURNAL_TAB"})
            EXPECT_EQ(find(part).has_value(), button == "No") << part;
        EXPECT_EQ(shows("#FIRST_SETUP"), button == "Yes");
    }
    press("#FIRST_SETUP");
    firstPages::passAll(*this);
    EXPECT_THAT(texts(), Contains(HasSubstr("Shots: 0")));
    EXPECT_TRUE(shows("#SETUP"));
    tap("#SHOOT");
    // The user is read after the reset, so the browser must open for the archer of the new
    // database.
    EXPECT_THAT(Browser::openedFor, ElementsAre(db().currentUserUUID));
}
