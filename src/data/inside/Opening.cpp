#include "data/inside/Opening.h"

#include <sqlite3.h>

#include "base/Notices.h"
#include "base/Random.h"
#include "base/edition.h"
#include "base/log.h"
#include "base/text/numbers.h"
#include "base/tr.h"
#include "data/XLogicSyslog.h"
#include "data/inside/OpenFile.h"
#include "data/inside/databaseFiles.h"
#include "data/inside/switches.h"
#include "data/migrations/schema.h"
#include "data/migrations/uniquifier.h"
#include "data/purges.h"
#include "data/settings/keys.h"
#include "data/signals.h"
#include "data/sql/DatabaseError.h"
#include "data/sql/Transaction.h"
#include "data/sync/utilsCloudState.h"

namespace data {

namespace {

// On a phone, taken as ten times slower than what `./bench` measures on a desktop.
constexpr int shotsConvertedInAMinute = 30'000;
// The first version with a table of users.
constexpr double firstVersionWithUser = 1.4;

// Keeps the archer's database while a restored one is tried out. When that works, it is renamed to
// `replaced`.
const File old{"archeryOld.db", Folder::Documents};

// `stateOfRecords` at the time of the restore; tells whether the archer has changed something since.
constexpr TextKey restoredState{"restoredState", ""};

// The indexes that queries need. They do not belong to a schema version: each opening adds those that are
// missing.
struct Index {
    std::string_view name, on;
};
// clang-format off
constexpr Index indexes[] = {
    {"changeLogRecordIndex",  "changeLog(recordUUID)"},
    {"shotScoredIndex",       "shot(date) WHERE score IS NOT NULL"},
    {"shotEquipConfigIndex",  "shot(equipConfigUUID) WHERE equipConfigUUID IS NOT NULL"},
    {"faceGroupCountIndex",   "analysis(faceGroupUUID, updated_at, arrowNumber) WHERE faceGroupUUID<>''"},
    {"analysisChangeIndex",   "analysis(updated_at)"},
    {"shotMetricShotIndex",   "shotMetric(shotUUID)"},
    {"mediaRecordIndex",      "media(owningRecordUUID)"},
    {"logEntryRecordIndex",   "logEntry(recordUUID)"},
    {"markSightingIndex",     "mark(sightingUUID, creationTimeStamp)"},
    {"roundSetTypeIndex",     "roundSet(roundTypeUUID)"},
    {"roundEndSetIndex",      "roundEnd(roundSetUUID)"},
    {"roundArrowEndIndex",    "roundArrow(roundEndUUID)"},
    {"messageReceiverIndex",  "message(toUUID, fromUUID)"},
    {"messageUnreadIndex",    "message(fromUUID, messageType, toUUID) WHERE isRead=0"},
};
// clang-format on

std::vector<Index> missingIndexes() {
    const auto made = db().all<std::string>("SELECT name FROM sqlite_master WHERE type = 'index'");
    std::vector<Index> missing;
    std::ranges::copy_if(indexes, std::back_inserter(missing),
                         [&made](const Index& index) { return !std::ranges::count(made, index.name); });
    return missing;
}

// Old migration steps make these. No query uses them, and they slow down storing an arrow.
constexpr char unusedIndexes[] = R"(
    DROP INDEX IF EXISTS eventTypeIndex;
    DROP INDEX IF EXISTS scoringStyleIndex;
    DROP INDEX IF EXISTS faceIndex;
    DROP INDEX IF EXISTS distanceIndex;
    DROP INDEX IF EXISTS bowIndex;
    DROP INDEX IF EXISTS quiverIndex;
    DROP INDEX IF EXISTS shaftIndex)";

// An upgrade reads whole tables several times. With 50,000 shots it takes a quarter less time if their pages
// fit into the cache, which takes 64 MB.
using WholeTables = CachedPages<16'000>;

// Why the database stays closed: `reason` for the archer, `detail` for the log.
struct Refusal {
    std::string reason, detail{};
};

// Turns the exception that is being handled into a reason for the archer. Programming errors are thrown on.
Refusal refusalOfException(bool isFileNew) {
    try {
        throw;
    } catch (const Refusal& refusal) {
        return refusal;
    } catch (const Mishap&) {
        return {tr("xlDatabase_noRoomToOpen")};
    } catch (const DatabaseError& error) {
        switch (error.cause) {
            case DatabaseError::Busy:
                return {tr("xlDatabase_locked"), error.what()};
            case DatabaseError::Damaged:
                return {isFileNew ? tr("xlDatabase_noSeed")
                                  : tr("xlDatabase_damaged", utilsFile::path(db().dbFile)),
                        error.what()};
            case DatabaseError::Unwritable:
                return {tr("xlDatabase_unwritable"), error.what()};
            case DatabaseError::Constraint:
            case DatabaseError::Other:
                break;
        }
        throw;
    }
}

// The same for a restored copy, where an unknown error is taken for a fault of the copy.
Refusal refusalOfCopy() {
    try {
        throw;
    } catch (const DatabaseError& error) {
        if (error.cause == DatabaseError::Busy || error.cause == DatabaseError::Unwritable)
            return refusalOfException(false);
        return {tr("xlDatabase_copyUnusable"), error.what()};
    } catch (const Mishap&) {
        return refusalOfException(false);
    } catch (const std::exception& error) {
        return {tr("xlDatabase_copyUnusable"), error.what()};
    } catch (const Refusal& refusal) {
        return refusal;
    }
}

// Differs after every change by the archer, but not after those that the app makes for itself.
std::string stateOfRecords() {
    std::int64_t rows = 0, dates = 0;
    for (const auto& table : db().all<std::string>(R"(
            SELECT tab.name FROM sqlite_master AS tab, pragma_table_info(tab.name) AS col
            WHERE tab.type = 'table' AND col.name = 'updated_at' AND tab.name NOT IN ('keyvalue', 'syslog'))")) {
        Query sums("SELECT count(*), ifnull(sum(CAST(updated_at AS INTEGER)), 0) FROM " + quotedName(table));
        sums.next();
        rows += sums[0].as<std::int64_t>();
        dates += sums[1].as<std::int64_t>();
    }
    return std::to_string(rows) + ' ' + std::to_string(dates);
}

// Checks a copy before anything is replaced. Faults in the rows of an older version may still show when they
// are converted.
void checkCopy(const File& file) {
    if (!utilsFile::fileExists(file)) throw DatabaseError("There is no copy", SQLITE_NOTADB);
    OpenFile copy(utilsFile::path(file), false);
    const auto first = [&copy](const std::string& sql) -> std::optional<std::string> {
        const auto question = copy.statement(sql, "{message}");
        const int code = sqlite3_step(question->handle);
        if (code != SQLITE_ROW && code != SQLITE_DONE) copy.fail(code, "{message}", sql);
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(question->handle, 0));
        return text ? std::optional<std::string>(text) : std::nullopt;
    };
    if (const auto finding = first("PRAGMA quick_check(1)"); finding != "ok")
        throw DatabaseError(finding.value_or(""), SQLITE_CORRUPT);
    if (first("SELECT name FROM sqlite_master WHERE type='view'"))  // no version of the app has made one
        throw DatabaseError("The copy has a view", SQLITE_NOTADB);
    const auto version = numberIn(first("SELECT value FROM keyvalue WHERE \"key\"='dbVersion'").value_or(""));
    if (!version) throw DatabaseError("The copy has no version", SQLITE_NOTADB);
    if (*version > db().dbVersion) throw Refusal{tr("xlDatabase_wrongVersion")};
    if (*version >= firstVersionWithUser && !first("SELECT uuid FROM user"))
        throw DatabaseError("The copy has no user", SQLITE_NOTADB);
}

