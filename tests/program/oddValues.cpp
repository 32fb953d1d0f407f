// One odd value in a file, which an upgrade, a fault or another program has left, never closes the app.

#include <gmock/gmock.h>

#include <cstdlib>

#include "app/Navigation.h"
#include "app/routes/analysis.h"
#include "app/routes/equipment.h"
#include "app/routes/events.h"
#include "app/routes/journal.h"
#include "app/routes/menu.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "app/routes/social.h"
#include "base/Loop.h"
#include "data/madeUpRows.h"
#include "display/popups/XDBlockingPopup.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/events/XLogicFavorite.h"
#include "model/scoring/events/utilsEvent.h"
#include "reports/XLogicReport.h"
#include "rounds/choice/chooseRound.h"
#include "support/Handset.h"
#include "support/samples/conversation.h"
#include "support/samples/journalEntries.h"
#include "support/samples/people.h"
#include "support/samples/season.h"
#include "support/samples/sightMarks.h"

namespace {

// An archer with something in each table, on whose screens one value after the other is damaged.
class OddValue : public testing::TestWithParam<const char*>, public Handset {
protected:
    // Each table named in the suite below needs a row from here, or the count before the damage
    // fails.
    OddValue() {
        start();
        settle();
        me_ = db().currentUserUUID;
        const Season::Day days[] = {{40, "Vegas 300", 10}, {3, "Vegas 300", 2}};
        const Season season(days);
        const auto last = season.rounds.back();
        // Ids are kept and not the objects, since the tests clear the cache and restart the app in
        // between.
        round_ = last->uuid, event_ = last->event()->uuid, set_ = last->endSets().front()->uuid;
        last->setClusterAnalysisEnabled(true);
        XLogicFavorite::createFavoriteFromRoundType(*last->roundType, {}, me_, XEnumCategoryType::TARGET);
        entries::write({.comment = "Blank bale", .about = event_, .hasPicture = true});
        const auto friendOfMine = people::relate({.name = "Robin"}, XEnumRelationStatus::ESTABLISHED);
        friend_ = friendOfMine->requesterUUID;
        talk::arrive({.from = friend_, .words = "Hello"});
        sightMarks::at(30)->recordMark({});
        XLogicReport::about(*last->faceGroup, me_)->save();
    }

    // False: something has closed the app, which then starts again.
    bool opensAll() {
        // Goes through the screens and panels one after the other. The first that fails turns
        // isWell_ off, and attempt then skips the rest.
        go(route::SceneMenu{});
        go(route::SceneBrowserEvent{.archer = me_, .once = {.event = event_, .refresh = true}});
        go(route::SceneSummaryEvent{.event = event_});
        // With its row damaged the round may not be found; that is no failure, and its screen is
        // left out.
        if (const auto round = XLogicRound::fetchRoundIfExists(round_))
            go(route::SceneSummaryRound{.round = round});
        go(route::SceneEditEnd{.endSet = set_});
        go(route::SceneAnalysis{.archer = me_});
        go(route::SceneMedia{.archerUUID = me_});
        go(route::SceneManageRelationships{.userUUID = me_, .userType = XEnumUserType::ARCHER});
        go(route::SceneMenu{});
        openPanel(route::XDWidgetEquipment{.archerUUID = me_});
        openPanel(route::XDJournal{.ownerUUID = me_});
        openPanel(route::XDWidgetMessages{.toUUID = friend_});
        // Returns the result and sets the flag back, so that the next call starts afresh.
        return std::exchange(isWell_, true);
    }

    std::string errors() {
        std::string all;
        for (const Json& error : newlyLogged("error"))
            all += error.value("message", "") + '\n' + error.value("trace", "");
        return all;
    }

private:
    void go(auto route) {
        attempt([&] { nav().go(std::move(route)); });
    }
    void openPanel(auto route) {
        // The wait is part of the step, because whileOpen ends with it and the panel is meant to
        // be drawn before that.
        attempt([&] {
            Scope whileOpen;
            nav().popup<XDBlockingPopup>(whileOpen, {.contentBuilder = [route](double width, double height) {
                                             return nav().panel(route, {width, height});
                                         }});
            advance(400);
        });
    }
    // A step fails if loop().attempt says so or if an alert is open 400 ms later. After a failure
    // no further step is run.
    void attempt(const std::function<void()>& step) {
        if (!isWell_) return;
        isWell_ = loop().attempt(step);
        if (isWell_) advance(400);
        isWell_ = isWell_ && !alert();
    }

    Uuid me_, event_, round_, set_, friend_;
    bool isWell_ = true;
};

// Pieces of SQL, put into the statements as they are: empty text, text that is neither a number
// nor an id, a fraction, two raw bytes and null.
constexpr const char* oddValues[] = {"''", "'nil'", "1.5", "x'00ff'", "NULL"};

}  // namespace

