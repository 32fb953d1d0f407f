/*
 * Runs whole pickers on a screen and checks scrolling, selection, the building of cards on demand
 * and what the owner hears. showList makes a list whose callbacks write titles into `heard`; hooks
 * on cards are set right after it, before time passes and the cards are built. Then touches, keys
 * and waiting drive the list, and the visible texts, positions and `heard` are compared. An
 * infinite loop().next() shows that a list at rest keeps no timer running.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "XDCommon/lists/XDPickerHorizontal.h"
#include "XDCommon/lists/XDPickerVerticalCardsSimple.h"
#include "base/Loop.h"
#include "data/XLogicDatabase.h"
#include "platform/widgets.h"
#include "support/Cards.h"
#include "support/OnScreen.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using State = XDPickerItem::State;

namespace {

std::string titleOf(const XDPickerItem& card) {
    // The cast is unchecked, so every list in these tests has to be made of TitleCards.
    return static_cast<const TitleCard&>(card).title;
}

// On the screen, card n lies from 50 n - 45 to 50 n + 1.
struct Picker : testing::Test, OnScreen {
    // Returns before any card is built. Tests that set onRender need this moment; the others use
    // showListAtRest.
    void showList(int count) {
        list = page->appendItem<XDPickerVerticalCards>(
            {.maxWidth = 318,
             .maxHeight = 300,
             .pickerList = numberedCards(count),
             .includeScrollBar = true,
             .onItemSelectCallback = [this](XDPickerItem& one) { heard.push_back(titleOf(one)); },
             .onItemReselectCallback =
                 [this](XDPickerItem& one) { heard.push_back(titleOf(one) + " again"); },
             .noPickerItemsMessage = "Nothing here"});
    }
    void showListAtRest(int count) {
        showList(count);
        advance(600);
    }
    // Indexes start at 1 and follow the present order, so after a move or a deletion the same
    // index means another card.
    TitleCard& card(int index) { return static_cast<TitleCard&>(*list->itemAt(index)); }
    int count(State state) {
        return int(std::ranges::count(list->pickerList(), state, &XDPickerItem::state));
    }
    void fling() { drag({150, 280}, {150, 80}, 100); }
    void openDatabase() {
        db().setupDB([](bool, const std::string&) {});
    }

    Ptr<XDPicker> list;
    std::vector<std::string> heard;
};

}  // namespace

TEST_F(Picker, FollowsTheFingerExactlyAndSelectsNothingOnTheWay) {
    showListAtRest(100);
    const double before = find("5")->y;
    std::vector<double> seen;
    Scope eye;
    // The finger travels 120 in 1000 ms. The card must have moved by 60 halfway and by the full
    // 120 at the end, so nothing is lost to the distance that tells a drag from a tap.
    for (const double ms : {490, 990}) eye.after(ms, [&] { seen.push_back(before - find("5")->y); });
    drag({150, 250}, {170, 130}, 1000);
    EXPECT_THAT(seen, ElementsAre(60, 120));
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_EQ(gotThrough, 0);
}

TEST_F(Picker, ABarThatIsDraggedDownLeadsDown) {
    showListAtRest(2500);
    // On the bar at the right edge the finger moves the bar, not the cards, so dragging down goes
    // towards the end.
    drag({317, 150}, {317, 302});
    advance(1000);
    EXPECT_TRUE(shows("2500"));
    drag({317, 298}, {317, 2});
    advance(1000);
    EXPECT_TRUE(shows("1"));
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(Picker, KeysScrollItAndSelectTheCardThatIsMarked) {
    showListAtRest(100);
    // The two tabs move the mark to card 2 without selecting. Return selects it, and space, on the
    // selected card, reselects it.
    for (const char* press : {"end", "home", "tab", "tab", "return", "space"}) {
        key(press);
        advance(600);
    }
    EXPECT_THAT(heard, ElementsAre("2", "2 again"));
    key("pageDown");
    advance(600);
    EXPECT_FALSE(shows("2"));
}

TEST_F(Picker, ATapSelectsASecondOneReselectsAndASwipeAcrossDoesNeither) {
    showListAtRest(10);
    tap("2", 2);
    tap("3");
    // A stroke of 200 to the side does not scroll the list, yet it must not count as a tap either.
    drag({40, 220}, {240, 222});
    EXPECT_THAT(heard, ElementsAre("2", "2 again", "3"));
    EXPECT_FALSE(card(2).isSelected());
    list->clearSelection();
    // Clearing twice is allowed, and neither call reaches the callbacks, so `heard` stays at
    // three.
    list->clearSelection();
    EXPECT_FALSE(card(3).isSelected());
    EXPECT_EQ(heard.size(), 3);
}

TEST_F(Picker, BothHalvesOfADoubleClickAreForOneCard) {
    showList(100);
    card(1).onRender = [this](TitleCard& one) {
        one.renderGroup().add(
            ui::button({.at = {200, 0, ui::TopLeft}, .size = {60, 50}, .onRelease = [this, &one](auto&) {
                            heard.push_back("down");
                            // The card leaves its place as soon as the button is pressed, two
                            // places down if there is room, so the second click finds another card
                            // under the finger.
                            list->moveItemDown(one) && list->moveItemDown(one);
                        }}));
    };
    const auto clickTwice = [this](ui::Point at) {
        heard.clear();
        // The long pause ends earlier glides and keeps this pair of clicks apart from the last
        // one.
        advance(1000);
        tapAt(at);
        advance(150);
        tapAt(at);
        return heard;
    };
    advance(600);
    // 98 lies on card 2 and 110 on card 3. The clicks are close in time and place, but they hit
    // two cards and so are two selections.
    tapAt({150, 98});
    advance(150);
    tapAt({150, 110});
    EXPECT_THAT(heard, ElementsAre("2", "3")) << "two clicks on neighbours";
    EXPECT_THAT(clickTwice({230, 30}), ElementsAre("down", "down"));

    card(4).onSelected = [this](TitleCard& one) {
        // This button appears under the finger through the first click. If the second click
        // reached it, `heard` would be emptied.
        one.selectionGroup().add(ui::button(
            {.at = {100, 0, ui::TopLeft}, .size = {100, 46}, .onRelease = [this](auto&) { heard.clear(); }}));
    };
    // The title is read from the card because the moves above have changed the order, so card 4 is
    // no longer "4".
    const std::string fourth = card(4).title;
    EXPECT_THAT(clickTwice({150, 180}), ElementsAre(fourth, fourth + " again")) << "not its new button";

    // Each call deletes the card that is first at that moment, so two cards go and the clicked one
    // rises by 100, away from the finger.
    card(3).onSelected = [this](TitleCard&) { list->deleteItem(card(1)), list->deleteItem(card(1)); };
    const std::string third = card(3).title;
    EXPECT_THAT(clickTwice({150, 130}), ElementsAre(third, third + " again"));

    card(5).onSelected = [this, isFirst = true](TitleCard&) mutable {
        // The exchange lets only the first call scroll away. The second click still belongs to the
        // card although it has left the view, and afterwards the card is on the screen again.
        if (std::exchange(isFirst, false)) list->scrollToItem(card(60));
    };
    const std::string fifth = card(5).title;
    EXPECT_THAT(clickTwice({150, 230}), ElementsAre(fifth, fifth + " again")) << "which has left the view";
    advance(1000);
    EXPECT_TRUE(shows(fifth));
}

TEST_F(Picker, ATouchThatTheSystemTakesAwaySelectsNothing) {
    showListAtRest(10);
    Scope system;
    // The system becomes busy 50 ms into a touch of 100 ms, so the finger lifts when the touch is
    // no longer the list's.
    system.after(50, [&] { system.keep(sys::busy()); });
    hold({150, 80}, 100);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(Picker, RunsOnAndStopsAtATouchWithoutPressingWhatPassesBelow) {
    showList(100);
    int pressed = 0;
    for (int index = 1; index <= 6; ++index)
        card(index).onRender = [&](TitleCard& one) {
            one.renderGroup().add(ui::button(
                {.at = {200, 0, ui::TopLeft}, .size = {60, 50}, .onRelease = [&](auto&) { ++pressed; }}));
        };
    advance(600);
    drag({150, 100}, {150, 60}, 80);
    const double letGoAt = find("5")->y;
    advance(100);
    const double caughtAt = find("5")->y;
    EXPECT_LT(caughtAt, letGoAt - 30);

    // The list is still moving, so this tap only stops it: neither the button under the finger nor
    // the card reacts. The same tap on the resting list presses the button.
    tapAt({230, 100});
    advance(1000);
    EXPECT_EQ(find("5")->y, caughtAt);
    EXPECT_EQ(pressed, 0);
    EXPECT_THAT(heard, IsEmpty());
    tapAt({230, 100});
    EXPECT_EQ(pressed, 1);
}

TEST_F(Picker, BuildsOnlyWhatIsInViewAndLeavesNothingBlankOrRunningAtRest) {
    showListAtRest(10'000);
    EXPECT_THAT(texts(), ElementsAre("1", "2", "3", "4", "5", "6"));
    fling();
    advance(500);
    EXPECT_THAT(texts().size(), testing::AllOf(testing::Ge(5), testing::Le(7))) << "while it moves";
    EXPECT_LE(count(State::Rendered), 7);
    // A card out of view gives up its content, which is what keeps a list of 10,000 affordable.
    EXPECT_THAT(card(1).children(), IsEmpty());

    tapAt({150, 150});
    // While the list moves, cards may be only prerendered. Soon after it stops, none may be left
    // in that state.
    advance(270);
    EXPECT_EQ(count(State::Prerendered), 0);
    EXPECT_GE(count(State::Rendered), 6);
    advance(3100);  // the scroll bar pales
    EXPECT_TRUE(std::isinf(loop().next()));
}

TEST_F(Picker, ShowsItsScrollBarOnlyWhileThereIsMore) {
    // Six cards fit the height of 300 and a seventh does not. The bar stays findable after its
    // fading and goes only when the list fits again.
    showListAtRest(6);
    EXPECT_FALSE(find("#SCROLLBAR"));
    list->insertItem(titleCard("7"));
    advance(5000);
    EXPECT_TRUE(find("#SCROLLBAR"));
    list->deleteItem(card(7));
    nextFrame();
    EXPECT_FALSE(find("#SCROLLBAR"));
}

TEST_F(Picker, BuildsTwoCardsAFrameFromTheMiddleOutwards) {
    showList(10);
    while (count(State::Rendered) == 0) advance(4);
    EXPECT_EQ(count(State::Rendered), 2);
    EXPECT_EQ(card(3).state(), State::Rendered);
    EXPECT_EQ(card(4).state(), State::Rendered);
}

TEST_F(Picker, StandsStillWhileTheDatabaseIsClosedAndGoesOnWhereItWas) {
    showListAtRest(100);
    drag({150, 100}, {150, 60}, 80);
    // Closed while the list still runs on from the drag. It must freeze without a timer that keeps
    // asking for the database.
    db().close();
    const double before = find("5")->y;
    advance(60'000);
    EXPECT_EQ(find("5")->y, before);
    EXPECT_TRUE(std::isinf(loop().next()));
    openDatabase();
    advance(40);
    EXPECT_LT(find("5")->y, before);
    // The minute of standing still is not made up for: in 40 ms the list goes on by less than 30.
    EXPECT_GT(find("5")->y, before - 30);
}

TEST_F(Picker, CardsWaitForTheDatabaseHoweverLongItTakes) {
    showList(3);
    // Closed before the first card is built. Nothing may be shown or selected until the database
    // is open again.
    db().close();
    advance(10'000);
    tapAt({150, 30});
    EXPECT_THAT(texts(), IsEmpty());
    EXPECT_THAT(heard, IsEmpty());
    openDatabase();
    advance(300);
    EXPECT_THAT(texts(), ElementsAre("1", "2", "3"));
}

TEST_F(Picker, ASuspendedListCatchesUpWhenItIsResumed) {
    showListAtRest(1);
    list->suspend();
    // The card is taken in at once but is neither built nor shown before resume().
    list->insertItem(titleCard("new"), 1);
    advance(1000);
    EXPECT_THAT(texts(), ElementsAre("1"));
    list->resume();
    advance(500);
    EXPECT_THAT(texts(), ElementsAre("new", "1"));
}

TEST_F(Picker, DeletingTwiceTakesOneCardAndTheLastLeavesTheMessage) {
    showListAtRest(2);
    tap("1");
    // This pointer keeps the card alive after its deletion, so that the second deletion and the
    // selection work on an object that exists but is in no list.
    const Ptr<XDPickerItem> first = list->itemAt(1);
    list->deleteItem(*first);
    list->deleteItem(*first);
    // Deleting the selected card has cleared the selection, and a card outside the list cannot
    // bring it back.
    list->selectItem(*first);
    EXPECT_EQ(list->selectedItem(), nullptr);
    EXPECT_THAT(texts(), ElementsAre("2"));
    card(1).remove();
    EXPECT_THAT(texts(), ElementsAre("Nothing here"));
    list->insertItem(titleCard("new"));
    advance(500);
    EXPECT_THAT(texts(), ElementsAre("new"));
}

TEST_F(Picker, ACardMayEndItselfOrTheListFromItsHooks) {
    showList(6);
    // Three ways to end things from inside a hook: while the card is being built, while it is
    // being selected, and the whole list with it.
    card(2).onRender = [](TitleCard& one) { one.remove(); };
    card(3).onSelected = [](TitleCard& one) { one.remove(); };
    // `list` is emptied before remove() runs, so the fixture no longer holds the list while its
    // own code is still at work.
    card(4).onSelected = [this](TitleCard&) { std::exchange(list, nullptr)->remove(); };
    advance(800);
    tap("3");
    advance(300);
    EXPECT_THAT(texts(), ElementsAre("1", "4", "5", "6"));
    tap("4");
    advance(300);
    EXPECT_THAT(texts(), IsEmpty());
    // A card that is gone after its onSelected hook is not reported to the owner.
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_TRUE(std::isinf(loop().next()));
}

TEST_F(Picker, MovesAndSortsItsCards) {
    showListAtRest(4);
    EXPECT_FALSE(list->moveItemUp(card(1)));
    EXPECT_FALSE(list->moveItemDown(card(4)));
    EXPECT_THAT(sounds(), ElementsAre("badMove", "badMove"));
    // 1 2 3 4 becomes 1 2 4 3 and then 2 1 4 3. The refused moves above leave the order as it was
    // and play a sound.
    EXPECT_TRUE(list->moveItemUp(card(4)));
    EXPECT_TRUE(list->moveItemDown(card(1)));
    advance(300);
    EXPECT_THAT(texts(), ElementsAre("2", "1", "4", "3"));
    // Odd titles come first, and equals must keep their order: 2 1 4 3 becomes 1 3 2 4. Deleting
    // the second card then takes away "3".
    list->sortItems([](const auto& a, const auto& b) { return stoi(titleOf(a)) % 2 > stoi(titleOf(b)) % 2; });
    list->deleteItem(card(2));
    advance(300);
    EXPECT_THAT(texts(), ElementsAre("1", "2", "4"));
}

TEST_F(Picker, ACardKeepsItsStateWhileItIsAway) {
    showListAtRest(100);
    card(50).onSelected = [](TitleCard& one) {
        one.selectionGroup().appendItem<XDText>({.text = "tray", .x = 99});
    };
    list->selectItem(card(50));
    card(51).busy();
    list->scrollToItemIfNotVisible(card(50));
    advance(4000);
    // The middle of the card, 23 below its top, comes to rest at .4 of the window's height.
    EXPECT_EQ(card(50).get(ui::Prop::Y) + 23, .4 * 300);
    EXPECT_THAT(texts(), Contains("tray"));

    list->jumpToItem(card(1));
    advance(500);
    list->jumpToItem(card(50));
    advance(500);
    // Out of view the card loses its content. Coming back it must run its selection again, but
    // have one tray and not two.
    EXPECT_THAT(texts(), Contains("tray").Times(1));
    // Card 51 lies here, from 147 to 193. While it is busy it refuses the tap; afterwards it is
    // selected and card 50 loses its tray.
    tapAt({100, 170});
    EXPECT_THAT(sounds(), ElementsAre("badMove"));
    card(51).unbusy();
    tapAt({100, 170});
    EXPECT_THAT(heard, ElementsAre("50", "51"));
    EXPECT_THAT(texts(), Not(Contains("tray")));
}

TEST_F(Picker, ChildCardsStandUnderTheirParentRefreshItAndGoWithIt) {
    showListAtRest(2);
    const auto a = titleCard("a"), a1 = titleCard("a1");
    card(1).showSubPickers({a});
    a->showSubPickers({a1});
    card(1).addSubPicker(titleCard("b"));
    advance(600);
    EXPECT_THAT(texts(), ElementsAre("1", "a", "a1", "b", "2"));

    // The titles change in the objects only, so the texts that follow show exactly which cards
    // have been drawn again.
    for (int index = 1; index <= 5; ++index) card(index).title += "'";
    // Refreshing a child also refreshes its parent, but not its own children or its neighbours.
    a->refresh();
    EXPECT_THAT(texts(), ElementsAre("1'", "a'", "a1", "b", "2"));
    // This one goes down through all levels: a1 is a grandchild and changes too, while card 2
    // stays as it was.
    card(1).refreshSubPickers();
    EXPECT_THAT(texts(), ElementsAre("1'", "a'", "a1'", "b'", "2"));

    // The child takes its own child a1 along; deleting card 1 later takes b in the same way.
    card(1).removeSubPicker(*a);
    EXPECT_THAT(texts(), ElementsAre("1'", "b'", "2"));
    EXPECT_EQ(card(1).subPickers().size(), 1);
    list->deleteItem(card(1));
    EXPECT_THAT(texts(), ElementsAre("2"));
}

TEST_F(Picker, TheBackKeyReachesWhatACardInViewHolds) {
    struct Editor final : XD {
        // The editor removes itself before it answers. The pointer below keeps it alive so that it
        // can still be asked whether it is on the stage.
        bool handleBackKeyReleased() override { return remove(), true; }
    };
    showListAtRest(3);
    const auto editor = card(2).renderGroup().appendItem(std::make_shared<Editor>());
    EXPECT_TRUE(page->handleBackKeyReleased());
    EXPECT_FALSE(editor->onStage());
    EXPECT_FALSE(page->handleBackKeyReleased());
}

TEST_F(Picker, TheMouseWheelScrollsIt) {
    showListAtRest(20);
    // After 115 units card 2, which ended at 101, is out, and card 9, which began at 405, is at
    // 290 and just inside.
    wheel({150, 100}, 115);
    advance(500);
    EXPECT_THAT(texts(), ElementsAre("3", "4", "5", "6", "7", "8", "9"));
}

TEST_F(Picker, AStripScrollsSideways) {
    list = show<XDPickerHorizontal>(
        {.maxWidth = 300, .maxHeight = 70, .pickerList = numberedCards(30, {60, 60})});
    drag({250, 30}, {50, 30}, 100);
    advance(5000);
    EXPECT_FALSE(list->isItemInView(card(8)));
    // The second visible card is used because the first may be cut off at the edge.
    const std::string seen = texts().at(1);
    tap(seen);
    EXPECT_EQ(titleOf(*list->selectedItem()), seen);
}

TEST_F(Picker, ASimpleListClicksExpandsAndKnowsItsData) {
    const auto simple = show<XDPickerVerticalCardsSimple<std::string>>(
        {.maxWidth = 318,
         .maxHeight = 400,
         .dataObjects = {"Recurve", "Compound", "Barebow"},
         .pickerItemConstructor = makeCard<TitleCard>,
         .onItemReselect = [this](XDPickerItem& one) { heard.push_back(titleOf(one)); },
         .initialSelectionTest = [](const std::string& bow) { return bow == "Barebow"; }});
    // Lets card() work on this list as well. Its owner listens to reselections only, so plain
    // selections leave no trace in `heard`.
    list = simple;
    card(1).canHaveChildren = true;
    card(1).onExpand = [](TitleCard& one) { one.showSubPickers({titleCard("Limbs")}); };
    // No card holds this value, so the selection made by the initial test stays.
    simple->selectItemForDataItem("Longbow");
    EXPECT_EQ(simple->selectedDataItem(), "Barebow");
    EXPECT_THAT(sounds(), ElementsAre("click"));

    struct Step {
        const char* tapped;
        bool isOpen;
    };
    // A tap on the selected parent opens or closes it. Coming back from its child only selects it
    // and leaves it open, and choosing a card outside the family closes it.
    for (const Step& step : {Step{"Recurve", true},
                             {"Recurve", false},
                             {"Recurve", true},
                             {"Limbs", true},
                             {"Recurve", true},
                             {"Limbs", true},
                             {"Compound", false},
                             {"Compound", false}}) {
        advance(700);
        tap(step.tapped);
        EXPECT_EQ(card(1).isOpen(), step.isOpen) << step.tapped;
    }
    // Only Compound is reselected in the owner's sense; on Recurve, which can have children, a
    // second tap is used up by opening and closing.
    EXPECT_THAT(heard, ElementsAre("Compound"));
}
