/*
 * Gives tests a first database and short ways to fill, read and break it. Rows are completed by
 * madeUpRow, stored by storeRow and known afterwards by the text of their uuid. Members are built
 * in order, so run comes first and me can then ask the database for its user.
 */
#pragma once

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "data/madeUpRows.h"
#include "data/sync/XLogicChangeLog.h"
#include "support/DatabaseRun.h"

// A first database, and rows for it of which a test names only what matters.
struct SeededDatabase : testing::Test {
    using Lines = std::vector<std::string>;
    explicit SeededDatabase(RunOptions options = {}) : run(std::move(options)) {}

    static std::string newId() { return std::string(utilsUUID::getUUID().text()); }
    // Throws if the text is not a uuid.
    static Uuid id(const std::string& text) { return Uuid::parse(text).value(); }

    Json filled(std::string_view table, Json values = Json::object()) const {
        return madeUpRow(table, std::move(values), me);
    }
    std::string add(std::string_view table, Json values = Json::object()) const {
        return storeRow(table, filled(table, std::move(values)));
    }

    // An event with one row at each level beneath it.
    struct Tree {
        std::string event, round, endSet, end, shot;
    };
    // Goes from the top down because each row needs its parent's uuid. A caller's own eventUUID is
    // kept, as emplace does not overwrite, and a roundType is added only if the round names none.
    // The analysis shares the uuid of the shot.
    Tree addTree(Json event = Json::object(), Json round = Json::object()) const {
        Tree tree{add("event", std::move(event)), {}, {}, {}, {}};
        round.emplace("eventUUID", tree.event);
        if (!round.contains("roundTypeUUID")) round["roundTypeUUID"] = add("roundType");
        tree.round = add("round", round);
        tree.endSet = add("endSet", {{"roundUUID", tree.round}});
        tree.end = add("end", {{"setUUID", tree.endSet}, {"isComplete", 1}});
        tree.shot = add("shot", {{"endUUID", tree.end}, {"score", 9}});
        add("shotMetric", {{"shotUUID", tree.shot}});
        add("analysis", {{"uuid", tree.shot}, {"roundTypeUUID", round["roundTypeUUID"]}});
        return tree;
    }
    // One addTree raises each of these seven counts by one; the roundType it may add is not among
    // them.
    static std::vector<int> countsOfTrees() {
        std::vector<int> counts;
        for (auto table : {"event", "round", "endSet", "end", "shot", "shotMetric", "analysis"})
            counts.push_back(count(table));
        return counts;
    }

    static Json row(std::string_view table, const std::string& uuid) { return db().row(table, id(uuid)); }
    static bool has(std::string_view table, const std::string& uuid) { return !row(table, uuid).is_null(); }
    static int count(std::string_view table) {
        // count(*) yields a row even for an empty table, so there is a value to dereference.
        return *db().first<int>("SELECT count(*) FROM " + quotedName(table));
    }
    static Lines entries() {  // "insert shot PENDING"
        return db().all<std::string>(
            "SELECT action||' '||tablename||' '||state FROM changeLog ORDER BY rowid");
    }
    static Lines systemLog() {
        return db().all<std::string>("SELECT logLevel||' '||message FROM syslog ORDER BY rowid");
    }
    static void refuse(const std::string& change) {  // "UPDATE ON shot" fails from now on
        // A temporary trigger lasts as long as the connection. Its name is fixed, so a second call
        // on the same connection fails. The word no ends up in the error message.
        db().run("CREATE TEMP TRIGGER refusal BEFORE " + change + " BEGIN SELECT RAISE(ABORT, 'no'); END");
    }

    DatabaseRun run;
    const std::string me{db().currentUserUUID.text()};
    const File file{"archery.db", Folder::Documents};
    // Declared last, so connections tied to it end before run is taken down.
    Scope scope;
};
