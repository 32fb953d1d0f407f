#pragma once

#include <gmock/gmock.h>

#include "base/text/UtilsTranslation.h"
#include "data/XLogicDatabase.h"
#include "data/inside/Opening.h"
#include "support/PlainRun.h"

// A start of the app up to the moment when it opens its database.
struct ClosedDatabase : PlainRun {
    using PlainRun::PlainRun;

    void start(const XLogicDatabase::SetupOptions& options = {}) {
        outcome = "waiting";
        data::Opening::start(
            chain, [this](bool success, const std::string& reason) { outcome = success ? "open" : reason; },
            options);
    }
    const std::string& setUp(const XLogicDatabase::SetupOptions& options = {}) {
        start(options);
        advance(0);
        return outcome;
    }

    // Leaves a closed database that has been used, and then changed by these statements.
    void leaveWith(const std::string& sql) {
        ASSERT_EQ(setUp(), "open");
        db().run(sql);
        db().close();
        notices.said.clear();
    }
    void leaveAt(const std::string& version) {
        leaveWith("UPDATE keyvalue SET value = '" + version + "' WHERE \"key\" = 'dbVersion'");
    }

    // Their contents, hashed, without what the header of a database says of its journals and how often it has
    // changed.
    std::map<std::string, std::size_t> documents() const {
        std::map<std::string, std::size_t> files;
        for (const std::string& name : utilsFile::list({"", Folder::Documents})) {
            std::string content = utilsFile::readFile({name, Folder::Documents}).value_or("");
            if (content.starts_with("SQLite format 3"))
                content.replace(18, 10, 10, '\0').replace(92, 4, 4, '\0');
            files[name] = std::hash<std::string>()(content);
        }
        return files;
    }
    std::filesystem::path path(const std::string& ending = "") const {
        return utilsFile::path(db().dbFile) + ending;
    }

    UtilsTranslation texts{"en"};
    XLogicDatabase database;
    data::MigrationChain chain = data::migrationChain();
    std::string outcome;
};
