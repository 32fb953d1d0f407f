#include "data/XLogicDatabase.h"

#include <sqlite3.h>

#include <algorithm>
#include <cerrno>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/log.h"
#include "base/tr.h"
#include "data/Record.h"
#include "data/inside/OpenFile.h"
#include "data/inside/Opening.h"
#include "data/inside/Sync.h"
#include "data/inside/databaseFiles.h"
#include "data/inside/switches.h"
#include "data/settings/sharedSettings.h"
#include "data/signals.h"
#include "data/sql/DatabaseError.h"
#include "data/sync/utilsCloudState.h"

using data::beside;
using data::migrationChain;
using data::OpenFile;
using data::Opening;

namespace {

// Another program that reads the closed file, such as a backup, delays its opening.
constexpr int readersTimeoutMs = 4000;

std::string dbName() {
    const auto chosen = debugEnabled() ? sharedSettings::currentDatabaseName.get() : std::nullopt;
    return chosen.value_or("archery.db");
}

void setCacheSize() {
    db().run("PRAGMA cache_size = 10000", {},
             "Unable to set database cache_size = 10000: {code}   errorMsg: {message}");
}

// Must run before a vacuum, which gives the rows new numbers: a first synchronisation that had sent the rows
// up to some number would skip others, so it starts again.
constexpr char resendAll[] = R"(
    UPDATE keyvalue SET value=json_set(value, '$.lastRowIdSent', 0, '$.stateSoFar', 0)
    WHERE "key" LIKE 'masterSyncTableStatus\_%' ESCAPE '\' AND json_valid(value)
      AND json_extract(value, '$.syncState')='PUSHING_STATE')";

// For work that reads each page only once, so that a large cache is of no use.
using SmallCache = data::CachedPages<1000>;

}  // namespace

XLogicDatabase::XLogicDatabase()
    : dbFile{dbName(), Folder::Documents}, sync_(std::make_unique<data::Sync>()) {}
XLogicDatabase::~XLogicDatabase() = default;

void XLogicDatabase::setupDB(SetupDone done, const SetupOptions& options) {
    Opening::start(migrationChain(), std::move(done), options);
}

void XLogicDatabase::open(const File& database, const OpenOptions& options) {
    close();
    const std::string path = utilsFile::path(database);
    if (path.empty()) throw Error("No place for a database: " + database.path);
    const bool hadJournal = utilsFile::fileExists(beside(database, "-wal"));
    file_ = std::make_shared<OpenFile>(path, options.create);
    try {
        // Only reading it would leave journals behind that stay read-only.
        if (sqlite3_db_readonly(file_->handle(), "main"))
            throw DatabaseError("The database is read-only: " + database.path, SQLITE_READONLY);
        run("PRAGMA synchronous = 2", {},
            "Unable to set database to full Synchronous mode: {code}   errorMsg: {message}");
        setCacheSize();
        if (options.check) options.check();
        // The change of the header makes no file: a kill would leave it, and it would ruin a kept copy that
        // is put back there.
        if (first<std::string>("PRAGMA journal_mode") != "wal") run("PRAGMA journal_mode = MEMORY");
        sqlite3_busy_timeout(file_->handle(), readersTimeoutMs);
        run("PRAGMA journal_mode = WAL");  // so that a commit flushes to the disk only once
        sqlite3_busy_timeout(file_->handle(), OpenFile::busyTimeoutMs);
    } catch (const Mishap&) {
        std::exchange(file_, nullptr)->close();
        if (!hadJournal) data::removeJournals(database);  // SQLite leaves them behind when the disk is full
        throw;
    } catch (...) {
        std::exchange(file_, nullptr)->close();
        throw;
    }
}

void XLogicDatabase::close() {
    if (isOpen()) databaseClosing();
    if (!isOpen()) return;
    const bool setsDate = file_->isReady && !file_->hasMoved();  // another file in its place keeps its own
    const std::int64_t date = setsDate ? lastChange() : 0;
    std::exchange(file_, nullptr)->close();  // closing moves the changes from the journal into the file
    if (setsDate) utilsFile::setModifyDate(dbFile, date);
}

std::int64_t XLogicDatabase::lastChange() const {
    const bool isAsOpened = isOpen() && sqlite3_total_changes(file_->handle()) == file_->uncountedChanges;
    if (isAsOpened) return databaseModifyDateLocal;
    const auto date = [](const File& file) { return utilsFile::fileModifyDate(file).value_or(0); };
    return std::max(date(dbFile), date(beside(dbFile, "-wal")));
}

void XLogicDatabase::touch() {
    utilsFile::touch(dbFile);
    databaseModifyDateLocal = utilsFile::fileModifyDate(dbFile).value_or(0);
    file().uncountedChanges = sqlite3_total_changes(file().handle());
}

OpenFile& XLogicDatabase::file() const {
    if (!file_) throw Error("The database is closed");
    return *file_;
}

