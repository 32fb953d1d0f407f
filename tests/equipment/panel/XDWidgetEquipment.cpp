/*
 * Drives the equipment panel: the current setup with its bow and quiver, measurements, sight
 * marks, pictures and journals. Most steps go through fromRow, which presses the topmost control
 * of a name and then an action from the row it opens. Changes reach the panel from the windows
 * above it, so tests return to it and read its texts again. The counter setupChanges shows when
 * the rest of the app is told, and restart() proves what was stored.
 */
#include "equipment/EquipmentScreen.h"
#include "support/samples/journalEntries.h"
#include "support/samples/sightMarks.h"

namespace {

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::SizeIs;

using EquipmentPanel = EquipmentScreen;
// The banner appears only when services are configured; the plain panel below is checked to have
// none.
struct EquipmentPanelWithALink : EquipmentScreen {
    EquipmentPanelWithALink() : EquipmentScreen({.services = allServices}) {}
};
struct SpanishEquipmentPanel : EquipmentScreen {
    SpanishEquipmentPanel() : EquipmentScreen({.language = "es", .window = {320, 700}}) {}
};
struct CoachsTabs : testing::Test, OnScreen {
    CoachsTabs() : OnScreen({.edition = "coach"}) {}
};

TEST_F(EquipmentPanel, ShowsTheCurrentSetupAndKeepsTheAppOpenOnTheMenu) {
    press("#EQUIPMENT");
    for (const char* text : {"Field", "Field bow", "Recurve :: Right-handed", "Field arrows (12)"})
        EXPECT_TRUE(shows(text)) << text;
    EXPECT_FALSE(shows("#BANNER"));
    pause();
    back();
    // With the panel closed and the menu showing, the suspend ends the app.
    suspend();
    EXPECT_TRUE(ended());
}

TEST_F(CoachsTabs, HaveNoEquipment) {
    goHome();
    settle();
    // Proves that the tabs are drawn, so the missing equipment is not just a screen that is still
    // empty.
    EXPECT_TRUE(shows("#JOURNAL_TAB"));
    EXPECT_FALSE(shows("#EQUIPMENT"));
}

TEST_F(EquipmentPanelWithALink, TheBannerOpensIt) {
    press({"#EQUIPMENT", "#BANNER"});
    EXPECT_THAT(log().dump(), HasSubstr("https://www.localhost/"));
}

// Each type brings its own number of measurement lines. A longbow has none, but the heading stays.
TEST_F(EquipmentPanel, TheTypeOfBowDecidesWhatIsMeasured) {
    const std::pair<XEnumBowType, int> cases[] = {
        {XEnumBowType::RECURVE, 4}, {XEnumBowType::COMPOUND, 2}, {XEnumBowType::LONGBOW, 0}};
    for (const auto& [type, lines] : cases) {
        gear::use(gear::setup(getDisplayString(type), type));
        press("#EQUIPMENT");
        EXPECT_TRUE(shows("Measurements"));
        EXPECT_EQ(std::ranges::count(texts(), "Not measured yet"), lines);
        back();
    }
}

// Values count thirty-seconds of an inch: 281 is 8 × 32 + 25, shown as 8 25/32, and -5 is shown as
// -0 5/32 so that the sign survives a whole part of zero.
TEST_F(EquipmentPanel, AMeasurementStartsFromTheLastAndAddsToItsHistory) {
    const auto measured = [](const char* what, int value) {
        entries::write(
            {XEnumLogEntryType::EQUIP_CONFIG_METRIC, "Old", 1, gear::current()->uuid, what, value});
    };
    measured("RECURVE_BRACE", 281);
    measured("RECURVE_TILLER", -5);
    press("#EQUIPMENT");
    EXPECT_TRUE(shows("8 25/32 in") && shows("-0 5/32 in"));

    fromRow("#LOGENTRY_EQUIPCONFIGMETRIC", "#NEWJOURNALENTRY");
    press("Cancel");
    // Cancel must not store the suggested value, so there are still just the two entries written
    // above.
    EXPECT_THAT(entries::all(), SizeIs(2));
    fromRow("#LOGENTRY_EQUIPCONFIGMETRIC", "#NEWJOURNALENTRY");
    // Starts from the last value: 281 + 2 = 283, which is 8 27/32.
    entries::step(*this, 2);
    press("OK");
    EXPECT_TRUE(shows("8 27/32 in"));
    // The value is carried over from the old entry, its comment is not.
    EXPECT_NE(entries::all().at(0)->comment, "Old");

    fromRow("#LOGENTRY_EQUIPCONFIGMETRIC", "#JOURNAL");
    EXPECT_TRUE(shows("Brace height: 8 25/32 in") && shows("Brace height: 8 27/32 in"));
    // This journal holds one kind of measurement, so the tiller is missing from it, and new
    // entries cannot be added here.
    EXPECT_FALSE(shows("Tiller: -0 5/32 in") || shows("#PLUS"));
    fromTray("Brace height: 8 27/32 in", "#DELETE");
    reply("Yes");
    back();
    // With the newest entry deleted, the one before it counts again.
    EXPECT_TRUE(shows("8 25/32 in"));
}

TEST_F(EquipmentPanel, SumsUpTheNewestMarksOfThisSetupFromNearToFar) {
    const auto summary = [this] {
        auto lines = texts();
        std::erase_if(lines, [](const std::string& line) { return !line.starts_with("V: "); });
        return lines;
    };
    // Marks are recorded from far to near and twice for 70, so both rules show: the later 8.2
    // replaces 9, and 18 comes before 70. The 30 has no mark yet and gets no line.
    sightMarks::at(70)->recordMark({.vPosition = 9});
    sightMarks::at(70)->recordMark({.vPosition = 8.2});
    sightMarks::at(18)->recordMark({.vPosition = 1.5});
    sightMarks::at(30);
    press("#EQUIPMENT");
    EXPECT_THAT(summary(), ElementsAre("V: 1.5  H: 0", "V: 8.2  H: 0"));

    // OK without turning anything records a mark of 0, which now puts a line for 30 between the
    // other two.
    press({"#SIGHTMARKS", "30 Meters", "30 Meters", "OK"});
    back();
    EXPECT_THAT(summary(), ElementsAre("V: 1.5  H: 0", "V: 0  H: 0", "V: 8.2  H: 0"));
    // Marks belong to a setup, and Hall has none.
    press({"#EQUIPCONFIG", "#DELTA", "Hall", "#SUBMIT"});
    EXPECT_THAT(summary(), IsEmpty());
}

// Selecting Hall and going back changes nothing. Submitting the setup already in use sends the
// signal but writes no log entry; choosing another one does both.
TEST_F(EquipmentPanel, ChoosingASetupIsNotedOnceAndAlwaysAnnounced) {
    press({"#EQUIPMENT", "#EQUIPCONFIG", "#DELTA", "Hall"});
    back();
    EXPECT_EQ(setupChanges, 0);

    press({"#EQUIPCONFIG", "#DELTA", "#SUBMIT"});
    EXPECT_EQ(setupChanges, 1);
    EXPECT_THAT(entries::all(), IsEmpty());

    // The second press on the selected card chooses it and closes the list, leaving the panel as
    // the only popup.
    press({"#EQUIPCONFIG", "#DELTA", "Hall", "Hall"});
    EXPECT_EQ(setupChanges, 2);
    EXPECT_THAT(where().popups, SizeIs(1));
    EXPECT_TRUE(shows("Compound :: Right-handed"));
    EXPECT_FALSE(find("Brace height"));
    restart();
    EXPECT_EQ(gear::current()->name, "Hall");
    ASSERT_THAT(entries::all(), SizeIs(1));
    EXPECT_EQ(entries::all()[0]->logEntryTypeEnum, XEnumLogEntryType::CHANGE);
}

// The setup's own quiver can be reconfigured from the panel, and unlike a spare one this sends
// setupChanged.
TEST_F(EquipmentPanel, AReconfiguredQuiverIsAnnouncedAlsoAfterASuspend) {
    press("#EQUIPMENT");
    fromRow("#QUIVER", "#CONFIGURE");
    EXPECT_FALSE(shows("Shaft size"));
    entries::step(*this, 6);
    pause();
    // The six extra arrows exist only in the editor until Submit, and the pause must neither store
    // nor lose them.
    EXPECT_EQ(gear::current()->quiver()->arrowCount, 12);
    press("#SUBMIT");
    EXPECT_TRUE(shows("Field arrows (18)"));
    EXPECT_EQ(setupChanges, 1);
}

// The name is shortened and not the whole line, so the count stays readable.
TEST_F(EquipmentPanel, ALongNameIsCutBeforeTheCountOfArrows) {
    gear::use(gear::setup("Outdoor recurve with the long limbs and the heavy carbon"));
    press("#EQUIPMENT");
    EXPECT_THAT(texts(), testing::Contains(testing::EndsWith("… (12)")));
}

// Blank names and those of other bows are refused, with outer blanks ignored. “Hall arrows”
// belongs to a quiver and is therefore free.
TEST_F(EquipmentPanel, ANewNameIsOneThatNoOtherHas) {
    press("#EQUIPMENT");
    fromRow("#BOW", "#EDIT");
    enterName("   ");
    press("OK");
    EXPECT_EQ(alert().value().text, "Please enter a value.");
    reply("OK");
    enterName(" Hall bow ");
    press("OK");
    EXPECT_THAT(alert().value().text, HasSubstr("no other bow"));
    reply("OK");
    enterName(" Hall arrows ");
    press("OK");
    EXPECT_TRUE(shows("Hall arrows"));
    restart();
    EXPECT_EQ(gear::current()->bow()->name, "Hall arrows");
}

// An item with a langKey is shown translated. Confirming the unchanged text must not write the
// Spanish words into the name column.
TEST_F(SpanishEquipmentPanel, WhatIsCalledAsBeforeKeepsItsStoredName) {
    // A second quiver with the same stored name: an item that keeps its name must not be refused
    // because of it.
    gear::quiver("My Midsized Arrows");
    db().run(R"(
        UPDATE bow SET name='My Recurve Bow', langKey='db_bow_myRecurve' WHERE name='Field bow';
        UPDATE quiver SET name='My Midsized Arrows', langKey='db_quiver_myMidsized' WHERE name='Field arrows')");
    db().uncacheAll();
    press("#EQUIPMENT");
    fromRow("#BOW", "#EDIT");
    EXPECT_TRUE(shows("Mi arco recurvo"));
    press(tr("ok"));
    fromRow("#QUIVER", "#CONFIGURE");
    entries::step(*this, 1);
    press("#SUBMIT");
    // One step up from 12 arrows. The count is changed while the name stays as stored.
    EXPECT_TRUE(shows("Mis flechas medias (13)"));
    restart();
    EXPECT_EQ(gear::current()->bow()->name, "My Recurve Bow");
    EXPECT_EQ(gear::current()->quiver()->name, "My Midsized Arrows");
}

// The owner is changed for every setup, so the current one is no longer the archer's own. Editing
// ends in a toast and opens no window.
TEST_F(EquipmentPanel, SomeoneElsesSetupIsNotRenamed) {
    db().run("UPDATE equipConfig SET ownerUUID=:other", {{"other", utilsUUID::getUUID()}});
    db().uncacheAll();
    press({"#EQUIPMENT", "#EQUIPCONFIG", "#EDIT"});
    EXPECT_EQ(where().toast, "Item is Locked");
    EXPECT_THAT(where().popups, SizeIs(1));
}

TEST_F(EquipmentPanel, APictureIsReplacedOrRemovedOnlyByOk) {
    // Gives the path of the newest picture of the bow, or an empty text if there is none, so that
    // before and after can be compared.
    const auto picture = [] {
        const auto media = XLogicMedia::fetchNewestMediaItemForOwningObject(gear::current()->bowUUID);
        return media ? media->getPath().path : "";
    };
    const auto takeOne = [this] {
        fromRow("#BOW", "#CAMERA");
        press("#GALLERY");
        drag({20, 250}, {220, 450});
        settle();
    };
    press("#EQUIPMENT");
    takeOne();
    press("OK");
    const std::string first = picture();
    ASSERT_NE(first, "");

    takeOne();
    back();
    // Agrees to throw the new picture away, so the first one remains.
    answer("Yes");
    EXPECT_EQ(picture(), first);
    takeOne();
    press("OK");
    EXPECT_NE(picture(), first);
    // The replaced picture leaves no row behind.
    EXPECT_EQ(rows("media"), 1);

    fromRow("#BOW", "#CAMERA");
    // Deleting inside the editor also takes effect only with OK.
    press({"#DELETE", "OK"});
    EXPECT_EQ(rows("media"), 0);
}

// The setup's journal gathers the notes on its parts, while the bow's journal is limited to the
// bow.
TEST_F(EquipmentPanel, ANoteOnTheQuiverStandsInTheSetupsJournalAndNotInTheBows) {
    press("#EQUIPMENT");
    fromRow("#QUIVER", "#JOURNAL");
    press({"#PLUS", "#COMMENT"});
    type("New vanes");
    press("OK");
    back();
    fromRow("#BOW", "#JOURNAL");
    EXPECT_FALSE(shows("New vanes"));
    back();
    press({"#EQUIPCONFIG", "#JOURNAL"});
    EXPECT_TRUE(shows("New vanes"));
}

// Whatever needs a setup answers with a toast and opens nothing, but the lists stay usable, or
// there would be no way to a new setup.
TEST_F(EquipmentPanel, WithoutASetupOnlyChoosingOneAndTheListsWork) {
    db().run("DELETE FROM equipConfig");
    db().uncacheAll();
    press("#EQUIPMENT");
    EXPECT_TRUE(shows("????"));
    // One for the missing bow and one for the missing quiver.
    EXPECT_EQ(std::ranges::count(texts(), "TBD"), 2);
    const std::pair<std::string, std::string> refused[] = {{"#EQUIPCONFIG", "#EDIT"},
                                                           {"#EQUIPCONFIG", "#JOURNAL"},
                                                           {"#BOW", "#CAMERA"},
                                                           {"#QUIVER", "#CONFIGURE"}};
    for (const auto& [line, action] : refused) {
        fromRow(line, action);
        EXPECT_EQ(where().toast, "Choose a setup") << line << action;
        EXPECT_THAT(where().popups, SizeIs(1));
        // Lets the toast disappear, so that the next check cannot read the previous one.
        advance(3000);
    }
    press("#SIGHTMARKS");
    EXPECT_EQ(where().toast, "Choose a setup");
    advance(3000);
    press("Bows");
    EXPECT_TRUE(shows("Hall bow"));
    back();

    press({"#EQUIPCONFIG", "#DELTA"});
    EXPECT_EQ(refusal(), "Choose a setup");
    EXPECT_EQ(setupChanges, 0);
    press("#PLUS");
    enterName("Again");
    // Four times Submit: in the list of bows, in the list of quivers, in the editor to store the
    // setup, and in the list of setups to choose it.
    press({"#BOW", "Hall bow", "#SUBMIT", "#QUIVER", "Hall arrows (12)", "#SUBMIT", "#SUBMIT", "#SUBMIT"});
    EXPECT_TRUE(shows("Again") && shows("Hall bow"));
}

TEST_F(EquipmentPanel, TheBackKeyClosesOneWindowAtATime) {
    press({"#EQUIPMENT", "#EQUIPCONFIG", "#DELTA", "#PLUS", "#BOW", "#PLUS"});
    // Five windows are open: the panel, the list of setups, the setup editor, the list of bows and
    // the bow editor. As nothing was entered, no question gets in the way.
    for (std::size_t open = 5; open > 0; --open) {
        EXPECT_THAT(where().popups, SizeIs(open));
        back();
    }
    EXPECT_THAT(where().popups, IsEmpty());
    // The two bows and two setups of the fixture; the abandoned editors have stored nothing.
    EXPECT_EQ(rows("bow") + rows("equipConfig"), 4);
}

}  // namespace
