/*
 * Covers a tab bar with its panels, and a scroll view that stacks items. The fixture's bar()
 * clears the page, adds one logging panel per id and hands them to a new bar, so a test can
 * rebuild the bar and see what was remembered under its name. Panels write into one shared list,
 * which shows when each was built and shown.
 */
#include <gmock/gmock.h>

#include "XDCommon/rows/XDCheckbox.h"
#include "XDCommon/tabs/XDScrollView.h"
#include "XDCommon/tabs/XDTabBar.h"
#include "base/Error.h"
#include "support/OnScreen.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Words = std::vector<std::string>;

struct Panel final : XDTabPanel {
    Panel(const std::string& id, Words& calls)
        : XDTabPanel({.maxWidth = 320, .maxHeight = 200, .id = id, .name = id}), calls(calls) {}
    void render() override { calls.push_back("render " + getId()); }
    // The base call comes first so that the panel is really shown when it is logged. The hook
    // comes last because it may clear the page that holds this panel.
    void show() override {
        XDTabPanel::show();
        calls.push_back("show " + getId());
        if (shown) shown();
    }

    // Refers to the fixture's list, so the entries of all panels stand in one order and outlast a
    // rebuilt bar.
    Words& calls;
    std::function<void()> shown;
};

struct Tabs : testing::Test, OnScreen {
    Ptr<XDTabBar> bar(const std::string& name, const Words& ids) {
        page->purgeContainedItems();
        panels.clear();
        for (const std::string& id : ids)
            panels.push_back(page->appendItem(std::make_shared<Panel>(id, calls)));
        return show<XDTabBar>(
            {.maxWidth = 320, .uniqueNameForTabBar = name, .tapPanels = {panels.begin(), panels.end()}});
    }
    long clicks() const { return std::ranges::count(sounds(), "click"); }

    Words calls;
    std::vector<Ptr<Panel>> panels;
};

}  // namespace

TEST_F(Tabs, ShowOnePanelAndBuildEachOnlyWhenItIsFirstChosen) {
    bar("reports", {"Faces", "Rounds", "Never"});
    EXPECT_EQ(clicks(), 0);
    tap("Rounds");
    tap("Rounds");
    EXPECT_FALSE(panels[0]->visible());
    EXPECT_TRUE(panels[1]->visible());
    EXPECT_FALSE(panels[2]->visible());
    tap("Faces");
    // The second tap on Rounds adds nothing, and going back to Faces shows it without a second
    // render.
    EXPECT_THAT(calls,
                ElementsAre("render Faces", "show Faces", "render Rounds", "show Rounds", "show Faces"));
    EXPECT_EQ(clicks(), 2);
}

TEST_F(Tabs, AreRememberedByNameUnlessTheTabIsGone) {
    bar("reports", {"Faces", "Rounds"})->selectTab("Rounds", true);
    EXPECT_EQ(clicks(), 0);
    EXPECT_EQ(bar("animals", {"Faces", "Rounds"})->getSelectedTabId(), "Faces");
    EXPECT_EQ(bar("reports", {"Faces", "Rounds"})->getSelectedTabId(), "Rounds");
    EXPECT_EQ(bar("reports", {"Bows", "Faces"})->getSelectedTabId(), "Bows");
    // The fallback to the first tab is remembered too: Rounds is back and stands first, yet Bows
    // is chosen.
    EXPECT_EQ(bar("reports", {"Rounds", "Bows"})->getSelectedTabId(), "Bows");
    EXPECT_THROW(bar("reports", {"Bows", "Bows"}), Error);
    EXPECT_THROW(bar("reports", {}), Error);
}

TEST_F(Tabs, AreHighEnoughForAThumb) {
    const auto tabs = bar("reports", {"Faces", "Rounds"});
    tapAt({find("Rounds")->x, 1});
    EXPECT_EQ(tabs->getSelectedTabId(), "Rounds");
    tapAt({find("Faces")->x, 29});
    EXPECT_EQ(tabs->getSelectedTabId(), "Faces");
}

TEST_F(Tabs, NeverOverlapHoweverLongTheirTitles) {
    const Words titles{"Indoor targets", "3D", "Outdoor targets", "Field courses", "Clout shooting",
                       "Flight shooting"};
    bar("reports", titles);
    double right = 0;
    for (const std::string& title : titles) {
        // Each title keeps 4 free on either side, so neighbours are at least 8 apart: if one ends
        // at 50, right becomes 54 and the next starts at 58 or later.
        EXPECT_GE(find(title)->x, right + 4) << title;
        right = find(title)->x + find(title)->w + 4;
    }
    EXPECT_LE(right, 320);
}

TEST_F(Tabs, MayBeEndedByThePanelThatTheyShow) {
    bar("reports", {"Faces", "Rounds"});
    panels[1]->shown = [this] { page->purgeContainedItems(); };
    // Drops the test's own pointers, which would otherwise keep the panels alive after the purge.
    panels.clear();
    tap("Rounds");
    EXPECT_THAT(texts(), IsEmpty());
}

TEST_F(Tabs, ScrollViewStacksItsItemsAndEndsALittleAfterTheLast) {
    const auto view = show<XDScrollView>({.maxWidth = 300, .maxHeight = 200, .borderSize = 3});
    EXPECT_EQ(view->availableContentWidth(), 292);
    const auto first = view->appendItem(block(100, 400));
    const auto last = view->appendItem<XDCheckbox>({.title = "Last"});
    nextFrame();
    EXPECT_THAT(first->stageBounds(), testing::FieldsAre(7, 7, 100, 400));
    // The first item ends at 407, so this point lies on the last one's row but below the view's
    // height of 200, where a tap must not reach it.
    tapAt({20, 428});
    EXPECT_FALSE(last->isOn());

    // Three strokes of 180 move further than the content is long, so the view stops at its end.
    for (int stroke = 0; stroke < 3; ++stroke) drag({200, 190}, {200, 10});
    advance(3000);
    // The row is 32 high with 50 free below it, so it comes to rest at y = 114.
    EXPECT_EQ(last->stageBounds().y + 32 + 50, 3 + 193);
    tap("#Last");
    EXPECT_TRUE(last->isOn());
}