// Throws if the file is no database of this app, but another one that SQLite can read, such as an empty file.
double storedVersion() {
    try {
        const double version = keys::getDatabaseVersion();
        if (version >= firstVersionWithUser) db().clearCaches();
        return version;
    } catch (const Error& error) {
        const auto* refused = dynamic_cast<const DatabaseError*>(&error);
        if (refused && refused->cause != DatabaseError::Other) throw;
        throw DatabaseError(error.what(), SQLITE_NOTADB);
    }
}

// Finds damage before the first migration step. If a later step found it, the file would stay half converted,
// and the old version of the app could not use it either.
void readAllTables() {
    for (const auto& table : db().all<std::string>("SELECT name FROM sqlite_master WHERE type = 'table'"))
        db().first<int>("SELECT count(*) FROM " + quotedName(table) + " NOT INDEXED");
}

// After damage was found while the app was in use, the whole file is checked. That is too slow for every
// start.
void checkWhatWasDamaged() {
    if (!utilsFile::fileExists(OpenFile::damageMark())) return;
    const auto finding = db().first<std::string>("PRAGMA integrity_check(1)");
    if (finding != "ok") throw DatabaseError(finding.value_or(""), SQLITE_CORRUPT);
}

// The first database of this edition, which is shipped with the app.
File seed() {
    return {edition() == Edition::Coach ? "coach/archerySample.db" : "archer/archerySample.db"};
}

