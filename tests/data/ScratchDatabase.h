/*
 * Opens scratch.db once run, texts and database have been built as members; reopen opens the same
 * file without asking to create it.
 */
#pragma once

#include <gtest/gtest.h>

#include "base/text/UtilsTranslation.h"
#include "data/XLogicDatabase.h"
#include "support/PlainRun.h"

// An open database without tables.
struct ScratchDatabase : testing::Test {
    ScratchDatabase() { db().open(file, {.create = true}); }
    void reopen() { db().open(file, {}); }

    const File file{"scratch.db", Folder::Documents};
    PlainRun run;
    UtilsTranslation texts{"en"};
    XLogicDatabase database;
};
