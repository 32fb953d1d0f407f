/*
 * Writes journal entries of many kinds and pictures the screens that list, filter, create and edit
 * them. Entries go in through entries::write, either as a list for the whole journal or one at a
 * time for its dialog. Where a page shows a list both before and after writing, it leaves the list
 * and opens it again. Names and comments are made long on purpose in places, to see how the layout
 * copes.
 */
#include "gallery/Sheet.h"
#include "journal/entries/openJournal.h"
#include "journal/entries/utilsLogEntry.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "support/samples/journalEntries.h"

namespace {

using EntryType = XEnumLogEntryType;

// Renames the current setup and saves it, so screens that read the stored record show the long
// name too.
Ptr<XLogicEquipConfig> setupWithALongName() {
    const auto setup = fetch<XLogicEquipConfig>(entries::currentSetup());
    setup->name = "Outdoor recurve with the long limbs and the heavy carbon arrows";
    setup->save();
    return setup;
}

// With no presses it just settles and snaps, for screens that the caller has already opened.
void snapAfter(Sheet& sheet, std::initializer_list<std::string> presses, const std::string& step) {
    sheet.press(presses);
    sheet.settle();
    sheet.snap(step);
}

const Page ownJournal("journal", [](Sheet& sheet) {
    // Clears the table before going home, so that the first picture has no entries whatever was
    // stored before.
    db().run("DELETE FROM logEntry");
    goHome();
    snapAfter(sheet, {"#JOURNAL_TAB"}, "empty");
    snapAfter(sheet, {"#PLUS"}, "types");
    // Twice back, from the choice of types and from the journal, before the entries are written.
    sheet.back();
    sheet.back();

    const Uuid setup = entries::currentSetup();
    entries::write({.comment = "Anchor a little lower, and keep the bow arm up until the arrow lands.",
                    .hasPicture = true});
    entries::write({EntryType::SHOTS, "Eyes closed", 1, setup, "blankBale", 36});
    entries::write({EntryType::EXERCISE, "", 2, {}, "flexibility", 45});
    entries::write({EntryType::CHANGE, "New finger tab", 3});
    entries::write({EntryType::EQUIP_CONFIG_METRIC, "Quieter", 4, setup, "RECURVE_BRACE", 281, true});
    // This entry and the next are given a UUID from getUUID(); no round type or location is
    // created here to go with them.
    entries::write({EntryType::ROUND_TYPE, "Take the scope", 5, utilsUUID::getUUID()});
    entries::write({EntryType::LOCATION, "Wind from the left", 6, utilsUUID::getUUID()});
    snapAfter(sheet, {"#JOURNAL_TAB"}, "entries");
    snapAfter(sheet, {"Eyes closed", "#TRAY"}, "tray");
    snapAfter(sheet, {"#FILTER"}, "filter");
});

const Page setupJournal("journalOfSetup", [](Sheet& sheet) {
    const auto setup = setupWithALongName();
    // Adds 36 characters at a time until there are 480 or more: 13 copies make 468, so it stops
    // after the 14th, at 504.
    std::string sentences;
    while (sentences.size() < 480) sentences += "Bare shafts land left of the group. ";
    entries::write({EntryType::EQUIP_CONFIG_METRIC, "Two twists", 0, setup->uuid, "NOCKHEIGHT", -12, true});
    entries::write({EntryType::EQUIP_CONFIG_COMMENT, sentences, 1, setup->uuid, {}, {}, true});
    auto kinds = setup->fetchJournalingPossible();
    // at() throws if there is no second kind, so the unchecked kinds[1] below is sure to exist.
    // Its own subtypes are dropped and replaced with the whole table, to get the longest list.
    kinds.at(1).subTypes.clear();
    // Pointers are stored, so each has to be a reference to the table's own element; a copy would
    // be gone after its turn of the loop.
    for (const Measurement& each : databaseConstants::enumLogEntrySubTypes)
        kinds[1].subTypes.push_back(&each);
    journal::openJournal(nav().showing(),
                         {.ownerUUID = db().currentUserUUID,
                          .creatableTypes = kinds,
                          .recordTypeToUUIDMap = setup->fetchLogEntryRecordTypeToUUIDMap()},
                         {.subtitle = setup->getDisplayString()});
    snapAfter(sheet, {}, "overfull");
    snapAfter(sheet, {"#PLUS"}, "types");
    snapAfter(sheet, {"#LOGENTRY_EQUIPCONFIGMETRIC"}, "subTypes");
});

const Page entryDialogs("journalDialogs", [](Sheet& sheet) {
    // Pairs the name of a picture with the entry to show in it, one for each dialog.
    const std::pair<const char*, entries::Written> dialogs[] = {
        {"note", {EntryType::EQUIP_CONFIG_COMMENT, "Tuned at 30 m", 0, {}, {}, {}, true}},
        {"measurement", {EntryType::EQUIP_CONFIG_METRIC, "", 0, {}, "RECURVE_BRACE", 767}},
        {"exercise", {EntryType::EXERCISE, "Bands", 0, {}, "strength", 1000}},
        {"shots", {EntryType::SHOTS, "", 0, {}, "blankBale", 1000}}};
    for (const auto& [name, written] : dialogs) {
        // The entry is written just before its dialog opens, and the dialog is left again before
        // the next one.
        utilsLogEntry::openBlocker(nav().showing(), {.entry = entries::write(written)});
        snapAfter(sheet, {}, name);
        sheet.back();
    }
});

const Page unscoredShots("unscoredShots", [](Sheet& sheet) {
    if (edition() == Edition::Coach) return sheet.leaveOut();
    goHome();
    snapAfter(sheet, {"#BLANKBALE"}, "none");
    // The screen is left and then opened again, so that the shots written in between are read.
    sheet.back();
    entries::write({EntryType::SHOTS, "Slow and clean", 0, setupWithALongName()->uuid, "blankBale", 1000});
    snapAfter(sheet, {"#BLANKBALE"}, "many");
});

}  // namespace
