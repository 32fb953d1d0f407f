#include "app/routes/events.h"
#include "data/constants/roundConstants.h"
#include "data/signals.h"
#include "events/Browsing.h"
#include "rounds/cards/BrowserState.h"

using namespace shooting;

namespace {

constexpr char combined[] = "FITA Combined", vegas[] = "Vegas 300";

std::string titleOf(const Ptr<XLogicRound>& round) {
    return round->getDisplayString();
}

TEST_F(Browsing, StartsAPracticeSessionAndScoresIt) {
    browse();
    tap("#NEW_EVENT");
    tap("#NEW_TARGET");
    app->tap("OK");
    app->suspend();  // before it is built
    rest();
    app->resume();
    rest();
    EXPECT_EQ(rows("event"), 1);
    EXPECT_TRUE(shows("Rounds: 1") && shows("Add round") && shows("Up to 12 arrows per end"));

    tap("#SCORE_TARGET");
    ASSERT_EQ(Scoring::opened.size(), 1);
    EXPECT_EQ(*Scoring::opened[0].endSet, db().first<Uuid>("SELECT uuid FROM endSet"));
    EXPECT_EQ(Scoring::opened[0].end, std::nullopt);
}

TEST_F(Browsing, OpensANewEventDownToItsScoreButtons) {
    newRound(combined, {}, event("League", 1));
    browse();
    for (const char* control : {"New event", "#NEW_TARGET", "#CLONE", combined, "OK", "#SUBMIT"})
        tap(control);
    EXPECT_EQ(rows("event"), 2);
    EXPECT_LT(topOf("#SCORE_TARGET"), topOf("League"));
}

TEST_F(Browsing, PointsANewcomerToTheNextButtonAndThenRests) {
    const auto swells = [this](const std::string& button) {
        double least = 1000, most = 0;
        for (int step = 0; step < 20; ++step) {
            app->advance(50);
            least = std::min(least, app->find(button).value().w);
            most = std::max(most, app->find(button).value().w);
        }
        return most > least + 2;
    };
    browse();
    EXPECT_TRUE(swells("#NEW_EVENT"));
    for (const char* control : {"#NEW_EVENT", "#NEW_TARGET", "OK"}) tap(control);
    EXPECT_TRUE(swells("#SCORE_TARGET"));
    rest();
    EXPECT_FALSE(swells("#SCORE_TARGET"));

    shoot(*XLogicRound::fetchRound(*db().first<Uuid>("SELECT uuid FROM round")), "9");
    startApp();
    browse();
    EXPECT_FALSE(swells("#SCORE_TARGET") || swells("#NEW_EVENT"));
}

TEST_F(Browsing, DoesNothingTwiceOnADoubleTap) {
    browse();
    for (const char* control : {"#NEW_EVENT", "#NEW_TARGET", "OK", "#ADD_ROUND", "OK", "#SCORE_TARGET"}) {
        app->tap(control, 2);
        rest();
    }
    EXPECT_EQ(rows("event"), 1);
    EXPECT_EQ(rows("round"), 2);
    EXPECT_EQ(Scoring::opened.size(), 1);
    back();
    tap("#TRAY");
    app->tap("#DELETE", 2);
    answer("Yes");
    EXPECT_FALSE(app->alert());
    EXPECT_EQ(rows("round"), 1);
}

TEST_F(Browsing, PutsANewRoundAfterTheEndsOfAnOpenOne) {
    const std::string first = titleOf(newRound(combined, {}, event("League")));
    browse();
    open("League");
    open(first);
    tap("#ADD_ROUND");
    back();
    EXPECT_EQ(rows("round"), 1);
    tap("#ADD_ROUND");
    tap("OK");
    EXPECT_TRUE(shows("Rounds: 2"));
    EXPECT_GT(topOf("Up to 12 arrows"), topOf(first));
    EXPECT_FALSE(shows("End-Set")) << "the new round is selected, which closes the other";
}

TEST_F(Browsing, ComesBackAsItWasLeftAfterAKill) {
    const auto round = newRound(combined, {}, event("League", 30));
    const Uuid second = round->endSets()[1]->endNumbered(2)->uuid;
    const std::string title = titleOf(round), set = round->endSets()[1]->getDisplayString();
    for (int day = 0; day < 20; ++day) event("Practice", day);
    settings().set("eventSortOrder", "increasing");  // at the next start it is the last card, far down
    browse();
    open("League");
    open(title);
    open(set);
    tap("End # 2");
    settings().set("eventSortOrder", nullptr);
    settings().save();

    startApp();
    browse();
    EXPECT_THAT(app->sounds(), Not(Contains("click")));
    tap("End # 2");  // the second tap
    ASSERT_EQ(Scoring::opened.size(), 1);
    EXPECT_EQ(Scoring::opened[0].end, second);
}

TEST_F(Browsing, KeepsOneEventOpenAndForgetsWhatWasOpenInAClosedOne) {
    const std::string title = titleOf(newRound(combined, {}, event("League")));
    event("Practice", 1);
    browse();
    open("League");
    open(title);
    tap("Practice");
    EXPECT_FALSE(shows(title) || shows("Add round"));
    open("League");
    EXPECT_TRUE(shows(title));
    EXPECT_FALSE(shows("End-Set"));
}

TEST_F(Browsing, ShowsWhatWasShotMeanwhileAlsoAfterASuspend) {
    const auto round = newPractice({}, event("Tuesday"));
    browse();
    open("Tuesday");
    open(titleOf(round));
    tap("#SCORE_TARGET");
    app->suspend();
    app->resume();
    rest();
    const auto set = XLogicRound::fetchRound(round->uuid)->endSets()[0];
    shoot(*set->endNumbered(1), "X 9 7");
    shoot(*set->addEnd(), "M");
    back();
    const auto texts = app->texts();
    EXPECT_EQ(std::ranges::count(texts, "Score: 26 / 40 :: 1X"), 2) << "on the event and on its round";
    EXPECT_TRUE(shows("End # 2"));
}

TEST_F(Browsing, OpensTheEventAndRoundThatItIsSentTo) {
    const auto round = newRound(vegas, {}, event("League", 1));
    event("Practice");
    browse();
    open("Practice");
    nav().go(
        route::SceneBrowserEvent{.archer = db().currentUserUUID,
                                 .once = {.event = round->eventUUID, .round = round->uuid, .refresh = true}});
    rest();
    tap(titleOf(round));
    EXPECT_TRUE(shows("End # 1"));
}

TEST_F(Browsing, AsksForTheStationOfAFieldRound) {
    const auto round = newRound("NFAA/IFAA Field/Field 280", {}, event("Forest"));
    browse();
    open("Forest");
    tap("#SCORE_TARGET");
    ASSERT_TRUE(EndList::opened);
    const Uuid station = round->endSets()[0]->ends()[4]->uuid;
    nav().hideOverlay();
    EndList::opened->chosen(station);
    ASSERT_EQ(Scoring::opened.size(), 1);
    EXPECT_EQ(Scoring::opened[0].end, station);
}

TEST_F(Browsing, SumsUpARoundAndAnEndSetFromTheirTrays) {
    const auto round = newRound(combined, {}, event("League"));
    shoot(*round, "X 9 7");
    browse();
    open("League");
    open(titleOf(round));
    fromTray("SUMMARY");
    EXPECT_TRUE(shows(tr("sceneSummaryRoundSummary")));
    back();
    tap(round->endSets()[0]->getDisplayString());
    fromTray("SUMMARY");
    EXPECT_TRUE(shows(tr("xdEndSetSummarySliderPanel_title")));
}

TEST_F(Browsing, DeletesAnEndARoundAndAnEventOnlyAfterAYes) {
    const auto round = newPractice({}, event("Tuesday"));
    const std::string title = titleOf(round);
    shoot(*round->endSets()[0]->addEnd(), "9 9");
    browse();
    open("Tuesday");
    open(title);
    tap("End # 2");
    fromTray("DELETE");
    answer("No");
    EXPECT_EQ(rows("end"), 2);
    fromTray("DELETE");
    answer("Yes");
    EXPECT_FALSE(shows("End # 2") || shows("Score: 18"));
    tap("End # 1");
    fromTray("DELETE");
    EXPECT_FALSE(app->alert()) << "the only end";
    EXPECT_EQ(rows("end"), 1);

    tap(title);
    fromTray("DELETE");
    app->suspend();
    app->resume();
    answer("Yes");
    EXPECT_TRUE(shows("Rounds: 0") && !shows("End # 1"));

    tap("Tuesday");
    fromTray("DELETE");
    EXPECT_THAT(app->alert()->text, HasSubstr("Tuesday"));
    answer("Yes");
    EXPECT_EQ(rows("event"), 0);
    EXPECT_FALSE(shows("Tuesday"));
    tap("#NEW_EVENT");  // the activity indicator is gone
    EXPECT_TRUE(shows("Field"));
}

TEST_F(Browsing, RenamesAnEventAndWaitsWithARebuildForTheDialog) {
    const Uuid other = event("League", 1)->uuid;
    event("Tuesday");
    browse();
    tap("Tuesday");
    fromTray("EDIT");
    db().run("UPDATE event SET name='Cup' WHERE uuid=:uuid", {{"uuid", other}});
    db().uncacheAll();
    recordChanged({RowAction::Update, "event", other});
    app->advance(5000);
    EXPECT_THAT(app->texts(), Not(Contains("Cup")));
    app->type(" evening");
    tap("OK");
    EXPECT_TRUE(shows("Tuesday evening"));
    rest();
    EXPECT_TRUE(shows("Cup") && shows("Tuesday evening"));
}

TEST_F(Browsing, ChangesNothingInSomeoneElsesEvent) {
    const std::string title = titleOf(newRound(vegas, {}, event("Theirs")));
    db().run("UPDATE event SET ownerUUID=:other, lockedToDeviceUUID='other'",
             {{"other", utilsUUID::getUUID()}});
    db().uncacheAll();
    browse();
    open("Theirs");
    EXPECT_TRUE(shows("#icons/lock.png") && !shows("Add round"));
    const auto expectRefusal = [this](const std::string& button, const char* reason) {
        app->tap(button);
        app->advance(300);
        EXPECT_TRUE(shows(tr(reason)) && !app->alert()) << button;
        app->advance(5000);
    };
    for (const char* action : {"#EDIT", "#DELETE"}) {
        tap("#TRAY");
        expectRefusal(action, "xdCardEvent_locked");
    }
    tap(title);
    tap("#TRAY");
    expectRefusal("#DELETE", "xdCardEvent_locked");
    expectRefusal("#SCORE_TARGET", "scenePickerEvent_cannotViewEnd");
    EXPECT_THAT(Scoring::opened, IsEmpty());
}

TEST_F(Browsing, ShowsRoundsThatCannotBeScoredYetWithoutAScoreButton) {
    using namespace databaseConstants;
    const auto custom = XLogicRoundType::fetchRoundTypesGivenCategories({roundCategoryCustomTarget}).front();
    const auto match = XLogicRoundType::fetchRoundType(roundTypeUUID_WA70EliminationRound);
    for (const auto& type : {saveCourse(3), custom, match}) {
        SCOPED_TRACE(type->name);
        const auto round = utilsEvent::buildNewRound(*event("Long ago"), type);
        BrowserState state(db().currentUserUUID);
        state.select(BrowserLevel::Top, {round->eventUUID, true});
        state.select(BrowserLevel::Round, {round->uuid, true});
        state.select(BrowserLevel::End, {round->endSets()[0]->ends()[0]->uuid});
        nav().go(route::SceneBrowserEvent{.archer = db().currentUserUUID, .once = {.refresh = true}});
        rest();
        EXPECT_TRUE(shows(titleOf(round)));
        EXPECT_FALSE(shows("#SCORE_TARGET") || shows("#SCORE_CARD"));
        app->tap(round->endSets()[0]->ends()[0]->getDisplayString());
        app->advance(300);
        EXPECT_TRUE(shows("not available yet"));
        rest();
    }
    EXPECT_THAT(Scoring::opened, IsEmpty());
}

TEST_F(Browsing, ShowsAPracticeSessionWithoutACurrentSetup) {
    newPractice({}, event("Tuesday"));
    db().run("DELETE FROM equipConfig");
    db().uncacheAll();
    browse();
    open("Tuesday");
    EXPECT_TRUE(shows("Any number of arrows"));
}

TEST_F(Browsing, ReversesTheOrderAndLimitsTheList) {
    Transaction transaction;
    for (int day = 1; day <= 52; ++day) event("Day " + std::to_string(day) + ".", day);
    transaction.commit();
    browse();
    EXPECT_LT(topOf("Day 1."), topOf("Day 2."));
    tap("#PREFERENCES");
    tap("Show only 50 events");
    back();
    tap("#REORDER");
    EXPECT_LT(topOf("Day 52."), topOf("Day 51."));

    tap("#PREFERENCES");
    tap("Show only 50 events");
    tap("OK");
    tap("#REORDER");
    EXPECT_TRUE(shows("Day 3.") && !shows("Day 2.")) << "the oldest 50 were listed";
}

}  // namespace
