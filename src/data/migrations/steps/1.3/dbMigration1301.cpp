// Prepares for several users and for the cloud: rows get owners, and built-in ones keys for their texts.

#include "base/log.h"
#include "base/text/letters.h"
#include "data/XLogicDatabase.h"
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"
#include "data/migrations/steps/1.3/langKeys.h"

using namespace data;
using namespace catalogue;
using namespace databaseConstants;
using std::string, std::string_view;

namespace {

constexpr string_view entriesFailure = "unable to assert an match Entries into the DB: {message}";
// SQLite refuses to add a NOT NULL column to an existing table unless it has a default that is not
// null.
constexpr string_view ownerColumn = "TEXT NOT NULL DEFAULT ''";
constexpr string_view syncStateColumn = "TEXT NOT NULL DEFAULT 'UNKNOWN'";

// Only built-in rows match: the first group of an identifier is the time at which it was made.
const string inCatalogue = "uuid GLOB '518D344[0-5]-*-8BD4-B1B6-B62A68750E2C'";
// These distances are built in too, but inCatalogue does not match them. assignOwners uses this to
// leave them with the system.
const string amongFirstDistances = "uuid GLOB '518A57FB-*'";

void forgetMissingRoundSets() {
    db().run("UPDATE endSet SET roundSetUUID = NULL WHERE roundSetUUID NOT IN (SELECT uuid FROM roundSet)",
             {}, "Unable to recover from roundSetUUID missing disaster {message}");
}

void giveArrowsTheirShaft() {
    // Once the column is there, an arrow may have been given another shaft, and a second pass
    // would overwrite it with the one worked out from its analyses.
    if (doesTableHaveColumn("arrow", "shaftUUID")) return;
    // Arrows without an analysis, or with some other diameter in it, keep this default. It is
    // joined into the SQL because SQLite takes no bound parameter in a column definition.
    column("arrow", "shaftUUID", "TEXT NOT NULL DEFAULT '" + string(shaftMidsizeUUID.text()) + "'");
    // The order decides when the analyses of an arrow differ, since a later update overwrites an
    // earlier one: an arrow with both 0.55 and 1.0 ends up with shaftLineBusterUUID.
    for (const auto& [diameter, shaft] :
         {std::pair{0.55, shaftSkinnyUUID}, {0.7, shaftMidsizeUUID}, {1.0, shaftLineBusterUUID}})
        db().run(R"(
            UPDATE arrow SET shaftUUID = :shaft
            WHERE uuid IN (SELECT arrowUUID FROM analysis WHERE arrowDiameter = :diameter))",
                 {{"shaft", shaft}, {"diameter", diameter}}, "unable to arrow shaftUUID values: {code}");
}

// clang-format off
void addTournaments() {
    // These four columns come before the check for the tournament table, so that they are added
    // even where that table exists.
    column("event",    "tournamentUUID", "TEXT");
    column("round",    "matchUUID",      "TEXT");
    column("event",    "endDate",        "INTEGER");
    column("location", "ownerUUID",      ownerColumn);

    // Returning here also passes over the match table and the virtual location, so both are taken
    // to be present once tournament is.
    if (doesTableExist("tournament")) return;
    createIfMissing("tournament", {
        {"uuid",                    "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",               "TEXT NOT NULL"},
        {"name",                    "TEXT"},
        {"syncState",               syncStateColumn},
        {"maxArchers",              "INTEGER NOT NULL DEFAULT 0"},
        {"startDate",               "INTEGER NOT NULL"},
        {"endDate",                 "INTEGER NOT NULL"},
        {"locationUUID",            "TEXT NOT NULL"},
        {"tournamentTypeEnum",      "TEXT NOT NULL"},
        {"participationPolicyEnum", "TEXT NOT NULL"},
        {"eventCategoryUUID",       "TEXT NOT NULL"},
        {"isPublished",             "INTEGER NOT NULL DEFAULT 0"},
        {"isRegistrationOpen",      "INTEGER NOT NULL DEFAULT 0"},
        {"description",             "TEXT"},
        {"serverUpdateSeconds",     "INTEGER"},
    });
    createIfMissing("match", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"name",                "TEXT"},
        {"syncState",           syncStateColumn},
        {"maxArchers",          "INTEGER NOT NULL DEFAULT 0"},
        {"startDate",           "INTEGER NOT NULL"},
        {"endDate",             "INTEGER NOT NULL"},
        {"isPublished",         "INTEGER NOT NULL DEFAULT 0"},
        {"isShootingEnabled",   "INTEGER NOT NULL DEFAULT 0"},
        {"description",         "TEXT"},
        {"roundTypeUUID",       "TEXT"},
        {"endSetDetails",       "TEXT"},
        {"scoringStyleUUID",    "TEXT"},
        {"tournamentUUID",      "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"},
    });
    // This needs the ownerUUID column added above. The owner is given at once, since assignOwners
    // would hand a location without one to the first user.
    insertRows("location", "uuid, ownerUUID, name, isDeleted",
               {{locationVirtualUUID, systemOwnerUUID, "Virtual", 0}}, entriesFailure);
}

