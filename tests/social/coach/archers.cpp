/*
 * These tests drive the coach's tools for choosing archers: the tab that messages several at once,
 * the picker list, the widget that marks people, and the strip of active users. The fixture stores
 * the relations and the group as database rows before a widget is shown. A test then works its
 * widget by presses and checks the screen, the stored messages or what the widget hands back.
 */
#include <gmock/gmock.h>

#include "display/quickTabs/XDQuickTabHolder.h"
#include "model/people/XLogicMessage.h"
#include "model/people/XLogicRelation.h"
#include "model/people/conversations.h"
#include "social/coach/XDManageActiveUsers.h"
#include "social/coach/XDPickerArcher.h"
#include "social/coach/XDWidgetSelectUsers.h"
#include "support/OnScreen.h"
#include "support/samples/conversation.h"
#include "support/samples/people.h"

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs, testing::UnorderedElementsAre;

namespace {

// A coach with two archers in no group and one in a group that is hidden.
struct CoachsArchers : testing::Test, OnScreen {
    CoachsArchers() : OnScreen({.edition = "coach"}) {
        const Uuid hidden = addArcher("Hidden");
        const auto group =
            storeRow("userGroup", madeUpRow("userGroup", {{"name", "Juniors"}}, talk::text(coach)));
        // The group holds relations rather than people, so the archer's relation must be stored
        // before this row can name it.
        storeRow("userGroupMap",
                 madeUpRow("userGroupMap", {{"userGroupUUID", group}, {"relationUUID", relationWith(hidden)}},
                           talk::text(coach)));
    }
    Uuid addArcher(const std::string& name) const {
        const Uuid archer = talk::person(name);
        storeRow("relation", madeUpRow("relation",
                                       {{"requesterUUID", archer.text()},
                                        {"receiverUUID", coach.text()},
                                        {"status", "ESTABLISHED"},
                                        {"type", "ARCHER_COACH"}},
                                       talk::text(coach)));
        return archer;
    }
    // The result is dereferenced at once, so call this for an archer whose relation addArcher()
    // has already stored.
    std::string relationWith(const Uuid& archer) const {
        return talk::text(*XLogicRelation::uuidOfRelationship(archer, coach));
    }

    // The order of declaration counts: addArcher() reads coach, so coach must come before the
    // other two. All three are ready when the constructor's body runs and adds Hidden.
    const Uuid coach = db().currentUserUUID, much = addArcher("Much"), tuck = addArcher("Tuck");
};

TEST_F(CoachsArchers, EachTickedOneGetsAMessageOfTheirOwn) {
    people::relate({"Alan"}, XEnumRelationStatus::REQUESTED);  // nothing would reach him yet
    gQuickTabs().assertManageArcherMessageArchersTab({.coachUUID = coach});
    press("#MESSAGEARCHERS");
    EXPECT_TRUE(shows("Much") && shows("Tuck"));
    EXPECT_FALSE(shows("Hidden") || shows("Alan"));
    // Both archers start ticked and this press on #INCLUDE unticks Tuck. That leaves Much, hence
    // the 1 in the toast below.
    press({"#INCLUDE", "#PLUS", "#GALLERY", "#COMMENT"});  // the last one is left out
    type("Training moves to seven.");
    press("OK");
    EXPECT_THAT(where().popups, IsEmpty());
    EXPECT_EQ(where().toast, "Messages sent: 1");

    const auto sent = fetchMessagesBetween(coach, much);
    ASSERT_THAT(sent, SizeIs(1));
    EXPECT_EQ(sent.front()->content, "Training moves to seven.");
    EXPECT_TRUE(sent.front()->mediaUUID);
    EXPECT_THAT(fetchMessagesBetween(coach, tuck), IsEmpty());
}

TEST_F(CoachsArchers, TheListEndsWithTheNumberOfThoseItLeavesOut) {
    // All three relations turn into mere requests, yet the picker still lists Much and Tuck.
    // Hidden is the 1 in "Not listed: 1".
    db().run("UPDATE relation SET status='REQUESTED'");
    const XDPickerArcher::Options list{.maxWidth = 310, .maxHeight = 450, .coachUUID = coach};
    const auto first = show<XDPickerArcher>(list);
    settle();
    EXPECT_TRUE(shows("Much") && shows("Tuck") && shows("Not listed: 1"));
    press("Tuck");
    first->remove();
    show<XDPickerArcher>(list);
    settle();
    // The removed picker lives on through this pointer but has let go of its selection. The tray
    // checked next therefore belongs to the second picker, which remembered Tuck.
    EXPECT_EQ(first->selectedItem(), nullptr);
    EXPECT_TRUE(shows("#TRAY")) << "of the one selected last";
}

TEST_F(CoachsArchers, ATapMarksAPersonAndAnotherTapUnmarks) {
    const auto people = show<XDWidgetSelectUsers>(
        {.maxWidth = 300, .maxHeight = 300, .users = {much, tuck}, .selected = {much}});
    settle();
    // Starting from Much alone: Tuck goes on, Tuck goes off, Much goes off, Tuck goes on, which
    // leaves Tuck.
    press({"Tuck", "Tuck", "Much", "Tuck"});
    EXPECT_THAT(people->selected(), ElementsAre(tuck));
}

TEST_F(CoachsArchers, TheStripAddsAnArcherOnceAndTellsWhoHasGone) {
    std::vector<Uuid> active;
    // Counts the callbacks that arrive with nobody chosen, which is how the strip tells that the
    // current archer has gone.
    int goneCurrents = 0;
    show<XDManageActiveUsers>({.maxWidth = 320,
                               .maxHeight = 440,
                               .coachUUID = coach,
                               .currentArcherUUID = much,
                               .activeArcherUUIDs = {much},
                               .userSelectedCallback = [&](const auto& chosen) { goneCurrents += !chosen; },
                               .activeListChanged = [&](const auto& list) { active = list; }});
    settle();
    press("#PLUS");
    press("Tuck", 1);
    // The second choice of Tuck must add nothing, so the list stays at two.
    press("Tuck", 1);
    EXPECT_THAT(active, ElementsAre(much, tuck));
    // Tuck's tile closes first and he is not the current archer, so the count stays 0. Much is the
    // current one, so closing that tile makes it 1.
    for (const int gone : {0, 1}) {  // the last tile first
        press("#CLOSE");
        answer("Yes");
        settle();
        EXPECT_EQ(goneCurrents, gone);
    }
    EXPECT_THAT(active, IsEmpty());
}

}  // namespace
