/*
 * Converts the journal table logEntry, copies the notes into it and registers the copies in
 * changeLog. The old column logEntryTypeEnum serves as the marker: the rebuild removes it, so the
 * notes are copied only once.
 */
#include "base/time/Clock.h"
#include "data/XLogicDatabase.h"
#include "data/migrations/change.h"
#include "data/migrations/steps/1.8/dbMigration1800.h"

using data::always;
using data::column;
using data::insertRows;
using data::rebuild;

namespace {

// Without the training notes that version 1.5 has already copied, under new identifiers.
constexpr std::string_view notesToCopy = R"(
    FROM note WHERE noteTypeEnum <> 'TRAININGLOG' OR ownerUUID || quote(noteText) NOT IN (
        SELECT ownerUUID || quote(comment) FROM logEntry WHERE logEntryType = 'TEXT')
    ORDER BY rowid)";

// Does nothing unless keyvalue says that change logging is enabled. An identifier that does not
// parse gets no change row, although its entry stays in the journal.
void logAsNew(const std::vector<std::string>& entries) {
    constexpr int placeOfTable = 29;  // `tablenameToPrecidence` at this version
    if (!doesQueryHaveResult(
            R"(SELECT 1 FROM keyvalue WHERE "key" = 'changeLoggingEnabled' AND value = 'true')"))
        return;
    for (const std::string& entry : entries)
        if (const auto uuid = Uuid::parse(entry))
            insertRows("changeLog", "tablename, recordUUID, action, time_of, precidence, state",
                       {{"logEntry", uuid, "insert", Clock::epoch(), placeOfTable, "PENDING"}});
}

// The journal cannot load entries of unknown types, nor with "invalid" as their record. Such a note becomes a
// plain text, or an entry without a record.
void copyNotesIntoJournal() {
    // The identifiers must be read before the INSERT. A copied training note becomes a 'TEXT'
    // entry with the same owner and text, so the same selection would no longer return it
    // afterwards. In that selection quote() turns a NULL text into the word NULL, which keeps the
    // comparison from becoming NULL.
    const auto copied = db().all<std::string>("SELECT uuid " + std::string(notesToCopy));
    // A 'BOW' note with the record "invalid" becomes 'BOW_COMMENT' with a NULL record. The entry
    // keeps the note's uuid, and :now fills in for an absent created_at because date is NOT NULL.
    db().run(R"(INSERT INTO logEntry (uuid, ownerUUID, logEntryType, recordUUID, date, comment)
                SELECT uuid, ownerUUID,
                       CASE WHEN noteTypeEnum IN ('EVENT', 'LOCATION', 'ARCHER') THEN noteTypeEnum
                            WHEN noteTypeEnum = 'BOW' THEN 'BOW_COMMENT'
                            ELSE 'TEXT' END,
                       NULLIF(uuidOfTable, 'invalid'), COALESCE(created_at, :now), noteText )" +
                 std::string(notesToCopy),
             {{"now", Clock::epoch()}}, "Unable to insert logEntries for notes : {code}  reason: {message}");
    logAsNew(copied);
}

}  // namespace

void dbMigration1800::alterLogEntryTable() {
    if (doesTableHaveColumn("logEntry", "logEntryTypeEnum")) {
        // clang-format off
        rebuild("logEntry", always, {
            {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
            {"ownerUUID",           "TEXT NOT NULL"},
            {"logEntryType",        "TEXT NOT NULL", "logEntryTypeEnum"},
            {"recordUUID",          "TEXT"},
            {"subType",             "TEXT"},
            {"date",                "INTEGER NOT NULL"},
            {"comment",             "TEXT"},
            {"unitType",            "TEXT"},
            {"intValue",            "INTEGER"},
            {"floatValue",          "REAL"},
            {"serverUpdateSeconds", "INTEGER"}});
        // clang-format on
        copyNotesIntoJournal();
    }
    // The rebuilt table already has unitType; this call is for a logEntry that skipped the block
    // above.
    column("logEntry", "unitType", "TEXT");
    // Comes after the copying, because notesToCopy compares only with entries whose type is 'TEXT'
    // at that moment.
    db().run("UPDATE logEntry SET logEntryType = 'TEXT' WHERE logEntryType = 'TRAININGLOG'", {},
             "unable to update the type of the training log's entries: {code} reason: {message}");
}
