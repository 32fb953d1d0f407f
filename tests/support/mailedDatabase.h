/*
 * Unpacks the mailed archive into the temporary folder and opens the database in it with plain
 * SQLite, apart from the app's own connection. The constructor also expects the archive to hold
 * one file and the database to be intact; after that, ask() can be called in any order.
 */
#pragma once

#include <gmock/gmock.h>
#include <sqlite3.h>

#include "platform/sys.h"
#include "support/Handset.h"

// The copy of the database that the archer has just mailed, unpacked and read as anybody could.
class MailedDatabase {
public:
    explicit MailedDatabase(Handset& device) {
        sys::unzip(appScope(), {"archery.db.zip", Folder::Temporary}, {"mailed", Folder::Temporary},
                   [](bool, const std::vector<std::string>& names) {
                       EXPECT_THAT(names, testing::ElementsAre("archery.db"));
                   });
        // The names come in a callback, so the unpacking must have ended before the file is
        // opened.
        device.settle();
        const File copy{"mailed/archery.db", Folder::Temporary};
        sqlite3_open_v2(utilsFile::path(copy).c_str(), &database_, SQLITE_OPEN_READONLY, nullptr);
        EXPECT_EQ(ask("PRAGMA integrity_check"), "ok");
    }
    MailedDatabase(const MailedDatabase&) = delete;
    ~MailedDatabase() { sqlite3_close(database_); }

    std::string ask(const char* sql) const {  // the first value; empty: there is none
        sqlite3_stmt* statement = nullptr;
        std::string answer;
        if (sqlite3_prepare_v2(database_, sql, -1, &statement, nullptr) == SQLITE_OK &&
            sqlite3_step(statement) == SQLITE_ROW)
            answer = reinterpret_cast<const char*>(sqlite3_column_text(statement, 0));
        // The text belongs to the statement, so it is copied into `answer` before this frees it.
        // Finalizing nullptr, after SQL that did not compile, does nothing.
        sqlite3_finalize(statement);
        return answer;
    }

private:
    sqlite3* database_ = nullptr;
};
