/*
 * Checks an action tray in two ways: its layout as plain numbers from trayGeometry, then its
 * behaviour on a list of cards. Selecting a card appends a tray built from the fixture's options,
 * so a test that changes the options does so before showCards. Whether the tray is open is kept in
 * the settings under the name from the options, and so carries over from card to card.
 */
#include "display/cards/XDisplayActionTray.h"

#include <gmock/gmock.h>

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "base/storage/Store.h"
#include "support/Cards.h"
#include "support/OnScreen.h"

using display::TrayAlign;
using display::TrayGeometry;
using display::trayGeometry;
using testing::ElementsAre;
using testing::IsEmpty;

// A button takes 40 across, and a full row 35 more than its buttons: four give 4 * 40 + 35 = 195.
// On the right the open tray ends at 305, 5 beyond the row width of 300, so it starts at 305 - 195
// = 110; on the left it starts at -4 whatever its width. A row holds six here, so the seventh
// button starts a second row at y 46.
TEST(TrayGeometry, PlacesTheDrawerAndItsButtons) {
    struct Case {
        TrayAlign align;
        // One button left uncovered moves the closed tray by 40, as from 276 to 236, and the
        // second row keeps clear of it: its buttons start at 65 rather than 25.
        int buttons, uncovered;
        double openX, closeX, arrowX, firstX, lastX, lastY;
        std::vector<double> rows;  // x and width of each
    };
    using enum TrayAlign;
    // clang-format off
    for (const Case& c : {Case{Right,  4, 0, 110,  276,  10,  25, 145,  2, {0, 195}},
                              {Right,  6, 0,  30,  276,  10,  25, 225,  2, {0, 275}},
                              {Right,  7, 0,  30,  276,  10,  25,  25, 46, {0, 275, 25, 250}},
                              {Right, 12, 0,  30,  276,  10,  25, 225, 46, {0, 275, 25, 250}},
                              {Right,  8, 1,  30,  236,  10,  25, 105, 46, {0, 275, 65, 210}},
                              {Left,   4, 0,  -4, -166, 180, 128,   8,  2, {0, 195}},
                              {Left,   7, 0,  -4, -246, 260, 208, 208, 46, {0, 275, 0, 245}},
                              {Left,   8, 1,  -4, -206, 260, 208, 128, 46, {0, 275, 0, 205}}}) {
        // clang-format on
        SCOPED_TRACE(testing::Message() << c.buttons << (c.align == Left ? " left" : " right"));
        const TrayGeometry tray = trayGeometry({.buttonCount = c.buttons,
                                                .rowWidth = 300,
                                                .alwaysShowButtonCount = c.uncovered,
                                                .align = c.align});
        EXPECT_EQ(tray.openX, c.openX);
        EXPECT_EQ(tray.closeX, c.closeX);
        EXPECT_EQ(tray.arrow.x, c.arrowX);
        EXPECT_EQ(tray.buttons.front().x, c.firstX);
        EXPECT_EQ(tray.buttons.back().x, c.lastX);
        EXPECT_EQ(tray.buttons.back().y, c.lastY);
        std::vector<double> rows;
        for (const ui::Rect& row : tray.rows) rows.insert(rows.end(), {row.x, row.w});
        EXPECT_EQ(rows, c.rows);
    }
}

namespace {

// Three cards; the selected one has a tray with these actions, and deletes itself at "DELETE".
struct Tray : testing::Test, OnScreen {
    void showCards(std::vector<std::string> actions, XDPicker::Callback tappedAgain = {}) {
        list = show<XDPickerVerticalCards>({.maxWidth = 318,
                                            .maxHeight = 300,
                                            .pickerList = numberedCards(3),
                                            .onItemReselectCallback = std::move(tappedAgain)});
        for (const Ptr<XDPickerItem>& card : list->pickerList())
            static_cast<TitleCard&>(*card).onSelected = [this, actions](TitleCard& one) {
                addTray(one, actions);
            };
        advance(600);
        tap("1");
    }
    void addTray(TitleCard& card, const std::vector<std::string>& actions) {
        options.actions = {{"CAMERA", {}}};
        for (const std::string& action : actions)
            options.actions[action] = [this, &card, action] {
                // The title is read before the deletion, after which the card may be gone.
                done.push_back(action + ' ' + card.title);
                if (action == "DELETE") list->deleteItem(card);
            };
        tray = card.selectionGroup().appendItem<XDisplayActionTray>(options);
    }
    void pullHandle() {
        tap("#TRAY");
        advance(400);
    }

    XDisplayActionTray::Options options{.name = "cardEvent", .rowWidth = 300};
    Ptr<XDPicker> list;
    std::weak_ptr<XDisplayActionTray> tray;
    std::vector<std::string> done;
};

}  // namespace

