/*
 * Opens a database file and hands out prepared statements, which belong to the connection and end
 * with it. Callers prepare once, bind, and then run a statement as often as they need; a failure
 * throws an Error with SQLite's message.
 */
#pragma once

#include <sqlite3.h>

#include <string>

#include "base/Error.h"
#include "base/storage/files.h"

// The run's database in plain SQLite, with the app's settings. Close the app's own connection first, or open
// a copy.
class Bare {
public:
    explicit Bare(const File& database = {"archery.db", Folder::Documents}) {
        const std::string path = utilsFile::path(database);
        check(sqlite3_open_v2(path.c_str(), &handle_, SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX, nullptr));
        check(sqlite3_exec(handle_, "PRAGMA synchronous = 2; PRAGMA cache_size = 10000", nullptr, nullptr,
                           nullptr));
    }
    // Statements go first, because sqlite3_close refuses to close a connection that still has
    // some.
    ~Bare() {
        while (sqlite3_stmt* statement = sqlite3_next_stmt(handle_, nullptr)) sqlite3_finalize(statement);
        sqlite3_close(handle_);
    }
    sqlite3_stmt* prepare(const std::string& sql) {
        sqlite3_stmt* statement = nullptr;
        check(sqlite3_prepare_v2(handle_, sql.c_str(), -1, &statement, nullptr));
        return statement;
    }
    // The result of the step can be ignored, since sqlite3_reset returns the error of a failed
    // step.
    void run(sqlite3_stmt* statement) {
        sqlite3_step(statement);
        check(sqlite3_reset(statement));
    }

private:
    void check(int code) const {
        if (code != SQLITE_OK) throw Error(sqlite3_errmsg(handle_));
    }
    sqlite3* handle_ = nullptr;
};
