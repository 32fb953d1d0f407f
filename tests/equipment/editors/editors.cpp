/*
 * Fills in the editors for bows, quivers and setups and checks what they refuse, in which order
 * they complain, and what is stored in the end. refusal() presses Submit, expects the editor to
 * stay open and returns the message. A new setup draws on the other two editors: its bow and
 * quiver come from lists in which further items can be added.
 */
#include "equipment/EquipmentScreen.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicShaft.h"
#include "support/samples/journalEntries.h"

namespace {

using testing::HasSubstr;
using GearEditors = EquipmentScreen;

// Names are compared without regard to case or outer blanks, and a deleted bow still occupies its
// name. A quiver's name is free for a bow, so “ Hall arrows ” passes and the complaint moves on to
// the type.
TEST_F(GearEditors, ABowNeedsANameOfItsOwnThenATypeThenAHand) {
    gear::bow("Sold");
    db().run("UPDATE bow SET isDeleted=1 WHERE name='Sold'");
    press({"#EQUIPMENT", "Bows", "#PLUS"});
    for (const char* name : {"", "   ", "HALL BOW", " sold "}) {
        enterName(name);
        EXPECT_THAT(refusal(), HasSubstr("no other bow")) << name;
    }
    enterName(" Hall arrows ");
    EXPECT_EQ(refusal(), "Please choose: Bow type");
    // A second type replaces the first, so LONGBOW is stored.
    press({"Crossbow", "Longbow"});
    EXPECT_EQ(refusal(), "Please choose: Bow’s Handedness");
    // Field bow, Hall bow and the deleted Sold: none of the refused attempts has left a row.
    EXPECT_EQ(rows("bow"), 3);

    press({"Left-handed", "#SUBMIT"});
    EXPECT_THAT(where().toast, HasSubstr("make a setup"));
    EXPECT_TRUE(shows("Hall arrows") && shows("#TRAY"));
    const auto bow = load<XLogicBow>("name='Hall arrows'").at(0);
    EXPECT_EQ(bow->bowTypeEnum, XEnumBowType::LONGBOW);
    EXPECT_EQ(bow->handednessTypeEnum, XEnumHandednessType::LEFT_HANDED);
}

// In UTF-8 the é takes two bytes, which makes 65 in all. It is dropped whole, as keeping its first
// byte alone would leave broken text.
TEST_F(GearEditors, AnOverlongNameIsCutBetweenLetters) {
    press({"#EQUIPMENT", "Bows", "#PLUS"});
    type(std::string(63, 'x') + "é");
    EXPECT_THAT(where().toast, HasSubstr("63"));
    press({"Flatbow", "Left-handed", "#SUBMIT"});
    EXPECT_EQ(load<XLogicBow>("bowType='FLATBOW'").at(0)->name, std::string(63, 'x'));
}

TEST_F(GearEditors, ANewQuiverNeedsAShaftAndHoldsSixToTwentyFourArrows) {
    press({"#EQUIPMENT", "Quivers", "#PLUS"});
    type("field ARROWS");
    EXPECT_THAT(refusal(), HasSubstr("no other quiver"));
    enterName("Thin");
    entries::step(*this, 1);
    typeByHand(" 18s");  // the name still has the keyboard
    EXPECT_EQ(refusal(), "Please choose: Shaft size");
    // The steps overshoot both ends: 14 more stop at 24, and 20 fewer, which would be 4, stop at
    // 6.
    entries::step(*this, 14);
    EXPECT_TRUE(shows("24 arrows"));
    entries::step(*this, -20);
    press({"Micro Shaft", "#SUBMIT"});

    EXPECT_TRUE(shows("Thin 18s (6)"));
    const auto quiver = load<XLogicQuiver>("name='Thin 18s'").at(0);
    EXPECT_THAT(quiver->shaft()->getDisplayString(), HasSubstr("Micro"));
    // All 24 arrows are stored whatever the count; the six chosen ones are those marked active.
    EXPECT_EQ(quiver->arrows.size(), 24);
    EXPECT_EQ(std::ranges::count(quiver->arrows, true, &XLogicArrow::isActive), 6);
}

TEST_F(GearEditors, ASetupNeedsANameABowAndAQuiverAndIsCurrentOnlyOnceChosen) {
    press({"#EQUIPMENT", "#EQUIPCONFIG", "#DELTA", "#PLUS"});
    EXPECT_THAT(refusal(), HasSubstr("no other setup"));
    enterName("Woods");
    EXPECT_EQ(refusal(), "Please choose: Bow");

    press("#BOW");
    // The list of bows is open now, and it refuses Submit with the same words as long as no card
    // is selected.
    EXPECT_EQ(refusal(), "Please choose: Bow");
    press("#PLUS");
    type("Yew");
    press({"Longbow", "Left-handed", "#SUBMIT"});
    back();
    EXPECT_TRUE(shows("Choose or add a bow"));  // the bow is stored, but was not chosen
    // The first press selects the card and the second chooses it, without Submit.
    press({"#BOW", "Yew", "Yew"});
    EXPECT_EQ(refusal(), "Please choose: Quiver");

    press({"#QUIVER", "Hall arrows (12)", "#SUBMIT"});
    // After Submit in the list of quivers the editor is back with all three parts filled in, and
    // the pause must not lose them. The next Submit stores the setup, and only the one after that,
    // in the list of setups, makes it current.
    pause();
    press("#SUBMIT");
    EXPECT_EQ(gear::current()->name, "Field");
    press("#SUBMIT");
    EXPECT_EQ(gear::current()->name, "Woods");
    EXPECT_EQ(gear::current()->bow()->name, "Yew");
    EXPECT_EQ(gear::current()->quiver()->name, "Hall arrows");
}

TEST_F(GearEditors, WhatIsFilledInIsLostOnlyWhenTheArcherAgrees) {
    const std::pair<std::vector<std::string>, std::string> forms[] = {
        {{"Bows"}, "New bow"}, {{"Quivers"}, "Quiver"}, {{"#EQUIPCONFIG", "#DELTA"}, "New setup"}};
    press("#EQUIPMENT");
    for (const auto& [way, title] : forms) {
        for (const std::string& what : way) press(what);
        press("#PLUS");
        // Counts the editor too, so open - 1 means that only the editor has closed and its list is
        // still there.
        const auto open = where().popups.size();
        back();
        EXPECT_FALSE(alert()) << "nothing has been entered: " << title;
        EXPECT_EQ(where().popups.size(), open - 1);

        press("#PLUS");
        type("Woods");
        // The back key and the button on the screen have to ask the same question.
        for (const bool byKey : {true, false}) {
            byKey ? back() : press("#BACK");
            ASSERT_TRUE(alert()) << title;
            EXPECT_THAT(alert()->text, HasSubstr("“" + title + "”"));
            reply("No");
            EXPECT_TRUE(shows("Woods"));
        }
        back();
        reply("Yes");
        EXPECT_EQ(where().popups.size(), open - 1);
        back();
    }
}

TEST_F(GearEditors, ASetupDoesNotKeepABowThatWasDeletedMeanwhile) {
    press({"#EQUIPMENT", "#EQUIPCONFIG", "#DELTA", "#PLUS"});
    enterName("Woods");
    // Reopening the list finds Hall bow still selected, so the tray belongs to it. The editor then
    // has to notice that its chosen bow is gone and ask for one again.
    press({"#BOW", "Hall bow", "#SUBMIT", "#BOW", "#TRAY", "#DELETE"});
    reply("Yes");
    back();
    EXPECT_EQ(refusal(), "Please choose: Bow");
}

}  // namespace
