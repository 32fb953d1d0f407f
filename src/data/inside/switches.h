#pragma once

#include <sqlite3.h>

#include "data/XLogicDatabase.h"
#include "data/inside/OpenFile.h"

namespace data {

// A switch of SQLite that stands the other way round while this object lives.
template <int option, bool isOn>
class Switched {
public:
    Switched() { sqlite3_db_config(connection_, option, int(isOn), nullptr); }
    Switched(const Switched&) = delete;
    ~Switched() { sqlite3_db_config(connection_, option, int(!isOn), nullptr); }

private:
    sqlite3* const connection_ = db().file().handle();
};

// With triggers on, an update of many rows would date them all today, and take quadratic time where `uuid`
// has no index.
using KeepingDates = Switched<SQLITE_DBCONFIG_ENABLE_TRIGGER, false>;

// A modern rename would take the children's foreign keys along to the old table, which is about to be
// dropped.
using RenamingOnlyTheTable = Switched<SQLITE_DBCONFIG_LEGACY_ALTER_TABLE, true>;

// How many pages SQLite keeps in memory while this object lives; else 10,000. Not by `run`, which keeps what
// it has prepared: this takes effect as it is prepared.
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

// For work in the background, which tries again later rather than hold up the screen for another program.
class NotWaiting {
public:
    NotWaiting() { sqlite3_busy_timeout(connection_, 0); }
    NotWaiting(const NotWaiting&) = delete;
    ~NotWaiting() { sqlite3_busy_timeout(connection_, OpenFile::busyTimeoutMs); }

private:
    sqlite3* const connection_ = db().file().handle();
};

}  // namespace data
