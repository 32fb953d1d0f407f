// What every screen relies on: a late answer has an owner, and what several need lasts while one holds it.

#include "app/behindIndicator.h"
#include "app/routes/display.h"
#include "app/routes/menu.h"
#include "base/Notices.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/dialogs/text/TextEntry.h"
#include "display/scenes/PaperScene.h"
#include "support/Heard.h"
#include "support/OnScreen.h"

using testing::ElementsAre, testing::IsEmpty;

namespace {

// A route with its callback inside: the scene calls opened at each showing, which lets a test act
// as the scene's own code, with the scope of that showing.
struct Targets {
    static constexpr std::string_view name = "targets";
    Required<std::function<void(Scope& showing, const std::string& wish)>> opened;
    // What stands here counts for one showing; when the scene is shown again, the wish is empty.
    struct {
        std::string wish{};
    } once{};
};

struct SceneTargets final : PaperScene<Targets> {
    SceneTargets() : PaperScene({.title = "Targets"}) {}
    void open(const Targets& route) override { route.opened(scope_, route.once.wish); }
};

struct Other {
    static constexpr std::string_view name = "other";
};
struct SceneOther final : PaperScene<Other> {
    void open(const Other&) override {}
};

struct Habits : Heard, OnScreen {
    Habits() {
        nav().provide<SceneTargets>();
        nav().provide<SceneOther>();
    }
    void askForATarget(Scope& asker) {
        nav().overlay(asker,
                      route::OverlayEditableChoice{.items = [] { return std::vector<ChoiceItem>{{"18 m"}}; },
                                                   .cancelled = says("cancelled")});
    }
    // An open alert counts as blocking without a tap. Otherwise a tap near the corner tells: if it
    // does not get through, something lies over the screen.
    bool isBlocked() {
        if (alert()) return true;
        gotThrough = 0;
        tapAt({5, 470});
        return gotThrough == 0;
    }

    // Stands for whatever asked a question; clearing it must take the question away.
    Scope owner;
};

}  // namespace

TEST_F(Habits, AQuestionGoesUnansweredWithItsOwner) {
    const std::function<void()> questions[] = {
        [this] {
            nav().popup<XDisplayBlockingDialog>(
                owner, {.callOnCancel = says("cancelled"), .callOnYes = says("yes")});
        },
        [this] { confirm(owner, "Delete?", says("yes"), says("no")); }, [this] { askForATarget(owner); }};
    for (const auto& ask : questions) {
        SCOPED_TRACE(&ask - questions);
        ask();
        advance(600);
        EXPECT_TRUE(isBlocked());
        // Clearing the owner takes the dialog, alert or overlay off the screen without calling its
        // callbacks, so news() stays empty.
        owner.clear();
        advance(600);
        EXPECT_FALSE(isBlocked());
        EXPECT_THAT(news(), IsEmpty());
    }
}

TEST_F(Habits, TheQuestionsOfOthersStayInLine) {
    Scope other;
    confirm(owner, "First?", says("first"));
    confirm(other, "Second?", says("second"), says("not second"));
    confirm(owner, "Third?", says("third"));
    askForATarget(owner);
    askForATarget(other);
    // Takes away First, which is on show, Third, which waits, and the first overlay. Second moves
    // up, and answering it leaves no alert, while the overlay of the other scope comes on show.
    owner.clear();
    EXPECT_EQ(alert().value().text, "Second?");
    answer("No");
    EXPECT_FALSE(alert());
    EXPECT_THAT(news(), ElementsAre("not second"));
    EXPECT_EQ(nav().currentOverlay(), route::OverlayEditableChoice::name);
}

TEST_F(Habits, ADialogDoesNotStayOverTheSceneAfterItsOwn) {
    nav().go(Targets{.opened = [](Scope& showing, const std::string&) {
        nav().popup<XDisplayBlockingDialog>(showing, {.callOnYes = goHome});
        // Owned by nav().showing() rather than by the scope passed in; leaving the scene must
        // close both.
        nav().popup<XDisplayBlockingDialog>(nav().showing());
    }});
    advance(600);
    EXPECT_TRUE(nav().isPopupOpen());
    goHome();
    advance(0);
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(Habits, WhatAShowingStartedEndsWithItAndItsWishActsOnce) {
    const auto opened = [this](Scope& showing, const std::string& wish) {
        heard.push_back("opened " + wish);
        showing.after(5000, says("timer of " + wish));
    };
    nav().go(Targets{.opened = opened, .once = {.wish = "70 m"}});
    // Leaving at once ends the 5000 timer of the first showing. Back brings a second showing with
    // an empty wish, whose timer fires within the 6000, hence "timer of " without 70 m.
    nav().go(Other{});
    advance(600);
    tap("#BACK");
    advance(6000);
    EXPECT_THAT(news(), ElementsAre("opened 70 m", "opened ", "timer of "));

    tap("#HOME");
    advance(600);
    EXPECT_EQ(nav().currentScene(), route::SceneMenu::name);
}

TEST_F(Habits, AShortJobLeavesTheIndicatorOfALongOne) {
    // Two holders share the indicator. The short job lets go of its own hold, and the screen stays
    // blocked until this one is reset.
    Hold longJob = sys::busy();
    behindIndicator(owner, says("short job"));
    advance(100);
    EXPECT_THAT(news(), ElementsAre("short job"));
    EXPECT_TRUE(isBlocked());
    longJob.reset();
    EXPECT_FALSE(isBlocked());
}

TEST_F(Habits, ATextEntryReportsItsEditingAndTellsItsEndBesideIt) {
    const auto entry =
        show<TextEntry>({.width = 200,
                         .maxLength = 3,
                         .onBegan = says("began"),
                         .onEnded = says("ended"),
                         .onChange = [this](const std::string& text) { heard.push_back(text); }},
                        {.y = 30});
    entry->focus();
    type("gold");
    // The entry stands at y 30, so the message about the limit of 3 must appear below its lower
    // edge and not cover it.
    EXPECT_GT(find("#TOAST").value().y, 30 + entry->measure().h);
    EXPECT_EQ(heard.at(0), "began");
    EXPECT_EQ(news().back(), "gol");
    tap("#DELETE");
    advance(600);
    ui::clearFocus();
    advance(0);
    EXPECT_THAT(news(), ElementsAre("", "ended"));
}
