/*
 * These tests make, edit, show and hide a coach's archer groups. The overlay saves a group and
 * hands its uuid to a callback, which puts the fixture's one relation into that group. Results are
 * read back through the model, so they show what was saved and not just what the screen says.
 */
#include <gmock/gmock.h>

#include "app/routes/social.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"
#include "model/people/XLogicUserGroup.h"
#include "support/OnScreen.h"
#include "support/samples/people.h"

namespace {

using testing::ElementsAre, testing::HasSubstr;

struct ArcherGroups : testing::Test, OnScreen {
    ArcherGroups() : OnScreen({.edition = "coach"}) {}

    static std::vector<std::string> shownGroups() {
        std::vector<std::string> names;
        for (const auto& group : XLogicUser::fetchUserGroups())
            if (group->getVisibility()) names.push_back(group->name);
        return names;
    }
    // Without a group the overlay makes a new one; with a uuid it edits that one. The callback may
    // dereference what it fetches, because the group has been saved by the time it is called.
    void edit(std::optional<Uuid> group = {}) {
        nav().overlay(
            nav().showing(),
            route::OverlayEditGroup{
                .userRelation = relation->uuid, .userGroup = group, .yesCallback = [this](const Uuid& saved) {
                    relation->assertUserGroup(*XLogicUserGroup::fetchUserGroup(saved));
                }});
        settle();
    }
    const Ptr<XLogicRelation> relation = people::relate({"Zoe"}, XEnumRelationStatus::ESTABLISHED);
};

TEST_F(ArcherGroups, AreMadeWithANameAndABadgeAndThenShown) {
    edit();
    // What is missing is reported one thing at a time, in the order shape, color, name, and the
    // overlay stays open with what was already chosen.
    press("#SUBMIT");
    EXPECT_EQ(where().toast, "Choose a shape.");
    press({"Flag", "#SUBMIT"});
    EXPECT_EQ(where().toast, "Choose a color.");
    press({"Red", "#SUBMIT"});
    EXPECT_EQ(where().toast, "Give the group a name.");
    press("#NAME_ENTRY");
    // The spaces around the name are cut off before it is saved, as the check on the shown groups
    // proves.
    type("  Juniors ");
    press("#SUBMIT");
    EXPECT_EQ(where().overlay, "");
    EXPECT_THAT(shownGroups(), ElementsAre("Juniors"));

    // The callback has put Zoe into the new group, so it is the first of her groups. Saving it
    // unchanged must pass: a group's own badge does not count as taken.
    edit(relation->userGroups().front()->uuid);
    press("#SUBMIT");
    EXPECT_EQ(where().overlay, "") << "it may stay as it is";
    edit();
    press({"Flag", "Red", "#NAME_ENTRY"});
    // The name is new, but the red flag already belongs to Juniors, so the group is refused.
    type("Indoor");
    press("#SUBMIT");
    EXPECT_THAT(where().toast, HasSubstr("same badge"));
}

TEST_F(ArcherGroups, CanBeMadeByKeysAloneAndAreNotLostInSilence) {
    edit();
    type("Juniors");
    // The name has the keys when the overlay opens. The first tab and space choose a shape, the
    // next two a color, so that return can save the group.
    for (const char* press : {"tab", "space", "tab", "space"}) key(press);
    back();
    EXPECT_THAT(alert().value().text, HasSubstr("“Archer group”"));
    // "No" keeps the overlay and all that was entered, and return then still saves it.
    answer("No");
    key("return");
    settle();
    EXPECT_THAT(shownGroups(), ElementsAre("Juniors"));
    edit();
    back();
    EXPECT_EQ(where().overlay, "") << "nothing has been entered";
}

TEST_F(ArcherGroups, AreShownAndHiddenOneByOneOrTogether) {
    for (const char* name : {"Juniors", "Indoor"}) {
        const auto group = create<XLogicUserGroup>();
        group->name = name;
        group->save();
    }
    int changes = 0;
    page->appendItem(
        nav().panel(route::XDWidgetManageArcherGroups{.coachUUID = db().currentUserUUID,
                                                      .changeGroupsCallback = [&] { ++changes; }},
                    {300, 400}));
    settle();
    press("Juniors");
    EXPECT_THAT(shownGroups(), ElementsAre("Indoor"));
    // Juniors is hidden at this point, so the first press shows both groups and the second hides
    // both.
    press({"Show all", "Show all"});
    EXPECT_THAT(shownGroups(), testing::IsEmpty());
    press("Indoor");
    EXPECT_THAT(shownGroups(), ElementsAre("Indoor"));
    // One call for Juniors, two for "Show all" and one for Indoor make 4. A press that changes
    // several groups still calls back once.
    EXPECT_EQ(changes, 4);
}

}  // namespace