void addLangKeyAndSyncColumns() {
    // addFaces inserts into langKey and setRoundTypeKeys fills it for round types, so both have to
    // run after this.
    for (const string_view table : {"bowType", "skillLevel", "faceGroup", "scoringStyle", "face", "eventType",
                                    "distanceType", "eventCategory", "roundCategory", "shotSequenceType",
                                    "shotType", "shaft", "quiver", "bow", "roundType"})
        column(table, "langKey", "TEXT");
    // The tournament, match and user tables are not listed, as they are created with both columns.
    for (const string_view table : {"bow", "change", "distance", "location", "mark", "sighting", "note",
                                    "quiver", "event", "roundType", "roundSet", "roundEnd", "roundArrow",
                                    "round", "endSet", "end", "arrow", "archer", "image", "archerPreference"}) {
        column(table, "syncState", syncStateColumn);
        column(table, "serverUpdateSeconds", "INTEGER");
    }
}

// From here on several faces may have the same print name.
void addFaces() {
    constexpr Uuid fita = faceGroupFitaUUID, hitOrMiss = faceGroupHitOrMissUUID,
                   vegas60    = "5189BBA4-0112-92E4-2D4E-BF3D161EFD4A",
                   vertical60 = "5189BBA4-0122-6364-B54A-95288883B00F";
    // The scale is the share of the full face that is printed: 0.3 * 122 = 36.6 for three rings,
    // 0.5 * 60 = 30 for the 60 cm 3-spots. Look a face up by uuid or langKey, since the print name
    // may not tell the sizes apart.
    constexpr struct {
        Uuid uuid; string_view langKey, type; double cm; string_view printname;
        Uuid group; double scale; int spots; string_view equivalents;
    } faces[] = {
        {vegas60,                     "db_face_fitaVegas3Spot60cm",    "Fita Vegas 3-Spot",    30,   "FITA Vegas 3-Spot",       fita,      0.5, 3, "FITA 60"},
        {vertical60,                  "db_face_fitaVertical3Spot60cm", "Fita Vertical 3-Spot", 30,   "FITA Vertical 3-Spot",    fita,      0.5, 3, "FITA 60"},
        {faceFita3Ring40CM_UUID,      "db_face_fita3Ring40",           "Fita 3 Ring",          12,   "FITA 3 Ring 40cm",        fita,      0.3, 1, "FITA 40"},
        {faceFita3Ring60CM_UUID,      "db_face_fita3Ring60",           "Fita 3 Ring",          18,   "FITA 3 Ring 40cm",        fita,      0.3, 1, "FITA 60"},
        {faceFita3Ring80CM_UUID,      "db_face_fita3Ring80",           "Fita 3 Ring",          24,   "FITA 3 Ring 40cm",        fita,      0.3, 1, "FITA 80"},
        {faceFita3Ring92CM_UUID,      "db_face_fita3Ring92",           "Fita 3 Ring",          27.6, "FITA 3 Ring 40cm",        fita,      0.3, 1, "FITA 92"},
        {faceFita3Ring122CM_UUID,     "db_face_fita3Ring122",          "Fita 3 Ring",          36.6, "FITA 3 Ring 40cm",        fita,      0.3, 1, "FITA 122"},
        {faceFita3RingVegas40CM_UUID, "db_face_fita3Ring3Spot40",      "Fita 3 Ring 3-Spot",   12,   "FITA 3 Ring 3-Spot 40cm", fita,      0.3, 3, "FITA 40"},
        {faceFita3RingVegas60CM_UUID, "db_face_fita3Ring3Spot60",      "Fita 3 Ring 3-Spot",   18,   "FITA 3 Ring 3-Spot 40cm", fita,      0.3, 3, "FITA 60"},
        {faceHitOrMiss30CM_UUID,      "db_face_hitOrMiss30",           "Hit or Miss",          30,   "HitOrMiss",               hitOrMiss, 1,   1, "HitOrMiss 30"},
        {faceHitOrMiss96CM_UUID,      "db_face_hitOrMiss96",           "Hit or Miss",          96,   "HitOrMiss",               hitOrMiss, 1,   1, "HitOrMiss 96"},
    };
    // The same number goes into size and cmDiameter, which works because the unit is centimetres;
    // a face measured in inches needs two.
    for (const auto& f : faces)
        insertRows("face", "uuid, langKey, type, size, units, printname, cmDiameter, faceGroupUUID, "
                           "faceGroupScaleFactor, spotCount, equivalencyGroup",
                   {{f.uuid, f.langKey, f.type, f.cm, "cm", f.printname, f.cm, f.group, f.scale, f.spots,
                     f.equivalents}}, entriesFailure);

    insertRows("faceGroup", "uuid, langKey, name, canFlip",
               {{hitOrMiss, "db_faceGroup_hitOrMiss", "groupHitOrMiss", 0}}, entriesFailure);
    insertRows("scoringStyle", "uuid, langKey, name, description, isScoreStylePerArrow",
               {{scoreStyleHitOrMissUUID, "db_scoringStyle_hitOrMiss", "style HitOrMiss", "deprecated", 0}},
               entriesFailure);
    insertRows("faceGroupToScoreStyle", "faceGroupUUID, scoringStyleUUID",
               {{hitOrMiss, scoreStyleHitOrMissUUID}}, entriesFailure);
    // Old and new value are in the same column, so each pair renames a type on whatever faces have
    // it.
    setByKey("face", "type, type", {{"Simple Dot", "Dot, Simple"}, {"Grid Dot", "Dot, Gridded"}}, entriesFailure);
}

