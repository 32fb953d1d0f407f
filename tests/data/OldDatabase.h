#pragma once

#include <gmock/gmock.h>

#include "base/text/UtilsTranslation.h"
#include "data/XLogicDatabase.h"
#include "data/madeUpRows.h"
#include "data/migrations/chain.h"
#include "support/PlainRun.h"

// The open database that an old version of the app would have begun with: made from nothing by the real
// steps.
class OldDatabase : public PlainRun {
public:
    explicit OldDatabase(double version, RunOptions options = {}) : PlainRun(std::move(options)) {
        db().open(db().dbFile, {.create = true});
        db().run("PRAGMA synchronous = OFF");
        chain.buildUpTo(version);
    }

    // The steps that start beneath `version`; the last of them may end above it.
    void upTo(double version) {
        for (const data::MigrationStep& step : chain.stepsFrom(db().dbVersion))
            if (db().dbVersion < version) step.run();
    }

    // Each row as "Robin|12|NULL".
    static std::vector<std::string> rows(std::string_view sql, Params params = {}) {
        std::vector<std::string> found;
        for (Query query(sql, params); query.next();) {
            std::string& row = found.emplace_back();
            for (int column = 0; column < query.columnCount(); ++column)
                row += (column ? "|" : "") + query[column].as<std::optional<std::string>>().value_or("NULL");
        }
        return found;
    }
    static int count(std::string_view table) {
        return *db().first<int>("SELECT count(*) FROM " + quotedName(table));
    }
    static std::vector<std::string> wholeFile() {  // the layout, and the rows of all tables
        auto all = rows("SELECT sql FROM sqlite_master ORDER BY name");
        for (const std::string& table :
             rows("SELECT name FROM sqlite_master WHERE type = 'table' ORDER BY 1"))
            for (const std::string& row : rows("SELECT * FROM " + quotedName(table)))
                all.push_back(table + row);
        return all;
    }

    // A row of "robin", of which a test names only what matters.
    static void add(std::string_view table, Json values = Json::object()) {
        storeRow(table, madeUpRow(table, std::move(values), "robin"));
    }

    const data::MigrationChain chain = data::migrationChain();

private:
    UtilsTranslation texts_{"en"};
    XLogicDatabase database_;
};
