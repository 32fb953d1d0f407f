/*
 * Drives the pop-ups that add and edit journal entries as a user would, by buttons, steps and
 * keys, then compares the screen with the stored entries and picture files. A test opens one of
 * two journals, its own or that of a setup; measurements are entered in the second. Nothing typed
 * or picked counts before OK, and a refused OK leaves the pop-up open, so a test goes on in it or
 * presses Cancel first.
 */
#include "JournalScreen.h"
#include "data/queries.h"
#include "data/signals.h"
#include "journal/entries/utilsLogEntry.h"

namespace {

using EntryDialogs = JournalScreen;

TEST_F(EntryDialogs, ANewNoteIsStoredWithItsPictureOnlyByOk) {
    openOwn();
    press({"#PLUS", "Note", "#GALLERY", "Cancel"});
    EXPECT_THAT(entries::all(), IsEmpty());
    EXPECT_EQ(storedPictures(), 0);

    press({"#PLUS", "Note", "#GALLERY"});
    comment("  Anchor lower ");
    press("OK");
    EXPECT_EQ(only()->comment, "Anchor lower");
    EXPECT_EQ(only()->media()->mediaSubjectTypeEnum, XEnumMediaSubjectType::LOG_ENTRY);
    EXPECT_TRUE(shows("Anchor lower") && shows("#PICTURE") && shows("#TRAY"));
}

TEST_F(EntryDialogs, APictureAloneIsNotLostWithoutAQuestion) {
    openOwn();
    press({"#PLUS", "Note"});
    back();
    EXPECT_FALSE(alert()) << "there is nothing to lose";
    press({"#PLUS", "Note", "#GALLERY"});
    back();
    EXPECT_THAT(alert().value().text, HasSubstr("Picture"));
    // No keeps the pop-up and its picture, so OK can still store it.
    answer("No");
    press("OK");
    EXPECT_TRUE(only()->media());
}

TEST_F(EntryDialogs, TheStoredPictureGoesOnlyByOk) {
    const File first = entries::write({.comment = "Grip", .hasPicture = true})->media()->getPath();
    openOwn();
    fromTray("Grip", "EDIT");
    press({"#DELETE", "Cancel"});
    EXPECT_TRUE(utilsFile::fileExists(first));

    fromTray("Grip", "EDIT");
    press({"#GALLERY", "OK"});
    EXPECT_FALSE(utilsFile::fileExists(first));
    EXPECT_EQ(storedPictures(), 1);
    EXPECT_TRUE(shows("#PICTURE"));

    fromTray("Grip", "EDIT");
    press({"#DELETE", "OK"});
    EXPECT_EQ(storedPictures(), 0);
    EXPECT_FALSE(shows("#PICTURE"));
}

TEST_F(EntryDialogs, AnEmptyEntryIsRefused) {
    openOwn();
    for (const char* kind : {"Note", "Change"}) {
        press({"#PLUS", kind, "OK"});
        EXPECT_THAT(where().toast, HasSubstr("Write something")) << kind;
        press("Cancel");
        EXPECT_THAT(entries::all(), IsEmpty());
    }
    press({"#PLUS", "Change", "#GALLERY", "OK"});
    EXPECT_THAT(entries::all(), IsEmpty()) << "reports offer a change by its words";
    press({"Cancel", "#PLUS", "Note", "#GALLERY", "OK"});
    EXPECT_TRUE(only()->media()) << "a picture tells enough";
}

TEST_F(EntryDialogs, AChangeIsCutToAName) {
    openOwn();
    press({"#PLUS", "Change"});
    // é takes two bytes in UTF-8, so 65 bytes are typed. It is dropped whole; cutting it after its
    // first byte would store broken text.
    comment(std::string(63, 'x') + "é");
    press("OK");
    EXPECT_EQ(only()->comment, std::string(63, 'x'));
}

TEST_F(EntryDialogs, AnEditOutlastsASuspendAndRevivesNothing) {
    entries::write({.comment = "Grip"});
    openOwn();
    fromTray("Grip", "EDIT");
    pause();
    only();  // the object of the entry is another one now
    comment("!");
    press("OK");
    EXPECT_TRUE(shows("Grip!"));

    fromTray("Grip!", "EDIT");
    press("#GALLERY");
    // Row and cached object both go while the pop-up is open. OK must then neither bring the entry
    // back nor leave behind the file of the picture just picked.
    db().run("DELETE FROM logEntry");
    db().uncacheAll();
    press("OK");
    EXPECT_THAT(where().toast, HasSubstr("deleted"));
    EXPECT_THAT(entries::all(), IsEmpty());
    EXPECT_EQ(storedPictures(), 0);
}

TEST_F(EntryDialogs, ExerciseNeedsAKindAndMinutes) {
    openOwn();
    press({"#PLUS", "Exercise"});
    press("OK");
    EXPECT_THAT(where().toast, HasSubstr("kind"));
    press({"Balance", "Strength"});
    press("OK");
    EXPECT_THAT(where().toast, HasSubstr("minutes"));
    entries::step(*this, 3);
    advance(2000);  // or OK would take it for a double tap
    press("OK");
    EXPECT_EQ(only()->subType, "strength");

    fromTray("Strength: 3 min", "EDIT");
    entries::step(*this, -1);
    press("OK");
    EXPECT_TRUE(shows("Strength: 2 min"));
}

TEST_F(EntryDialogs, ACountOfShotsIsCorrectedButNotToNone) {
    entries::write({.type = EntryType::SHOTS, .subType = "blankBale", .value = 1});
    int recounts = 0;
    Scope menu;
    shotsTaken.connect(menu, [&] { ++recounts; });
    openOwn();
    fromTray("Blank Bale: 1", "EDIT");
    // Two steps down from 1 stop at 0. OK refuses that, keeps the 1 in the database and sends no
    // signal, so recounts ends at 1 for the later, accepted 2.
    entries::step(*this, -2);
    press("OK");
    EXPECT_TRUE(shows("Shots: 0"));
    EXPECT_EQ(only()->intValue, 1);

    entries::step(*this, 2);
    advance(2000);  // or OK would take it for a double tap
    press("OK");
    EXPECT_TRUE(shows("Blank Bale: 2"));
    EXPECT_EQ(recounts, 1);
}

TEST_F(EntryDialogs, ACountAboveTheLimitIsNotLoweredByPlus) {
    entries::write({.type = EntryType::SHOTS, .value = 1005});
    openOwn();
    fromTray("Shots: 1005", "EDIT");
    // Plus leaves 1005 as it is and minus makes 1004. Were plus to pull the count down to a limit,
    // minus would start from there and store less.
    entries::step(*this, 1);
    entries::step(*this, -1);
    press("OK");
    EXPECT_EQ(only()->intValue, 1004);
}

TEST_F(EntryDialogs, AMeasurementStartsInTheUnitsThatWereChosenLast) {
    openOfSetup();
    press({"#PLUS", "...", "Brace height"});
    // One step up gives 8 1/32 in, or 257/32 in. Times 2.54 that is 20.399 cm, shown as 20.4.
    entries::step(*this, 1);
    press("Imperial");
    EXPECT_TRUE(shows("8 1/32 in"));
    press("Metric");
    EXPECT_TRUE(shows("20.4 cm"));
    press("Cancel");
    EXPECT_THAT(entries::all(), IsEmpty());

    press({"#PLUS", "...", "Nocking point"});
    // Metric holds from the cancelled pop-up before, and five steps of 0.1 cm down from zero give
    // -0.5 cm.
    entries::step(*this, -5);
    press("OK");
    EXPECT_TRUE(shows("Nocking point: -0.5 cm"));
    EXPECT_EQ(only()->recordUUID, entries::currentSetup());
}

TEST_F(EntryDialogs, ATypedNumberIsTheNumberAndNotTheComment) {
    struct Case {
        const char *units, *typed;  // "_" is a pause
        int stored;
    };
    openOfSetup();
    // Stored are tenths of a centimetre or thirty-seconds of an inch. 21,26 cm is 212.6 tenths,
    // rounded to 213. After the pause 19.5 starts a new number in place of 18, and two backspaces
    // leave 19, so 190. Of 300 inches just the 3 is taken, so 96.
    for (const auto& [units, typed, stored] : {Case{"Metric", "20.5", 205},
                                               {"Metric", "21,26", 213},
                                               {"Metric", "18_19.5\b\b", 190},
                                               {"Imperial", "8.5", 8 * 32 + 16},
                                               {"Imperial", "300", 3 * 32}}) {
        press({"#PLUS", "...", "Brace height", units});
        for (const char sign : std::string(typed)) sign == '_' ? advance(5000) : typeByHand({sign});
        // Enter does what OK does, so the entry is stored without a press.
        typeByHand("\n");
        EXPECT_EQ(only()->intValue, stored) << typed;
        EXPECT_EQ(only()->comment.value_or(""), "");
        settle();
        db().run("DELETE FROM logEntry");
    }
}

TEST_F(EntryDialogs, DigitsThatATextFollowsAtOnceBelongToIt) {
    struct Case {
        std::string typed, comment;  // "_" is a pause
    };
    const auto entry = entries::write({.type = EntryType::EXERCISE, .subType = "strength", .value = 143});
    openOwn();
    // Digits alone would set the minutes, as 30 does below. Text behind them claims them for the
    // comment, even after a space and two seconds, and the value stays 143. A backspace edits the
    // digits first: 19 becomes 1, then 10.
    for (const auto& [typed, comment] : {Case{"3x10 push-ups", "3x10 push-ups"},
                                         {"2000 _steps", "2000 steps"},
                                         {"19\b0, then 5", "10, then 5"},
                                         {"6\" groups", "6\" groups"}}) {
        // Typing goes on behind the present comment, so the words of the case before have to go.
        entry->comment = "";
        fromTray("Strength: 143 min", "EDIT");
        for (const char sign : typed) sign == '_' ? advance(2000) : typeByHand({sign});
        press("OK");
        EXPECT_EQ(only()->intValue, 143) << typed;
        EXPECT_EQ(only()->comment, comment);
    }
    fromTray("Strength: 143 min", "EDIT");
    typeByHand("30");
    tap("Strength");
    typeByHand("!");
    press("OK");
    EXPECT_EQ(only()->intValue, 30) << "the tap came after a number";
}

TEST_F(EntryDialogs, AMeasurementIsANumberWhateverFollows) {
    openOfSetup();
    press({"#PLUS", "...", "Brace height", "Metric"});
    // Unlike the minutes of an exercise, the number is kept when words follow, and the blank
    // between joins neither.
    typeByHand("21,5 new string");
    press("OK");
    EXPECT_EQ(only()->intValue, 215);
    EXPECT_EQ(only()->comment, "new string");
}

TEST_F(EntryDialogs, ANumberThatIsTypedAfterAStepDoesNotContinueTheComment) {
    openOfSetup();
    press({"#PLUS", "...", "Brace height", "Metric"});
    typeByHand("new string");
    // The step turns typing back to the number; 21.5 then replaces the stepped value as 215
    // tenths.
    entries::step(*this, 1);
    typeByHand("21.5");
    press("OK");
    EXPECT_EQ(only()->intValue, 215);
    EXPECT_EQ(only()->comment, "new string");
}

TEST_F(EntryDialogs, AMeasurementIsChangedOnlyAfterAWarningAndWithinItsLimits) {
    // 31 counts thirty-seconds of an inch. Two steps up would give 33, but the second is refused
    // with a sound at 32, one whole inch.
    entries::write({.type = EntryType::EQUIP_CONFIG_METRIC,
                    .about = entries::currentSetup(),
                    .subType = "NOCKHEIGHT",
                    .value = 31});
    openOfSetup();
    fromTray("0 31/32 in", "EDIT");
    reply("No");
    EXPECT_FALSE(shows("OK"));

    fromTray("0 31/32 in", "EDIT");
    reply("Yes");
    entries::step(*this, 2);
    EXPECT_THAT(sounds().back(), HasSubstr("badMove"));
    press("OK");
    EXPECT_EQ(only()->intValue, 32);
}

}  // namespace