void addUserTable() {
    // NOCASE makes names and e-mail addresses compare without regard to the case of ASCII letters.
    // The type has no default, so an insert has to give one, as makeUsersOfArchers does.
    createIfMissing("user", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"syncState",           syncStateColumn},
        {"name",                "TEXT COLLATE NOCASE"},
        {"email",               "TEXT COLLATE NOCASE"},
        {"phone",               "TEXT"},
        {"visibility",          "TEXT NOT NULL DEFAULT 'PRIVATE'"},
        {"type",                "TEXT NOT NULL"},
        {"profileImageUUID",    "TEXT"},
        {"serverUpdateSeconds", "INTEGER"},
    });
}
// clang-format on

// Name and e-mail address move to the user. Archers who are users already stay unchanged.
void makeUsersOfArchers() {
    // The user takes over the archer's identifier, so a link to the archer fits both. The rowid
    // order matters because assignOwners picks the first user by rowid: if there were no users
    // before, that is the first archer.
    for (const string& archer : db().all<string>(
             "SELECT uuid FROM archer WHERE uuid NOT IN (SELECT uuid FROM user) ORDER BY rowid")) {
        // The new user owns itself. The copy has to come before the next statement, which clears
        // the archer's name and e-mail address and leaves them in the user row only.
        db().run(R"(
            INSERT INTO user (uuid, ownerUUID, name, email, type)
            SELECT uuid, uuid, name, email, :type FROM archer WHERE uuid = :archer)",
                 {{"archer", archer}, {"type", "ARCHER"}},
                 "Unable to execute the insert into user ... result code: {code}");
        db().run("UPDATE archer SET name = NULL, email = NULL WHERE uuid = :archer", {{"archer", archer}},
                 "unable to assert the images into the DB: {code}");
    }
}