// A copy that lacks a table may still open, but then some later start would fail.
void demandTablesOfSeed() {
    db().run("ATTACH :seed AS seed", {{"seed", utilsFile::path(seed())}});
    const auto missing = db().first<std::string>(R"(
        SELECT tab.name || '.' || col.name
        FROM seed.sqlite_master AS tab, pragma_table_info(tab.name, 'seed') AS col
        WHERE tab.type = 'table' AND col.name COLLATE NOCASE NOT IN (
            SELECT name FROM pragma_table_info(tab.name, 'main')))");
    db().run("DETACH seed");
    if (missing) throw DatabaseError("The copy lacks " + *missing, SQLITE_NOTADB);
}

// A step that fails, unless because of the disk or another program, has met a row that the app never wrote.
void runStep(const MigrationStep& step) try {
    const WholeTables meanwhile;
    step.run();
} catch (const Error& error) {
    const auto* refused = dynamic_cast<const DatabaseError*>(&error);
    if (refused && refused->cause != DatabaseError::Other && refused->cause != DatabaseError::Constraint)
        throw;
    throw Refusal{tr("xlDatabase_migrationFailed", step.label) + "\n\n" + error.what()};
}

// The coach's app would turn the archer into a coach and delete everything that they have shot.
void refuseScoresOfArcher(double version) {
    if (edition() != Edition::Coach) return;
    const bool isOfCoach = version < firstVersionWithUser
                               ? doesRowExist("archer", databaseConstants::initialCoachUUID)
                               : db().first<std::string>("SELECT type FROM user ORDER BY rowid") == "COACH";
    const std::string scored =
        "SELECT 1 FROM " + std::string(doesTableExist("shot") ? "shot" : "arrow") + R"( AS shot
        JOIN "end"  ON "end".uuid  = shot.endUUID
        JOIN endSet ON endSet.uuid = "end".setUUID
        JOIN round  ON round.uuid  = endSet.roundUUID
        JOIN event  ON event.uuid  = round.eventUUID
        WHERE shot.score IS NOT NULL AND event.isSample IS NOT 1)";
    if (!isOfCoach && doesQueryHaveResult(scored)) throw Refusal{tr("xlDatabase_scoresOfArcher")};
}

// A coach who starts on an archer's first database is a coach, and owns no bows.
void prepForCoachDB() {
    using namespace databaseConstants;
    if (edition() != Edition::Coach || !doesRowExist("user", initialArcherUUID)) return;
    db().run(R"(
        DELETE FROM analysis; DELETE FROM shot; DELETE FROM "end"; DELETE FROM endSet; DELETE FROM round;
        DELETE FROM event; DELETE FROM arrow; DELETE FROM bow; DELETE FROM quiver; DELETE FROM logEntry;
        DELETE FROM equipConfig;
        DELETE FROM location WHERE ownerUUID <> :system;
        DELETE FROM keyvalue WHERE "key" IN ('lastLocationUUID', 'lastEventTypeUUID', 'lastArrowsPerEnd',
                                             'lastEndsInSet', 'lastFitaFaceUUID', 'lastDistanceUUID');
        UPDATE user SET type = 'COACH', uuid = :coach, currentBowUUID = NULL, currentQuiverUUID = NULL,
                        currentEquipConfigUUID = NULL, gender = NULL, skillLevel = NULL
                    WHERE uuid = :archer)",
             {{"system", systemOwnerUUID}, {"archer", initialArcherUUID}, {"coach", initialCoachUUID}},
             "Unable to perform coach DB prep updates: {code}  Reason: {message}");
}

}  // namespace

void Opening::start(MigrationChain chain, Done done, Options options) {
    if (!options.restored) db().close();
    if (!debugEnabled()) options.forceFromScratch = false;
    std::make_shared<Opening>(std::move(chain), std::move(done), options)->enter(&Opening::open);
}

Opening::Opening(MigrationChain chain, Done done, Options options)
    : chain_(std::move(chain)), done_(std::move(done)), options_(options) {}