int XLogicDatabase::run(std::string_view sql, Params params, std::string_view error) {
    while (!sql.empty()) {
        Query query(sql, params, error);
        while (query.next()) {
        }
        if (query.length() == 0)
            throw Error("A statement holds a zero byte before: " + std::string(sql.substr(1)));
        sql.remove_prefix(query.length());
    }
    return sqlite3_changes(file().handle());
}

Json XLogicDatabase::row(std::string_view table, const Uuid& uuid) {
    Query query("SELECT * FROM " + quotedName(table) + " WHERE uuid=:uuid", {{"uuid", uuid}});
    return query.next() ? query.row() : Json();
}

Ptr<Record> XLogicDatabase::cached(std::string_view table, const Uuid& uuid) const {
    if (!isOpen()) return nullptr;
    const auto& shared = file_->remembered.shared;
    const auto bin = shared.find(table);
    if (bin == shared.end()) return nullptr;
    const auto known = bin->second.find(uuid);
    return known == bin->second.end() ? nullptr : known->second;
}

bool XLogicDatabase::hasCached(std::string_view table) const {
    const auto bin = file().remembered.shared.find(table);
    return bin != file().remembered.shared.end() && !bin->second.empty();
}

void XLogicDatabase::cache(const Ptr<Record>& record) {
    file().remembered.shared[record->table()][record->uuid] = record;
}

void XLogicDatabase::uncache(std::string_view table, const Uuid& uuid) {
    if (!isOpen()) return;
    auto& shared = file_->remembered.shared;
    if (const auto bin = shared.find(table); bin != shared.end()) bin->second.erase(uuid);
}

void XLogicDatabase::uncacheAll() {
    if (isOpen()) file_->remembered = {};
}

void XLogicDatabase::clearCaches() {
    uncacheAll();
    const auto user = first<Uuid>("SELECT uuid FROM user ORDER BY rowid LIMIT 1");
    if (!user) throw Error("Unable to locate the Initial User Record ... nothing good will follow");
    currentUserUUID = *user;
}

void XLogicDatabase::vacuumDatabase() {
    run(resendAll);
    const SmallCache meanwhile;  // SQLite builds the compacted copy with a second cache of the same size
    run("VACUUM", {}, "Unable to VACUUM DATABASE   Reason: {message}");
}

void XLogicDatabase::vacuumAtNextOpening() {
    data::isVacuumDue.set(true);
}

void XLogicDatabase::copyTo(const File& target) {
    writeCopy(target, [](OpenFile&) {});
}

// Deleted values can still be read in the free pages of the file until a vacuum removes them. Wherever the
// app opens the copy, it leaves the account: that has gone on, and would send only what changes from then on.
void XLogicDatabase::copyToSend(const File& target) {
    using namespace utilsCloudState;
    const bool hasAccount = getCloudDeviceState() != cloudDeviceState_Disconnected;
    writeCopy(target, [hasAccount](OpenFile& copy) {
        copy.run("PRAGMA journal_mode = OFF");
        for (const std::string secret : {passwordName, accessKeyName, accessSecretName})
            copy.run("DELETE FROM keyvalue WHERE \"key\" = '" + secret + "'");
        if (hasAccount)
            copy.run("UPDATE keyvalue SET value='" + std::string(cloudDeviceState_Disconnecting) +
                     "' WHERE \"key\"='cloudDeviceState'");
        copy.run("VACUUM");
    });
}

void XLogicDatabase::writeCopy(const File& target, const std::function<void(OpenFile&)>& finish) {
    const File made = data::unfinished(target);
    const std::string path = utilsFile::path(made);
    if (path.empty()) throw Error("No place for a copy of the database: " + target.path);
    data::removeDatabase(made);
    try {
        OpenFile copy(path, true);
        const SmallCache meanwhile;
        sqlite3_backup* const backup = sqlite3_backup_init(copy.handle(), "main", file().handle(), "main");
        const int code = backup ? sqlite3_backup_step(backup, -1) : SQLITE_ERROR;
        sqlite3_backup_finish(backup);
        if (code != SQLITE_DONE) copy.fail(code, "Unable to copy the database: {code} {message}", "");
        finish(copy);
    } catch (...) {
        data::removeDatabase(made);
        throw;
    }
    if (data::moveDatabase(made, target)) return;
    data::removeDatabase(made);
    throw DatabaseError("Unable to replace the database " + target.path, SQLITE_CANTOPEN);
}

void XLogicDatabase::replace(const File& database, const File& source) {
    if (isOpen()) throw Error("The database must be closed to be replaced");
    data::removeJournals(database);
    if (utilsFile::copyFile(source, database)) return;
    if (errno == ENOSPC || errno == EDQUOT) throw Mishap(tr("xlDatabase_diskFull"));
    throw DatabaseError("Unable to copy " + source.path + " to " + database.path, SQLITE_CANTOPEN);
}
