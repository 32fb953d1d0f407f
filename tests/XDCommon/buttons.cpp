/*
 * Presses every kind of button and checks when a touch counts, what it changes on the screen and
 * what the owner is told. Most tests hand over `act`, which counts in `acted`, then tap or drag at
 * given points and let time pass. `gotThrough` tells of touches that no button took. Several
 * expected counts build on the steps before them, so the order inside a test matters.
 */
#include <gmock/gmock.h>

#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/buttons/XDMultiButton.h"
#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/buttons/XDToggleButton.h"
#include "XDCommon/rows/XDLaunchPointStepperAndButton.h"
#include "base/Error.h"
#include "support/OnScreen.h"

using testing::Contains;
using testing::ElementsAre;
using toolkit::buttonCatalogue;
using toolkit::CatalogueButton;

namespace {

struct Buttons : testing::Test, OnScreen {
    int acted = 0;
    const std::function<void()> act = [this] { ++acted; };
    const std::vector<XDToggleButton::State> timerStates{
        {true, "btns/toggles/timer.png", "On"}, {false, "btns/toggles/timerNot.png", "Off", "No hurry"}};
};

TEST_F(Buttons, EveryEntryOfTheCatalogueHasItsIcon) {
    // BLANK is the one entry that must have no picture to load; a wrong path in any other entry
    // fails with its name.
    for (const CatalogueButton& entry : buttonCatalogue())
        EXPECT_EQ(ui::image({.file = {entry.imagePath()}})->loaded(), entry.name != "BLANK") << entry.name;
    EXPECT_THROW(XDButton::getButton("UNHEARD_OF", act), Error);
    // An empty function is refused when the button is made, not when it is pressed.
    EXPECT_THROW(XDButton::getButton("DELETE", std::function<void()>()), Error);
}

TEST_F(Buttons, APressCountsWhenItEndsNearItsStart) {
    const auto button = page->appendItem(XDButton::getButton("PLUS", act), {.x = 100, .y = 100});
    struct Case {
        ui::Point end;
        bool counts;
    };
    // The button covers 100 to 132 and the press starts at 116, 110. What counts is the distance
    // from the start, up to 24 on each axis: 140 is 24 away and passes, 141 does not. 92, 86 is 24
    // off on both axes and still counts, though it lies outside the button.
    for (const Case& c :
         {Case{{140, 110}, true}, {{141, 110}, false}, {{92, 86}, true}, {{116, 135}, false}}) {
        acted = gotThrough = 0;
        drag({116, 110}, c.end);
        // The pause lets the button return to its normal size of 32 before the width is read.
        advance(400);
        EXPECT_EQ(acted, c.counts) << c.end.x << ", " << c.end.y;
        EXPECT_EQ(gotThrough, !c.counts) << "a missed press is for what lies below";
        EXPECT_EQ(button->extent().w, 32);
    }
}

TEST_F(Buttons, ACaptionShowsOnlyWhenAskedFor) {
    page->appendItem(XDButton::getButton("EDIT", act, {.caption = "Unseen"}));
    // No caption is given here, so the button shows the one that belongs to DELETE.
    page->appendItem(XDButton::getButton("DELETE", act, {.size = 50, .showCaption = true}), {.x = 50});
    page->appendItem(
        XDButton::getButton("EDIT", act, {.caption = "Far too wide for it", .showCaption = true}),
        {.x = 100});
    EXPECT_THAT(texts(), testing::UnorderedElementsAre("Delete", "Far too wide for it"));
    // A caption wider than its button is narrowed to the button's 32.
    EXPECT_NEAR(find("Far too wide")->w, 32, .01);
}

TEST_F(Buttons, EachMayEndItselfInItsAction) {
    // Emptying the page takes away the button whose action is still running, so each kind must not
    // rely on its own members after the call.
    const auto end = [this] {
        page->purgeContainedItems();
        ++acted;
    };
    const std::function<void()> makers[] = {
        [&] { page->appendItem(XDButton::getButton("DELETE", end)); },
        [&] { show<XDMenuButton>({.releaseAction = end}); },
        [&] {
            show<XDMultiButton>({.buttons = {{"DELETE", end}}, .buttonSize = 40, .isRadio = true});
        },
        [&] {
            show<XDToggleButton>(
                {.states = timerStates, .initialValue = true, .callback = [&](auto&) { end(); }});
        },
        [&] { show<XDTapIcon>({.iconPath = "icons/lock.png", .size = 30, .tapActionCallback = end}); },
        [&] { show<XDLaunchPoint>({.maxWidth = 300, .buttonName = "BOW", .releaseAction = end}); },
    };
    for (const auto& make : makers) {
        acted = 0;
        make();
        // The second tap meets an empty page, so the action has to run exactly once.
        tapAt({20, 20}, 2);
        advance(1000);
        // The difference of the addresses is the index of the maker, which tells the kinds apart
        // in a failure.
        EXPECT_EQ(acted, 1) << &make - makers;
    }
}

TEST_F(Buttons, ABurstOfTapsOnAMenuButtonActsOnce) {
    show<XDMenuButton>({.buttonTitle = "OK", .releaseAction = act});
    // Each pause comes after its tap, so the taps fall at about 0, 300, 600 and 1050 ms. The
    // second and third are swallowed, and the fourth acts again.
    for (const auto& [pause, total] : {std::pair{300, 1}, {300, 1}, {450, 1}, {100, 2}}) {
        tap("OK");
        advance(pause);
        EXPECT_EQ(acted, total);
    }
}

TEST_F(Buttons, AMenuButtonActsWhenTheFingerLiftsOnItUnlessItEndsFirst) {
    const auto button = show<XDMenuButton>({.buttonTitle = "Join", .releaseAction = act});
    drag({20, 20}, {200, 300});
    advance(60);
    EXPECT_EQ(acted, 0);
    // The finger ends 180 away from its start but still on the plate, and that counts. A menu
    // button goes by where the finger lifts, not by how far it has moved.
    drag({20, 20}, {200, 30});
    advance(60);
    EXPECT_EQ(acted, 1);
    tap("Join");
    button->remove();
    advance(60);
    EXPECT_EQ(acted, 1);
}

TEST_F(Buttons, ALongTitleStaysOnItsPlateAndOffItsIcon) {
    const auto button =
        show<XDMenuButton>({.buttonTitle = "Go", .size = XDMenuButton::isShort, .icon = "icons/iconTools"});
    // The title is changed afterwards because the limit must hold for new titles too, not only for
    // the first one.
    button->updateText("A title that is much too long");
    const ui::Rect title = *find("A title");
    EXPECT_GE(title.x, 3.9);
    // The title must end by 130 - 33 = 97, which keeps the right end free for the icon; the .1 is
    // for rounding.
    EXPECT_LE(title.x + title.w, 130 - 33 + .1);
}

TEST_F(Buttons, ARadioRowMovesItsMarkBeforeItCallsBack) {
    // Declared before `chosen`, which refers to it and reads it only when a button is tapped,
    // after the row has been assigned.
    Ptr<XDMultiButton> row;
    const ui::Node* pressed = nullptr;
    const auto chosen = [&](const ui::Touch& touch) {
        pressed = touch.target;
        acted = row->currentChoiceIndex();
    };
    row = show<XDMultiButton>({.buttons = {{"BOW", chosen}, {"ARROW"}, {"QUIVER", chosen}, {"TAG"}, {"NAME"}},
                               .maxWidth = 200,
                               .isRadio = true,
                               .choiceIndex = 2});
    EXPECT_NEAR(find("#BOW")->w, 33.6, .01);
    tap("#QUIVER");
    // Choices count from 1, so the third button is 3. The callback reads the index itself, which
    // proves that the mark had moved before the call.
    EXPECT_EQ(acted, 3);
    // Kept apart because the tap on BOW overwrites `pressed`. The chosen button has an alpha of 1,
    // and the others fade to .4.
    const ui::Node* quiver = pressed;
    EXPECT_EQ(quiver->get(ui::Prop::Alpha), 1);
    tap("#BOW");
    EXPECT_EQ(quiver->get(ui::Prop::Alpha), .4);
}

TEST_F(Buttons, AToggleStepsRoundAndTellsOnlyOfTaps) {
    std::vector<bool> told;
    const auto toggle = show<XDToggleButton>(
        {.states = timerStates, .initialValue = true, .callback = [&](const auto& state) {
             told.push_back(state.isOn());
         }});
    tapAt({16, 16});
    advance(100);
    EXPECT_THAT(texts(), testing::IsSupersetOf({"Off", "No hurry"}));
    // "No hurry" is a passing message. It has to be gone before the texts can be compared exactly.
    advance(5000);
    tapAt({16, 16});
    EXPECT_THAT(texts(), ElementsAre("On"));
    // A value set by code changes the caption but calls nobody back, so `told` holds just the two
    // taps.
    toggle->setValue(false);
    EXPECT_THAT(texts(), ElementsAre("Off"));
    EXPECT_THAT(told, ElementsAre(false, true));
    EXPECT_THROW(toggle->setValue("maybe"), Error);
}

TEST_F(Buttons, AToggleAnswersATapOnItsCaption) {
    show<XDToggleButton>({.states = timerStates, .initialValue = true, .callback = [](auto&) {}});
    tap("On");
    EXPECT_TRUE(find("Off"));
}

TEST_F(Buttons, ALockedToggleRefuses) {
    show<XDToggleButton>(
        {.states = timerStates, .initialValue = true, .callback = [&](auto&) { act(); }, .isLocked = true});
    tapAt({16, 16});
    EXPECT_THAT(texts(), ElementsAre("On"));
    EXPECT_THAT(sounds(), Contains("badMove"));
    EXPECT_EQ(acted, 0);
}

TEST_F(Buttons, AnIconTakesATapOnlyWhenItHasAUseForIt) {
    show<XDTapIcon>({.iconPath = "icons/medal.png", .tapActionCallback = act});
    // With surpressTap the icon neither speaks nor takes the touch, which goes on to what lies
    // below.
    show<XDTapIcon>({.iconPath = "icons/medal.png", .tapString = "Unsaid", .surpressTap = true}, {.x = 50});
    show<XDTapIcon>({.iconPath = "icons/medal.png",
                     .tapStringBuilderCallback = [&] { return std::to_string(acted) + " medal"; }},
                    {.x = 100});
    tapAt({9, 9});
    EXPECT_EQ(gotThrough, 0);
    tapAt({59, 9});
    EXPECT_GT(gotThrough, 0);
    EXPECT_THAT(texts(), testing::IsEmpty());
    // The text is built at the moment of the tap. The first icon has raised `acted` to 1 by then,
    // hence "1 medal".
    tapAt({109, 9});
    advance(2000);
    EXPECT_THAT(texts(), Contains("1 medal"));
}

TEST_F(Buttons, ALaunchPointActsByItsButtonAlsoWhenLocked) {
    const auto row = show<XDLaunchPoint>({.maxWidth = 300,
                                          .description = "Bow",
                                          .data1Text = "",
                                          .buttonName = "BOW",
                                          .releaseAction = act,
                                          .showLock = true});
    // The empty data1Text above reserves the field, so it can be filled later. The second field
    // was never given, and setting it at the end throws.
    row->setData1Text(std::string(80, 'W'));
    EXPECT_NEAR(find("WWW")->x, 58, .01);
    EXPECT_NEAR(find("WWW")->w, 230, .01);
    // A tap on the row beside the button does nothing; only the button acts, lock or no lock.
    tapAt({100, 20});
    EXPECT_EQ(acted, 0);
    tap("#BOW");
    EXPECT_EQ(acted, 1);
    row->setLockVisibility(false);
    EXPECT_FALSE(find("#LOCK"));
    EXPECT_THROW(row->setData2Text("none"), Error);
}

TEST_F(Buttons, AStepperRowShowsItsOwnersValueAndStopsAtItsBound) {
    int seconds = 110;
    show<XDLaunchPointStepperAndButton>({.maxWidth = 300,
                                         .minValue = 1,
                                         .maxValue = 12,
                                         .initialValue = 11,
                                         .stepSize = 10,
                                         .onStep = [&](int delta) { seconds += delta; },
                                         .fetchStepperText = [&] { return std::to_string(seconds) + " s"; }});
    // The stepper counts 11 to 12 while the owner counts seconds in steps of 10. The first tap
    // reaches the bound of 12 and reports +10; the second would pass it, so onStep is not called
    // and the text stays at 120 s.
    tapAt({80, 35}, 2);
    EXPECT_THAT(texts(), ElementsAre("120 s"));
    tapAt({35, 35});
    EXPECT_THAT(texts(), ElementsAre("110 s"));
}

}  // namespace
