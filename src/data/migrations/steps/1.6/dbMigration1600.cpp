// The first step to 1.6 changes tables in place, and adds the columns that later steps copy into rebuilt
// tables. After a kill it runs again, when any number of tables may have been rebuilt.

#include <map>
#include <nlohmann/json.hpp>

#include "base/log.h"
#include "base/text/validate.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/userConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"
#include "data/migrations/uniquifier.h"
#include "data/sync/utilsCloudState.h"

using namespace data;
using namespace databaseConstants;
using std::string;

namespace {

// Prepares a 1.5 database for the rebuilding of its tables: it shortens long texts, moves data of
// archers to users, repairs scoring rows, replaces type identifiers by words and turns flagged
// rounds into favorites. The helpers share only the database, and migration() fixes their order.
// Work that must not be done twice is guarded by a table or column that it creates itself, so such
// a mark must not be created anywhere earlier. Other steps are written so that a second run finds
// nothing left to change.
constexpr std::string_view generalFailure = "Unable to perform general updates: {code}  Reason: {message}";

struct Limit {
    string table, column;
    // Counted in bytes, not characters. A letter outside ASCII takes two or more bytes in UTF-8,
    // so a name of 40 letters can exceed 64.
    std::size_t bytes;
};

// clang-format off
const Limit limits[] = {
    {"roundType", "description", 128},
    {"roundType", "name",        64},
    {"bow",       "name",        64},
    {"quiver",    "name",        64},
    {"event",     "name",        64},
    {"location",  "name",        64},
    {"mark",      "hPosition",   32},
    {"user",      "name",        64},
    {"user",      "email",       128},
    {"user",      "phone",       32},
};
// clang-format on

void truncateFieldsTooLong() {
    for (const auto& [table, field, bytes] : limits) {
        // The rows are collected first and changed afterwards, so no table is updated while a
        // query is still reading it.
        std::map<string, string> tooLong;
        // On text, length() would count characters; the cast to BLOB makes it count bytes. A NULL
        // has no length and is not selected. Names of tables and columns can't be bound as
        // parameters, so they are joined into the statement, and they come from the constant table
        // above.
        for (Query row("SELECT uuid, " + field + " FROM " + table + " WHERE length(CAST(" + field +
                           " AS BLOB)) > :limit",
                       {{"limit", bytes}});
             row.next();)
            tooLong[row[0].as<string>()] = row[1].as<string>();

        for (const auto& [uuid, text] : tooLong) {
            // This is only a view, so the text must outlive the update below. It does, because the
            // map holds it until the next table.
            const std::string_view cut = validate::cutTo(text, bytes);
            // The log gets the identifier and the two sizes but not the text, which may be an
            // e-mail address or a phone number.
            logit("Truncating " + table + " " + uuid + " from " + std::to_string(text.size()) + " to " +
                  std::to_string(cut.size()) + " bytes");
            db().run("UPDATE " + table + " SET " + field + " = :cut WHERE uuid = :uuid",
                     {{"cut", cut}, {"uuid", uuid}},
                     "Unable to truncate value in table " + table + ": {code}  reason: {message}");
        }
    }
}

// Copies what the archer row with the same uuid knows into the user row. A user without such a row
// gets NULL, since a subquery that finds nothing yields NULL.
void coachArcherConsolidation() {
    column("user", "dateOfBirth", "INTEGER",
           "UPDATE user SET dateOfBirth = (SELECT dateOfBirth FROM archer WHERE uuid = user.uuid)");
    column("user", "gender", "TEXT COLLATE NOCASE",
           "UPDATE user SET gender = (SELECT gender FROM archer WHERE uuid = user.uuid)");
    // The expert level becomes 'ADVANCED', not a word of the same name. With no ELSE, a level
    // outside these three, or none, gives NULL.
    column("user", "skillLevel", "TEXT COLLATE NOCASE", R"(
        UPDATE user SET skillLevel = CASE (SELECT skillLevelUUID FROM archer WHERE uuid = user.uuid)
            WHEN :beginner THEN 'BEGINNER' WHEN :intermediate THEN 'INTERMEDIATE'
            WHEN :expert THEN 'ADVANCED' END)",
           {{"beginner", skillLevelBeginnerUUID},
            {"intermediate", skillLevelIntermediateUUID},
            {"expert", skillLevelExpertUUID}});

