/*
 * Tries out the helpers with which migrations rebuild tables and add rows and columns. Each test
 * starts with the same small table, whose name is an SQL keyword and so shows whether names are
 * quoted. The helpers are called repeatedly or on rows that exist, since a second call must do no
 * harm.
 */
#include "data/migrations/change.h"

#include "data/OldDatabase.h"
#include "data/ScratchDatabase.h"

using namespace data;
using testing::ElementsAre, testing::HasSubstr, testing::ThrowsMessage;

namespace {

struct Changes : ScratchDatabase {
    Changes() {
        createIfMissing("end",
                        {{"uuid", "TEXT"}, {"arrows", "INTEGER"}, {"score", "INTEGER"}, {"note", "TEXT"}});
        // B comes before A, and A has no score, so the tests can see whether order and NULL are
        // respected.
        insertRows("end", "uuid, arrows, score, created_at", {{"B", 6, 54, 1}, {"A", 3, std::nullopt, 2}});
    }
    static auto rows(std::string_view sql) { return OldDatabase::rows(sql); }
};

}  // namespace

TEST_F(Changes, ARebuildKeepsRowsInTheirOrderAndHappensOnce) {
    // The first run removes `arrows`, so the condition no longer holds in the second, which would
    // otherwise have no column to compute `shots` from.
    for (int run = 0; run < 2; ++run)
        rebuild("end", whileColumn("arrows"),
                {{"rowid", "INTEGER PRIMARY KEY"},
                 {"uuid", "TEXT NOT NULL UNIQUE"},
                 {"shots", "INTEGER", "arrows * :factor"},
                 {"score", "INTEGER NOT NULL DEFAULT 0"},
                 {"state", "TEXT DEFAULT 'NEW'"}},
                {.indexes = {{"endScoreIndex", "score"}}, .params = {{"factor", 2}}});

    // `shots` is 6 * 2 = 12 and 3 * 2 = 6. A's missing score becomes the default 0, because the
    // new column forbids NULL, and `created_at` is carried over although the new columns do not
    // list it.
    EXPECT_THAT(rows("SELECT rowid, uuid, shots, score, state, created_at FROM \"end\" ORDER BY rowid"),
                ElementsAre("1|B|12|54|NEW|1", "2|A|6|0|NEW|2"));
    EXPECT_FALSE(doesTableHaveColumn("end", "note"));
    EXPECT_THAT(rows("SELECT name FROM sqlite_master WHERE name NOT LIKE 'sqlite%' ORDER BY 1"),
                ElementsAre("end", "endScoreIndex", "end_update_trigger"));
}

TEST_F(Changes, ARebuildWithADoubledKeyFailsUnlessTheLaterRowIsToWin) {
    insertRows("end", "uuid, score", {{"B", 60}});
    const auto giveKey = [](std::string_view from, std::string_view to, bool laterRowWins) {
        rebuild(to, always, {{"uuid", "TEXT PRIMARY KEY"}, {"score", "INTEGER"}},
                {.oldName = from, .laterRowWins = laterRowWins, .word = "END"});
    };
    EXPECT_THAT([&] { giveKey("end", "first", false); },
                ThrowsMessage<Error>(HasSubstr("unable to ALTER END TABLE: ")));
    // The failed attempt has left the old rows in tmp_end, so the second one takes them from
    // there. B was stored with 54 and then 60, and the later row wins.
    giveKey("tmp_end", "second", true);
    EXPECT_THAT(rows("SELECT uuid, score FROM second ORDER BY 1"), ElementsAre("A|NULL", "B|60"));
}

TEST_F(Changes, RowsAndColumnsThatAreThereStayAsTheyAre) {
    rowsIfMissing("end", "uuid, score", {{"B", 1}, {"C", 2}});
    // B above is not added, although its score differs, so its uuid decides. Without a uuid the
    // values are compared, NULL included: (3, NULL) is A's row and (3, 30) is new.
    rowsIfMissing("end", "arrows, score", {{3, std::nullopt}, {3, 30}});
    setByKey("end", "uuid, note, arrows", {{"C", "Robin's", 1}});
    column("end", "index", "INTEGER", "UPDATE \"end\" SET \"index\" = :value", {{"value", 7}});
    // The column is there by now, so this statement is not run and the values stay 7.
    column("end", "index", "INTEGER", "UPDATE \"end\" SET \"index\" = 8");

    EXPECT_THAT(rows("SELECT uuid, arrows, score, note, \"index\" FROM \"end\""),
                ElementsAre("B|6|54|NULL|7", "A|3|NULL|NULL|7", "C|1|2|Robin's|7", "NULL|3|30|NULL|7"));
    // One value for two columns is refused.
    EXPECT_THROW(insertRows("end", "uuid, score", {{"D"}}), Error);
}
