/*
 * Opens blocking popups and checks their layout, their ways of closing and who gets the back key.
 * open() builds a popup around an Editor, which records the room it was given and can pretend to
 * have open layers or unfinished input. The popup's exit callback is heard as "exit", so each test
 * can tell whether it closed, how often, and in which order with dialogs above it.
 */
#include "XDCommon/buttons/XDButton.h"
#include "app/routes/menu.h"
#include "display/dialogs/XDisplayBlockingDialog.h"
#include "display/popups/XDBlockingPopup.h"
#include "support/Heard.h"
#include "support/OnScreen.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

struct Editor : XD {
    Editor(double maxWidth, double maxHeight) : room{maxWidth, maxHeight} {
        appendItem(XDButton::getButton("DELETE", [this] { closePopup(*this); }));
    }
    // Uses up one layer per key and returns true for it, since the old count is tested: with 1
    // open the call returns true and leaves 0, and the next returns false. The first condition
    // keeps the count from going below zero.
    bool handleBackKeyReleased() override { return openLayers > 0 && openLayers--; }

    ui::Size room;
    int openLayers = 0;
    bool isComplete = false;
};

struct Panels : Heard, OnScreen {
    Ptr<XDBlockingPopup> open() {
        const auto popup = nav().popup<XDBlockingPopup>(
            nav().showing(),
            {.padding = 8,
             .title = "Station",
             .contentBuilder = [](double width,
                                  double height) { return std::make_shared<Editor>(width, height); },
             .submitCallback =
                 [](XDBlockingPopup& own) {
                     // Submitting does not close the popup by itself; the callback decides, here
                     // by asking the content.
                     if (own.content<Editor>().isComplete) own.exit();
                 },
             .exitCallback = says("exit")});
        nextFrame();
        return popup;
    }
};

}  // namespace

TEST_F(Panels, KeepTheirCloseIconInFrontAndClearOfTheTitle) {
    nav().popup<XDBlockingPopup>(nav().showing(),
                                 {.title = "The county's winter championship", .onCloseCallback = [] {}});
    nextFrame();
    const ui::Group& popup = static_cast<ui::Group&>(*ui::layer(ui::Layer::Popup).children().back());
    // The last child is drawn last, so being last puts the icon in front.
    EXPECT_EQ(popup.children().back()->name, "CLOSE");
    EXPECT_LE(find("winter")->x + find("winter")->w, find("#CLOSE")->x);
}

TEST_F(Panels, GiveTheirContentItsRoomAndStayUntilItIsComplete) {
    const auto popup = open();
    Editor& editor = popup->content<Editor>();
    // With a padding of 8 on both sides, 8 + 304 + 8 gives 320 across. Downwards the content runs
    // from 48 to 48 + 420 = 468.
    EXPECT_THAT(editor.room, FieldsAre(304, 420));
    EXPECT_THAT(editor.toStage({}), FieldsAre(8, 48));

    // Lands in the padding, left of the content at 8, and must be swallowed there too.
    tapAt({2, 300});
    tap("#SUBMIT");
    advance(500);
    EXPECT_TRUE(nav().isPopupOpen());
    editor.isComplete = true;
    tap("#SUBMIT");
    advance(500);
    EXPECT_THAT(news(), ElementsAre("exit"));
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(Panels, KeepTheirContentOffTheSubtitle) {
    const auto popup =
        nav().popup<XDBlockingPopup>(nav().showing(), {.padding = 8,
                                                       .title = "Journal",
                                                       .subtitle = "Maya",
                                                       .contentBuilder = [](double width, double height) {
                                                           return std::make_shared<Editor>(width, height);
                                                       }});
    nextFrame();
    const Editor& editor = popup->content<Editor>();
    EXPECT_GE(editor.toStage({}).y, find("Maya").value().y + find("Maya")->h - 1);
    // The same lower end as without a subtitle: the content starts further down and gets less
    // height for it.
    EXPECT_EQ(editor.toStage({}).y + editor.room.h, 468);
}

TEST_F(Panels, CloseFromTheirOwnButtons) {
    for (const char* button : {"#BACK", "#DELETE"}) {
        // Weak, so that expired() shows whether the popup is really gone after its exit.
        const std::weak_ptr popup = open();
        tap(button);
        advance(500);
        EXPECT_THAT(news(), ElementsAre("exit")) << button;
        EXPECT_TRUE(popup.expired());
    }
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(Panels, BackKeyClosesOneLayerAtATime) {
    open()->content<Editor>().openLayers = 1;
    nav().popup<XDisplayBlockingDialog>(nav().showing(), {.callOnCancel = says("dialog")});
    // The dialog on top takes the first key, the editor's open layer the second without any
    // callback, and the popup itself the third.
    for (const auto& expected : std::vector<std::vector<std::string>>{{"dialog"}, {}, {"exit"}}) {
        key("back");
        advance(400);
        EXPECT_EQ(news(), expected);
    }
}

TEST_F(Panels, GoingHomeClosesAllInside) {
    // Keeping this pointer lets the editor be read after the popup has closed.
    const auto popup = open();
    popup->content<Editor>().openLayers = 2;
    popup->doGoHome();
    advance(100);
    // Both layers are closed as well, not just the popup around them.
    EXPECT_EQ(popup->content<Editor>().openLayers, 0);
    EXPECT_THAT(news(), ElementsAre("exit"));
    EXPECT_EQ(nav().currentScene(), route::SceneMenu::name);
}
