/*
 * Compares saving, loading and opening through the data store with the same work on a Bare
 * connection, and also times the construction of the translations. The bare variants let the app
 * create the database, and for loading and opening also fill it, then close it before they open
 * their own connection. Rows for loading are described once, by the name arrays and Fields, and
 * both loaders go through these in the same order.
 */
#include <benchmark/benchmark.h>
#include <sqlite3.h>

#include <array>

#include "bench/tools/Bare.h"
#include "data/sync/XLogicChangeLog.h"
#include "support/DatabaseRun.h"
#include "support/ScoredShot.h"

// The data store, compared with plain SQLite, on the same file with the same SQL and settings.

namespace {

// Saving. The argument is the number of shots in a transaction. Both sides write equally many, because a
// larger file is slower.

void saveRecords(benchmark::State& state) {
    const DatabaseRun run;
    changeLog().enableStoreToLog();
    for (auto _ : state) {
        Transaction transaction;
        for (int i = 0; i < state.range(0); ++i) ScoredShot().save();
        transaction.commit();
    }
}

// Each shot takes three statements: the insert, an update of a pending log entry, which finds none
// for a new uuid, and the new entry. With 1000 shots that makes 3000 statements in one
// transaction.
void saveBare(benchmark::State& state) {
    const DatabaseRun run;
    // Must be read before the close, and must stay in place during the loop, because it is bound
    // without a copy.
    const Uuid archer = db().currentUserUUID;
    db().close();
    Bare bare;
    const auto begin = bare.prepare("BEGIN"), commit = bare.prepare("COMMIT");
    const auto insert = bare.prepare(
        "INSERT INTO shot (uuid, ownerUUID, archerUUID, endUUID, shaftUUID, shotInEnd, score, scoreString, "
        "angle, "
        "distance) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)");
    const auto rewrite = bare.prepare(
        "UPDATE changeLog SET action='insert' WHERE recordUUID=? AND tablename='shot' AND state='PENDING'");
    const auto enter = bare.prepare(
        "INSERT INTO changeLog (tablename, recordUUID, action, time_of, precidence, state) "
        "VALUES ('shot', ?, 'insert', 1700000000, 26, 'PENDING')");
    for (auto _ : state) {
        bare.run(begin);
        for (int i = 0; i < state.range(0); ++i) {
            const Uuid shot = utilsUUID::getUUID();
            // Owner, archer, end and shaft all get the archer's identifier. Parameter 1, the
            // shot's own, is bound further down.
            for (int at : {2, 3, 4, 5})
                sqlite3_bind_text(insert, at, archer.text().data(), 36, SQLITE_STATIC);
            sqlite3_bind_int(insert, 6, 1);
            sqlite3_bind_int(insert, 7, 9);
            sqlite3_bind_text(insert, 8, "9", 1, SQLITE_STATIC);
            // Angle comes before distance here, as in the column list of the insert.
            sqlite3_bind_double(insert, 9, 42.5);
            sqlite3_bind_double(insert, 10, 1.25);
            // The shot's uuid is parameter 1 in all three statements. SQLITE_STATIC makes SQLite
            // keep only the pointer, so shot has to live until they have run.
            for (sqlite3_stmt* statement : {insert, rewrite, enter}) {
                sqlite3_bind_text(statement, 1, shot.text().data(), 36, SQLITE_STATIC);
                bare.run(statement);
            }
        }
        bare.run(commit);
    }
}

BENCHMARK(saveRecords)->Arg(1)->Iterations(3000)->Name("saveOne");
BENCHMARK(saveBare)->Arg(1)->Iterations(3000)->Name("saveOneBare");
// 30 transactions of 1000 make 30,000 shots, against 3000 for the single saves. The count has to
// stay equal for a benchmark and its bare partner.
BENCHMARK(saveRecords)->Arg(1000)->Iterations(30)->Name("saveMany");
BENCHMARK(saveBare)->Arg(1000)->Iterations(30)->Name("saveManyBare");

// Loading records with an identifier and 24 more columns

constexpr std::array ids{"ownerUUID",     "setUUID",          "roundUUID",    "eventUUID", "archerUUID",
                         "quiverUUID",    "distanceUUID",     "bowUUID",      "faceUUID",  "faceGroupUUID",
                         "roundTypeUUID", "scoringStyleUUID", "locationUUID", "shaftUUID"};
constexpr std::array texts{"eventType", "scoreString"};
constexpr std::array wholes{"score", "endOfSet", "date"};
constexpr std::array reals{"shaftDiameter", "faceCmDiameter", "faceGroupScaleFactor", "angle", "distance"};

// The values stand in the order of the names above: whole holds score 9, endOfSet 3 and a date. A
// change in one of the name arrays needs the same change here.
struct Fields {
    std::array<Uuid, ids.size()> id;
    std::array<std::string, texts.size()> text{"PRACTICE", "9"};
    std::array<int, wholes.size()> whole{9, 3, 1'700'000'000};
    std::array<double, reals.size()> real{.55, 40, 1, 42.5, 1.25};
};

// A record of the analysis table that pairs each name with the field at the same index, which
// makes 14 + 2 + 3 + 5 = 24 columns.
struct Wide final : Record, Fields {
    const char* table() const override { return "analysis"; }
    void columns(Columns& column) override {
        for (std::size_t i = 0; i < id.size(); ++i) column(ids[i], id[i]);
        for (std::size_t i = 0; i < text.size(); ++i) column(texts[i], text[i]);
        for (std::size_t i = 0; i < whole.size(); ++i) column(wholes[i], whole[i]);
        for (std::size_t i = 0; i < real.size(); ++i) column(reals[i], real[i]);
    }
};

// Writes 10,000 rows in one transaction. Each gets 14 new identifiers, so the rows do not share
// theirs.
void saveWideRows() {
    Transaction transaction;
    for (int i = 0; i < 10'000; ++i) {
        Wide row;
        std::ranges::generate(row.id, [] { return utilsUUID::getUUID(); });
        row.save();
    }
    transaction.commit();
}

void loadRecords(benchmark::State& state) {
    const DatabaseRun run;
    saveWideRows();
    for (auto _ : state) benchmark::DoNotOptimize(load<Wide>("1"));
}
BENCHMARK(loadRecords);

void loadBare(benchmark::State& state) {
    const DatabaseRun run;
    saveWideRows();
    db().close();

    std::string sql = "SELECT uuid";
    const auto add = [&sql](const auto& names) {
        for (const std::string name : names) sql += ',' + name;
    };
    // The order decides the column numbers, and the reading loop below must keep it: uuid,
    // identifiers, texts, whole numbers, reals.
    add(ids), add(texts), add(wholes), add(reals);
    Bare bare;
    const auto select = bare.prepare(sql + " FROM analysis");
    for (auto _ : state) {
        std::vector<std::pair<Uuid, Fields>> rows;
        while (sqlite3_step(select) == SQLITE_ROW) {
            auto& [uuid, row] = rows.emplace_back();
            int column = 0;
            // Returns the text of the current column and moves on to the next, so each call must
            // be made exactly once per column.
            const auto text = [&] {
                return reinterpret_cast<const char*>(sqlite3_column_text(select, column++));
            };
            // Copies the characters straight into the Uuid, without parsing. The stored text must
            // have at least as many bytes as a Uuid.
            std::copy_n(text(), sizeof uuid, reinterpret_cast<char*>(&uuid));
            for (Uuid& field : row.id) std::copy_n(text(), sizeof field, reinterpret_cast<char*>(&field));
            for (std::string& field : row.text) field = text();
            for (int& field : row.whole) field = sqlite3_column_int(select, column++);
            for (double& field : row.real) field = sqlite3_column_double(select, column++);
        }
        // Rewinds the query, so that the next iteration reads from the first row again.
        sqlite3_reset(select);
        benchmark::DoNotOptimize(rows);
    }
}
BENCHMARK(loadBare);

// Opening and closing

void saveShotsAndClose() {
    // Gives the opening benchmarks a database with 50,000 shots, and leaves it closed for them.
    Transaction transaction;
    for (int i = 0; i < 50'000; ++i) ScoredShot().save();
    transaction.commit();
    db().close();
}

void openDatabase(benchmark::State& state) {
    const DatabaseRun run;
    saveShotsAndClose();
    for (auto _ : state) {
        bool isReady = false;
        // The flag is read right after the call, so the callback has to run before setupDB
        // returns, or the benchmark reports an error.
        db().setupDB([&isReady](bool success, const std::string&) { isReady = success; });
        if (!isReady) state.SkipWithError("it has not opened at once");
        db().close();
    }
}
BENCHMARK(openDatabase)->Iterations(100);

void openBare(benchmark::State& state) {
    const DatabaseRun run;
    saveShotsAndClose();
    for (auto _ : state) {
        // Opened inside the loop, so the time includes the settings, one query and the closing.
        // The query matters because SQLite reads little of a file before the first statement needs
        // it.
        Bare bare;
        bare.run(bare.prepare(R"(SELECT value FROM keyvalue WHERE "key"='dbVersion')"));
    }
}
BENCHMARK(openBare)->Iterations(100);

void readTexts(benchmark::State& state) {
    const PlainRun run;
    for (auto _ : state) UtilsTranslation("es");
}
BENCHMARK(readTexts);

}  // namespace
