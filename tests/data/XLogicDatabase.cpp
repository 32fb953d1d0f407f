/*
 * Checks the database wrapper on a real SQLite file: statements and their values, scripts, nested
 * transactions, closing and copying. Each test starts with a table score whose values are unique,
 * and mostly judges by what scores returns afterwards. Transactions undo their work when they go
 * out of scope without a commit, which several tests use by simply closing a block.
 */
#include "data/XLogicDatabase.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "ScratchDatabase.h"
#include "data/sql/DatabaseError.h"
#include "data/sql/Transaction.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

struct Database : ScratchDatabase {
    Database() { db().run("CREATE TABLE score (value UNIQUE)"); }
    static void add(const SqlValue& value) {
        db().run("INSERT INTO score VALUES (:value)", {{"value", value}});
    }
    static std::vector<int> scores() { return db().all<int>("SELECT value FROM score ORDER BY rowid"); }
};

TEST_F(Database, AKeptStatementOutlivesAChangeOfTheTables) {
    // Each round runs the same INSERT after the schema has changed, which makes a statement SQLite
    // prepared earlier stale until it is prepared again.
    for (int value : {1, 2, 3}) {
        add(value);
        db().run("CREATE TABLE passing (column); DROP TABLE passing");
    }
    EXPECT_THAT(scores(), ElementsAre(1, 2, 3));
}

TEST_F(Database, KeepsValuesOutOfTheStatement) {
    const std::string hostile = "'); DROP TABLE score; -- {code} :value";
    add(hostile);
    // A default string_view has a null data pointer. Reading the column as optional shows whether
    // it was stored as text or as NULL.
    add(std::string_view());
    EXPECT_THAT(db().all<std::optional<std::string>>("SELECT value FROM score ORDER BY rowid"),
                ElementsAre(hostile, ""));
    // SQLite treats an unbound name as NULL, so without this check the misspelled one would match
    // nothing and the DELETE would quietly do nothing.
    EXPECT_THAT(
        [] {
            db().run("DELETE FROM score WHERE value=:vaule", {{"value", 1}});
        },
        ThrowsMessage<Error>(HasSubstr("no value for :vaule")));
}

TEST_F(Database, EndsAScriptAtItsFirstFailureWithTheCallersSentence) {
    const auto script = [] {
        db().run(
            "CREATE TABLE bow (name); INSERT INTO score VALUES (:x); -- twice\n"
            "INSERT INTO score VALUES (:x); DROP TABLE bow;",
            {{"x", 9}}, "Not scored: {code}  Reason: {message}");
    };
    // 19 is SQLite's code for a broken constraint, put in place of {code}.
    EXPECT_THAT(script, ThrowsMessage<DatabaseError>(
                            "Not scored: 19  Reason: UNIQUE constraint failed: score.value"));
    // The first insert stays, as a script is not undone as a whole. The DROP was never reached, so
    // bow can still be filled below.
    EXPECT_THAT(scores(), ElementsAre(9));
    EXPECT_EQ(db().run("INSERT INTO bow VALUES (1), (2); -- that is all\n"), 2);
}

TEST_F(Database, RunsAStatementAgainWhileItIsBeingRead) {
    for (int value : {1, 2, 3}) add(value);
    const char* above = "SELECT value FROM score WHERE value>:least";
    std::vector<int> counts;
    // The inner query has the same text as the outer one, and must not reset the one being read.
    // Above 1 there are two values, above 2 one and above 3 none.
    for (Query outer(above, {{"least", 0}}); outer.next();)
        counts.push_back(int(db().all<int>(above, {{"least", outer[0]}}).size()));
    EXPECT_THAT(counts, ElementsAre(2, 1, 0));
}

TEST_F(Database, WritesOnlyWithTheOutermostTransaction) {
    {
        // The inner commit writes nothing by itself; the outer one ends without a commit and takes
        // the 1 with it.
        Transaction outer, inner;
        add(1);
        inner.commit();
    }
    EXPECT_THAT(scores(), ElementsAre());

    Transaction outer, inner;
    add(2);
    inner.commit();
    outer.commit();
    // Opening the file again shows that the 2 reached it and was not merely visible to the old
    // connection.
    reopen();
    EXPECT_THAT(scores(), ElementsAre(2));
}

TEST_F(Database, NeverReportsSuccessAfterARollback) {
    {
        Transaction outer;
        add(1);
        { const Transaction abandoned; }
        // The abandoned inner transaction has undone the outer one's work too. Until outer ends,
        // writes, new transactions and its commit are refused, so nobody believes that the 1 was
        // kept.
        EXPECT_THAT(scores(), ElementsAre());
        EXPECT_THROW(add(2), Error);
        EXPECT_THROW(Transaction(), Error);
        EXPECT_THROW(outer.commit(), Error);
    }
    add(3);
    EXPECT_THAT(scores(), ElementsAre(3));
}

TEST_F(Database, ReportsACommitThatFails) {
    // Being deferred, the foreign key is checked at the commit, so the shot for the missing score
    // 7 gets in first.
    db().run(
        "PRAGMA foreign_keys = ON; CREATE TABLE shot (score REFERENCES score (value) DEFERRABLE INITIALLY "
        "DEFERRED)");
    {
        Transaction transaction;
        add(1);
        db().run("INSERT INTO shot VALUES (7)");
        EXPECT_THROW(transaction.commit(), DatabaseError);
    }
    // SQLite leaves a transaction open when such a commit fails. It has to be rolled back before
    // this one can begin.
    Transaction next;
    add(2);
    next.commit();
    EXPECT_THAT(scores(), ElementsAre(2));
}

TEST_F(Database, UndoesWhatIsOpenWhenItCloses) {
    add(1);
    Transaction old;
    add(2);
    {
        Query reader("SELECT value FROM score");
        db().close();
        EXPECT_THROW(scores(), Error);
        EXPECT_THROW(reader.next(), Error);
    }
    // No journal is left beside the database, although a query was still open.
    EXPECT_THAT(utilsFile::list({".", Folder::Documents}), ElementsAre(file.path));

    reopen();
    // A transaction from before the close must not commit on the new connection.
    EXPECT_THROW(old.commit(), Error);
    EXPECT_THAT(scores(), ElementsAre(1));
}

TEST_F(Database, StampsRowsWithTheClockOfTheRun) {
    run.advance(5000);
    // The clock starts at 1'700'000'000 seconds, and 5000 ms add 5.
    EXPECT_EQ(db().first<std::int64_t>("SELECT strftime('%s', 'now')"), 1'700'000'005);
}

TEST_F(Database, IsCopiedWithAllThatWasSavedAndReplacedWithoutItsJournal) {
    const File copy{"copy.db", Folder::Temporary}, journal{file.path + "-wal", file.in};
    add(1);
    db().copyTo(copy);
    add(2);
    // Taken while the database is open, since closing removes the journal. Writing it back
    // afterwards imitates a crash, and the replaced database must not pick up the 2 from it.
    const auto leftByACrash = utilsFile::readFile(journal);
    db().close();
    utilsFile::overwriteFile(journal, leftByACrash.value());

    db().replace(file, copy);
    reopen();
    EXPECT_THAT(scores(), ElementsAre(1));
    EXPECT_THAT(utilsFile::list({".", Folder::Temporary}), ElementsAre("copy.db"));
}

}  // namespace