TEST_F(Tray, OpensAtItsHandleAndStaysSoForTheNextCard) {
    showCards({"DELETE", "SUMMARY", "EDIT"});
    EXPECT_FALSE(find("#EDIT"));
    pullHandle();
    // The order on screen is neither the one given nor the alphabetical one, which would put
    // DELETE first.
    EXPECT_LT(find("#EDIT")->x, find("#SUMMARY")->x);
    EXPECT_LT(find("#SUMMARY")->x, find("#DELETE")->x);
    EXPECT_FALSE(find("#CAMERA"));
    EXPECT_EQ(settings().get("cardEvent"), "open");

    // No handle is pulled here: the stored state opens the new card's tray. EDIT then closes it,
    // so the tray of card 2 starts closed.
    tap("3");
    tap("#EDIT");
    EXPECT_THAT(done, ElementsAre("EDIT 3"));
    tap("2");
    EXPECT_FALSE(find("#EDIT"));
}

TEST_F(Tray, ClosesAfterMostActions) {
    struct Case {
        std::string action;
        bool skipCloseOnNoteTap, staysOpen;
    };
    for (const Case& c : {Case{"MOVE_DOWN", false, true},
                          {"JOURNAL", true, true},
                          {"JOURNAL", false, false},
                          {"EDIT", true, false}}) {
        options.skipCloseOnNoteTap = c.skipCloseOnNoteTap;
        // Starts each case with an open tray, since the case before may have closed it.
        settings().set("cardEvent", "open");
        showCards({c.action});
        tap('#' + c.action);
        advance(400);
        EXPECT_EQ(find('#' + c.action).has_value(), c.staysOpen) << c.action;
        list->remove();
    }
    EXPECT_EQ(done.size(), 4);
}

TEST_F(Tray, NeitherADoubleTapNorAMissedPressDoesMoreThanWasMeant) {
    showCards({"EDIT", "SUMMARY"});
    tap("#TRAY", 2);
    advance(400);
    const ui::Rect edit = find("#EDIT").value();
    drag({edit.x + 20, edit.y + 20}, {edit.x - 10, edit.y + 20});
    advance(400);
    tap("#EDIT", 2);
    advance(400);
    EXPECT_THAT(done, ElementsAre("EDIT 1"));
    EXPECT_FALSE(find("#EDIT"));
}

TEST_F(Tray, ASlowDoubleTapDoesNothingToWhatComesToLieUnderIt) {
    showCards({"MOVE_UP", "EDIT", "DELETE"}, [this](XDPickerItem&) { done.push_back("again"); });
    const auto tapTwice = [this](const char* what) {
        // The place is looked up once, so the second tap hits the same spot even if the tray has
        // moved away.
        const ui::Rect at = find(what).value();
        for (const double pause : {450, 1000}) {
            tapAt({at.x + at.w / 2, at.y + at.h / 2});
            advance(pause);
        }
    };
    tapTwice("#TRAY");
    tapTwice("#TRAY");
    EXPECT_THAT(done, IsEmpty());
    pullHandle();
    // MOVE_UP leaves the tray open, so both taps count. EDIT closes it, and the second tap must
    // reach neither a button nor the card, which would report "again".
    tapTwice("#MOVE_UP");
    tapTwice("#EDIT");
    EXPECT_THAT(done, ElementsAre("MOVE_UP 1", "MOVE_UP 1", "EDIT 1"));
}

TEST_F(Tray, WhatItHidesWhileClosedIsNoneOfThePlacesThatTabLeadsTo) {
    showCards({"EDIT", "DELETE"});
    for (const char* press : {"tab", "tab", "return"}) key(press);  // its handle, and the next card
    EXPECT_TRUE(list->itemAt(2)->isSelected());
}

TEST_F(Tray, ACardDeletesItselfOnceFromItsOwnTray) {
    showCards({"DELETE"});
    pullHandle();
    tap("#DELETE", 2);
    advance(600);
    EXPECT_THAT(done, ElementsAre("DELETE 1"));
    EXPECT_THAT(texts(), ElementsAre("2", "3"));
}

TEST_F(Tray, ItsSecondRowLiesOverTheNextCard) {
    options.maxPerRow = 2;
    showCards({"EDIT", "SUMMARY", "CONFIGURE"});
    static_cast<TitleCard&>(*list->itemAt(2)).shield();
    pullHandle();
    tap("#CONFIGURE");
    EXPECT_THAT(done, ElementsAre("CONFIGURE 1"));
}

TEST_F(Tray, AShortcutWorksWhileItIsClosedAndMayBeRebuiltByItsOwnReport) {
    ui::NodeRef shortcut;
    options.onActionCallback = [&](const std::string& action) {
        done.push_back("last: " + action);
        // The shortcut is replaced while its own press is still being reported, and its action
        // comes after the report, so it must outlast its removal.
        if (shortcut) shortcut->remove();
        shortcut = page->appendItem(tray.lock()->buildActionButton(action), {.y = 400});
    };
    showCards({"EDIT", "DELETE"});
    // None of these gets a button: DELETE although the tray has it, SUMMARY because this tray
    // lacks it, CAMERA for its empty callback, and a name that is unknown.
    for (const char* action : {"DELETE", "SUMMARY", "CAMERA", "no longer known"})
        EXPECT_EQ(tray.lock()->buildActionButton(action), nullptr) << action;
    pullHandle();
    tap("#EDIT");
    advance(400);
    // The tray has closed by now, so this tap finds the shortcut.
    tap("#EDIT");
    EXPECT_THAT(done, ElementsAre("last: EDIT", "EDIT 1", "last: EDIT", "EDIT 1"));
}