// If the database is closed while a copy is being restored, the next opening brings the old one back, and
// `done` is called after that.
Opening::~Opening() {
    if (!options_.restored || !done_) return;
    appScope().afterOpen(0, [done = std::move(done_)] { done(false, tr("xlDatabase_copyInterrupted")); });
}

void Opening::open() {
    if (options_.restored)
        takeCopy(options_.restored->copy);
    else
        bringBackOld();
    putForeignJournalsAside(db().dbFile);
    // Only a missing file is replaced by a new one, never one that cannot be read.
    if (!utilsFile::fileSize(db().dbFile) || options_.forceFromScratch) makeFile();
    db().databaseModifyDateLocal = db().lastChange();
    db().open(db().dbFile, {.check = [this] { checkFile(); }});
    if (options_.restored) takeOnlyOwnTriggers();
    db().file().scope.keep(shared_from_this());
    migrate();
}

void Opening::takeCopy(const File& copy) {
    checkCopy(copy);
    isMereCopy_ = utilsFile::fileExists(db().replaced) && restoredState.get() == stateOfRecords();
    db().copyTo(old);
    utilsFile::setModifyDate(old, db().lastChange());
    db().close();
    db().replace(db().dbFile, copy);
}

void Opening::bringBackOld() {
    for (const File& database : {old, db().dbFile}) removeDatabase(unfinished(database));
    removeJournals(db().replaced);  // left by a program that has looked at it
    if (utilsFile::fileExists(old) && !moveDatabase(old, db().dbFile))
        throw DatabaseError("Unable to bring the database back that was to be replaced", SQLITE_CANTOPEN);
}

void Opening::makeFile() try {
    if (const std::string target = missingTarget(db().dbFile); !target.empty())
        throw Refusal{tr("xlDatabase_linkLeadsNowhere", utilsFile::path(db().dbFile), target)};
    const bool hasSeed = utilsFile::fileExists(seed());
    const bool mayBuild = debugEnabled() && !options_.expectedDatabaseState;
    if (mayBuild && (options_.forceFromScratch || !hasSeed)) return buildFromNothing();
    if (!hasSeed)
        throw Refusal{tr("xlDatabase_noSeed") +
                      "\n\nDB not found in system.  No DB to copy from distribution"};
    db().replace(db().dbFile, seed());
    isFileNew_ = true;
} catch (...) {
    if (options_.expectedDatabaseState) throw Refusal{tr("xlDatabase_notExpectingNew")};
    throw;
}

void Opening::buildFromNothing() {
    notices().transientWarning("Creating DB for V1.0");
    removeDatabase(db().dbFile);
    isFileNew_ = true;
    db().open(db().dbFile, {.create = true});
    chain_.fromNothing.run();
    db().close();
}

void Opening::checkFile() {
    checkWhatWasDamaged();
    const double version = storedVersion();
    if (options_.expectedDatabaseState && version > options_.expectedDatabaseState->dbVersion)
        throw Refusal{tr("xlDatabase_wrongVersion")};
    refuseScoresOfArcher(version);
    steps_ = chain_.stepsFrom(version);
    if (!steps_.empty()) readAllTables();
    db().dbVersion = version;
}

void Opening::migrate() {
    if (steps_.empty()) return doUniquification();
    if (isFileNew_) return announceStep();  // there is nothing of the archer's to warn about
    if (steps_.front().before == MigrationStep::Question) return enterLater(&Opening::askToConvert);
    announceStep();
}

void Opening::askToConvert() {
    const int rows = db().first<int>("SELECT count(uuid) FROM analysis").value_or(0);
    suggest(
        db().file().scope, tr("xlDatabase_1600MigrationWarning", 1 + rows / shotsConvertedInAMinute),
        [opening = shared_from_this()] { opening->enter(&Opening::announceStep); },
        [] { notices().doExitApp(); });
}

void Opening::announceStep() {
    notices().setTextMessage(steps_.front().splashText(), true);
    enterLater(&Opening::takeStep);
}

void Opening::takeStep() {
    runStep(steps_.front());
    if (steps_.front().after == MigrationStep::Vacuum) vacuum();
    steps_.erase(steps_.begin());
    migrate();
}

void Opening::doUniquification() {
    if (keys::isUserUniquified.get() && !options_.expectedDatabaseState) return finish();
    notices().setTextMessage(tr("xlDatabase_uniquify"));
    enterLater(&Opening::rekey);
}

