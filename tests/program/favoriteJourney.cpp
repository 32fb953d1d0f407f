/*
 * Turns scored rounds into favourites and starts new sessions from them, once from the menu and
 * once from the browser. A favourite must lead straight to the first end, and the event it creates
 * must appear in the browser.
 */
#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "support/Journey.h"
#include "support/Scoring.h"

namespace {

TEST_F(Journey, ARoundBecomesAFavouriteAndStartsFromTheMenu) {
    press({"#SHOOT", "New event", "Target", "Round types", "Australian Indoor 1", "OK", "#SUBMIT"});
    press("#SCORE_TARGET");
    thumb::place(*this, 1, {0, 0});
    back();
    press({"Australian Indoor 1", "#TRAY", "#FAVORITE"});
    EXPECT_EQ(where().toast, tr("xlFavorite_favoriteCreated"));
    restart();

    press({"#FAVORITE_PLUS", "Australian Indoor 1", "Australian Indoor 1"});
    EXPECT_EQ(nav().currentScene(), route::SceneEditEnd::name);
    thumb::place(*this, 1, {0, thumb::ring});
    EXPECT_TRUE(find("1 of 10"));
    back();
    EXPECT_TRUE(shows("Event #2") && shows("1 of 30 shots")) << "the browser shows what was begun";

    press("#ADD_ROUND");
    press({"Practice", "OK", "#TRAY", "#FAVORITE"});
    press({"Event #2", "#FAVORITE_PLUS"});  // that of the browser, for a new event
    press({"Practice", "#SUBMIT"});
    EXPECT_EQ(nav().currentScene(), route::SceneEditEnd::name) << "also a session without a number of ends";
    // One event was scored by hand, one begun from the menu and one from the browser. The practice
    // round was added to Event #2 and makes no event.
    EXPECT_EQ(db().first<int>("SELECT count(*) FROM event"), 3);
}

}  // namespace
