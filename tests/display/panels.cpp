/*
 * Checks panels with tabs, which fill their columns on demand and remember the last tab for a
 * report, and a panel that slides in from the right edge. The tab callbacks log into calls, so
 * order and repetition can be compared. The sliding panel is watched through isOpen(), its stored
 * state under its name, and the touches that reach the screen behind it.
 */
#include <gmock/gmock.h>

#include "XDCommon/texts/XDText.h"
#include "base/Error.h"
#include "base/storage/Store.h"
#include "base/tr.h"
#include "display/panels/XDisplaySlidePanel.h"
#include "display/panels/XDisplayTabbedPanels.h"
#include "support/OnScreen.h"

using testing::ElementsAre;

namespace {

struct TabbedPanels : testing::Test, OnScreen {
    XDisplayTabbedPanels::TabData tab(const std::string& name, bool hasWarningIcon) {
        // Filling a column and selecting a tab leave different entries in calls, so a column
        // filled twice would show.
        const auto render = [this, name](XDisplayLayoutVertical& column) {
            column.appendItem<XDText>({.text = "On " + name});
            calls.push_back("render " + name);
        };
        return {name, name, hasWarningIcon, render, [this, name](auto&) { calls.push_back(name); }};
    }
    Ptr<XDisplayTabbedPanels> open(const std::string& report) {
        // Removes the former panels first, so what a reopened report remembers must come from
        // outside the panels object.
        page->purgeContainedItems();
        return show<XDisplayTabbedPanels>({.maxWidth = 300,
                                           .maxHeight = 200,
                                           .reportId = report,
                                           .tabData = {tab("Compare", false), tab("Limit", true)}});
    }
    std::vector<std::string> calls;
};

// Builds its content on opening and drops it on closing, so the content can be found just while
// the panel is in use.
struct Chooser final : XDisplaySlidePanel {
    using XDisplaySlidePanel::XDisplaySlidePanel;
    void doOnOpening() override { slideGroup().appendItem<XDText>({.text = "Archers"}); }
    void doOnClosing() override { slideGroup().purgeContainedItems(); }
};

struct SlidePanel : testing::Test, OnScreen {
    Ptr<Chooser> make(bool isOneTime = false) {
        return show<Chooser>({.name = "chooser",
                              .panelWidth = 200,
                              .panelHeight = 300,
                              .sliderThumbImage = "slideTabs/sliderThumbGroups.png",
                              .isOneTime = isOneTime},
                             {.x = 320, .y = 40});
    }
};

}  // namespace

TEST_F(TabbedPanels, FillEachColumnOnceAndReopenWhereTheReportWasLeft) {
    open("one");
    for (const char* name : {"Limit", "Limit", "Compare", "Limit"}) tap(name);
    // The first tab is filled and selected by opening alone. The second tap on "Limit" adds
    // nothing, and going back to a filled tab calls its selection callback without rendering
    // again.
    EXPECT_THAT(calls, ElementsAre("render Compare", "Compare", "render Limit", "Limit", "Compare", "Limit"));
    EXPECT_FALSE(find("On Compare"));
    open("two");
    EXPECT_TRUE(find("On Compare"));
    open("one");
    EXPECT_TRUE(find("On Limit"));
}

TEST_F(TabbedPanels, WarningExplainsItselfWithoutChangingTheTab) {
    const auto panels = open("one");
    panels->showIcon("Compare");
    // "Compare" was made without a warning icon, so asking for it has no effect, whereas an
    // unknown tab name throws.
    EXPECT_FALSE(find("#warning"));
    panels->showIcon("Limit");
    advance(600);
    tap("#warning");
    advance(600);
    EXPECT_TRUE(find(tr("tabbedPanels_warning")));
    EXPECT_FALSE(find("On Limit"));
    panels->hideIcon("Limit");
    EXPECT_FALSE(find("#warning"));
    EXPECT_THROW(panels->showIcon("Gone"), Error);
}

TEST_F(SlidePanel, ThumbOpensItAndCannotSendItBackWhileItSlides) {
    const auto panel = make();
    // A closed panel declines the back key, which leaves it to others.
    EXPECT_FALSE(panel->handleBackKeyReleased());
    tap("#THUMB");
    advance(50);
    // Comes 50 into the slide, when a tap on the thumb must not turn the panel round.
    tap("#THUMB");
    advance(400);
    EXPECT_TRUE(panel->isOpen());
    EXPECT_EQ(find("Archers")->x, 118);
    EXPECT_EQ(settings().get("chooser"), "open");
    tapAt({5, 5});
    EXPECT_TRUE(panel->isOpen());
    // The tap outside neither closes the open panel nor reaches what lies behind it.
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(SlidePanel, ClosesInEachOfItsWaysAndFreesTheScreen) {
    const auto panel = make();
    const std::function<void()> ways[] = {[&] { tap("#THUMB"); }, [&] { tap("#CLOSE"); },
                                          [&] { key("back"); },
                                          [&] {
                                              drag({150, 150}, {250, 150});
                                          }};
    for (const auto& way : ways) {
        panel->open();
        advance(400);
        way();
        advance(400);
        EXPECT_EQ(settings().get("chooser"), "closed");
        // Clears what the closing gesture may have counted, so that the next tap alone proves that
        // the screen is free.
        gotThrough = 0;
        tapAt({200, 150});
        EXPECT_GT(gotThrough, 0);
    }
}

TEST_F(SlidePanel, OnlyALongAndLevelSwipeToTheRightClosesIt) {
    struct Case {
        double dx, dy;
        bool closes;
    };
    const auto panel = make();
    // The needed length lies between 40 and 60. At 60 across, a drift of 10 is still level, but 15
    // is too much, upwards or downwards. A swipe to the left does nothing.
    for (const Case& c : {Case{40, 0, false}, Case{60, 10, true}, Case{60, 15, false}, Case{60, -15, false},
                          Case{-60, 0, false}}) {
        panel->open();
        advance(400);
        drag({100, 400}, {100 + c.dx, 400 + c.dy});
        advance(400);
        EXPECT_EQ(panel->isOpen(), !c.closes) << c.dx << ", " << c.dy;
    }
}

TEST_F(SlidePanel, OneTimePanelOpensByItselfAndEndsWhenClosed) {
    // Held weakly, as a shared pointer here would keep the panel alive after closing.
    const std::weak_ptr panel = make(true);
    advance(500);
    tap("#CLOSE");
    advance(400);
    EXPECT_TRUE(panel.expired());
}