void giveImagesTheirOwner() {
    // Past this point owners are set from archerUUID, so a repeat would undo any later change of
    // owner.
    if (doesTableHaveColumn("image", "ownerUUID")) return;
    column("image", "ownerUUID", "TEXT NOT NULL DEFAULT 'FOO'");
    db().run("UPDATE image SET ownerUUID = archerUUID", {}, "unable to update images to ownerUUID: {code}");
}

// An event, a location or a bow used to point to its note; now the note points to it.
void reverseNoteLinks() {
    column("note", "noteTypeEnum", "TEXT NOT NULL DEFAULT 'invalid'");
    // This reads noteTypeUUID, so it must run before the last statement of the method overwrites
    // that column. A note of some other type stays 'invalid'.
    setByKey("note", "noteTypeUUID, noteTypeEnum",
             {{noteTypeEventUUID, "EVENT"}, {noteTypeLocationUUID, "LOCATION"}, {noteTypeBowUUID, "BOW"}},
             "unable to migrate note from noteTypeUUID to noteTypeEnum: {code}");
    // AND binds before OR: notes without text go whatever their type, and bow notes also go if no
    // bow points to them. IS NOT NULL is needed because a single null in the list would keep NOT
    // IN from being true, and no orphan would be found. This has to come before the loop below
    // overwrites bow.noteUUID, after which every bow note would look like an orphan.
    db().run(R"(
        DELETE FROM note WHERE noteText IS NULL
            OR noteTypeEnum = :bow AND uuid NOT IN (SELECT noteUUID FROM bow WHERE noteUUID IS NOT NULL))",
             {{"bow", "BOW"}}, "unable to update delete orphaned notes: {code}");

    column("note", "uuidOfTable", "TEXT NOT NULL DEFAULT 'invalid'");
    column("note", "name", "TEXT NOT NULL DEFAULT '<DEFAULT>'");
    constexpr string_view failure = "unable to update notes giving them a reference to their owner: {code}";
    for (const auto& [table, prefix] :
         {std::pair<string, string>{"event", "Event: "}, {"location", "Location: "}, {"bow", "Bow: "}}) {
        // COALESCE is needed because joining text to null gives null, which the name column does
        // not accept. An event called "Indoor" gives "Event: Indoor", one without a name just
        // "Event: ". A note to which nothing points keeps both defaults.
        db().run(
            "UPDATE note SET uuidOfTable = subject.uuid, name = :prefix || COALESCE(subject.name, '') FROM " +
                table + " AS subject WHERE subject.noteUUID = note.uuid",
            {{"prefix", prefix}}, failure);
        // The old link may be overwritten only now, since the update above finds the notes by it.
        db().run("UPDATE " + table + " SET noteUUID = 'deprecated'", {}, failure);
    }
    db().run("UPDATE note SET noteTypeUUID = 'deprecated'", {}, failure);
}

void rekeySampleRound() {
    // The references to '10001' have to move together with the round type, or its rounds, sets and
    // analyses would point to nothing. "key" is quoted because it is an SQL keyword.
    // setRoundTypeKeys and assignOwners look for the new identifier, so they run afterwards.
    db().run(R"(
        UPDATE roundType SET uuid = :fixed WHERE uuid = '10001';
        UPDATE roundSet SET roundTypeUUID = :fixed WHERE roundTypeUUID = '10001';
        UPDATE round SET roundTypeUUID = :fixed WHERE roundTypeUUID = '10001';
        UPDATE analysis SET roundTypeUUID = :fixed WHERE roundTypeUUID = '10001';
        UPDATE keyvalue SET value = :fixed WHERE "key" = 'lastRoundTypeUUID' AND value = '10001')",
             {{"fixed", custom6ArrowRoundTypeUUID}},
             "unable to update 1.3 cannot fix custom Round UUID: {code}");
}

