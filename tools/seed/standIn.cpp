/*
 * Builds a database's tables from a text layout and adds its first rows. Each layout is parsed
 * into a list of tables, which are then created in file order, each followed by its indexes. A
 * version entry and one user, coach or archer depending on the edition, come last. All of it runs
 * under one transaction, committed at the very end.
 */
#include "standIn.h"

#include <fstream>
#include <sstream>

#include "base/Error.h"
#include "base/edition.h"
#include "data/XLogicDatabase.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/schema.h"
#include "data/sql/Transaction.h"

using namespace databaseConstants;

namespace {

struct Table {
    std::string name;
    Dates dates;
    std::vector<TableColumn> columns{};
    std::string indexes{};  // as statements
};

// Splits an indented line at its first colon: the type stands before it, the names after it,
// separated by whitespace. "  TEXT: name email" adds two TEXT columns, while "  INDEX byName:
// name,email" adds one index over both, so an index's column list must contain no spaces.
void addLine(Table& table, const std::string& line) {
    const std::size_t start = line.find_first_not_of(' '), colon = line.find(':');
    if (colon == line.npos) throw Error("No line of a layout: " + line);
    const std::string type = line.substr(start, colon - start);
    std::istringstream names(line.substr(colon + 1));
    for (std::string name; names >> name;) {
        if (type.starts_with("INDEX "))
            table.indexes += "CREATE " + type + " ON " + quotedName(table.name) + "(" + name + ");";
        else
            table.columns.push_back({name, type});
    }
}

std::vector<Table> readLayout(const std::string& file) {
    std::ifstream layout(file);
    if (!layout) throw Error("Unable to read " + file);
    std::vector<Table> tables;
    for (std::string line; std::getline(layout, line);) {
        if (line.empty() || line.starts_with('#')) continue;
        // An unindented line starts a new table, and indented ones belong to the latest. "user +"
        // gives the name "user" with Dates::With; the space keeps the plus out of the name.
        if (line.starts_with(' ') && !tables.empty())
            addLine(tables.back(), line);
        else
            tables.push_back(
                {line.substr(0, line.find(' ')), line.ends_with('+') ? Dates::With : Dates::Without});
    }
    return tables;
}

// The user row goes last because its SELECT copies the current ids from the equipConfig row, which
// must be the only one there.
void addArcher() {
    db().run(R"(
        INSERT INTO bow (uuid, archerUUID, ownerUUID, name, langKey, bowType, isDeleted, isSample)
            VALUES (:bow, :user, :user, 'My Recurve Bow', 'db_bow_myRecurve', 'RECURVE', 0, 0);
        INSERT INTO quiver (uuid, archerUUID, ownerUUID, name, langKey, shaftUUID, arrowCount, isDeleted, isSample)
            VALUES (:quiver, :user, :user, 'My Skinny Outdoor Arrows', 'db_quiver_mySkinny', :shaft, 12, 0, 0);
        INSERT INTO equipConfig (uuid, ownerUUID, bowUUID, quiverUUID)
            VALUES (substr(:bow, 1, 18) || substr(:quiver, 19), :user, :bow, :quiver);
        INSERT INTO user (uuid, ownerUUID, type, name, email, currentBowUUID, currentQuiverUUID,
                          currentEquipConfigUUID)
            SELECT :user, :user, 'ARCHER', '', '', bowUUID, quiverUUID, uuid FROM equipConfig)",
             {{"user", initialArcherUUID},
              {"bow", initialBow_MyRecurve},
              {"quiver", initialQuiver_Skinny},
              {"shaft", shaftSkinnyUUID}});
}

void addCoach() {
    db().run("INSERT INTO user (uuid, ownerUUID, type) VALUES (:user, :user, 'COACH')",
             {{"user", initialCoachUUID}});
}

}  // namespace

void makeStandIn(const std::string& layoutFile) {
    Transaction transaction;
    for (const Table& table : readLayout(layoutFile)) {
        createTable(table.name, table.columns, table.dates);
        db().run(table.indexes);
    }
    db().run("INSERT INTO keyvalue (uuid, \"key\", value) VALUES (:uuid, 'dbVersion', '1.82')",
             {{"uuid", utilsUUID::getUUID()}});
    edition() == Edition::Coach ? addCoach() : addArcher();
    // An Error thrown by any earlier step skips this commit.
    transaction.commit();
}
