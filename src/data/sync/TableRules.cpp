/*
 * Finds a table's rules by name, to read or to set.
 */
#include "data/sync/TableRules.h"

#include "data/XLogicDatabase.h"
#include "data/inside/Sync.h"

using data::TableRules;

TableRules& tableRules(std::string_view table) {
    return db().sync().rules[std::string(table)];
}
