/*
 * Drives the event list of an archery scoring app through simulated taps, clicks and typing, and
 * checks what is then on the screen and in the database. A typical test stores its events and
 * rounds, shows the list with `browse`, works on it by visible labels or `#` names and compares
 * the outcome. Instead of reading the scoring screen, the tests look at the requests gathered in
 * `Scoring::opened`. Time moves by hand with `advance`, in milliseconds, so the pauses between
 * taps are exact. Rows changed by plain SQL are followed by `uncacheAll`, because objects loaded
 * earlier would keep the old values.
 */
#include <QGuiApplication>
#include <QStyleHints>

#include "app/routes/events.h"
#include "app/routes/journal.h"
#include "data/constants/roundConstants.h"
#include "data/signals.h"
#include "events/Browsing.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "model/scoring/events/utilsEvent.h"
#include "rounds/cards/BrowserState.h"

using namespace shooting;

namespace {

// The combined round has more than one end-set, so it shows a level between round and end. The
// other one is worth 300 points.
constexpr char combined[] = "FITA Combined", vegas[] = "Vegas 300";

std::string titleOf(const Ptr<XLogicRound>& round) {
    return round->getDisplayString();
}

TEST_F(Browsing, StartsAPracticeSessionAndScoresIt) {
    browse();
    press("#NEW_EVENT");
    press("#NEW_TARGET");
    // `tap` returns without waiting, unlike `press`, so the suspend below falls between the
    // confirmation and the building of the round.
    tap("OK");
    suspend();  // before it is built
    advance(2000);
    resume();
    advance(2000);
    EXPECT_EQ(rows("event"), 1);
    EXPECT_TRUE(find("Rounds: 1") && find("Add round") && find("Up to 12 arrows per end"));

    press("#SCORE_TARGET");
    ASSERT_EQ(Scoring::opened.size(), 1);
    EXPECT_EQ(*Scoring::opened[0].endSet, db().first<Uuid>("SELECT uuid FROM endSet"));
    // No end is asked for, since the score button of the event was pressed and not a certain end.
    EXPECT_EQ(Scoring::opened[0].once.end, std::nullopt);
}

TEST_F(Browsing, ListsAnEventThatWasMadeElsewhereMeanwhile) {
    browse();
    goHome();
    settle();
    event("League");
    browse();
    EXPECT_TRUE(shows("League"));
}

TEST_F(Browsing, ShowsWhatWasScoredElsewhereAlsoAfterASuspend) {
    // Goes to the background and returns, then waits until the screen is quiet. It runs once
    // before the list is first shown and once after the arrows are shot, so neither the creation
    // nor the scoring may get lost.
    const auto away = [this] {
        suspend();
        resume();
        settle();
    };
    const Uuid round = newRound(vegas, {}, event("League"))->uuid;
    away();
    browse();
    nav().go(route::SceneMedia{.archerUUID = db().currentUserUUID});
    settle();
    shoot(*XLogicRound::fetchRoundIfExists(round), "X 10 9");
    away();
    browse();
    // X counts 10, so X 10 9 makes 10 + 10 + 9 = 29.
    EXPECT_TRUE(find("29 / 300"));
}

TEST_F(Browsing, OpensANewEventDownToItsScoreButtons) {
    newRound(combined, {}, event("League", 1));
    browse();
    for (const char* control : {"New event", "#NEW_TARGET", "#CLONE", combined, "OK", "#SUBMIT"})
        press(control);
    EXPECT_EQ(rows("event"), 2);
    // A smaller `topOf` is higher up: the new event stands above League, which is a day old.
    EXPECT_LT(topOf("#SCORE_TARGET"), topOf("League"));
}

TEST_F(Browsing, PointsANewcomerToTheNextButtonAndThenRests) {
    // Samples the width of a button every 50 ms for one second (20 steps) and calls it swelling if
    // the widest and the narrowest differ by more than 2. A button that isn't shown makes
    // `value()` throw, so a missing button can't pass for a resting one.
    const auto swells = [this](const std::string& button) {
        double least = 1000, most = 0;
        for (int step = 0; step < 20; ++step) {
            advance(50);
            least = std::min(least, find(button).value().w);
            most = std::max(most, find(button).value().w);
        }
        return most > least + 2;
    };
    browse();
    EXPECT_TRUE(swells("#NEW_EVENT"));
    for (const char* control : {"#NEW_EVENT", "#NEW_TARGET", "OK"}) {
        tap(control);
        advance(2000);  // `press` would wait until the button rests
    }
    EXPECT_TRUE(swells("#SCORE_TARGET"));
    // The hint ends by itself: after one second of swelling and two more of waiting, the same
    // button has to keep its width.
    advance(2000);
    EXPECT_FALSE(swells("#SCORE_TARGET"));

    // With an arrow stored the archer is no newcomer any more, so after a restart neither button
    // may draw attention.
    shoot(*XLogicRound::fetchRound(*db().first<Uuid>("SELECT uuid FROM round")), "9");
    restart();
    provideStandIns();
    browse();
    EXPECT_FALSE(swells("#SCORE_TARGET") || swells("#NEW_EVENT"));
}

TEST_F(Browsing, DoesNothingTwiceOnADoubleTap) {
    browse();
    // The first three controls make the event with one round, the next two add a second round, and
    // the last opens scoring. Each gets two taps, so a tap counted twice would show as an extra
    // row or an extra opening below.
    for (const char* control : {"#NEW_EVENT", "#NEW_TARGET", "OK", "#ADD_ROUND", "OK", "#SCORE_TARGET"}) {
        tap(control, 2);
        advance(2000);
    }
    EXPECT_EQ(rows("event"), 1);
    EXPECT_EQ(rows("round"), 2);
    EXPECT_EQ(Scoring::opened.size(), 1);
    back();
    press("#TRAY");
    tap("#DELETE", 2);
    reply("Yes");
    // The second tap on the delete button must not have queued another question behind the first,
    // which could remove the remaining round as well.
    EXPECT_FALSE(alert());
    EXPECT_EQ(rows("round"), 1);
}

TEST_F(Browsing, ADoubleClickOpensTheEventThatItBeganOn) {
    const auto today = event("Today");
    // Three rounds make the open card of Today tall. When a click on another event closes it, the
    // cards beneath move up, away from the pointer.
    for (int rounds = 0; rounds < 3; ++rounds) newRound(vegas, {}, today);
    for (int day = 1; day <= 20; ++day) newRound(combined, {}, event("Day " + std::to_string(day), day));
    browse();
    open("Today");
    const auto clickTwice = [this](const std::string& name) {
        // The position is taken once, before the first click. The second click therefore lands on
        // the same spot of the screen even if the list has moved in between, as it does with a
        // real mouse.
        const ui::Rect at = find(name).value();
        for (const double pause : {150., 2000.}) {
            tapAt({at.x + at.w / 2, at.y + at.h / 2});
            advance(pause);
        }
    };
    clickTwice("Day 1");
    EXPECT_TRUE(find(combined));
    EXPECT_FALSE(find(vegas));

    // Looks for the lowest of the day cards that can be found. Opening that one needs room below
    // it, so the list may have to scroll under the pointer between the two clicks.
    double lowest = 0;
    std::string last;
    for (int day = 2; day <= 20; ++day)
        if (const auto at = find("Day " + std::to_string(day)); at && at->y > lowest)
            lowest = at->y, last = "Day " + std::to_string(day);
    clickTwice(last);
    ASSERT_TRUE(find(combined)) << last;
    EXPECT_GT(topOf(combined), topOf(last));
}

TEST_F(Browsing, ADoubleClickClosesNothingHoweverSlowItIsOnThisDesktop) {
    QStyleHints& desktop = *QGuiApplication::styleHints();
    // The interval belongs to the whole application and would carry over into other tests, so it
    // is remembered here and put back at the end.
    const int usual = desktop.mouseDoubleClickInterval();
    desktop.setMouseDoubleClickInterval(600);
    const auto round = newRound(combined, {}, event("League"));
    browse();
    open("League");
    open(titleOf(round));  // as after scoring, something in the event is selected
    const auto click = [this](double pause) {
        const ui::Rect at = find("League").value();
        tapAt({at.x + at.w / 2, at.y + at.h / 2});
        advance(pause);
    };
    // All three pauses are shorter than the 600 ms set above, so each pair is one double click.
    // The 2000 ms after the second click keep the pairs apart; otherwise the next first click
    // could join the previous pair.
    for (const double pause : {100., 250., 500.}) {
        click(pause);
        click(2000);
        EXPECT_TRUE(find("#SCORE_TARGET")) << pause;
    }
    restart();
    provideStandIns();
    browse();
    EXPECT_TRUE(find("#SCORE_TARGET"));

    // 650 ms is longer than the interval of 600, so this click stands alone and closes the event,
    // and the next one opens it again.
    click(650);
    EXPECT_FALSE(find("#SCORE_TARGET") || find("Add round")) << "a single click closes it";
    click(650);
    EXPECT_TRUE(find("Add round"));
    desktop.setMouseDoubleClickInterval(usual);
}

TEST_F(Browsing, PutsANewRoundAfterTheEndsOfAnOpenOne) {
    const std::string first = titleOf(newRound(combined, {}, event("League")));
    browse();
    open("League");
    open(first);
    press("#ADD_ROUND");
    // Leaving the dialog must not add a round; the count of one proves it before the second
    // attempt is confirmed.
    back();
    EXPECT_EQ(rows("round"), 1);
    press("#ADD_ROUND");
    press("OK");
    EXPECT_TRUE(find("Rounds: 2"));
    // This text belongs to the new practice round, which has to stand below the older one.
    EXPECT_GT(topOf("Up to 12 arrows"), topOf(first));
    EXPECT_FALSE(find("End-Set")) << "the new round is selected, which closes the other";
}

TEST_F(Browsing, ComesBackAsItWasLeftAfterAKill) {
    // League is 30 days old and the practice events are 0 to 19 days old. In increasing order
    // League comes first, and in the usual order it comes last.
    const auto round = newRound(combined, {}, event("League", 30));
    const Uuid second = round->endSets()[1]->endNumbered(2)->uuid;
    const std::string title = titleOf(round), set = round->endSets()[1]->getDisplayString();
    for (int day = 0; day < 20; ++day) event("Practice", day);
    settings().set("eventSortOrder", "increasing");  // at the next start it is the last card, far down
    browse();
    open("League");
    open(title);
    open(set);
    press("End #2");
    // The order is reset and saved while the list still shows the old one, so the change takes
    // effect with the restart. The event left open has to be found again at a quite different
    // place.
    settings().set("eventSortOrder", nullptr);
    settings().save();

    restart();
    provideStandIns();
    // Reopening the event, round, end-set and end must not sound like taps, so the clicks are
    // counted just before the list appears and compared just after.
    const auto clicks = std::ranges::count(sounds(), "click");
    browse();
    EXPECT_EQ(std::ranges::count(sounds(), "click"), clicks);
    press("End #2");  // the second tap
    ASSERT_EQ(Scoring::opened.size(), 1);
    // One press was enough to score the end, which shows that the selection made before the
    // restart came back. The uuid tells it apart from the End #2 of the first end-set.
    EXPECT_EQ(Scoring::opened[0].once.end, second);
}

TEST_F(Browsing, KeepsOneEventOpenAndForgetsWhatWasOpenInAClosedOne) {
    const std::string title = titleOf(newRound(combined, {}, event("League")));
    event("Practice", 1);
    browse();
    open("League");
    open(title);
    press("Practice");
    EXPECT_FALSE(find(title) || find("Add round"));
    open("League");
    // The reopened event lists its round again, but the round itself is closed, although it was
    // open when the other event was chosen.
    EXPECT_TRUE(find(title));
    EXPECT_FALSE(find("End-Set"));
}

TEST_F(Browsing, ShowsWhatWasShotMeanwhileAlsoAfterASuspend) {
    const auto round = newPractice({}, event("Tuesday"));
    browse();
    open("Tuesday");
    open(titleOf(round));
    press("#SCORE_TARGET");
    suspend();
    resume();
    advance(2000);
    // The round is fetched anew because time has passed since it was made, and the arrows are to
    // be stored as the scoring screen would store them.
    const auto set = XLogicRound::fetchRound(round->uuid)->endSets()[0];
    shoot(*set->endNumbered(1), "X 9 7");
    shoot(*set->addEnd(), "M");
    back();
    // X 9 7 and M make 10 + 9 + 7 + 0 = 26, and four arrows can give at most 40.
    EXPECT_EQ(std::ranges::count(texts(), "Score: 26 / 40 :: 1X"), 2) << "on the event and on its round";
    EXPECT_TRUE(find("End #2"));
}

TEST_F(Browsing, ListsAnEventAnewThatItsFirstArrowBringsToAnotherDay) {
    const auto round = newPractice({}, event("Prepared"));
    // One day in milliseconds. Prepared is now a day older than Today and so is listed below it.
    advance(24 * 3600 * 1000.);
    event("Today");
    browse();
    EXPECT_GT(topOf("Prepared"), topOf("Today"));
    open("Prepared");
    open(titleOf(round));
    press("#SCORE_TARGET");
    // The first arrow is shot a day and a minute after Prepared was made, and thus later than
    // Today began. That moves Prepared to the top, and the card must move while staying open.
    advance(60'000);
    shoot(*XLogicRound::fetchRound(round->uuid), "9");
    back();
    EXPECT_LT(topOf("Prepared"), topOf("Today"));
    EXPECT_TRUE(shows("#SCORE_TARGET")) << "it is still open";
}

TEST_F(Browsing, OpensTheEventAndRoundThatItIsSentTo) {
    const auto round = newRound(vegas, {}, event("League", 1));
    event("Practice");
    browse();
    // Another event is open when the route arrives, so the list has to switch to League. Pressing
    // the title below works only if League is open, since a closed event hides its rounds.
    open("Practice");
    nav().go(
        route::SceneBrowserEvent{.archer = db().currentUserUUID,
                                 .once = {.event = round->eventUUID, .round = round->uuid, .refresh = true}});
    advance(2000);
    press(titleOf(round));
    EXPECT_TRUE(find("End #1"));
}

TEST_F(Browsing, AsksForTheStationOfAFieldRound) {
    const auto round = newRound("NFAA/IFAA Field/Field 280", {}, event("Forest"));
    browse();
    open("Forest");
    press("#SCORE_TARGET");
    // The score button of a field round brings up the list of ends first, because shooting may
    // begin at a station other than the first.
    ASSERT_TRUE(EndList::opened);
    // The fifth end is picked, as a choice of the first could not be told from a default.
    const Uuid station = round->endSets()[0]->ends()[4]->uuid;
    nav().hideOverlay();
    EndList::opened->chosen(station);
    ASSERT_EQ(Scoring::opened.size(), 1);
    EXPECT_EQ(Scoring::opened[0].once.end, station);
}

TEST_F(Browsing, SumsUpARoundAndAnEndSetFromTheirTrays) {
    const auto round = newRound(combined, {}, event("League"));
    // The summaries are opened on a round with arrows. Which one appears depends on what is
    // selected when the tray is used: first the round, then its end-set.
    shoot(*round, "X 9 7");
    browse();
    open("League");
    open(titleOf(round));
    fromTray("SUMMARY");
    EXPECT_TRUE(find(tr("sceneSummaryRoundSummary")));
    back();
    press(round->endSets()[0]->getDisplayString());
    fromTray("SUMMARY");
    EXPECT_TRUE(find(tr("xdEndSetSummarySliderPanel_title")));
}

TEST_F(Browsing, DeletesAnEndARoundAndAnEventOnlyAfterAYes) {
    const auto round = newPractice({}, event("Tuesday"));
    const std::string title = titleOf(round);
    // The practice round begins with one end; the second gets 9 9, which is 18 points. Deleting it
    // must therefore take both the end and its score off the screen.
    shoot(*round->endSets()[0]->addEnd(), "9 9");
    browse();
    open("Tuesday");
    open(title);
    press("End #2");
    fromTray("DELETE");
    reply("No");
    EXPECT_EQ(rows("end"), 2);
    fromTray("DELETE");
    reply("Yes");
    EXPECT_FALSE(find("End #2") || find("Score: 18"));
    press("End #1");
    fromTray("DELETE");
    EXPECT_FALSE(alert()) << "the only end stays";
    // A round keeps at least one end, so this deletion ends without a question and without a
    // change.
    EXPECT_EQ(rows("end"), 1);

    press(title);
    fromTray("DELETE");
    // The question is open while the app goes to the background, and the answer given after the
    // return must still count.
    suspend();
    resume();
    reply("Yes");
    EXPECT_TRUE(find("Rounds: 0") && !find("End #1"));

    press("Tuesday");
    fromTray("DELETE");
    EXPECT_THAT(alert()->text, HasSubstr("Tuesday"));
    reply("Yes");
    EXPECT_EQ(rows("event"), 0);
    EXPECT_FALSE(find("Tuesday"));
    press("#NEW_EVENT");  // the activity indicator is gone
    EXPECT_TRUE(find("Field"));
}

TEST_F(Browsing, RenamesAnEventAndWaitsWithARebuildForTheDialog) {
    const Uuid other = event("League", 1)->uuid;
    event("Tuesday");
    browse();
    press("Tuesday");
    fromTray("EDIT");
    // Changes another event behind the list's back, as a sync would. The plain SQL needs
    // `uncacheAll`, and `recordChanged` tells the app about the row.
    db().run("UPDATE event SET name='Cup' WHERE uuid=:uuid", {{"uuid", other}});
    db().uncacheAll();
    recordChanged({RowAction::Update, "event", other});
    advance(5000);
    // Five seconds would be enough for a rebuild, but the open dialog holds it back, so what is
    // being typed isn't lost. The new name appears after the dialog has closed.
    EXPECT_THAT(texts(), Not(Contains("Cup")));
    type(" evening");
    press("OK");
    EXPECT_TRUE(find("Tuesday evening"));
    advance(2000);
    EXPECT_TRUE(find("Cup") && find("Tuesday evening"));
}

TEST_F(Browsing, ChangesNothingInSomeoneElsesEvent) {
    const std::string title = titleOf(newRound(vegas, {}, event("Theirs")));
    // The event gets both a foreign owner and a foreign device. There is just one event, so the
    // statement needs no condition.
    db().run("UPDATE event SET ownerUUID=:other, lockedToDeviceUUID='other'",
             {{"other", utilsUUID::getUUID()}});
    db().uncacheAll();
    browse();
    open("Theirs");
    EXPECT_TRUE(find("#icons/lock.png") && !find("Add round"));
    // Taps a button that has to refuse, finds the reason after 300 ms, and then waits 5 seconds.
    // Without that wait the old message could still be on the screen and satisfy the check of the
    // next button.
    const auto expectRefusal = [this](const std::string& button, const char* reason) {
        tap(button);
        advance(300);
        EXPECT_TRUE(find(tr(reason)) && !alert()) << button;
        advance(5000);
    };
    for (const char* action : {"#EDIT", "#DELETE"}) {
        press("#TRAY");
        expectRefusal(action, "xdCardEvent_locked");
    }
    press(title);
    press("#TRAY");
    expectRefusal("#DELETE", "xdCardEvent_locked");
    expectRefusal("#SCORE_TARGET", "scenePickerEvent_cannotViewEnd");
    EXPECT_THAT(Scoring::opened, IsEmpty());
}

TEST_F(Browsing, GoesOnWithAnEventThatAnotherDeviceOfAFormerAccountHeld) {
    // Just the device lock is foreign here and the owner stays the user, so unlike the event above
    // this one can be used.
    event("Saturday")->setDeviceLock("tablet-QEL");
    browse();
    open("Saturday");
    EXPECT_TRUE(find("Add round") && !find("#icons/lock.png"));
}

TEST_F(Browsing, AsksForTheAnimalOfAStationBeforeItIsScored) {
    saveCourse(3);
    newRound("Woods", {}, event("Forest"));
    browse();
    open("Forest");
    open("Woods");
    open("2: ");
    // Leaving the question about the animal must not lead on to scoring.
    back();
    EXPECT_THAT(Scoring::opened, IsEmpty());
    press({"2: ", "Bear", "#SUBMIT"});
    EXPECT_EQ(Scoring::opened.size(), 1);
}

TEST_F(Browsing, ScoresAMatchOnceItIsOpenForShooting) {
    const auto type = XLogicRoundType::findRoundTypeGivenName(vegas);
    const Uuid match = utilsUUID::getUUID();
    // One uuid serves as match, owner and tournament, which is enough here. The table name is
    // quoted because it is also an SQL keyword.
    db().run(R"(INSERT INTO "match" (uuid, ownerUUID, tournamentUUID, name, startDate, endDate)
                VALUES (:match, :match, :match, 'Friends', 0, 0))",
             {{"match", match}});
    utilsEvent::populateRoundTypeSets(*event("League"), type, {}, match);
    browse();
    press({"League", "League", "#SCORE_TARGET"});
    // Shooting isn't enabled for the match yet, so the button opens nothing. After the flag is set
    // below, the same button works without the list being shown anew.
    EXPECT_THAT(Scoring::opened, IsEmpty());
    db().run(R"(UPDATE "match" SET isShootingEnabled=1)");
    advance(3000);  // the toast
    press("#SCORE_TARGET");
    EXPECT_EQ(Scoring::opened.size(), 1);
}

TEST_F(Browsing, ShowsAPracticeSessionWithoutACurrentSetup) {
    newPractice({}, event("Tuesday"));
    // Without any equipment setup the round still has to be described, here with no limit of
    // arrows.
    db().run("DELETE FROM equipConfig");
    db().uncacheAll();
    browse();
    open("Tuesday");
    EXPECT_TRUE(find("Any number of arrows"));
}

TEST_F(Browsing, ScoresAPracticeSessionThatHasNoEndYet) {
    newPractice({}, event("Tuesday"));
    db().run("DELETE FROM \"end\"");  // older versions store no end before the first arrow
    // Otherwise the loaded round would still hold its end, and the case of an empty round would
    // not be reached.
    db().uncacheAll();
    browse();
    open("Tuesday");
    press("#SCORE_TARGET");
    EXPECT_EQ(Scoring::opened.size(), 1);
}

TEST_F(Browsing, ReversesTheOrderAndLimitsTheList) {
    Transaction transaction;
    // The full stop ends the number, so a search for Day 5. can't match Day 50. or Day 51. The
    // transaction stores the 52 events together.
    for (int day = 1; day <= 52; ++day) event("Day " + std::to_string(day) + ".", day);
    transaction.commit();
    browse();
    EXPECT_LT(topOf("Day 1."), topOf("Day 2."));
    press("#PREFERENCES");
    press("Show only 50 events");
    // Leaving the preferences discards the limit: Day 52. is still listed below. It takes effect
    // further down, when OK is pressed.
    back();
    // Scrolls far down first, so that the reordering has a position to give up.
    wheel({160, 400}, 2000);
    press("#REORDER");
    EXPECT_LT(topOf("Day 52."), topOf("Day 51.")) << "the list starts at its top again";

    press("#PREFERENCES");
    press("Show only 50 events");
    press("OK");
    EXPECT_TRUE(find("Day 50.") && !find("Day 51.")) << "the newest 50 are listed, the oldest of them first";

    XLogicFavorite::createFavoriteFromRoundType(*XLogicRoundType::findRoundTypeGivenName("Vegas 300"), {},
                                                db().currentUserUUID, XEnumCategoryType::TARGET);
    press({"#FAVORITE_PLUS", "Vegas 300", "#SUBMIT"});
    ASSERT_EQ(Scoring::opened.size(), 1);
    back();
    EXPECT_TRUE(find("Vegas 300")) << "what was just begun is open, and in view";
    press({"#NEW_EVENT", "#NEW_TARGET", "OK"});
    EXPECT_TRUE(find("Practice"));
    // With two new events there are 54. The newest 50 are these two and Day 1. to Day 48., so Day
    // 50. drops out.
    EXPECT_TRUE(find("Day 1.") && !find("Day 50.")) << "the new one is the last";
}

}  // namespace
