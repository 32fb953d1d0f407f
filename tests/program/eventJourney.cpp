/*
 * Follows events through the browser, the configuration and the journal, and checks that a change
 * made in one place shows in the others. The first test repeats a round as a favourite, moves that
 * event to an earlier day, deletes its location and then queries the mailed copy of the database.
 * The second changes a journal and a quiver in quick tabs while the browser stays open behind
 * them.
 */
#include <gmock/gmock.h>

#include "support/Journey.h"
#include "support/mailedDatabase.h"
#include "support/samples/journalEntries.h"

using testing::IsSupersetOf;

namespace {

TEST_F(Journey, AFavouriteRoundIsDatedBackSummedUpAndMailed) {
    const auto scoreOnTheCard = [this] {
        press({"#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
        back();
        press({"#ROW1", "#ROW2", "#ROW3"});
        back();
    };
    press({"#SHOOT", "New event", "Target", "Round types", "Australian Indoor 1", "OK", "#SUBMIT"});
    press("#SCORE_TARGET");
    scoreOnTheCard();
    press({"Australian Indoor 1", "#TRAY", "#FAVORITE"});
    press({"#HOME", "#FAVORITE_PLUS", "Australian Indoor 1", "Australian Indoor 1"});
    scoreOnTheCard();

    press({"Event #2", "#TRAY", "#CONFIGURE", "#LOCATION", "#PLUS", "#TRAY", "#EDIT"});
    type("West");
    press({"OK", "#SUBMIT", "#competitionNot", "#CALENDAR", "13", "OK"});
    answer("Yes");
    back();
    EXPECT_THAT(texts(), IsSupersetOf({"West", "Mon Nov 13, 2023"}));
    // The event begun last now stands below the first, since the list goes by date with the newest
    // on top.
    EXPECT_GT(find("Event #2")->y, find("Event #1")->y);

    restart();
    press({"#SHOOT", "#TRAY", "#SUMMARY"});
    EXPECT_THAT(texts(), IsSupersetOf({"Event #2", "Mon Nov 13, 2023", "15/300"}));
    back();

    press({"#TRAY", "#CONFIGURE", "#LOCATION", "#TRAY", "#DELETE"});
    answer("Yes");
    settle();
    // Pressing throws when the text is not on the screen, so this shows that the location has left
    // the list.
    EXPECT_ANY_THROW(press("West"));
    back();
    EXPECT_TRUE(shows("West")) << "the event was there all the same";
    back();

    press({"#HOME", "#ABOUT", "Backup"});
    press("Double-tap to e-mail the copy", 2);
    const MailedDatabase copy(*this);
    // Deleting only marks the location: its row must still be there for the join to find the
    // event's name.
    EXPECT_EQ(copy.ask("SELECT event.name FROM event JOIN location ON location.uuid=locationUUID "
                       "WHERE location.isDeleted AND eventType='COMPETITION' AND isHistorical"),
              "Event #2");
}

// The browser stays open behind the quick tabs. It shows what was changed there, and is not built anew for
// it.
TEST_F(Journey, TheBrowserShowsWhatIsChangedInAQuickTab) {
    press({"#SHOOT", "New event", "Target", "OK", "Event #1", "#TRAY", "#JOURNAL", "#PLUS", "#COMMENT"});
    type("Windy");
    press("OK");
    back();
    press({"Event #1", "Event #1"});  // closed, so that it is not loaded after the restart
    restart();
    press("#SHOOT");
    EXPECT_TRUE(shows("#btns2/nav/journal.png"));

    press({"#JOURNAL_TAB", "Windy", "#TRAY", "#DELETE"});
    answer("Yes");
    back();
    EXPECT_FALSE(shows("#btns2/nav/journal.png"));

    press("Event #1");
    EXPECT_TRUE(shows("Up to 12 arrows per end"));
    press({"#EQUIPMENT", "#QUIVER", "#CONFIGURE"});
    // Six steps up from 12 arrows give the 18 that the browser must show below.
    entries::step(*this, 6);
    press("#SUBMIT");
    back();
    EXPECT_TRUE(shows("Up to 18 arrows per end"));
}

}  // namespace
