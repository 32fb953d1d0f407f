/*
 * Drives two overlays from outside, a list of choices that can be edited and a scrolling view with
 * foreign content, and checks that each gives one answer per opening. The fixtures hold a route
 * whose callbacks write into heard, and go() opens it and lets it settle. Callbacks that the
 * overlay hands out are kept in the fixtures, so a test can call them late, twice or after the
 * overlay has closed.
 */
#include "XDCommon/texts/XDText.h"
#include "app/routes/display.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "support/Heard.h"
#include "support/OnScreen.h"

using testing::AnyOf, testing::ElementsAre, testing::IsEmpty;

namespace {

struct Overlays : Heard, OnScreen {
    bool isOpen() const { return !nav().currentOverlay().empty(); }
    void go(const auto& route) {
        nav().overlay(nav().showing(), route);
        advance(600);
    }
};

// The overlay gets its list through a callback, so a test can change items while the overlay is
// open and then make it fetch them again through saved or deleted.
struct EditableChoice : Overlays {
    std::vector<ChoiceItem> items{{"18 m", "40 cm face"}, {"30 m"}, {"70 m"}};
    std::function<void()> saved;
    std::function<void(bool)> deleted;
    route::OverlayEditableChoice route{
        .title = "Next end",
        .addLabel = "New distance",
        .items = [this] { return items; },
        .chosen =
            [this](int index) { heard.push_back(items.at(index).text + (isOpen() ? " while open" : "")); },
        .cancelled = says("cancelled"),
        .edit =
            [this](std::optional<int> index, std::function<void()> done) {
                // An empty index means a new item. Index 0 is a real item, so the optional itself
                // is tested and not its value.
                heard.push_back(index ? "edit " + items.at(*index).text : "new");
                saved = done;
            },
        .remove =
            [this](int index, std::function<void(bool)> done) {
                heard.push_back("delete " + items.at(index).text);
                deleted = done;
            }};
};

TEST_F(EditableChoice, ATapSelectsAndASecondOneConfirms) {
    go(route);
    press("18 m");
    press("70 m");
    EXPECT_THAT(heard, IsEmpty());
    press("70 m");
    EXPECT_THAT(heard, ElementsAre("70 m"));
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(EditableChoice, WithoutAChoiceItAsksForOneAndStays) {
    // The round with no items opens the overlay over the one still open. Just one "cancelled" is
    // expected at the end, so the replaced overlay must go silently.
    for (const std::size_t count : {3, 0}) {
        items.resize(count);
        go(route);
        press("#SUBMIT");
        ASSERT_TRUE(alert());
        answer(alert()->buttons.at(0));
        EXPECT_TRUE(isOpen());
    }
    press("#BACK");
    EXPECT_THAT(heard, ElementsAre("cancelled"));
}

TEST_F(EditableChoice, GivesExactlyOneAnswerWheneverTheBackKeyComes) {
    items[1].selected = true;
    // The delays lie on both sides of 50 so that the back key meets the closing overlay at
    // different stages. Either answer will do, but not both and not none.
    for (const double ms : {0, 20, 49, 51, 200}) {
        go(route);
        tap("#SUBMIT");
        advance(ms);
        key("back");
        key("back");
        advance(600);
        EXPECT_THAT(news(), ElementsAre(AnyOf("30 m", "cancelled"))) << ms;
    }
    go(route);
    tap("#SUBMIT", 2);
    advance(600);
    EXPECT_THAT(news(), ElementsAre("30 m"));
}

TEST_F(EditableChoice, AnItemThatComesSelectedIsScrolledIntoView) {
    items.clear();
    for (int number = 1; number <= 40; ++number) items.push_back({"Station " + std::to_string(number)});
    go(route);
    // Measured while nothing is selected and the list is unscrolled, as the reference for the
    // second opening.
    const double topRow = find("Station 1").value().y;
    items[24].selected = true;
    go(route);
    EXPECT_NEAR(find("Station 25").value().y, topRow + 100, .5);
    // One press is enough here, because the item is already selected and a press on a selected
    // item confirms it.
    press("Station 25");
    EXPECT_THAT(heard, ElementsAre("Station 25"));
}

TEST_F(EditableChoice, WhereNothingCanBeChosenOnlyBackLeadsOut) {
    route.canChoose = false;
    go(route);
    press("30 m");
    press("30 m");
    EXPECT_FALSE(find("#SUBMIT"));
    key("back");
    EXPECT_THAT(heard, ElementsAre("cancelled"));
}

TEST_F(EditableChoice, TheSelectionFollowsItsItemThroughAddingAndEditing) {
    items[1].editable = true;
    go(route);
    press("30 m");
    press("#PLUS");
    // Moves "30 m" from index 1 to 2. The edit below must then ask for index 2, so the selection
    // cannot just keep its old index.
    items.insert(items.begin(), {"10 m"});
    saved();
    press("#EDIT");
    items[2].text = "35 m";
    saved();
    press("#SUBMIT");
    EXPECT_THAT(heard, ElementsAre("new", "edit 30 m", "35 m"));
}

TEST_F(EditableChoice, DeletingTheSelectedItemSelectsTheFirst) {
    items[1].editable = true;
    go(route);
    press("30 m");
    press("#DELETE");
    items.erase(items.begin() + 1);
    // False means that nothing was deleted: the overlay keeps showing its old list, although the
    // item is already gone from items.
    deleted(false);
    EXPECT_TRUE(find("30 m"));
    deleted(true);
    EXPECT_FALSE(find("30 m"));
    press("#SUBMIT");
    EXPECT_THAT(heard, ElementsAre("delete 30 m", "18 m"));
}

TEST_F(EditableChoice, EditorsThatAnswerAfterItHasGoneAreIgnored) {
    items[0].editable = true;
    // Logs each fetch. The single "fetch" expected below shows that late answers do not make the
    // closed overlay read its list again.
    route.items = [this] { return heard.push_back("fetch"), items; };
    go(route);
    press("#EDIT");
    press("#DELETE");
    key("back");
    for (const double ms : {0, 600}) {
        saved();
        deleted(true);
        advance(ms);
    }
    EXPECT_THAT(heard, ElementsAre("fetch", "edit 18 m", "delete 18 m", "cancelled"));
}

struct ScrollingView : Overlays {
    route::OverlayScrollingView::Host host;
    // Weak, so that the fixture does not keep the content alive and expired() can show that the
    // overlay let go of it.
    std::weak_ptr<XDText> content;
    route::OverlayScrollingView route{
        .title = "Cloud",
        .content =
            [this](const route::OverlayScrollingView::Host& given) {
                host = given;
                const auto text = std::make_shared<XDText>(XDText::Options{.text = "Account"});
                content = text;
                return text;
            },
        .confirmed = says("confirmed"),
        .dismissed = says("dismissed")};
};

TEST_F(ScrollingView, TheFirstWayOutGivesTheOnlyAnswerAndEndsTheContent) {
    struct Case {
        std::function<void()> wayOut;
        std::string answer;
    };
    const Case cases[] = {{[this] { tap("#SUBMIT", 2); }, "confirmed"},
                          {[this] { host.okCallback(); }, "confirmed"},
                          {[this] { tap("#BACK", 2); }, "dismissed"},
                          {[this] { key("back"); }, "dismissed"},
                          {[this] { host.dismissCallback(); }, "dismissed"}};
    for (const Case& c : cases) {
        go(route);
        c.wayOut();
        for (const double ms : {600, 0}) {
            // All the other ways out are tried straight after the first and again 600 later; none
            // may add a second answer.
            host.okCallback();
            host.dismissCallback();
            key("back");
            advance(ms);
        }
        EXPECT_THAT(news(), ElementsAre(c.answer)) << &c - cases;
        EXPECT_TRUE(content.expired());
    }
}

TEST_F(ScrollingView, TheContentCanOpenItAgainAndTheQuickTabsStayAwayMeanwhile) {
    route.hideSubmit = true;
    go(route);
    advance(600);
    EXPECT_EQ(host.maxWidth, 304);
    EXPECT_FALSE(gQuickTabs().visible());
    key("back");
    advance(100);
    EXPECT_TRUE(gQuickTabs().visible());

    // Copied out first, because opening again runs the content callback, which overwrites host and
    // with it the function that would still be running.
    const auto recall = host.recallSelfCallback;
    recall();
    advance(600);
    EXPECT_THAT(texts(), ElementsAre("Cloud", "Account"));
    EXPECT_FALSE(find("#SUBMIT"));
    EXPECT_FALSE(gQuickTabs().visible());
}

}  // namespace