void Opening::rekey() {
    const WholeTables meanwhile;
    const KeepingDates keepingDates;
    Transaction transaction;
    if (!keys::isUserUniquified.get()) {
        prepForCoachDB();
        uniquifier::uniquifySeededRows();
    }
    const auto& restored = options_.expectedDatabaseState;
    if (restored && restored->userUUID != db().currentUserUUID) forgetAccount();  // of another archer
    uniquifier::uniquifyUserUUID(restored ? restored->userUUID : utilsUUID::getUUID());
    transaction.commit();
    finish();
}

void Opening::finish() {
    const auto missing = missingIndexes();
    const bool isQuick = missing.empty() && !isVacuumDue.get();  // otherwise whole tables are read
    if (!isQuick && !hasWaited_) return enterLater(&Opening::finish);
    db().clearCaches();

    Transaction transaction;
    for (const auto& [name, on] : missing)
        db().run("CREATE INDEX " + std::string(name) + " ON " + std::string(on));
    db().run(unusedIndexes);
    if (!gCloudEnabled) keys::changeLoggingEnabled.set(false);
    keys::randomValue.set(Random::whole(1, 1000));
    transaction.commit();

    utilsCloudState::moveCloudCredentialsToStore();
    if (isVacuumDue.get()) {
        isVacuumDue.set(false);
        vacuum();
    }
    for (const std::string& warning : warnings_) XLogicSyslog::warning(warning);
    if (options_.restored) keepCopy();
    utilsFile::fileRemove(OpenFile::damageMark());
    isReady_ = true;
}

// An archer may restore twice, perhaps because pictures were missing. `replaced` must then still hold their
// own data, not the first copy. From the moment when `old` is gone, the restored copy stays, even after a
// kill.
void Opening::keepCopy() {
    const auto& [copy, adapt] = *options_.restored;
    const bool isReturn = copy == db().replaced;
    if (!isReturn) demandTablesOfSeed();
    if (adapt) adapt();
    if (!isReturn) restoredState.set(stateOfRecords());
    db().touch();

    if (isReturn || isMereCopy_)
        removeDatabase(old);
    else
        moveDatabase(old, db().replaced);
    if (utilsFile::fileExists(old))
        throw DatabaseError("Unable to put the replaced database away", SQLITE_CANTOPEN);
    if (isReturn) removeDatabase(db().replaced);
}

void Opening::enter(Stage stage) {
    try {
        (this->*stage)();
    } catch (...) {
        if (isFileNew_) {  // it has no data of the archer, and could make every later start fail
            db().close();
            removeDatabase(db().dbFile);
        }
        const auto [reason, detail] = options_.restored ? refusalOfCopy() : refusalOfException(isFileNew_);
        if (options_.restored) return giveUpCopy(reason, detail);
        db().close();
        logAlways("The database stays closed: " + (detail.empty() ? reason : detail));
        return done_(false, reason);
    }
    if (!isReady_) return;
    db().file().isReady = true;
    db().file().uncountedChanges = sqlite3_total_changes(db().file().handle());
    databaseOpened();
    std::exchange(done_, nullptr)(true, "");
}

// Opens the old database again, unless it is still open, and then calls `done` with the reason.
void Opening::giveUpCopy(const std::string& reason, const std::string& detail) {
    logAlways("The copy is not taken: " + (detail.empty() ? reason : detail));
    const Done done = std::exchange(done_, nullptr);
    if (db().isOpen() && !utilsFile::fileExists(old)) return done(false, reason);
    db().setupDB([done, reason](bool isOldOpen, const std::string& trouble) {
        done(false, isOldOpen ? reason : trouble);
    });
}

void Opening::enterLater(Stage stage) {
    hasWaited_ = true;
    db().file().scope.after(0, [opening = shared_from_this(), stage] { opening->enter(stage); });
}

// Compacts the file, which needs much free space for a while. A failure does no harm. The warning is written
// later, when the migration steps have given the system log its present columns.
void Opening::vacuum() {
    try {
        db().vacuumDatabase();
    } catch (const DatabaseError& error) {
        warnings_.push_back(error.what());
    } catch (const Mishap&) {
        warnings_.push_back("Unable to VACUUM DATABASE   Reason: database or disk is full");
    }
}

}  // namespace data