    // Shared by the two columns below, which differ only in the :key they bind. The outer brackets
    // belong to the text, as it is used as a single value. A user without the preference gets
    // NULL.
    const string preference =
        R"((SELECT value FROM archerPreference WHERE ownerUUID = user.uuid AND "key" = :key))";
    column("user", "currentBowUUID", "TEXT", "UPDATE user SET currentBowUUID = " + preference,
           {{"key", archerPreferenceKeyBow}});
    column("user", "currentQuiverUUID", "TEXT", "UPDATE user SET currentQuiverUUID = " + preference,
           {{"key", archerPreferenceKeyQuiver}});
}

// It was added with the name of the skinny quiver. If the archer has renamed it, that name stays.
void nameTheMicroQuiver() {
    // Finds the quiver by langKey and not by uuid, which is not the same in each database. After
    // the first run the old name is gone, so a second run changes nothing.
    db().run(R"(
        UPDATE quiver SET name = 'My Micro Outdoor Arrows'
        WHERE langKey = 'db_quiver_myMicro' AND name = 'My Skinny Outdoor Arrows')",
             {}, generalFailure);
}

// Must run only once: each run would delete orphans of one more level, with their rows of `analysis`.
void repairScoringRows() {
    // Goes from arrows up to rounds, so each level is compared with a parent level that has not
    // been cleared yet. If the event of a round is missing, this run deletes the round but leaves
    // its sets, ends and arrows. Analysis comes after the arrows, so that rows of arrows just
    // deleted go too. The last two updates also reach the ends that 1.512 added with 'NA': those
    // not shot become 'INITIALIZED', the others 'CANCELED'.
    db().run(R"(
        UPDATE user SET visibility = :discoverable;
        DELETE FROM arrow    WHERE endUUID   NOT IN (SELECT uuid FROM "end");
        DELETE FROM "end"    WHERE setUUID   NOT IN (SELECT uuid FROM endSet);
        DELETE FROM endSet   WHERE roundUUID NOT IN (SELECT uuid FROM round);
        DELETE FROM round    WHERE eventUUID NOT IN (SELECT uuid FROM event);
        DELETE FROM analysis WHERE arrowUUID NOT IN (SELECT uuid FROM arrow);
        UPDATE analysis SET sequenceNumber = NULL WHERE sequenceNumber IS NOT NULL;
        UPDATE "end" SET timerState = 'INITIALIZED' WHERE timerState = 'NA' AND isComplete = 0;
        UPDATE "end" SET timerState = 'CANCELED'    WHERE timerState = 'NA' AND isComplete = 1)",
             {{"discoverable", cloudVisibility_discoverable}}, generalFailure);
}

// Totals could be NULL until now. With 0 instead of the true total, a scored round would look as if not
// begun.
void fillEmptyTotals() {
    // One step of the addition: `link` is the column in `parts` that holds the uuid of the row in
    // `table`.
    struct Level {
        string table, parts, link;
    };
    // Rounds come first because events add up the totals of their rounds. Two sets with 50 and 60
    // give a round 110, and only then can the event count that 110. A total that is already there
    // is kept, even if it differs from the sum. sum() skips NULL, but if all parts are NULL it
    // gives NULL, and the total stays empty.
    for (const auto& [table, parts, link] :
         {Level{"round", "endSet", "roundUUID"}, {"event", "round", "eventUUID"}})
        for (const string total : {"score", "maxScore", "arrowsScored", "maxArrows"})
            db().run("UPDATE " + table + " SET " + total + " = total FROM (SELECT " + link +
                         " AS whole, sum(" + total + ") AS total FROM " + parts +
                         " GROUP BY whole) WHERE uuid = whole AND " + total + " IS NULL",
                     {}, generalFailure);
}

void lockEventsToThisDevice() {
    // The column is the mark that this was done. On a second run, events that have no device by
    // then are not locked to this one.
    if (doesTableHaveColumn("event", "lockedToDeviceUUID")) return;
    column("event", "lockedToDeviceUUID", "TEXT");
    // Asking for the identifier may create and store one, which must not happen while the first database is
    // built.
    if (doesQueryHaveResult("SELECT 1 FROM event"))
        db().run("UPDATE event SET lockedToDeviceUUID = :device",
                 {{"device", utilsCloudState::getCloudDeviceUUID()}});
}