// "NFAA 600: Junior/Youth" gives "db_roundType_nfaa600JuniorYouth".
string roundTypeKey(string_view name) {
    string words;
    // False at the start, so that the key begins with a small letter. Several separators in a row
    // count as one, like the colon and space in the example, and digits are part of a word.
    bool startsWord = false;
    for (const char letter : name) {
        const bool isInWord = letters::isLetterOrDigit(letter);
        if (isInWord) words += startsWord ? letters::upper(letter) : letters::lower(letter);
        startsWord = !isInWord;
    }
    return "db_roundType_" + words;
}

void setRoundTypeKeys() {
    using dbMigration1301::langKeyFailure;
    // Round types made by archers get no key. The query does not test langKey, so setting it while
    // the rows are being read does not change which rows are found.
    for (Query type("SELECT uuid, name FROM roundType WHERE " + inCatalogue + " AND uuid <> :withdrawn",
                    {{"withdrawn", withdrawnRoundTypeUUID}});
         type.next();)
        setByKey("roundType", "uuid, langKey", {{type[0], roundTypeKey(type[1].text)}}, langKeyFailure);
    // These come after the loop, so their fixed keys hold even where the loop has made one from
    // the name.
    setByKey("roundType", "uuid, langKey",
             {{genericRoundTypeUUID, "db_roundType_practiceSession"},
              {defaultRoundUUID, "db_roundType_fitaMenSenior"},
              {custom6ArrowRoundTypeUUID, "db_roundType_indoor6ArrowPractice"}},
             langKeyFailure);
}

// Built-in rows belong to the system, all others to the first user.
void assignOwners() {
    // Definitions without an owner first go to the system and records to the first user. The last
    // loop then moves the distances, round types and round sets that are not built in.
    const auto definitions = {"distance", "roundType", "roundSet", "roundEnd", "roundArrow"};
    const auto records = {"bow",     "quiver", "change", "location", "event",    "round",  "endSet",
                          "end",     "arrow",  "mark",   "note",     "sighting", "archer", "archerPreference",
                          "analysis"};
    // The location table already has this column from addTournaments, so column() has to accept
    // one that exists.
    for (const auto& tables : {definitions, records})
        for (const string_view table : tables) column(table, "ownerUUID", ownerColumn);

    const auto user = db().first<string>("SELECT uuid FROM user ORDER BY rowid LIMIT 1");
    if (!user) return;
    // The column is both key and target: only rows with the first value get the new owner, so an
    // owner set earlier stays.
    const auto giveUnowned = [](string_view table, SqlValue owner) {
        setByKey(table, "ownerUUID, ownerUUID", {{"", owner}},
                 "unable to update userUUID for various tables: {code}");
    };
    for (const string_view table : definitions) giveUnowned(table, systemOwnerUUID);
    for (const string_view table : records) giveUnowned(table, user);

    column("event", "archerUUID", ownerColumn);
    db().run("UPDATE event SET archerUUID = ownerUUID", {},
             "unable to update the event's archerUUID field: {code}");

    // The brackets after NOT matter: without them it would apply to inCatalogue alone, and rows
    // matched by the part after OR would go to the user as well. The same parameters are passed
    // for each table, though only the roundType condition names the last three.
    for (const auto& [table, isBuiltIn] :
         {std::pair<string, string>{"distance", inCatalogue + " OR " + amongFirstDistances},
          {"roundType", inCatalogue + " OR uuid IN (:practice, :default, :sample)"},
          {"roundSet", inCatalogue}})
        db().run("UPDATE " + table + " SET ownerUUID = :user WHERE NOT (" + isBuiltIn + ")",
                 {{"user", user},
                  {"practice", genericRoundTypeUUID},
                  {"default", defaultRoundUUID},
                  {"sample", custom6ArrowRoundTypeUUID}},
                 "unable to update " + table + " records to set ownerUUID: {code}");
}