// ODD_VALUES=all ./test -R OddValue
TEST_P(OddValue, LeavesTheScreensOpen) {
    const std::string table = quotedName(GetParam());
    const bool isUser = table == quotedName("user"), isKey = table == quotedName("keyvalue");
    // A condition for WHERE. For shot it picks the row with max(rowid), for user the one with
    // min(rowid), and for keyvalue it can match several rows.
    const std::string damaged =  // the newest row, but the archer's own and all that was chosen last
        isKey ? R"("key" LIKE 'last%')"
              : "rowid=(SELECT " + std::string(isUser ? "min" : "max") + "(rowid) FROM " + table + ")";
    // Who the archer is and how old the file is cannot be made up.
    const auto columns = db().all<std::string>(
        "SELECT name FROM pragma_table_info(:table) WHERE name<>'rowid' AND NOT (:isUser AND name='uuid')",
        {{"table", GetParam()}, {"isUser", isUser}});
    // Without a row to damage, the test would pass and prove nothing.
    ASSERT_GT(*db().first<int>("SELECT count(*) FROM " + table + " WHERE " + damaged), 0);
    // The screens must open with sound data first, so that a later failure is due to the odd
    // value.
    ASSERT_TRUE(opensAll()) << errors();
    for (int i = 0; const std::string& column : columns) {
        // Normally each column gets one value, in rotation: the seventh has i = 6, and 6 % 5 = 1
        // gives 'nil'. With ODD_VALUES set, each column gets all five.
        const int turn = i++ % std::size(oddValues);
        // A reference to the array's own element, since the next line compares addresses.
        for (const char* const& odd : oddValues) {
            if (!std::getenv("ODD_VALUES") && &odd != &oddValues[turn]) continue;
            const std::string name = quotedName(column);
            // Keeps the rowid with the value, because opening the screens may add rows, and the
            // condition would then pick another one. It is no temporary table, as such a table
            // would not outlast the restart below.
            db().run("CREATE TABLE kept AS SELECT rowid AS row, " + name + " AS value FROM " + table +
                     " WHERE " + damaged);
            // Where a constraint such as NOT NULL forbids the value, the row stays as it was.
            db().run("UPDATE OR IGNORE " + table + " SET " + name + "=" + odd + " WHERE " + damaged);
            // Other tables are read again once the cache is empty; for the archer's own row the
            // whole app starts again.
            isUser ? restart() : db().uncacheAll();
            const bool isWell = opensAll();
            // The arrows of an end that could not be read have been made anew.
            db().run("UPDATE OR REPLACE " + table + " SET " + name +
                     "=kept.value FROM kept WHERE kept.row=" + table + ".rowid");
            db().run("DROP TABLE kept");
            if (isWell) continue;
            ADD_FAILURE() << column << " = " << odd << ": " << errors();
            // The value has been put back by now, so the app comes up sound for the next one.
            restart();
        }
    }
}

INSTANTIATE_TEST_SUITE_P(In, OddValue,
                         testing::Values("event", "round", "endSet", "end", "shot", "analysis", "bow",
                                         "quiver", "arrow", "equipConfig", "location", "logEntry", "media",
                                         "message", "relation", "user", "report", "favorite", "sighting",
                                         "mark", "keyvalue", "roundClusterEnabled"));

namespace {

struct OddBuiltInValue : testing::TestWithParam<const char*>, Handset {};

}  // namespace

// The app reads such a row once, so that all damage is there before: in each row to another column.
TEST_P(OddBuiltInValue, CostsNoMoreThanItsRound) {
    start();
    settle();
    const std::string table = quotedName(GetParam());
    // Counts on over columns and values alike: the first column damages rows 0 to 4, the second 5
    // to 9. Past the last row the inner SELECT gives NULL, which matches nothing.
    int row = 0;
    for (const auto& column : db().all<std::string>(
             "SELECT name FROM pragma_table_info(:table) WHERE name<>'rowid'", {{"table", GetParam()}}))
        for (const char* odd : oddValues)
            db().run("UPDATE OR IGNORE " + table + " SET " + quotedName(column) + "=" + odd +
                         " WHERE rowid=(SELECT rowid FROM " + table + " ORDER BY rowid LIMIT 1 OFFSET :row)",
                     {{"row", row++}});

    const Uuid me = db().currentUserUUID;
    int offered = 0;
    for (const auto category : valuesInOrder<XEnumCategoryType>()) {
        if (!canChooseRound(category)) continue;
        SCOPED_TRACE(stored(category));
        // Lasts until the end of this pass, so the chooser is still open when its tabs are
        // pressed.
        Scope whileOpen;
        EXPECT_TRUE(loop().attempt([&] {
            chooseRound(whileOpen, category,
                        {.archerUUID = me, .callback = [](const Uuid&, const RoundOptions&) {}});
            advance(600);
        }));
        for (const char* tab : {"#SELECT_ROUND", "#QEL36", "#CLONE"})
            if (find(tab)) press(tab);
    }
    const auto event = XLogicEvent::createEvent({XEnumCategoryType::TARGET, me});
    // Counts the types that still work. A practice session counts without a try; any other has to
    // be built and scored. One that fails is just not counted.
    for (const auto& type :
         XLogicRoundType::fetchRoundTypesGivenCategories(db().all<Uuid>("SELECT uuid FROM roundCategory")))
        offered += type->isPracticeSession() ||
                   loop().attempt([&] { utilsEvent::buildNewRound(*event, type)->fetchScore(); });
    EXPECT_GT(offered, 40);
    for (const Json& error : newlyLogged("error"))
        ADD_FAILURE() << error.value("message", "") << '\n' << error.value("trace", "");
}

INSTANTIATE_TEST_SUITE_P(In, OddBuiltInValue,
                         testing::Values("roundType", "roundSet", "roundEnd", "roundArrow", "roundCategory",
                                         "face", "faceGroup", "distance", "scoringStyle", "animal", "shaft"));
