/*
 * Binds identifiers and runs a write together with its change log entry through a Bare, which must
 * outlive the LoggedWrite. The caller sets the bounds of the transaction.
 */
#pragma once

#include <initializer_list>

#include "base/Uuid.h"
#include "bench/tools/Bare.h"

inline void bindIds(sqlite3_stmt* statement, std::initializer_list<Uuid> ids) {
    // Parameters count from 1, hence the increment before use. SQLite copies the text, because the
    // identifiers in the list may be gone before the statement runs.
    for (int at = 0; const Uuid& id : ids)
        sqlite3_bind_text(statement, ++at, id.text().data(), 36, SQLITE_TRANSIENT);
}

// Writes a row, and its entry in the change log.
struct LoggedWrite {
    LoggedWrite(Bare& bare, const std::string& table, const std::string& sql)
        : bare(bare),
          write(bare.prepare(sql)),
          rewrite(bare.prepare("UPDATE changeLog SET action='update' WHERE recordUUID=? AND tablename='" +
                               table + "' AND state='PENDING'")),
          enter(bare.prepare(
              "INSERT INTO changeLog (tablename, recordUUID, action, time_of, precidence, state) "
              "VALUES ('" +
              table + "', ?, 'insert', 1700000000, 26, 'PENDING')")) {}

    void operator()(std::initializer_list<Uuid> ids) const {  // the row's own identifier first
        bindIds(write, ids);
        bare.run(write);
        bindIds(rewrite, {*ids.begin()});
        bare.run(rewrite);
        // If a pending entry was updated, the row is already in the log. Otherwise, as on its
        // first write, an entry is added.
        if (sqlite3_changes(sqlite3_db_handle(rewrite)) > 0) return;
        bindIds(enter, {*ids.begin()});
        bare.run(enter);
    }

    Bare& bare;
    sqlite3_stmt *write, *rewrite, *enter;
};
