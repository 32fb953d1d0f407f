#pragma once

#include <sqlite3.h>

#include "data/XLogicDatabase.h"
#include "data/inside/OpenFile.h"

// How many pages of the database a question looks at once they are in memory. It tells a glance at an index
// from the reading of a whole table, on a busy machine, too.
int pagesRead(const auto& ask) {
    const auto sinceLastTime = [] {
        int pages = 0, highest = 0;
        sqlite3_db_status(db().file().handle(), SQLITE_DBSTATUS_CACHE_HIT, &pages, &highest, true);
        return pages;
    };
    ask();
    sinceLastTime();
    ask();
    return sinceLastTime();
}
