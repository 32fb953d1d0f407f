/*
 * Popups are opened over the showing page and closed in each way a user or their owner can, with
 * checks that callbacks come once and that no touch slips through to the page. gotThrough counts
 * the touches that reached what lies beneath, and news() gives the callbacks heard since the last
 * call. Quick choices, lists and video popups follow the same pattern, with their own rules for
 * when they close. Two fixtures differ in the services they offer, which decides whether a video
 * may open.
 */
#include "XDCommon/popups/XDBlockingListPicker.h"
#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "XDCommon/popups/XDBlockingYouTube.h"
#include "app/look/covers.h"
#include "base/Error.h"
#include "support/Cards.h"
#include "support/Heard.h"
#include "support/OnScreen.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Popups : Heard, OnScreen {};
// Offers all services, unlike Popups, where a video finds its service absent.
struct Videos : testing::Test, OnScreen {
    Videos() : OnScreen({.services = allServices}) {}
};

}  // namespace

TEST_F(Popups, CloseOnceWhicheverWay) {
    struct Case {
        std::function<void()> close;
        std::vector<std::string> heard;
    };
    // OK and CLOSE are pressed twice and must still report once. The background and the back key
    // have no callback of their own, so only "exit" is heard.
    for (const Case& c : std::vector<Case>{{[&] { press("OK", 2); }, {"ok", "exit"}},
                                           {[&] { press("#CLOSE", 2); }, {"close", "exit"}},
                                           {[&] {
                                                tapAt({160, 200});
                                            },
                                            {"exit"}},
                                           {[&] { key("back"); }, {"exit"}}}) {
        const auto popup = nav().popup<XDBlocking>(
            nav().showing(),
            {.callOnOk = says("ok"), .onCloseCallback = says("close"), .exitCallback = says("exit")});
        c.close();
        advance(500);
        EXPECT_FALSE(nav().isPopupOpen());
        // The popup has already gone, and leaving it again must not call exitCallback a second
        // time.
        popup->exit();
        EXPECT_EQ(news(), c.heard);
    }
}