// clang-format off
void addRounds() {
    // The numbers after the face are arrows in an end, ends, and seconds: 3, 20, 120 makes 3 * 20
    // = 60 arrows, as the text of that set says. Keys are given outright, since roundTypeKey would
    // make "db_roundType_fitaCub" from "FITA CUB".
    constexpr string_view full60 = "FITA Full 60cm", full80 = "FITA Full 80cm", full122 = "FITA Full 122cm";
    insertRounds({
        {.uuid = roundTypeUUID_NASP, .name = "NASP 300 Round", .langKey = "db_roundType_nasp10and15",
         .description = "15 Arrows at each of 18 and 25 Meters shot 5 Arrows per End",
         .category = roundCategoryIndoor, .style = scoreStyleZeroToTenXUUID, .sets = {
            {roundSet10MetersUUID_NASP,          10_m, full80,  5,  3, 120},
            {roundSet15MetersUUID_NASP,          15_m, full80,  5,  3, 120}}},

        {.uuid = roundTypeFitaIndoor18m40cm, .name = "deprecated", .langKey = "db_roundType_fitaIndoor18m60cm",
         .description = "deprecated", .category = roundCategoryIndoor, .style = scoreStyleZeroToTenXUUID, .sets = {
            {roundSetFitaIndoor18m40cm,          18_m, full60,  3, 20, 120, "60 Arrows @ 18m; 60cm Face"}}},

        {.uuid = roundTypeFitaOutdoor_Cub_UUID, .name = "FITA CUB", .langKey = "db_roundType_fitaOutdoorCub",
         .description = "deprecated", .category = roundCategoryFita, .style = scoreStyleZeroToTenXUUID, .sets = {
            {roundSetFitaOutdoor_Cub50_UUID,     50_m, full122, 6,  6, 240},
            {roundSetFitaOutdoor_Cub40_UUID,     40_m, full122, 6,  6, 240},
            {roundSetFitaOutdoor_Cub30_UUID,     30_m, full80,  6,  6, 240},
            {roundSetFitaOutdoor_Cub20_UUID,     20_m, full80,  6,  6, 240}}},

        {.uuid = roundTypeFitaOutdoor_Bowman_UUID, .name = "FITA Bowman", .langKey = "db_roundType_fitaOutdoorBowman",
         .description = "deprecated", .category = roundCategoryFita, .style = scoreStyleZeroToTenXUUID, .sets = {
            {roundSetFitaOutdoor_Bowman30_UUID,  30_m, full122, 6,  6, 240, "36 Arrows @ 30m; 122cm Face"},
            {roundSetFitaOutdoor_Bowman25a_UUID, 25_m, full122, 6,  6, 240, "36 Arrows @ 25m; 122cm Face"},
            {roundSetFitaOutdoor_Bowman25b_UUID, 25_m, full80,  6,  6, 240, "36 Arrows @ 25m; 80cm Face"},
            {roundSetFitaOutdoor_Bowman20_UUID,  20_m, full80,  6,  6, 240, "36 Arrows @ 20m; 80cm Face"}}},
    });
}
// clang-format on

// The sets of the twelve NFAA and American target rounds are shot in yards, but were named in metres.
void nameAmericanSetsInYards() {
    // BETWEEN compares text and includes both limits. This works like a range of numbers because
    // the identifiers have equal length and capital hexadecimal digits, so one with 01D0 as its
    // second group falls inside. Only the name changes: "50 Meters" becomes "50 Yards", and a name
    // without the word stays.
    db().run(R"(
        UPDATE roundSet SET name = replace(name, 'Meters', 'Yards')
        WHERE uuid BETWEEN '518D3440-01CF-8BD4-B1B6-B62A68750E2C' AND '518D3440-01FD-8BD4-B1B6-B62A68750E2C')",
             {}, "Update of roundSets failed {message}");
}

}  // namespace

void dbMigration1301::migration() {
    logit("Applying 1.301 changes to DB");
    forgetMissingRoundSets();
    giveArrowsTheirShaft();
    addTournaments();
    addLangKeyAndSyncColumns();
    addFaces();
    addUserTable();
    // This has to come before assignOwners, which gives rows to the first user and stops early if
    // there is none.
    makeUsersOfArchers();
    giveImagesTheirOwner();
    reverseNoteLinks();
    rekeySampleRound();
    setReferenceKeys();
    setRoundTypeKeys();
    assignOwners();
    // The new rounds bring their own keys, so they are added after setRoundTypeKeys, which could
    // otherwise replace them with keys made from the names.
    addRounds();
    nameAmericanSetsInYards();
}
