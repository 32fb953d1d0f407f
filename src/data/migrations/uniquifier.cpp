/*
 * Gives rows whose identifiers were fixed in advance new random ones, and the user a given one,
 * without breaking the links between tables. A Kind lists the columns where an identifier occurs,
 * and rekey replaces the old value in all of them. The functions around it add what plain columns
 * cannot express: locations inside JSON, setups composed of two identifiers, and the tree of
 * sample events. Their only shared state is the database, so a later call sees the identifiers
 * that an earlier one wrote.
 */
#include "data/migrations/uniquifier.h"

#include <algorithm>
#include <span>

#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/schema.h"
#include "data/settings/keys.h"
#include "data/sync/syncedTables.h"

using namespace databaseConstants;

namespace {

// Texts, because identifiers in an old database may be malformed.
using Id = std::string;

Id freshId() {
    return Id(utilsUUID::getUUID().text());
}

// Turns the constants into the text form in which the database is searched.
std::vector<Id> ids(std::initializer_list<Uuid> fixed) {
    std::vector<Id> texts;
    for (const Uuid& uuid : fixed) texts.emplace_back(uuid.text());
    return texts;
}

struct Place {
    std::string_view table, column;
};

// All columns that hold the identifier of one kind of row, and the text of a failure.
struct Kind {
    // SQLite rejects an UPDATE on a table or column that does not exist, so a kind may name only
    // what the database has when the kind is used. That is why there are separate quiver kinds for
    // older versions.
    std::vector<Place> places;
    std::string_view error;
};

// clang-format off
const Kind location{
    {{"location", "uuid"}, {"event", "locationUUID"}, {"analysis", "locationUUID"}, {"tournament", "locationUUID"},
     {"keyvalue", "value"}, {"logEntry", "recordUUID"}, {"media", "owningRecordUUID"}},
    "Error during Uniquifying the location's UUIDs: {code}"};
// Covers bowUUID in equipConfig but not the setup's own uuid, which contains half of the bow's.
// rekeyEquipment adjusts that one.
const Kind bow{
    {{"bow", "uuid"}, {"sighting", "bowUUID"}, {"analysis", "bowUUID"}, {"shot", "bowUUID"},
     {"archerPreference", "value"}, {"user", "currentBowUUID"}, {"equipConfig", "bowUUID"},
     {"logEntry", "recordUUID"}, {"media", "owningRecordUUID"}},
    "Error during Uniquifying the bow's UUIDs: {code}  Reason: {message}"};
const Kind quiver{
    {{"quiver", "uuid"}, {"sighting", "quiverUUID"}, {"analysis", "quiverUUID"}, {"shot", "quiverUUID"},
     {"archerPreference", "value"}, {"user", "currentQuiverUUID"}, {"equipConfig", "quiverUUID"},
     {"arrow", "quiverUUID"}, {"logEntry", "recordUUID"}, {"media", "owningRecordUUID"}},
    "Error during Uniquifying the quiver's UUIDs: {code}"};
// Used by uniquifyMicroQuiverUUID. Unlike the current quiver kind it leaves out shot, user,
// equipConfig, arrow, logEntry and media.
const Kind quiverOfVersion14{
    {{"quiver", "uuid"}, {"sighting", "quiverUUID"}, {"analysis", "quiverUUID"}, {"archerPreference", "value"}},
    "Error during Uniquifying the bow's UUIDs: {code}"};
// Used by uniquifyMicroQuiverWithItsArrows: it adds shot, user and arrow to the places of
// quiverOfVersion14, but not yet equipConfig, logEntry and media.
const Kind quiverOfVersion17{
    {{"quiver", "uuid"}, {"sighting", "quiverUUID"}, {"analysis", "quiverUUID"}, {"shot", "quiverUUID"},
     {"archerPreference", "value"}, {"user", "currentQuiverUUID"}, {"arrow", "quiverUUID"}},
    "Error during Uniquifying the quiver's UUIDs: {code}  Reason: {message}"};
const Kind setup{
    {{"equipConfig", "uuid"}, {"shot", "equipConfigUUID"}, {"analysis", "equipConfigUUID"},
     {"sighting", "equipConfigUUID"}, {"user", "currentEquipConfigUUID"}},
    "Error during Uniquifying the equipConfig's UUIDs: {code}  Reason: {message}"};
const Kind arrow{
    {{"arrow", "uuid"}, {"shot", "arrowUUID"}},
    "Error during Uniquifying the arrow UUIDs: {code}  reason: {message}"};
const Kind logEntry{
    {{"logEntry", "uuid"}},
    "Error during Uniquifying the logEntries's UUIDs: {code} reason: {message}"};
const Kind preference{
    {{"archerPreference", "uuid"}, {"keyvalue", "value"}},
    "Error during Uniquifying the archerPreferences' UUIDs: {code}"};
const Kind change{
    {{"change", "uuid"}, {"keyvalue", "value"}},
    "Error during Uniquifying the change's UUIDs: {code}"};

// The tree of a sample event, from the top. A shot's row of `analysis` has the shot's identifier.
struct Level {
    // Selects the rows that belong to :parent; unused for events, which are the top.
    std::string_view children;
    Kind kind;
};
// The order is the order of descent. Every kind but the last includes the column by which the next
// level finds its parent, for example round.eventUUID in the event's kind. So the children can be
// looked up by the parent's new identifier.
const Level sampleLevels[] = {
    {"SELECT uuid FROM event WHERE isSample = 1",
     {{{"event", "uuid"}, {"round", "eventUUID"}, {"analysis", "eventUUID"}},
      "unable to update Event UUID: {code}  Reason: {message}"}},
    {"SELECT uuid FROM round WHERE eventUUID = :parent",
     {{{"round", "uuid"}, {"endSet", "roundUUID"}, {"analysis", "roundUUID"}},
      "unable to update Round UUID: {code}  Reason: {message}"}},
    {"SELECT uuid FROM endSet WHERE roundUUID = :parent",
     {{{"endSet", "uuid"}, {"end", "setUUID"}, {"analysis", "setUUID"}},
      "unable to update Set UUID: {code}  Reason: {message}"}},
    {"SELECT uuid FROM \"end\" WHERE setUUID = :parent",
     {{{"end", "uuid"}, {"shot", "endUUID"}},
      "unable to update End UUID: {code}  Reason: {message}"}},
    {"SELECT uuid FROM shot WHERE endUUID = :parent",
     {{{"shot", "uuid"}, {"analysis", "uuid"}},
      "unable to update Arrow and Analysis UUIDs: {code}  Reason: {message}"}},
};

// The columns that hold the user's identifier, and a condition for the rows. In all other synced tables only rows
// that hold the old identifier are changed.
struct Owned {
    // The condition is appended to the UPDATE with AND and may use :old and :system.
    std::string_view rows, column;
    std::vector<std::string_view> tables;
};
// "TRUE" hands over all rows, whoever owned them before. Rounds, distances and locations that
// belong to the system owner must keep that owner, hence the condition on :system.
const Owned owned[] = {
    {"TRUE", "ownerUUID",
     {"analysis", "archerPreference", "arrow", "shot", "bow", "end", "endSet", "equipConfig", "event", "image",
      "logEntry", "match", "tournament", "mark", "note", "quiver", "round", "sighting", "user"}},
    {"TRUE", "archerUUID",
     {"analysis", "archerPreference", "shot", "bow", "event", "quiver", "sighting"}},
    {"ownerUUID <> :system", "ownerUUID",
     {"distance", "location", "roundArrow", "roundEnd", "roundSet", "roundType"}},
    {"archerUUID = :old", "archerUUID",
     {"image"}},
    {"TRUE", "uuid",
     {"user"}},
};
// clang-format on

bool isNamed(std::string_view table, std::string_view column) {
    // Table and column must match in the same rule. For distance, ownerUUID is named but
    // archerUUID is not, so the latter is left to the generic pass of uniquifyUserUUID.
    return std::ranges::any_of(owned, [&](const Owned& rule) {
        return rule.column == column && std::ranges::count(rule.tables, table) > 0;
    });
}

// Compares whole values, so an identifier inside a longer text is not found. An old identifier
// that occurs nowhere changes no row, yet a fresh one is still returned. The default argument is
// evaluated at each call, so every row gets its own identifier.
Id rekey(const Kind& kind, const Id& old, const Id& fresh = freshId()) {
    for (const auto& [table, column] : kind.places)
        db().run("UPDATE " + quotedName(table) + " SET " + quotedName(column) + " = :fresh WHERE " +
                     quotedName(column) + " = :old",
                 {{"old", old}, {"fresh", fresh}}, kind.error);
    return fresh;
}

void rekeyEach(const Kind& kind, const std::vector<Id>& olds) {
    for (const Id& old : olds) rekey(kind, old);
}

// A favourite stores its location in the JSON of its options.
void rekeyLocations(const std::vector<Id>& olds) {
    // The inner rekey changes the plain columns and returns the identifier that replace() then
    // puts into the JSON, so both agree. The instr() condition leaves favorites without this
    // location untouched.
    for (const Id& old : olds)
        db().run("UPDATE favorite SET options = replace(options, :old, :fresh) WHERE instr(options, :old)",
                 {{"old", old}, {"fresh", rekey(location, old)}}, location.error);
}

// A setup's identifier is the first half of its bow's and the second half of its quiver's.
void rekeyEquipment(const Kind& kind, const std::vector<Id>& olds) {
    for (const Id& old : olds) {
        // From here on equipConfig holds the fresh identifier as its bow or quiver, so the
        // searches below use the fresh one and not the old. Of the two loops only the one that
        // suits the kind finds rows.
        const Id fresh = rekey(kind, old);
        constexpr std::size_t half = 18;
        // The first 18 of 36 characters come from the bow, the rest of the setup's identifier
        // stays. Using erase instead of substr(half) matters for malformed identifiers: on a text
        // shorter than 18 characters substr would throw, while erase just leaves it empty.
        for (const Id& own :
             db().all<Id>("SELECT uuid FROM equipConfig WHERE bowUUID = :id", {{"id", fresh}}))
            rekey(setup, own, fresh.substr(0, half) + Id(own).erase(0, half));
        // The mirror image for a quiver: the setup keeps its first half and takes characters 19 to
        // 36 from the fresh identifier.
        for (const Id& own :
             db().all<Id>("SELECT uuid FROM equipConfig WHERE quiverUUID = :id", {{"id", fresh}}))
            rekey(setup, own, own.substr(0, half) + fresh.substr(half));
    }
}

// The migration steps give the micro quiver a random identifier.
std::vector<Id> seededQuivers() {
    auto quivers = ids({initialQuiver_SampleData, initialQuiver_Skinny, initialQuiver_Midsized,
                        initialQuiver_Linebusters, initialQuiver_Micro});
    // The random identifier can only be found through the langKey. The count keeps the micro
    // quiver from being listed twice where it still has the fixed one.
    for (const Id& micro : db().all<Id>("SELECT uuid FROM quiver WHERE langKey = 'db_quiver_myMicro'"))
        if (std::ranges::count(quivers, micro) == 0) quivers.push_back(micro);
    return quivers;
}

// Limits the distance to 10.5: 12 becomes 10.5 and 4.2 stays, and NULL stays NULL. The shot is
// updated first because analysis then copies its value. Both rows are found by one identifier,
// which the last sample level has just renewed in both tables.
void bringSampleShotOntoFace(const Id& shot, std::string_view error) {
    db().run(R"(
        UPDATE shot SET distance = min(10.5, distance) WHERE uuid = :shot;
        UPDATE analysis SET distance = (SELECT distance FROM shot WHERE uuid = :shot) WHERE uuid = :shot)",
             {{"shot", shot}}, error);
}