TEST_F(Popups, TheTouchThatClosesOneReachesNothingBeneath) {
    nav().popup<XDBlocking>(nav().showing());
    tapAt({160, 200});
    advance(500);
    EXPECT_FALSE(nav().isPopupOpen());
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(Popups, TheSecondHalfOfADoubleTapReachesNothingBeneath) {
    for (const char* button : {"OK", "#CLOSE"}) {
        nav().popup<XDBlocking>(nav().showing(), {.callOnOk = [] {}, .onCloseCallback = [] {}});
        // Read while the popup is up, as the button can't be found once it has closed.
        const ui::Rect at = find(button).value();
        const ui::Point middle{at.x + at.w / 2, at.y + at.h / 2};
        // The last tap of the previous round did get through, so the count has to start afresh.
        gotThrough = 0;
        tapAt(middle);
        advance(200);
        ASSERT_FALSE(nav().isPopupOpen());
        // The popup is gone after 200 ms, but a second tap on the same spot is still swallowed.
        // 400 ms later the same tap reaches the page, so the guard must end in between.
        tapAt(middle);
        EXPECT_EQ(gotThrough, 0) << button;
        advance(400);
        tapAt(middle);
        EXPECT_GT(gotThrough, 0) << button;
    }
}

TEST_F(Popups, AQuickChoiceOutlastsADoubleTapOnItsButton) {
    page->appendItem(XDButton::getButton("PLUS", [](const ui::Touch& touch) {
        nav().popup<XDBlockingMultiButton>(
            nav().showing(),
            {.under = topCentreOf(*touch.target), .row = {.buttons = {{"NEW_3D"}}, .buttonSize = 40}});
    }));
    // The first press opens the choice; the second comes too soon after it to count as a touch on
    // the background, which would close it. The later tap does close it.
    press("#PLUS", 2);
    EXPECT_TRUE(shows("#NEW_3D"));
    tapAt({160, 400});
    settle();
    EXPECT_FALSE(shows("#NEW_3D"));
}

TEST_F(Popups, StayWhileTheyCannotSubmit) {
    // canSubmit() is asked when OK is pressed: false gives the badMove sound, and neither the
    // callback nor the closing follows.
    struct Unready : XDBlocking {
        using XDBlocking::XDBlocking;
        bool canSubmit() override { return false; }
    };
    const auto popup =
        nav().popup<Unready>(nav().showing(), {.exitOnBackgroundTouch = false, .callOnOk = says("ok")});
    // The block covers the whole screen and takes touches, so the press below works only if OK
    // lies above the popup's content.
    consumeTouches(*popup->appendItem(block(320, 480)));  // OK stays in front of it
    nextFrame();
    press("OK");
    EXPECT_THAT(sounds(), testing::Contains("badMove"));
    EXPECT_THAT(news(), IsEmpty());
    EXPECT_TRUE(nav().isPopupOpen());
}

TEST_F(Popups, GoEvenWhenTheirOwnerFails) {
    const auto popup =
        nav().popup<XDBlocking>(nav().showing(), {.exitCallback = [] { throw Error("failed"); }});
    // The error must reach the caller, but not before the popup has been taken down, or it would
    // block the page for good.
    EXPECT_THROW(popup->exit(), Error);
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(Popups, QuickChoiceStaysOnTheScreenAndClosesFromItsButton) {
    // Finds its popup from the touched button, so one callback serves every round.
    const auto choose = [this](const ui::Touch& touch) {
        closePopup(*touch.target);
        heard.push_back("chosen");
    };
    for (const ui::Point under : {ui::Point{0, 0}, {160, 200}, {320, 480}}) {
        const auto popup = nav().popup<XDBlockingMultiButton>(
            nav().showing(),
            {.under = under, .row = {.buttons = {{"DELETE"}, {"HOME", choose}}, .buttonSize = 40}});
        nextFrame();
        const ui::Rect row = popup->getContainedItems().front()->stageBounds();
        // The row is centred under the point but keeps 4 from either side: at x 0 it starts at 4,
        // at x 320 it ends at 316.
        EXPECT_NEAR(row.x, std::clamp(under.x - row.w / 2, 4., 316 - row.w), 2);
        // It hangs 30 below the point, so 200 gives 230, unless it would leave the 480 high
        // screen; then its lower edge lies on 480.
        EXPECT_NEAR(row.y, std::min(under.y + 30, 480 - row.h), 2);
        // A button without a callback leaves the popup open; closing is up to the callback of the
        // button pressed.
        press("#DELETE");
        EXPECT_TRUE(nav().isPopupOpen());
        press("#HOME");
        EXPECT_THAT(news(), ElementsAre("chosen"));
        EXPECT_FALSE(nav().isPopupOpen());
    }
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(Popups, ListStaysAtASelectionAndClosesFromItsCallback) {
    const auto popup = nav().popup<XDBlockingListPicker<std::string>>(
        nav().showing(), {.titleString = "Bows",
                          .dataObjects = {"Recurve", "Longbow"},
                          .pickerItemConstructor = makeCard<TitleCard>,
                          .onItemReselect = [](XDPickerItem& card) { closePopup(card); }});
    advance(1000);
    // The first touch only selects. Touching the card that is already selected is what calls
    // onItemReselect, which closes the popup.
    tap("Longbow");
    advance(1000);
    EXPECT_EQ(popup->picker->selectedDataItem(), "Longbow");
    EXPECT_TRUE(nav().isPopupOpen());
    press("Longbow");
    EXPECT_FALSE(nav().isPopupOpen());
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(Popups, NoVideoOpensWithoutItsService) {
    nav().popup<XDBlockingYouTube>(nav().showing(), {.videoId = "a-B_9"});
    settle();
    EXPECT_THAT(where().popups, IsEmpty());
    EXPECT_THAT(where().toast, HasSubstr("not available"));
    // Neither a page nor an outside address may be opened; the user gets only the toast.
    EXPECT_THAT(logged("web"), IsEmpty());
    EXPECT_THAT(logged("address"), IsEmpty());
}

TEST_F(Videos, TakeNothingButAnIdentifierIntoTheirPage) {
    // The identifier is put into a quoted attribute of the page, so anything that could end the
    // quotes or change the path is refused with an Error, as is an empty one. This happens before
    // a page is written or a popup opens.
    for (const char* id : {"", "a\"><script>", "../x", "a b"})
        EXPECT_THROW(nav().popup<XDBlockingYouTube>(nav().showing(), {.videoId = id}), Error) << id;
    EXPECT_FALSE(nav().isPopupOpen());
    EXPECT_THAT(logged("web"), IsEmpty());

    nav().popup<XDBlockingYouTube>(nav().showing(), {.videoId = "a-B_9"});
    EXPECT_EQ(logged("web").size(), 1);
    // Letters, digits, hyphen and underscore go into the address unchanged.
    EXPECT_THAT(*utilsFile::readFile({"story.html", Folder::Temporary}),
                HasSubstr("\"https://video.localhost/embed/a-B_9?html5=1&rel=0\""));
    press("Cancel");
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(Videos, OpenOnlyForeignWebAndMailAddressesOutside) {
    // The second address merely begins with the player's own host name, so the host has to be
    // compared as a whole.
    for (const char* address :
         {"http://a.invalid/", "https://video.localhost.a.invalid/", "mailto:a@b.invalid"})
        EXPECT_TRUE(XDBlockingYouTube::leadsOutside(address)) << address;
    // Only the scheme at the very start counts: "http:" in a query or "mailto:" after a # doesn't
    // lead outside, nor does the player's own host.
    for (const char* address : {"https://video.localhost/embed/x", "file:///x?http:", "tel:1#mailto:"})
        EXPECT_FALSE(XDBlockingYouTube::leadsOutside(address)) << address;
}