// clang-format off
void createTablesOfTheCloud() {
    // In this table and the five after it, serverUpdateSeconds starts at 0. None of them declares
    // foreign keys, so the database itself does not check that the identifiers in them lead to a
    // row.
    createIfMissing("relation", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"requesterUUID",       "TEXT NOT NULL"},
        {"receiverUUID",        "TEXT NOT NULL"},
        {"status",              "TEXT NOT NULL DEFAULT 'VOID'"},
        {"type",                "TEXT NOT NULL DEFAULT 'VOID'"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"}});
    createIfMissing("syslog", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"deviceUUID",          "TEXT NOT NULL"},
        {"logLevel",            "TEXT NOT NULL"},
        {"message",             "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"}});
    createIfMissing("userGroup", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"name",                "TEXT NOT NULL"},
        {"iconTypeEnum",        "TEXT NOT NULL DEFAULT 'CIRCLE'"},
        {"iconColorEnum",       "TEXT NOT NULL DEFAULT 'WHITE'"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"}});
    // Puts a relation, not a user, into a group.
    createIfMissing("userGroupMap", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"relationUUID",        "TEXT NOT NULL"},
        {"userGroupUUID",       "TEXT NOT NULL"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"}});
    createIfMissing("team", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"name",                "TEXT"},
        {"teamType",            "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"}});
    createIfMissing("teamMap", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"teamUUID",            "TEXT NOT NULL"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"}});
}

void replaceTypeIdentifiersByWords() {
    // ELSE keeps the value that is there, so a bow with an unlisted type stays 'VOID'. The column
    // bowTypeUUID is left as it is, unlike the two old columns of `event` below.
    column("bow", "bowType", "TEXT NOT NULL DEFAULT 'VOID'", R"(
        UPDATE bow SET bowType = CASE bowTypeUUID
            WHEN :recurve    THEN 'RECURVE'    WHEN :compound THEN 'COMPOUND' WHEN :longbow  THEN 'LONGBOW'
            WHEN :historical THEN 'HISTORICAL' WHEN :flatbow  THEN 'FLATBOW'  WHEN :crossbow THEN 'CROSSBOW'
            ELSE bowType END)",
        {{"recurve", bowTypeRecurveUUID}, {"compound", bowTypeCompoundUUID}, {"longbow", bowTypeLongbowUUID},
         {"historical", bowTypeHistoricalUUID}, {"flatbow", bowTypeFlatbowUUID},
         {"crossbow", bowTypeCrossbowUUID}},
        "unable to update bowType for Bow: {code}  Reason: {message}");
    // One UPDATE both reads and overwrites eventTypeUUID. That works because SQL computes all new
    // values from the row as it was, so the CASE still sees the old identifier although
    // 'deprecated' is assigned first. Split into two statements, the CASE would have to come
    // first.
    column("event", "eventType", "TEXT NOT NULL DEFAULT 'UNKNOWN'", R"(
        UPDATE event SET eventTypeUUID = 'deprecated', eventType = CASE eventTypeUUID
            WHEN :competition THEN 'COMPETITION' WHEN :practice THEN 'PRACTICE' ELSE eventType END)",
        {{"competition", eventTypeCompetitionUUID}, {"practice", eventTypePracticeUUID}},
        "unable to update eventType for Event: {code}  Reason: {message}");
    // Works like the statement above. An event with another category keeps 'UNKNOWN', and its old
    // identifier is overwritten all the same.
    column("event", "categoryType", "TEXT NOT NULL DEFAULT 'UNKNOWN'", R"(
        UPDATE event SET eventCategoryUUID = 'deprecated', categoryType = CASE eventCategoryUUID
            WHEN :target THEN 'TARGET' WHEN :field THEN 'FIELD' WHEN :threeD THEN '3D'
            ELSE categoryType END)",
        {{"target", eventCategoryTargetUUID}, {"field", eventCategoryFieldUUID},
         {"threeD", eventCategory3DUUID}},
        "unable to update categoryType for Event: {code}  Reason: {message}");
}
// clang-format on

// For a practice session its only set, for any other round each set by the identifier of its round set.
Json setOptionsOf(const string& round, bool isPractice) {
    // The columns become the keys of the options, so the aliases here and in the query are part of
    // the stored format: arrowsPerEnd is saved as shotsPerEnd.
    const string columns = isPractice ? "distanceUUID" : "arrowsPerEnd AS shotsPerEnd, endsInSet";
    Json all = Json::object();
    for (Query set(
             "SELECT roundSetUUID, faceUUID, numberedArrows, entryTypeEnum AS entryType, secondsPerEnd, " +
                 columns + " FROM endSet WHERE roundUUID = :round ORDER BY rowid",
             {{"round", round}});
         set.next();) {
        // Starts from the whole row and takes out the identifier of the round set, which serves as
        // the key around the options and not as one of them.
        Json options = set.row();
        options.erase("roundSetUUID");
        // Derived, not stored in the table: 120 seconds give true, 0 gives false.
        options["timerEnabled"] = member<double>(options, "secondsPerEnd") > 0;
        // Leaves at the first set, with its options at the top level instead of under an
        // identifier.
        if (isPractice) return options;
        // A set without a round set has no key and is left out. If two sets share a round set, the
        // later one replaces the earlier.
        if (const auto roundSet = set[0].as<std::optional<string>>()) all[*roundSet] = options;
    }
    // Still an empty object if the round has no sets, or none with a round set.
    return all;
}

