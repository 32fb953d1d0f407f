#include "data/sync/TableRules.h"

#include "data/XLogicDatabase.h"
#include "data/inside/OpenFile.h"
#include "data/inside/Sync.h"

using data::TableRules;

TableRules& tableRules(std::string_view table) {
    return db().sync().rules[std::string(table)];
}

// All of them: finding the one above a shot would cost each row of a download four queries.
void data::uncacheHoldersOf(std::string_view table) {
    for (const std::string& holder : tableRules(table).heldBy) db().file().remembered.shared.erase(holder);
}
