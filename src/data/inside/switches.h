#pragma once

#include <sqlite3.h>

#include "data/XLogicDatabase.h"
#include "data/inside/OpenFile.h"

namespace data {

// Turns an option of SQLite on or off for as long as this object lives.
template <int option, bool isOn>
class Switched {
public:
    Switched() { sqlite3_db_config(connection_, option, int(isOn), nullptr); }
    Switched(const Switched&) = delete;
    ~Switched() { sqlite3_db_config(connection_, option, int(!isOn), nullptr); }

private:
    sqlite3* const connection_ = db().file().handle();
};

// Turns off the triggers that set `updated_at`. With them, an update of many rows would give all of them
// today's date, and take quadratic time where `uuid` has no index.
using KeepingDates = Switched<SQLITE_DBCONFIG_ENABLE_TRIGGER, false>;

// Otherwise renaming a table also changes the foreign keys that name it in other tables. They must name the
// table that replaces it.
using RenamingOnlyTheTable = Switched<SQLITE_DBCONFIG_LEGACY_ALTER_TABLE, true>;

// How many pages SQLite keeps in memory while this object lives; otherwise 10,000. It doesn't use `db().run`,
// which keeps prepared statements: this one only takes effect while it is being prepared.
template <int pages>
class CachedPages {
public:
    CachedPages() { set(pages); }
    CachedPages(const CachedPages&) = delete;
    ~CachedPages() { set(10'000); }

private:
    void set(int count) const {
        const std::string sql = "PRAGMA cache_size = " + std::to_string(count);
        sqlite3_exec(connection_, sql.c_str(), nullptr, nullptr, nullptr);
    }
    sqlite3* const connection_ = db().file().handle();
};

// For background work that can try again later: it must not block the screen while another program writes.
class NotWaiting {
public:
    NotWaiting() { sqlite3_busy_timeout(connection_, 0); }
    NotWaiting(const NotWaiting&) = delete;
    ~NotWaiting() { sqlite3_busy_timeout(connection_, OpenFile::busyTimeoutMs); }

private:
    sqlite3* const connection_ = db().file().handle();
};

}  // namespace data
