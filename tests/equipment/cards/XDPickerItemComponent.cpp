/*
 * Works through the lists of bows, quivers and setups and checks which actions a card offers in
 * its tray, when a card disappears and which starter equipment is listed. GearCards begins on the
 * equipment panel with the setup Field in use and Hall to spare. NewArcher keeps the equipment
 * that a fresh app brings along and watches it give way to the archer's own.
 */
#include "equipment/EquipmentScreen.h"

namespace {

struct GearCards : EquipmentScreen {
    GearCards() { press("#EQUIPMENT"); }

    // An empty name means the selected card.
    std::string trayOf(const std::string& card) {
        // In the list of setups a second press on a selected card chooses it and closes the list,
        // so the card that is already selected must not be pressed.
        if (!card.empty()) press(card);
        press("#TRAY");
        std::string buttons;
        // The names are tried in this fixed order, so the string compared does not depend on where
        // the buttons stand.
        for (const std::string name : {"#EDIT", "#CAMERA", "#JOURNAL", "#CONFIGURE", "#DELETE"})
            if (shows(name)) buttons += name;
        // Closes the tray again, ready for the next card.
        press("#TRAY");
        return buttons;
    }
};

// Equipment in use lacks the delete button, and a quiver in use also lacks #CONFIGURE in this
// list. Bows and setups have no #CONFIGURE at all.
TEST_F(GearCards, WhatIsInUseIsNeitherDeletedNorReconfigured) {
    press("Bows");
    EXPECT_EQ(trayOf("Field bow"), "#EDIT#CAMERA#JOURNAL");
    EXPECT_EQ(trayOf("Hall bow"), "#EDIT#CAMERA#JOURNAL#DELETE");
    back();
    press("Quivers");
    EXPECT_EQ(trayOf("Field arrows (12)"), "#EDIT#CAMERA#JOURNAL");
    EXPECT_EQ(trayOf("Hall arrows (12)"), "#EDIT#CAMERA#JOURNAL#CONFIGURE#DELETE");
    back();
    press({"#EQUIPCONFIG", "#DELTA"});
    EXPECT_EQ(trayOf(""), "#EDIT#CAMERA#JOURNAL");
    EXPECT_EQ(trayOf("Hall"), "#EDIT#CAMERA#JOURNAL#DELETE");
}

// “No” keeps the card. “Yes” removes it from the list, but the record stays in its table, marked
// by isDeleted.
TEST_F(GearCards, ACardGoesOnlyWithItsRecord) {
    const std::pair<std::vector<std::string>, std::string> cases[] = {
        {{"#EQUIPCONFIG", "#DELTA"}, "Hall"}, {{"Bows"}, "Hall bow"}, {{"Quivers"}, "Hall arrows (12)"}};
    for (const auto& [way, card] : cases) {
        for (const std::string& what : way) press(what);
        fromTray(card, "#DELETE");
        // The question names the quiver without its count: “Hall arrows (12)” is cut to “Hall
        // arrows”. A name without a bracket stays whole.
        EXPECT_THAT(alert().value().text, testing::HasSubstr("“" + card.substr(0, card.find(" (")) + "”"));
        reply("No");
        EXPECT_TRUE(shows(card));
        // The card is still selected after “No”, so its tray opens without another press on it.
        press({"#TRAY", "#DELETE"});
        reply("Yes");
        EXPECT_FALSE(shows(card));
        back();
    }
    restart();
    // Exactly one in each table: deleting the setup did not take its bow and quiver along, which
    // were deleted on their own.
    for (const std::string table : {"equipConfig", "bow", "quiver"})
        EXPECT_EQ(rows(table + " WHERE isDeleted=1"), 1) << table;
    EXPECT_EQ(gear::current()->name, "Field");
}

// With no setup left, no bow is in use, so the refusal can only come from this being the last one.
TEST_F(GearCards, TheLastBowStaysAlsoWithoutASetup) {
    db().run("DELETE FROM equipConfig");
    db().run("DELETE FROM bow WHERE name='Field bow'");
    // The rows were changed behind the model's back; without this it could go on using the objects
    // it has already loaded.
    db().uncacheAll();
    press("Bows");
    fromTray("Hall bow", "#DELETE");
    EXPECT_THAT(alert().value().text, testing::HasSubstr("Final Bow"));
    reply("OK");
    EXPECT_TRUE(shows("Hall bow"));
}

TEST_F(GearCards, ANewNameShowsOnTheCardAndThenOnThePanel) {
    press("Bows");
    fromTray("Field bow", "#EDIT");
    enterName("Blue riser");
    press("OK");
    EXPECT_TRUE(shows("Blue riser"));
    back();
    EXPECT_TRUE(shows("Blue riser") && shows("Current setup"));
}

struct NewArcher : testing::Test, OnScreen {
    NewArcher() : OnScreen({.window = {320, 800}}) {
        goHome();
        settle();
    }
    // Starts from closed windows, as calls follow one another with a list still open. The result
    // keeps the order of possible and not that of the screen, which is why heightOf compares
    // positions.
    std::vector<std::string> cards(const std::string& list, const std::vector<std::string>& possible) {
        while (!where().popups.empty()) back();
        press({"#EQUIPMENT", list});
        std::vector<std::string> shown;
        for (const std::string& card : possible)
            if (shows(card)) shown.push_back(card);
        return shown;
    }
    std::vector<std::string> bows() {
        return cards("Bows", {"My Compound Bow", "My Recurve Bow", "Oak", "Elm bow"});
    }
    std::vector<std::string> quivers() {
        return cards("Quivers", {"My Indoor Line Buster Arrows (12)", "My Skinny Outdoor Arrows (12)",
                                 "Elm arrows (12)"});
    }
    int heightOf(const std::string& card) { return int(find(card)->y); }
};

// Starter items vanish once the archer has one of the same kind, unless they are in use, have been
// shot with or were renamed. Bows and quivers are judged separately.
TEST_F(NewArcher, FindsStarterEquipmentUntilThereIsSomeOfTheirOwn) {
    using testing::ElementsAre;
    EXPECT_THAT(bows(), ElementsAre("My Compound Bow", "My Recurve Bow"));
    gear::bow("Oak");
    EXPECT_THAT(bows(), ElementsAre("My Recurve Bow", "Oak")) << "one of them is in use";
    EXPECT_LT(heightOf("Oak"), heightOf("My Recurve Bow"));
    EXPECT_EQ(quivers().size(), 2) << "nobody is left without arrows";

    // Kept because the row added to sighting below needs its uuid after Elm has become the current
    // setup.
    const auto starter = gear::current();
    gear::use(gear::setup("Elm"));
    EXPECT_THAT(bows(), ElementsAre("Oak", "Elm bow"));
    EXPECT_THAT(quivers(), ElementsAre("Elm arrows (12)"));

    // One sighting that names the starter setup is enough to bring back both its bow and its
    // quiver.
    db().run("INSERT INTO sighting (uuid, archerUUID, equipConfigUUID) VALUES ('A', 'B', :setup)",
             {{"setup", starter->uuid}});
    EXPECT_THAT(bows(), ElementsAre("My Recurve Bow", "Oak", "Elm bow")) << "it has been shot with";
    EXPECT_THAT(quivers(), ElementsAre("My Skinny Outdoor Arrows (12)", "Elm arrows (12)"));

    db().run("UPDATE bow SET name='My compound' WHERE name='My Compound Bow'");
    db().uncacheAll();
    EXPECT_THAT(cards("Bows", {"My compound"}), ElementsAre("My compound")) << "renamed, it is the archer's";
}

// The quiver is not part of the current setup, so setupChanged must stay silent. The journal is
// then opened from the same card, which is still selected under its new name.
TEST_F(GearCards, ASpareQuiverIsReconfiguredQuietlyAndKeepsAJournal) {
    press("Quivers");
    fromTray("Hall arrows (12)", "#CONFIGURE");
    enterName("Fat arrows");
    press("#SUBMIT");
    EXPECT_TRUE(shows("Fat arrows (12)"));
    EXPECT_EQ(setupChanges, 0);
    press({"#TRAY", "#JOURNAL", "New entry", "#COMMENT"});
    type("Glued a nock");
    press("OK");
    EXPECT_TRUE(shows("Glued a nock"));
}

}  // namespace
