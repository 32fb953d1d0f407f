/*
 * Checks the helpers that create, change and look up tables, on one table with date columns. Table
 * and column are named after SQL keywords, so a helper that forgets to quote a name fails here.
 * The tests also fix what the helpers answer for names that do not exist.
 */
#include "data/migrations/schema.h"

#include <gmock/gmock.h>

#include "data/ScratchDatabase.h"
#include "data/sql/DatabaseError.h"

using data::DateColumns;
using testing::ElementsAre, testing::StrEq, testing::ThrowsMessage;

namespace {

struct Schema : ScratchDatabase {
    Schema() {
        createTable("end", {{"uuid", "TEXT NOT NULL PRIMARY KEY"}, {"index", "INTEGER"}}, DateColumns::With);
    }

    const Uuid first = utilsUUID::getUUID(), second = utilsUUID::getUUID();
};

}  // namespace

TEST_F(Schema, ARowKnowsWhenItWasMadeAndLastChanged) {
    db().run("INSERT INTO \"end\" (uuid) VALUES (:first), (:second)", {{"first", first}, {"second", second}});
    // Five seconds pass between insertion and change. The clock began at 1700000000, so the
    // differences below are 0 for what was set at insertion and 5 for the changed row alone.
    run.advance(5000);
    db().run("UPDATE \"end\" SET \"index\"=1 WHERE uuid=:second", {{"second", second}});

    EXPECT_THAT(db().all<int>("SELECT created_at - 1700000000 FROM \"end\" ORDER BY rowid"),
                ElementsAre(0, 0));
    EXPECT_THAT(db().all<int>("SELECT updated_at - 1700000000 FROM \"end\" ORDER BY rowid"),
                ElementsAre(0, 5));
    EXPECT_TRUE(doesRowExist("end", first));
    EXPECT_FALSE(doesRowExist("end", utilsUUID::getUUID()));
}

TEST_F(Schema, NamesMustMatchExactly) {
    EXPECT_TRUE(doesTableExist("end"));
    // SQLite ignores letter case in names, so the helpers have to compare more strictly than it
    // does.
    EXPECT_FALSE(doesTableExist("End"));
    // The trigger is listed in sqlite_master as well, but it is not a table.
    EXPECT_FALSE(doesTableExist("end_update_trigger"));
    EXPECT_TRUE(doesTableHaveColumn("end", "index"));
    EXPECT_FALSE(doesTableHaveColumn("end", "Index"));
    EXPECT_FALSE(doesTableHaveColumn("missing", "index"));
    EXPECT_TRUE(isRowNotNull("end", "uuid"));
    EXPECT_FALSE(isRowNotNull("end", "index"));
    // An unknown column is merely not NOT NULL, whereas an unknown table is an error.
    EXPECT_FALSE(isRowNotNull("end", "missing"));
    EXPECT_THROW(isRowNotNull("missing", "uuid"), Error);
}

TEST_F(Schema, AChangeCanBeMadeTwice) {
    // SQLite adds a NOT NULL column only with a default that is not NULL, hence the empty text.
    for (int time = 0; time < 2; ++time) addColumnToTable("end", "key", "TEXT NOT NULL DEFAULT ''");
    for (int time = 0; time < 2; ++time) renameTable("end", "match");
    EXPECT_TRUE(isRowNotNull("match", "key"));
    for (int time = 0; time < 2; ++time) dropTable("match");
    // The update trigger and the index behind the primary key must have gone with the table.
    EXPECT_FALSE(doesQueryHaveResult("SELECT 1 FROM sqlite_master"));
}

TEST_F(Schema, AFailureNamesItsTable) {
    // The fixture has already made this table, so creating it again fails.
    EXPECT_THAT(
        [] {
            createTable("end", {{"uuid", "TEXT"}}, DateColumns::Without);
        },
        ThrowsMessage<DatabaseError>(StrEq("Unable to create table: end")));
}
