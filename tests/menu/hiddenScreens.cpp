/*
 * Opens the screens that can be reached from the experiments window of a debug run and checks that
 * the back key returns from them to the menu. A row is started by tapping at a fixed distance from
 * its heading, since its button has no name of its own to search for. The fixtures vary the start
 * options: debug, release, example services, or a coach connected to the cloud. The last test
 * walks through a list of screens and looks for drawing problems on the way.
 */
#include <gmock/gmock.h>

#include "XDCommon/buttons/catalogue.h"
#include "app/routes/menu.h"
#include "base/storage/Store.h"
#include "data/settings/sharedSettings.h"
#include "menu/experiments/XDExWidgetRoot.h"
#include "model/scoring/XLogicRound.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/samples/people.h"
#include "support/shooting.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

struct Experiments : testing::Test, OnScreen {
    explicit Experiments(StartOptions options = {.debug = true}) : OnScreen(std::move(options)) {
        nav().go(route::SceneMenu{});
        settle();
    }
    // The button of the row with that heading.
    void start(const std::string& heading) {
        const ui::Rect row = find(heading).value();
        // The button lies below the heading: for a heading at (10, 100) the tap goes to (30, 135).
        tapAt({row.x + 20, row.y + 35});
        advance(500);
    }
};
struct Release : Experiments {
    Release() : Experiments({}) {}
};
// Not a debug run; the test goes to the academy by its route and needs no experiments window.
struct WithVideos : Experiments {
    WithVideos() : Experiments({.services = examples}) {}
};

}  // namespace

TEST_F(Release, HasNoneOfThem) {
    EXPECT_FALSE(shows("#EXPERIMENTS"));
    // The texture line is a debug display too, so it must be missing along with the button.
    EXPECT_FALSE(find("texture:"));
}

TEST_F(Experiments, CloseOneByOne) {
    EXPECT_TRUE(find("texture:"));
    tap("#EXPERIMENTS");
    advance(500);
    start("Buttons For Everyone");
    EXPECT_TRUE(shows("Button Inventory"));
    EXPECT_TRUE(shows("Details")) << "the captions stand under their buttons";
    key("back");
    advance(500);
    // One press closes the inner window only, leaving the list it was started from.
    EXPECT_TRUE(shows("Buttons For Everyone"));
    key("back");
    advance(500);
    EXPECT_THAT(where().popups, IsEmpty());
    EXPECT_FALSE(ended());
}

TEST_F(Experiments, AnotherDatabaseTakesARestart) {
    tap("#EXPERIMENTS");
    advance(500);
    start("Modify DB In Play");
    start("Set to Default DB");
    advance(2000);
    // Choosing the default database changes nothing here, so the app goes on; a different one is
    // stored in the settings and then ends the app, to be opened at the next start.
    EXPECT_FALSE(ended());
    start("Set to New Archer");
    advance(1000);
    EXPECT_TRUE(ended());
    EXPECT_EQ(settings().get("currentDatabaseName"), "archeryNewArcher.db");
}

TEST_F(Experiments, LeadToScreensThatNothingElseOpens) {
    for (const char* heading : {"Category Choice", "Academy"}) {
        tap("#EXPERIMENTS");
        advance(500);
        start("Screens Without A Door");
        start(heading);
        EXPECT_THAT(where().popups, IsEmpty()) << heading;
        // Scene and overlay are joined because a heading may open either; the result equals the
        // menu's name when the menu is the scene and no overlay is open.
        EXPECT_NE(where().scene + where().overlay, route::SceneMenu::name) << heading;
        key("back");
        advance(1000);
        EXPECT_EQ(where().scene + where().overlay, route::SceneMenu::name) << heading;
    }
}

TEST_F(WithVideos, TheAcademyPlaysThemInTheApp) {
    nav().go(route::SceneAcademy{.archerUUID = db().currentUserUUID});
    settle();
    press("Example video");
    EXPECT_THAT(logged("web"), SizeIs(1));
    back();
    EXPECT_TRUE(shows("Second example"));
    back();
    EXPECT_EQ(where().scene, route::SceneMenu::name);
}

struct EveryDoor : Connected<OnScreen>, testing::Test {
    EveryDoor() : Connected({.edition = "coach", .debug = true}) {}
};

// Nothing else opens these, so nothing else would notice a fault in them.
TEST_F(EveryDoor, OpensAndLeadsBack) {
    // An established relation and a recent round give the screens about people and rounds
    // something to show.
    people::relate({"Ann"}, XEnumRelationStatus::ESTABLISHED);
    const auto round = shooting::newRound("Vegas 300");
    sharedSettings::lastSelectedRoundUUID.set(round->uuid);
    for (const std::string heading :
         {"Find a Match", "Cloud Status", "Archer Details", "Coach Details", "Preferences Details",
          "Field Round Details", "3D Round Details", "Message to Archers", "Choice of People",
          "Scored Archers", "Archers of a Coach", "Face of a Team", "Archer Groups", "New Archer Group",
          "Score by Shot Time"}) {
        // Starts each heading from a fresh menu, so a screen that failed to close does not spoil
        // the ones after it.
        nav().go(route::SceneMenu{});
        settle();
        press("#EXPERIMENTS");
        const auto start = [this](const std::string& row) {
            // Rows further down are not found until they are scrolled into view. At most 40 turns
            // of 60 are made, 2400 in all, and a missing heading then throws at `value()` instead
            // of looping for ever.
            for (int turn = 0; turn < 40 && !find(row); ++turn) wheel({160, 300}, 60), advance(200);
            const ui::Rect at = find(row).value();
            tapAt({at.x + 20, at.y + 35});
            settle();
        };
        start("Screens Without A Door");
        // Taken after the list has opened, so that the comparison below shows that the heading
        // itself has led somewhere.
        const auto before = texts();
        start(heading);
        EXPECT_NE(texts(), before) << heading;
        EXPECT_THAT(flaws(), IsEmpty()) << heading;
        // Some screens take several steps back. The limit of four ends the loop if one doesn't
        // close, and the checks below then report it.
        for (int step = 0; step < 4 && (where().scene != route::SceneMenu::name || !where().overlay.empty() ||
                                        !where().popups.empty());
             ++step)
            back();
        EXPECT_EQ(where().scene + where().overlay, route::SceneMenu::name) << heading;
        EXPECT_THAT(where().popups, IsEmpty()) << heading;
    }
}
