/*
 * Wraps one SQLite connection: it keeps prepared statements for reuse, nests transactions and
 * turns SQLite's error codes into exceptions. A caller gets a statement, passes it to allow()
 * before each step and hands a failing code to fail(). Transactions are nested by counting: each
 * enter() needs its leave(), and commit() comes before leave() and has an effect only at the
 * outermost level. Work queued with afterCommit() waits for the last leave().
 */
#include "data/inside/OpenFile.h"

#include <sqlite3.h>

#include <cerrno>
#include <filesystem>

#include "base/log.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/sql/DatabaseError.h"
#include "data/sql/Query.h"

namespace data {

namespace {

constexpr bool debugDB = false;  // true: debug runs log each statement
constexpr std::size_t maxKeptStatements = 1000;

// Lets SQLite use our clock when it fills `created_at` and `updated_at`, so that tests can set the time.
const char* clockedFileSystem() {
    // Only the name and the clock differ from the default file system. The copy is static because
    // SQLite keeps the pointer after registering it.
    static sqlite3_vfs clocked = [] {
        sqlite3_vfs copy = *sqlite3_vfs_find(nullptr);
        copy.zName = "clocked";
        copy.xCurrentTimeInt64 = [](sqlite3_vfs*, sqlite3_int64* julianMs) {
            // SQLite wants milliseconds on the Julian day scale: an epoch of 10 seconds gives
            // 210,866,760,010,000.
            constexpr sqlite3_int64 startOf1970 = 210'866'760'000'000;
            *julianMs = startOf1970 + Clock::epoch() * 1000;
            return SQLITE_OK;
        };
        return copy;
    }();
    sqlite3_vfs_register(&clocked, false);
    return clocked.zName;
}

int logStatement(unsigned, void*, void*, void* sql) {
    logit(std::string("SQL: ") + static_cast<const char*>(sql));
    return 0;
}

bool isOutOfRoom(sqlite3* handle, int code) {
    // A full disk can also show as a failed write or open, and then only the system's error number
    // tells. The comparisons expect primary codes, so extended result codes must stay off.
    const int reason = code == SQLITE_IOERR || code == SQLITE_CANTOPEN ? sqlite3_system_errno(handle) : 0;
    return code == SQLITE_FULL || reason == ENOSPC || reason == EDQUOT;
}

std::string sentence(std::string_view error, int code, std::string_view message, std::string_view sql) {
    std::string text(error);
    const std::string number = std::to_string(code);
    using Filling = std::pair<std::string_view, std::string_view>;
    for (const auto& [marker, words] : {Filling{"{code}", number}, {"{message}", message}, {"{sql}", sql}})
        if (const auto at = text.find(marker); at != text.npos) text.replace(at, marker.size(), words);
    return text;
}

}  // namespace

Statement::~Statement() {
    sqlite3_finalize(handle);
}

File OpenFile::damageMark() {
    return {db().dbFile.path + "-damaged", db().dbFile.in};
}

OpenFile::OpenFile(const std::string& path, bool create) {
    // Without a mutex in SQLite, two threads must not use the connection at once.
    const int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX | (create ? SQLITE_OPEN_CREATE : 0);
    const int code = sqlite3_open_v2(path.c_str(), &handle_, flags, clockedFileSystem());
    if (code != SQLITE_OK) {
        // SQLite usually hands out a handle even when opening fails. The destructor does not run
        // after a throwing constructor, so this closes the handle, once fail() has read the
        // message.
        const std::unique_ptr<sqlite3, decltype(&sqlite3_close)> failed(handle_, sqlite3_close);
        fail(code, "Unable to open the database: {code} {message}", "");
    }
    sqlite3_db_config(handle_, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);  // otherwise unknown "columns" are texts
    sqlite3_busy_timeout(handle_, busyTimeoutMs);
    if (debugDB) sqlite3_trace_v2(handle_, SQLITE_TRACE_STMT, logStatement, nullptr);
}

OpenFile::~OpenFile() {
    close();
}

void OpenFile::close() {
    if (!handle_) return;
    rollBack();
    scope.clear();
    remembered = {};
    statements_.clear();
    // Without a journal mode that uses files, each copy of the closed file says that it has no journals. A
    // failure does no harm.
    if (isReady && !isDamaged_ && !hasMoved())
        sqlite3_exec(handle_, "PRAGMA journal_mode = MEMORY", nullptr, nullptr, nullptr);
    // If a caller still holds a statement, the real closing waits until that one is finalized.
    sqlite3_close_v2(std::exchange(handle_, nullptr));
}

// While a kept statement is being read, the same text gets a second one.
std::shared_ptr<Statement> OpenFile::statement(std::string_view sql, std::string_view error) {
    // A count of 1 means that only the map holds the statement, so no caller is in the middle of
    // its rows.
    if (const auto kept = statements_.find(sql); kept != statements_.end() && kept->second.use_count() == 1)
        return kept->second;

    auto made = std::make_shared<Statement>();
    const char* end = nullptr;
    const int code = sqlite3_prepare_v3(handle_, sql.data(), int(sql.size()), SQLITE_PREPARE_PERSISTENT,
                                        &made->handle, &end);
    if (code != SQLITE_OK) fail(code, error, sql);
    // For "DELETE FROM a; DELETE FROM b" the length is 14, just after the semicolon.
    made->length = end - sql.data();
    made->writes = !sqlite3_stmt_readonly(made->handle);
    for (int position = 1; position <= sqlite3_bind_parameter_count(made->handle); ++position)
        if (const char* name = sqlite3_bind_parameter_name(made->handle, position); name && *name == ':')
            made->parameters.emplace_back(position, name + 1);

    // Callers share ownership, so clearing the map leaves the statements they are using alive.
    if (statements_.size() >= maxKeptStatements) statements_.clear();
    statements_.emplace(sql, made);
    return made;
}

// The transaction begins in SQLite with its first write, since SQLite waits for other programs only if
// nothing has been read in the transaction.
void OpenFile::allow(const Statement& statement) {
    // Reading stays possible after a rollback, but not after closing.
    if (statement.writes || !handle_) demandUsable();
    if (!statement.writes) return;
    if (isDamaged_) throw Mishap(tr("xlDatabase_damagedMeanwhile"));
    if (hasBegun_) return;
    if (isReady && hasMoved()) throw Mishap(tr("xlDatabase_movedMeanwhile"));
    if (depth_ == 0) return;
    // IMMEDIATE takes the write lock now, so waiting for another program happens before the first
    // change.
    run("BEGIN IMMEDIATE TRANSACTION");
    hasBegun_ = true;
}

// SQLite follows links only when it opens the file, and they may lead elsewhere by now.
bool OpenFile::hasMoved() const {
    int hasMoved = 0;
    sqlite3_file_control(handle_, "main", SQLITE_FCNTL_HAS_MOVED, &hasMoved);
    std::error_code ignored;
    // When the file is gone, equivalent() returns false, which counts as moved.
    return hasMoved != 0 || !std::filesystem::equivalent(sqlite3_db_filename(handle_, "main"),
                                                         utilsFile::path(db().dbFile), ignored);
}

void OpenFile::demandUsable() const {
    if (!handle_) throw Error("The database has been closed meanwhile");
    if (depth_ > 0 && *isRolledBack_) throw Error("The transaction has been rolled back");
}

void OpenFile::fail(int code, std::string_view error, std::string_view sql) {
    // The message is copied first, since a rollback could replace it.
    const std::string message = sqlite3_errmsg(handle_), text = sentence(error, code, message, sql);
    const bool isFull = isOutOfRoom(handle_, code);
    if (hasBegun_ && sqlite3_get_autocommit(handle_)) rollBack();  // SQLite has rolled the transaction back
    if (isFull) {
        logAlways(text);
        throw DiskIsFull(tr("xlDatabase_diskFull"));
    }
    if (error.find("{message}") == error.npos) logAlways("DB Error: " + message);
    const DatabaseError refusal(text, code);
    if (isReady) tellTrouble(refusal);
    throw refusal;
}

void OpenFile::tellTrouble(const DatabaseError& refusal) {
    switch (refusal.cause) {
        case DatabaseError::Busy:
            throw FileIsBusy(tr("xlDatabase_lockedMeanwhile"));
        case DatabaseError::Unwritable:
            logAlways(refusal.what());
            throw Mishap(tr("xlDatabase_diskFailed"));
        case DatabaseError::Damaged:
            logAlways(refusal.what());
            isDamaged_ = true;
            rollBack();
            utilsFile::overwriteFile(damageMark(), refusal.what());
            throw Mishap(tr("xlDatabase_damagedMeanwhile"));
        case DatabaseError::Constraint:
        case DatabaseError::Other:
            break;
    }
}

void OpenFile::run(std::string_view sql) {
    const auto kept = statement(sql, plainFailure);
    sqlite3_step(kept->handle);
    // The reset returns the error of the step before it and makes the statement ready for reuse.
    if (const int code = sqlite3_reset(kept->handle); code != SQLITE_OK) fail(code, plainFailure, sql);
}

void OpenFile::enter() {
    demandUsable();
    // Each outermost transaction gets a new flag, so those who kept an earlier one still see its
    // own outcome.
    if (depth_ == 0) isRolledBack_ = std::make_shared<bool>(false);
    ++depth_;
}

void OpenFile::commit() {
    demandUsable();
    if (depth_ == 1 && hasBegun_) run("END TRANSACTION");
}

void OpenFile::rollBack() {
    // Rolling back at an inner level ends the whole transaction. The flag makes later calls return
    // here, and demandUsable() then refuses to write, enter or commit.
    if (depth_ == 0 || std::exchange(*isRolledBack_, true)) return;
    if (!sqlite3_get_autocommit(handle_))
        sqlite3_exec(handle_, "ROLLBACK TRANSACTION", nullptr, nullptr, nullptr);
    remembered = {};
}

void OpenFile::leave() {
    if (--depth_ > 0) return;
    hasBegun_ = false;
    // The queue is emptied before the work runs, so work that opens a transaction of its own can
    // queue more without disturbing this loop.
    const auto waiting = std::exchange(afterCommit_, {});
    if (*isRolledBack_) return;
    for (const auto& work : waiting) work();
}

}  // namespace data
