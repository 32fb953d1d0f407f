/*
 * Tests the overlay in which a saved favorite is selected, renamed or deleted, and the adding of
 * one to an event in the browser. The fixture saves favorites straight to the database and opens
 * the overlay with a callback that appends each answer to one vector, so a test sees both what was
 * answered and how often. The last two tests come to it through the event's own button instead.
 */
#include "data/constants/roundConstants.h"
#include "events/Browsing.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicFavorite.h"

using namespace shooting;

namespace {

struct FavoriteSelection : Browsing {
    Uuid keep(const std::string& type, const std::string& name) {
        const auto favorite =
            XLogicFavorite::createFavoriteFromRoundType(*XLogicRoundType::findRoundTypeGivenName(type), {},
                                                        db().currentUserUUID, XEnumCategoryType::TARGET);
        favorite->name = name;
        favorite->save();
        return favorite->uuid;
    }
    void openList(std::function<void(ui::Point)> create = {}) {
        nav().overlay(nav().showing(),
                      route::OverlayFavoriteSelect{
                          .callback = [this](const Uuid& favorite) { chosen.push_back(favorite); },
                          .showEventData = true,
                          .archerUUID = db().currentUserUUID,
                          .noItemsText = "None yet",
                          .newFavoriteCallback = std::move(create)});
        settle();
    }

    std::vector<Uuid> chosen;
};

TEST_F(FavoriteSelection, AnswersOnceAndOnlyWithWhatWasSelected) {
    keep("Vegas 300", "Indoor");
    const Uuid outdoor = keep("FITA 720", "Outdoor");
    openList();
    press("#SUBMIT");
    // Nothing is selected yet, so submitting must give no more than the sound of a refused move.
    EXPECT_EQ(sounds().back(), "badMove");
    back();
    EXPECT_EQ(where().overlay, "");

    openList();
    press("Indoor");
    press("Outdoor");
    tap("Outdoor", 2);
    settle();
    // Indoor was pressed first and must not be in the answer, nor may Outdoor be there twice.
    EXPECT_THAT(chosen, ElementsAre(outdoor));

    openList([this](ui::Point) { chosen.clear(); });
    press("New round");
    // The vector still held the uuid from the step before, so it is empty only if the callback for
    // a new round has run.
    EXPECT_THAT(chosen, IsEmpty());
}

TEST_F(FavoriteSelection, RenamesAndDeletesAlsoAfterASuspend) {
    keep("Vegas 300", "First");
    keep("FITA 720", "Second");
    openList();
    press("First");
    press({"#TRAY", "#EDIT"});
    type(" choice");
    // The typed text is not saved yet; it has to outlast the suspend for OK to store it.
    pause();
    press("OK");
    EXPECT_TRUE(shows("First choice"));

    press({"#TRAY", "#DELETE"});
    reply("No");
    press({"#TRAY", "#DELETE"});
    reply("Yes");
    EXPECT_TRUE(shows("Second") && !shows("First choice"));
    press("#SUBMIT");
    EXPECT_THAT(chosen, IsEmpty()) << "the selection went with its card";

    press("Second");
    fromTray("DELETE");
    reply("Yes");
    EXPECT_TRUE(shows("None yet") && !find("#SUBMIT"));
    EXPECT_EQ(rows("favorite"), 0);
}

TEST_F(FavoriteSelection, IsCalledAfterItsRoundUntilItGetsAnotherName) {
    keep("Vegas 300", "");
    openList();
    // The card shows the round's name while the stored name is empty. OK without typing must keep
    // it empty, and typed text is appended to the shown name.
    press({"Vegas 300", "#TRAY", "#EDIT", "OK"});
    EXPECT_EQ(db().first<std::string>("SELECT name FROM favorite"), "");
    press({"#TRAY", "#EDIT"});
    type(" indoors");
    press("OK");
    EXPECT_EQ(db().first<std::string>("SELECT name FROM favorite"), "Vegas 300 indoors");
}

TEST_F(FavoriteSelection, AddsARoundToAnEventThatIsThere) {
    keep("FITA Combined", "Both");
    newRound("Vegas 300", {}, event("League"));
    browse();
    open("League");
    press("#ADD_FAVORITE");
    press({"Both", "Both"});
    ASSERT_EQ(Scoring::opened.size(), 1);
    EXPECT_EQ(rows("event"), 1);
    // Skips the ten ends of the Vegas 300 that was there, so the eleventh row is the first end of
    // the added round.
    EXPECT_EQ(Scoring::opened[0].once.end,
              db().first<Uuid>("SELECT uuid FROM \"end\" ORDER BY rowid LIMIT 1 OFFSET 10"));
    back();
    EXPECT_TRUE(find("Rounds: 2") && find("End-Set"));
}

TEST_F(FavoriteSelection, RefusesAnEventThatWasLockedMeanwhileBeforeItAsks) {
    event("Shared");
    browse();
    open("Shared");
    db().run("UPDATE event SET ownerUUID=:other", {{"other", utilsUUID::getUUID()}});
    // The owner was changed by SQL, behind the model objects; cached ones would still show the old
    // owner.
    db().uncacheAll();
    tap("#ADD_FAVORITE");
    advance(300);
    EXPECT_TRUE(find(tr("xdCardEvent_locked")));
    EXPECT_EQ(where().overlay, "");
}

}  // namespace