void makeFavoritesOfFlaggedRounds() {
    // Each favorite gets a new identifier, so a second run would enter all of them again. The
    // table is the mark that prevents it.
    if (doesTableExist("favorite")) return;
    // clang-format off
    createIfMissing("favorite", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"archerUUID",          "TEXT NOT NULL"},
        {"roundTypeUUID",       "TEXT NOT NULL"},
        {"name",                "TEXT DEFAULT NULL"},
        {"options",             "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER NOT NULL DEFAULT 0"}});
    // clang-format on
    db().run("CREATE INDEX IF NOT EXISTS setRoundIndex ON endSet (roundUUID)");  // dropped with the old table

    // The columns are read by place below, from round[0] to round[4], so a new one belongs at the
    // end of the list. IS 1 turns a NULL in useInsideOut into 0.
    for (Query round(R"(
            SELECT round.uuid, round.ownerUUID, event.archerUUID, roundTypeUUID,
                   useInsideOut IS 1 AS useInsideOut, categoryType, locationUUID, eventType,
                   scoringStyleUUID, faceGroupUUID
            FROM round JOIN event ON event.uuid = eventUUID WHERE isFavorite = 1 ORDER BY round.rowid)");
         round.next();) {
        // The whole row becomes the options, less the four columns that are either stored in
        // `favorite` themselves or, like the uuid of the round, not wanted there. A column added
        // to the query lands in the options unless it is erased too.
        Json options = round.row();
        for (const char* notAnOption : {"uuid", "ownerUUID", "archerUUID", "roundTypeUUID"})
            options.erase(notAnOption);
        // The query gives 0 or 1. This replaces the number by a real true or false in the JSON.
        options["useInsideOut"] = round[4].as<bool>();
        // A round of the generic type counts as practice, which decides between the two shapes of
        // setOptions.
        options["setOptions"] =
            setOptionsOf(round[0].as<string>(), round[3].as<string>() == genericRoundTypeUUID.text());
        insertRows("favorite", "uuid, ownerUUID, archerUUID, roundTypeUUID, options",
                   {{utilsUUID::getUUID(), round[1], round[2], round[3], options}},
                   "unable to insert into Favorite: {code}  Reason: {message}");
    }
}

}  // namespace

void dbMigration1600::migration() {
    uniquifier::uniquifyLogEntryUUID();
    truncateFieldsTooLong();
    coachArcherConsolidation();
    nameTheMicroQuiver();

    // Runs only while neither mark exists. The column archerUUID is added after the repairs, so
    // its presence tells a later run that they are done. It must not be added before this block,
    // or the repairs would be skipped.
    if (!doesTableExist("shot") && !doesTableHaveColumn("arrow", "archerUUID")) {
        repairScoringRows();
        fillEmptyTotals();
        // Arrows that exist already take their owner as archer. 'VOID' is there because a NOT NULL
        // column needs a default.
        column("arrow", "archerUUID", "TEXT NOT NULL DEFAULT 'VOID'",
               "UPDATE arrow SET archerUUID = ownerUUID");
    }
    lockEventsToThisDevice();

    // `change` can go because startJournal copied its entries into the journal in 1.5, and
    // `distanceType` because distances have had their type as a word since then.
    drop({"userRelation", "distanceType", "change", "archerGroup", "archerGroupMap"});
    createTablesOfTheCloud();
    column("roundType", "matchType", "TEXT NOT NULL DEFAULT 'VOID'");
    column("end", "matchMetrics", "TEXT");
    replaceTypeIdentifiersByWords();
    // Has to follow replaceTypeIdentifiersByWords, which adds the columns eventType and
    // categoryType that the query for favorites reads.
    makeFavoritesOfFlaggedRounds();
    rowsIfMissing("roundCategory", "uuid, name, langKey",
                  {{roundCategoryFitaTeam, "Other Target", "db_roundCategory_fitaTeam"}},
                  "unable to assert an initial roundCategory data into the DB: {code}");
}