// Walks down the tree recursively, one level per call, with the remaining levels as a shorter
// span. A row is renamed before its children are selected, so the fresh identifier is what the
// next query needs as :parent. At the last level the shot is corrected instead. Sample events stay
// marked with isSample, so another run would rename them again.
void uniquifySampleData(std::span<const Level> levels = sampleLevels, const Id& parent = {}) {
    const auto& [children, kind] = levels.front();
    for (const Id& old : db().all<Id>(children, {{"parent", parent}})) {
        const Id fresh = rekey(kind, old);
        levels.size() > 1 ? uniquifySampleData(levels.subspan(1), fresh)
                          : bringSampleShotOntoFace(fresh, kind.error);
    }
}

}  // namespace

namespace uniquifier {

// Needs the current schema, including equipConfig, logEntry and media. Locations, bows and quivers
// are limited to the seeded ones, while arrows and preferences are all renamed.
void uniquifySeededRows() {
    rekeyLocations(ids({initialLocation_ArcherRangeUUID, initialLocation_BackyardRangeUUID,
                        initialLocation_TournamentRangeUUID, initialLocation_FieldRangeUUID}));
    rekeyEquipment(bow, ids({initialBow_MyRecurve, initialBow_MyCompound, initialBow_MySampleBow}));
    rekeyEquipment(quiver, seededQuivers());
    db().run("CREATE INDEX shotArrowIndex ON shot(arrowUUID)");  // otherwise each arrow would read all shots
    rekeyEach(arrow, db().all<Id>("SELECT uuid FROM arrow ORDER BY rowid"));
    // The index serves only the loop above. Left in place, it would make the CREATE INDEX of
    // another run fail, as the name would be taken.
    db().run("DROP INDEX shotArrowIndex");
    uniquifyLogEntryUUID();
    rekeyEach(preference, db().all<Id>("SELECT uuid FROM archerPreference ORDER BY rowid"));
    uniquifySampleData();
}

void uniquifyUserUUID(const Uuid& targetUUID) {
    // Read before any update, because the rules below also overwrite user.uuid, after which the
    // old identifier could no longer be found there.
    const auto old = db().first<Id>("SELECT uuid FROM user ORDER BY rowid LIMIT 1");
    // IS NOT also matches NULL, which a plain <> would skip, so under "TRUE" a row without an
    // owner gets the new one. Under "ownerUUID <> :system" such a row stays, since that condition
    // is then NULL.
    const auto rename = [&](std::string_view table, std::string_view name, std::string_view rows) {
        const std::string column = quotedName(name);  // rows that are right already keep their `updated_at`
        db().run("UPDATE " + quotedName(table) + " SET " + column + " = :fresh WHERE " + column +
                     " IS NOT :fresh AND " + std::string(rows),
                 {{"old", old}, {"fresh", targetUUID}, {"system", systemOwnerUUID}},
                 "Uniquifying the primary user's UUID: {code}  reason: {message}");
    };
    for (const auto& [rows, column, tables] : owned)
        for (const std::string_view table : tables) rename(table, column, rows);
    // Covers the synced tables that no rule names. Only rows holding the old identifier change, so
    // records of other archers keep their owner. The column check is needed because not every
    // table has both columns.
    for (const data::SyncedTable& synced : data::tablesOfService())
        for (const char* column : {"ownerUUID", "archerUUID"})
            if (!isNamed(synced.tableName, column) && doesTableHaveColumn(synced.tableName, column))
                rename(synced.tableName, column, std::string(column) + " = :old");
    // Set only after the last update has been issued.
    keys::isUserUniquified.set(true);
}

// Renames just two preferences with fixed identifiers, whereas uniquifySeededRows renames all of
// them.
void uniquifyArcherPreferenceUUID() {
    rekeyEach(preference,
              ids({"519A60A8-3B6F-1CC4-6DC7-DD1E10410BCC", "519A60A8-7A3D-6634-6DF9-E04325D42E4D"}));
}

void uniquifyChangeUUID() {
    rekeyEach(change, ids({"519A60AA-5150-6AB4-F96F-990DB840693D", "519A60B1-A5D0-FD14-99D4-D66AF7475FA6"}));
}

void uniquifyMicroQuiverUUID() {
    rekeyEach(quiverOfVersion14, ids({initialQuiver_Micro}));
}

void uniquifyMicroQuiverWithItsArrows() {
    rekeyEach(quiverOfVersion17, ids({initialQuiver_Micro}));
}

// Also called by uniquifySeededRows. A second call finds neither identifier any more and changes
// nothing.
void uniquifyLogEntryUUID() {
    rekeyEach(logEntry,
              ids({"533EAFB4-58CE-4C14-0DDE-AF4DA4DA2C43", "533EAFB4-81DE-4BA4-19C8-C5A1CD348738"}));
}

}  // namespace uniquifier
