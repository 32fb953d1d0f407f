/*
 * Tests the journal through the screen: deleting, filtering, stepping back, where the list opens,
 * changing dates, and pictures. Each test writes its entries, opens the journal and checks texts,
 * popups or stored values. Several open the journal twice, because the filter and the last
 * selected entry have to outlive the closed panel.
 */
#include "JournalScreen.h"
#include "app/routes/menu.h"
#include "base/time/utilsDate.h"
#include "journal/entries/XDPickerJournal.h"

namespace {

using JournalPanel = JournalScreen;
// The edition has to reach the base constructor, since the app starts there.
struct CoachsJournal : JournalScreen {
    CoachsJournal() : JournalScreen({.edition = "coach"}) {}
};

TEST_F(JournalPanel, ItsTabKeepsTheAppOpenOnTheMenuAndADeletionRecounts) {
    entries::write(
        {.type = EntryType::SHOTS, .about = entries::currentSetup(), .subType = "target", .value = 36});
    goHome();
    press("#JOURNAL_TAB");
    pause();
    EXPECT_THAT(texts(), Contains(testing::StartsWith("Setup: ")));
    fromTray("Target: 36", "DELETE");
    // Refusing must leave the card in place, as it is deleted again right after.
    reply("No");
    fromTray("Target: 36", "DELETE");
    reply("Yes");
    EXPECT_TRUE(shows("No entries yet. Tap + to write one."));
    back();
    // Back leads to the menu, where the count must be read anew. Only the suspend that follows
    // ends the app.
    EXPECT_TRUE(find("Shots: 0 in all"));
    suspend();
    EXPECT_TRUE(ended());
}

TEST_F(CoachsJournal, HasOnlyNotes) {
    goHome();
    press({"#JOURNAL_TAB", "#PLUS"});
    EXPECT_TRUE(shows("Journal: Note"));
}

TEST_F(JournalPanel, TheFilterHoldsForTheOwnJournalAndNotForANewEntry) {
    entries::write({.type = EntryType::BOW_COMMENT,
                    .comment = "New string",
                    .about = fetch<XLogicEquipConfig>(entries::currentSetup())->bowUUID});
    // The entry is about a random id that matches no bow, which gives the text expected below.
    entries::write({.type = EntryType::BOW_COMMENT, .comment = "Sold", .about = utilsUUID::getUUID()});
    openOwn();
    EXPECT_TRUE(shows("Bow note: Not on this device"));
    press({"#FILTER", "#SELECTALLNOT", "OK"});
    EXPECT_TRUE(shows("The filter hides all your entries."));
    press({"#PLUS", "Note"});
    comment("Windy");
    press("OK");
    // The filter still deselects every type, yet the entry just written has to show.
    EXPECT_TRUE(shows("Windy"));
    back();

    openOfSetup();
    EXPECT_TRUE(shows("New string"));
    // The same filter must not touch the setup's journal: the bow's note appears, while the
    // entries about other things and the filter button do not.
    EXPECT_FALSE(shows("Sold") || shows("Windy") || shows("#FILTER"));
}

TEST_F(JournalPanel, SaysHowManyEntriesTheFilterHides) {
    const char hidesOne[] = "Hidden by the filter: 1";
    entries::write({.comment = "Windy"});
    entries::write({.type = EntryType::CHANGE, .comment = "New string"});
    openOwn();
    EXPECT_FALSE(shows(hidesOne));
    press({"#FILTER", "#SELECTALLNOT", "Note", "OK"});
    EXPECT_TRUE(shows(hidesOne));
    fromTray("Windy", "DELETE");
    reply("Yes");
    // The deleted note was a visible one, so the count of hidden entries stays at one.
    EXPECT_TRUE(shows(hidesOne));
    press({"#FILTER", "#SELECTALL", "OK"});
    EXPECT_FALSE(shows(hidesOne));
}

TEST_F(JournalPanel, TheBackKeyClosesOneChoiceAtATime) {
    openOfSetup();
    press({"#PLUS", "..."});
    // From top to bottom: the measurements behind "...", the kinds of entry, and the journal
    // itself. Each step back may close only one of them.
    for (const char* gone : {"Brace height", "Bow note", "#PLUS"}) {
        EXPECT_TRUE(shows(gone));
        back();
        EXPECT_FALSE(shows(gone));
    }
}

TEST_F(JournalPanel, OpensAtTheEntrySelectedLastHoweverLongItsNeighboursAre) {
    for (int day = 0; day < 40; ++day)
        entries::write({.comment = day == 30 ? "Wanted" : std::string(20, '\n') + "Long", .daysAgo = day});
    openOwn();
    // Scrolls until the entry from day 30 is in view. The limit of 200 turns keeps a missing entry
    // from looping forever; the press below then fails instead.
    for (int turn = 0; turn < 200 && !shows("Wanted"); ++turn) {
        wheel({160, 240}, 150);
        advance(300);
    }
    press("Wanted");
    back();
    openOwn();
    // The tray shows that the entry is not just in view but still selected.
    EXPECT_TRUE(shows("Wanted") && shows("#TRAY"));
}

TEST_F(JournalPanel, BeginsWithTheNewestEntryIfTheOneSelectedLastIsInViewThere) {
    entries::write({.comment = "Monday", .daysAgo = 5});
    openOwn();
    press("Monday");
    back();
    for (int day = 0; day < 5; ++day)
        entries::write({.type = EntryType::SHOTS,
                        .daysAgo = day,
                        .about = entries::currentSetup(),
                        .subType = "target",
                        .value = 20 + day});
    openOwn();
    // Target: 20 is today's entry and Monday the oldest of six. Both fit on one screen, so the
    // list has to start at the top.
    EXPECT_TRUE(shows("Target: 20") && shows("Monday"));
    back();

    // Twenty line breaks each push the selected entry out of the first view, so now the list has
    // to open further down.
    for (int page = 0; page < 2; ++page) entries::write({.comment = std::string(20, '\n') + "Long"});
    openOwn();
    EXPECT_TRUE(shows("Monday")) << "also below entries that turn out to be long";
}

TEST_F(JournalPanel, ADayKeepsItsTimeAndANewTimeItsDay) {
    const auto entry = entries::write({.comment = "Windy", .daysAgo = 3});
    // 1001 seconds are 16 minutes and 41 seconds, which shifts the seconds as well. Confirming the
    // time unchanged then drops the seconds: a time of 7259 would become 7200.
    const std::int64_t then = entry->date -= 1001;
    entry->save();
    openOwn();
    fromTray("Windy", "TIME");
    press("OK");
    EXPECT_EQ(only()->date, then - then % 60);

    fromTray("Windy", "CALENDAR");
    press("OK");
    // Confirming the same day must not alter the time of day.
    EXPECT_EQ(only()->date, then - then % 60);
    EXPECT_TRUE(find(utilsDate::formatted(only()->date, "%H:%M")));

    fromTray("Windy", "CALENDAR");
    press({"12", "OK"});
    // Choosing the 12th has to give exactly one day more, so the test relies on a clock that puts
    // the entry on the 11th.
    EXPECT_EQ(only()->date, then - then % 60 + 24 * 3600);
}

TEST_F(JournalPanel, APictureOpensByATap) {
    entries::write({.hasPicture = true});
    openOwn();
    press("#PICTURE");
    EXPECT_THAT(where().popups, Contains("XDisplayShowMedia"));
}

TEST_F(JournalPanel, AnotherArchersCardsCanOnlyBeRead) {
    const Uuid other = utilsUUID::getUUID();
    // Built from column values and never saved, with a picture id that belongs to no stored
    // picture.
    const auto entry = XLogicLogEntry::populateFauxLogEntry({{"uuid", utilsUUID::getUUID().text()},
                                                             {"ownerUUID", other.text()},
                                                             {"logEntryType", "TEXT"},
                                                             {"date", 1},
                                                             {"comment", "Theirs"},
                                                             {"mediaUUID", utilsUUID::getUUID().text()}});
    // A null entry would break the picker below, so the test stops here.
    ASSERT_TRUE(entry);
    show<XDPickerJournal>(
        {.maxWidth = 300, .maxHeight = 400, .ownerUUID = other, .entries = {entry}, .isReadOnly = true});
    settle();
    press({"Theirs", "#PICTURE"});
    EXPECT_FALSE(shows("#TRAY"));
    // Tapping the picture that cannot be found gives the sound of a refused move and opens
    // nothing.
    EXPECT_THAT(sounds().back(), HasSubstr("badMove"));
    EXPECT_THAT(where().popups, IsEmpty());
}

}  // namespace
