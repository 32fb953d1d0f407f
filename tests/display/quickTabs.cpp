#include "XDCommon/texts/XDText.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "data/XLogicDatabase.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "support/Heard.h"
#include "support/OnScreen.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::Optional;
using enum QuickTab;

namespace {

// Shows its name and its room.
template <class R>
struct Panel final : XD {
    using Route = R;
    Panel(const Route&, ui::Size room) {
        // The room goes into the text, so a single find() checks both which panel opened and how
        // large it is.
        appendItem<XDText>({.text = std::string(R::name) + ' ' + textOf(room.w) + 'x' + textOf(room.h)});
    }
    bool handleBackKeyReleased() override { return wantsEveryKey; }
    // Shared by all panels of the same route and outliving each test, which is why the fixture's
    // constructor sets it back.
    static inline bool wantsEveryKey = false;
};
using Config = Panel<route::XDWidgetEndSetConfig>;

struct QuickTabs : Heard, OnScreen {
    explicit QuickTabs(StartOptions options = {}) : OnScreen(options) {
        Config::wantsEveryKey = false;
        nav().provide<Config>();
        nav().provide<Panel<route::XDWidgetSummaryEndSet>>();
        addConfig();
        gQuickTabs().assertEndSetSummaryTab({.endSet = nullptr, .archer = db().currentUserUUID});
        nextFrame();
    }
    void addConfig() {
        gQuickTabs().assertEndSetConfigTab({.endSet = Uuid(), .toFace = [] {}, .toCard = [] {}},
                                           says("closed"));
    }
    std::optional<double> topOf(const std::string& tab) {
        // The stack is laid out again by the next frame, so a place read earlier could be the old
        // one.
        nextFrame();
        const auto place = find(tab);
        return place ? std::optional(place->y) : std::nullopt;
    }
};
struct QuickTabsOnATallPhone : QuickTabs {
    QuickTabsOnATallPhone() : QuickTabs({.window = {320, 680}}) {}
};

}  // namespace

TEST_F(QuickTabsOnATallPhone, StackUpAtTheRightEdgeAndCloseUpAtOnce) {
    // Tabs are 36 high and touch each other: the lowest starts at 580 - 72 = 508, the second at
    // 508 - 36 = 472.
    constexpr double lowest = 580 - 72, second = lowest - 36;
    EXPECT_THAT(find("#ENDSETCONFIG"), Optional(FieldsAre(300, lowest, 20, 36)));
    EXPECT_EQ(topOf("#ENDSETSUMMARY"), second);
    gQuickTabs().hideTab(ENDSETCONFIG);
    EXPECT_EQ(topOf("#ENDSETSUMMARY"), lowest);
    gQuickTabs().showTab(ENDSETCONFIG);
    EXPECT_EQ(topOf("#ENDSETSUMMARY"), second);

    // Adding a tab that exists replaces it in its place instead of stacking a third one.
    addConfig();
    EXPECT_EQ(topOf("#ENDSETCONFIG"), lowest) << "a thumb finds it where it was";
    EXPECT_EQ(topOf("#ENDSETSUMMARY"), second) << "the old one has gone";
    gQuickTabs().deassertTab(ENDSETCONFIG);
    // Activating a tab that has been removed must open nothing.
    gQuickTabs().activateTab(ENDSETCONFIG);
    EXPECT_EQ(topOf("#ENDSETSUMMARY"), lowest);
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(QuickTabs, OpenTheirPanelOnceAndTellWhenItCloses) {
    tap("#ENDSETCONFIG");
    gQuickTabs().activateTab(ENDSETCONFIG);
    // The second activation finds the panel open and is turned down with the other sound.
    EXPECT_THAT(sounds(), ElementsAre("click", "badMove"));
    EXPECT_TRUE(find("XDWidgetEndSetConfig 304x420"));
    key("back");
    EXPECT_THAT(news(), ElementsAre("closed"));
    // The back key has already closed the panel, so there is nothing left to deactivate and the
    // answer is false.
    EXPECT_FALSE(gQuickTabs().deactivateTab(ENDSETCONFIG));

    advance(500);
    tap("#ENDSETSUMMARY");
    EXPECT_TRUE(find("XDWidgetSummaryEndSet"));
    EXPECT_TRUE(gQuickTabs().deactivateTab(ENDSETSUMMARY));
    EXPECT_FALSE(nav().isPopupOpen());
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(QuickTabs, AFingerThatOnlyEndsOnOneOpensNothing) {
    // Starts in the middle and ends at the edge where the tabs are; a tab needs the finger to go
    // down on it.
    drag({160, 420}, {310, 420});
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(QuickTabs, ASuspendUnderTheFingerDoesNoHarm) {
    Scope scope;
    // Falls halfway into the hold of 100, while the finger is down.
    scope.after(50, [this] { suspend(); });
    hold({310, 420}, 100);
    resume();
    advance(500);
}

TEST_F(QuickTabs, OneThatGoesClosesItsDialogsAndEvenAPanelThatWantsEveryKey) {
    tap("#ENDSETCONFIG");
    // Set after opening, so the panel now claims each back key. Removing its tab must close it
    // nevertheless, after the dialog above it and without any time passing.
    Config::wantsEveryKey = true;
    nav().popup<XDisplayBlockingDialog>(nav().showing(), {.callOnCancel = says("cancelled")});
    gQuickTabs().deassertTab(ENDSETCONFIG);
    EXPECT_THAT(news(), ElementsAre("cancelled", "closed"));
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(QuickTabs, StayAwayUntilTheLastWhoHidThemLetsGo) {
    // Two holders at once: letting go of one must not bring the tabs back while the other still
    // holds.
    auto scene = gQuickTabs().hide(), overlay = gQuickTabs().hide();
    advance(100);
    overlay.reset();
    advance(1000);
    EXPECT_FALSE(find("#ENDSETCONFIG"));

    scene.reset();
    advance(100);
    scene = gQuickTabs().hide();
    advance(1000);
    EXPECT_FALSE(find("#ENDSETCONFIG")) << "hidden while they faded in";

    scene.reset();
    advance(1000);
    scene = gQuickTabs().hide();
    advance(100);
    scene.reset();
    advance(1000);
    EXPECT_TRUE(find("#ENDSETCONFIG")) << "shown while they faded out";
    // The fade that was turned round must run to its end and not stop half transparent.
    EXPECT_EQ(gQuickTabs().get(ui::Prop::Alpha), 1);
}
